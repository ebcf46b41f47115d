#include "game/market/pets/LivingPet.h"

#include "engine/animation/Animator.h"
#include "engine/tween/TweenSteps.h"
#include "engine/ui/elements/Image.h"
#include "engine/ui/elements/LivePicture.h"
#include "game/core/impact/Impact.h"
#include "game/core/impact/Squash.h"
#include "game/market/pets/PetFollower.h"
#include "game/market/pets/PetKind.h"

DESCRIBE(LivingPet) { NEEDED(_picture, _still, _movement) }

void LivingPet::onCreate() { _pet.onLoaded.add(this, &LivingPet::Enter); }

void LivingPet::Show(const PetKind& kind, float size) {
    constexpr float grows = 0.45f; // the largest ones are twice as big, and still have to fit
    _size = 1 + (size - 1) * grows;
    if (kind.AssetReference == _shown) {
        if (_pet.model()) tween(scaleTo(_picture->stage(), _size, 0.4f).ease(Ease::OutBack));
        return;
    }
    _shown = kind.AssetReference;
    _still->setSprite(kind.Thumbnail);
    _still->object().setActive(true);
    _pet.show(_shown, _picture->stage());
}

void LivingPet::Enter(Ref<SceneObject> pet) {
    const Ref<SceneObject> stage = _picture->stage();
    pet->get<PetFollower>()->Spawn(stage, stage->layer());
    pet->setLocalPosition(vec3(0));
    _figure = pet->find("Body")->add<Animator>();
    _figure->setMachine(_movement);
    _still->object().setActive(false);
    _turn = 0;
    stage->setLocalScale(vec3(0.5f * _size));
    tween(scaleTo(stage, _size, 0.35f).ease(Ease::OutBack));
    Hop(0);
}

void LivingPet::onFrame() {
    const Ref<SceneObject> pet = _pet.model();
    if (!pet) return;
    constexpr float toTheEye = 180;
    if (!_isHeld && !_hop.playing()) _turn *= std::exp(-4 * gameClock.unscaledDeltaTime);
    pet->setLocalRotation(fromEuler(0, toTheEye + _turn, 0));
    _figure->setFloat("Speed", _isHeld ? 1 : 0);
}

void LivingPet::onPointerClick(const PointerEvent&) {
    const Ref<SceneObject> pet = _pet.model();
    if (!pet || _hop.playing()) return;
    Impact::play("stroke", pet->position() + vec3(0, 0.7f, -0.3f), {.figure = pet});
    Hop(_strokes++ % 3);
}
void LivingPet::onDrag(const PointerEvent& event) {
    constexpr float perPixel = 0.6f; // degrees
    _turn = std::remainder(_turn - event.moved.x * perPixel, 360.0f);
}

void LivingPet::Hop(int turns) {
    constexpr float seconds = 0.5f;
    const float height = 0.3f / _size; // metres; the largest ones stay in the picture, too
    const Ref<SceneObject> pet = _pet.model();
    _figure->play("Stand"); // awake
    _hop = sequence()
               .append(jumpTo(pet, vec3(0), height, 1, seconds))
               .join(numberTo(this, _turn, 360.0f * float(turns), seconds, [this](float now) { _turn = now; }))
               .call([this, pet] {
                   _turn = 0;
                   Squash::hit(*pet, 0.2f, 4.5f, 0.1f);
               })
               .endWith(pet);
}
