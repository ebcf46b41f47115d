/*
 * Stages the meeting of a found pet with others of its kind beside the player. Meet notes the kind
 * and starts the show; Placed then adds copies of the model, one storey each, and sets off the
 * cheer and the greeting. After that, onAfterFrame moves the stage along with the player and lets
 * the pets dance until the show is over.
 */
#include "game/dig/pets/PetReunion.h"

#include "engine/base/Clock.h"
#include "engine/render/world/Camera.h"
#include "engine/tween/TweenSteps.h"
#include "game/core/impact/Impact.h"
#include "game/dig/pets/DigMode_PetContainer.h"
#include "game/dig/pets/PetData.h"
#include "game/dig/player/body/DiggerAnimationController.h"

namespace DiggerMode::Pet {

DESCRIBE(PetReunion) {
    NEEDED(_stage, _dancers, _greetings)
    d.order(2); // after his pets have their places
}

void PetReunion::Meet(const Ref<PetKind>& pet, float stays) {
    // Set before Show, because Placed and Stand read it.
    _kind = pet;
    _revealDelay = stays;
    Show(*pet);
}

void PetReunion::onFirstFrame() {
    const Ref<SceneObject> player = World::findByTag("Player");
    _company = player ? player->getBelow<DigMode_PetContainer>(true) : nullptr;
}

void PetReunion::Placed(const Ref<SceneObject>& model) {
    _since = gameClock.time;
    _number++;
    const int equals =
        int(std::ranges::count_if(PetData::GetAllPets(), [this](auto& pet) { return pet.IsSmall(*_kind); }));
    // Storey 0 is the model itself. With a stack of 3, three or more small pets give storeys 1 and
    // 2, and a single one gives none.
    for (int storey = 1; storey < std::min(equals, PetFactory::instance().RequireCraftStack()); storey++) {
        const AssetLoad another = Assets::instantiate(_kind->AssetReference, model);
        another.onDone([self = Ref<PetReunion>(this), another, storey] {
            // The copy may finish loading when this reunion is gone, hence the look at self first.
            if (Ref<SceneObject> one = self ? another.copy() : nullptr) Join(*one, storey);
        });
    }
    // The last dance may have left them turned or in the air, and the next one sets just one of
    // the two.
    _dancers->setLocalPosition(vec3(0));
    _dancers->setLocalRotation(noRotation);
    // The whole way at once; later frames go just a part of it, and would show the stage gliding
    // in from its old place.
    Stand(1);
    if (const auto hero = World::findByTag<Character::Animation::DiggerAnimationController>("Player")) hero->Cheer();
    Impact::play(_greetings[_number % _greetings.size()], _stage->position());
}

// One after the other leaps up, from the right and the left by turns; stars fly as soon as they are enough for a big
// one.
void PetReunion::Join(SceneObject& one, int storey) {
    constexpr float tall = 0.75f, beside = 1.6f, below = 2.5f, height = 1, first = 0.5f, next = 0.35f; // sizes; seconds
    const vec3 place(0, tall * float(storey), 0);
    one.setLayerBelow(one.parent()->layer());
    one.setLocalRotation(noRotation);
    one.setLocalPosition({storey % 2 ? beside : -beside, -below, 0});
    one.setLocalScale(vec3(0));
    sequence()
        .interval(first + next * float(storey))
        .append(jumpTo(&one, place, height, 1, 0.4f))
        .join(scaleTo(&one, 1, 0.2f))
        .call([one = Ref<SceneObject>(&one), isEnough = storey + 1 == PetFactory::instance().RequireCraftStack()] {
            if (isEnough) Impact::play("great_clap", one->position());
        })
        .endWith(&one);
}

// Where they stand: his own pets come back there.
TweenStep PetReunion::Leave(const Ref<SceneObject>& model) const { return scaleTo(model, 0, 0.3f).ease(Ease::InBack); }

void PetReunion::onAfterFrame() {
    constexpr float speed = 8; // part of the way in a second, as pets do
    if (!IsOn() || !_stage->active()) return;
    // At 60 frames a second this is about 0.13 of the remaining way. The clamp keeps a frame
    // longer than 1/8 s from overshooting.
    Stand(clamp01(speed * gameClock.deltaTime));
    Dance(float(gameClock.time - _since));
}

void PetReunion::Stand(float part) {
    const Ref<Camera> eye = Camera::main();
    if (!eye || !_company) return;
    const vec3 place = glm::mix(_stage->position(), _company->PlaceWith(*_kind), part);
    _stage->setPose(place, fromEuler(0, yawOf(place - eye->view().position), 0));
}

// Each time another one.
void PetReunion::Dance(float time) {
    constexpr float beat = 2 * pi / 0.8f, sways = 9, hops = 0.16f, turns = 24; // degrees; metres; degrees
    // A full sway takes 1.6 s, but abs makes a hop of each half, so one comes every 0.8 s. The
    // swing is 0 for the first half second and full at 1.5 s, so the dance starts softly.
    const float step = std::sin(time * beat / 2), swing = clamp01(time - 0.5f);
    switch (_number % 3) {
    case 0: return _dancers->setLocalRotation(fromEuler(0, 0, step * sways * swing));
    case 1: return _dancers->setLocalPosition(axisUp * std::abs(step) * hops * swing);
    default: return _dancers->setLocalRotation(fromEuler(0, step * turns * swing, 0));
    }
}

} // namespace DiggerMode::Pet
