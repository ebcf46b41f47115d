/*
 * Shows a still picture until the pet's model is there, then a moving figure in its place. Show()
 * only notes which model is wanted; onFrame() asks for it and calls Enter() once it has come.
 * Dragging, hopping and turning back all work on one angle, _turn, which onFrame() hands to the
 * figure.
 */
#include "game/market/pets/LivingPet.h"

#include "engine/animation/Animator.h"
#include "engine/base/Clock.h"
#include "engine/render/world/ModelRenderer.h"
#include "engine/tween/TweenSteps.h"
#include "engine/ui/elements/Image.h"
#include "engine/ui/elements/LivePicture.h"
#include "game/core/impact/Impact.h"
#include "game/core/impact/Squash.h"
#include "game/hub/shared/ModelOf.h"

DESCRIBE(LivingPet) { NEEDED(_picture, _still, _movement) }

void LivingPet::Show(const AssetRef& pet, const Sprite& picture, float size) {
    constexpr float grows = 0.45f; // the largest ones are twice as big, and still have to fit
    // Size 1 stays 1, size 2 becomes 1.45.
    _size = 1 + (size - 1) * grows;
    const std::string model = ModelOf(pet);
    if (model == _model) {
        // The same pet only changes its size. If it hasn't entered yet, Enter() will use the new
        // size.
        if (_isHere) tween(scaleTo(_picture->stage(), _size, 0.4f).ease(Ease::OutBack));
        return;
    }
    _model = model;
    _isHere = false;
    _still->setSprite(picture);
    _still->object().setActive(true);
    // The old figure is only hidden: Enter() takes it again for the next model.
    if (_figure) _figure->object().setActive(false);
}

void LivingPet::StepAside() {
    constexpr float away = 1.4f; // seconds
    const Ref<SceneObject> place = &object();
    _aside.kill(); // it may have been on its way back
    _aside = sequence().append(scaleTo(place, 0.01f, 0.15f)).interval(away);
    _aside.append(scaleTo(place, 1, 0.3f).ease(Ease::OutBack)).unscaled().endWith(this);
}

void LivingPet::Enter() {
    const Ref<SceneObject> stage = _picture->stage();
    // Made once, for the first model; later ones only exchange what it wears.
    if (!_figure) {
        const Ref<SceneObject> pet = SceneObject::create("Pet", stage);
        pet->setLayer(stage->layer());
        pet->add<ModelRenderer>()->setBlob(0);
        _figure = pet->add<Animator>();
        _figure->setMachine(_movement);
    }
    _isHere = true;
    _figure->object().setActive(true);
    _figure->get<ModelRenderer>()->setModel(_model);
    _figure->rebind();
    _still->object().setActive(false);
    _turn = 0;
    stage->setLocalScale(vec3(0.5f * _size));
    tween(scaleTo(stage, _size, 0.35f).ease(Ease::OutBack));
    Hop(0);
}

void LivingPet::onFrame() {
    constexpr float toTheEye = 180;
    if (!_isHere && !_model.empty() && ModelRenderer::expect(_model)) Enter();
    if (!_isHere) return;
    // Let go, it turns back to the eye by itself: of 90 degrees about 12 are left after half a
    // second. During a hop the tween alone moves the angle.
    if (!_isHeld && !_hop.playing()) _turn *= std::exp(-4 * gameClock.unscaledDeltaTime);
    _figure->object().setLocalRotation(fromEuler(0, toTheEye + _turn, 0));
    _figure->setFloat("Speed", _isHeld ? 1 : 0);
}

void LivingPet::onPointerClick(const PointerEvent&) {
    if (!_isHere || _hop.playing()) return;
    const Ref<SceneObject> pet = &_figure->object();
    Impact::play("stroke", pet->position() + vec3(0, 0.7f, -0.3f), {.figure = pet});
    // Strokes take turns: a plain hop, one with a full turn, one with two.
    Hop(_strokes++ % 3);
}
void LivingPet::onDrag(const PointerEvent& event) {
    constexpr float perPixel = 0.6f; // degrees
    // 100 pixels turn it by 60 degrees. The angle stays between -180 and 180, so that it later
    // turns back the shorter way: 350 becomes -10.
    _turn = std::remainder(_turn - event.moved.x * perPixel, 360.0f);
}

void LivingPet::Hop(int turns) {
    constexpr float seconds = 0.5f;
    const float height = 0.3f / _size; // metres; the largest ones stay in the picture, too
    const Ref<SceneObject> pet = &_figure->object();
    _figure->play("Stand"); // awake
    // The turn starts from wherever he was dragged to and ends on whole turns, so he lands facing
    // the eye. Setting 360 or 720 back to 0 then looks the same, and leaves onFrame() nothing to
    // unwind.
    _hop = sequence()
               .append(jumpTo(pet, vec3(0), height, 1, seconds))
               .join(numberTo(this, _turn, 360.0f * float(turns), seconds, [this](float now) { _turn = now; }))
               .call([this, pet] {
                   _turn = 0;
                   Squash::hit(*pet, 0.2f, 4.5f, 0.1f);
               })
               .endWith(pet);
}
