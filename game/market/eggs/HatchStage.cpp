#include "game/market/eggs/HatchStage.h"

#include "engine/base/Log.h"
#include "engine/base/StaticBus.h"
#include "engine/render/world/Renderer.h"
#include "engine/scene/Template.h"
#include "engine/tween/TweenSteps.h"
#include "engine/ui/elements/Shape.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/impact/Impact.h"
#include "game/core/ui/UINotificationText.h"
#include "game/hub/ads/AdsHelper.h"
#include "game/hub/egg/Egg.h"
#include "game/hub/scenes/Event_GUI_SetActive.h"
#include "game/hub/settings/VibrationManager.h"
#include "game/market/pets/PetFollower.h"

DESCRIBE(HatchStage) {
    FIELDS(_show, _camera, _stand, _backdrop, _glow, _behind, _card, _eggPhase1, _eggPhase2, _petSpawnOffset,
           _petDistance, _petOffset, _petScaleFrom, _petScale, _petTurns, _petJumpDuration)
}

void HatchStage::onCreate() {
    Eggs().Started.add(this, &HatchStage::StartHatch);
    Eggs().Completed.add(this, [] { AdsHelper::ShowBanner(); });
    Eggs().Left.add(this, &HatchStage::CleanAll);
    _card->Leaving.add(this, &HatchStage::DropPet);
    _card->Closed.add(this, &HatchStage::Finish);
}
void HatchStage::onDestroy() { // with its scene: there is no view to bring back
    Assets::release(_pet);
    Eggs().Mode.setValue(HatchMode::Stop);
    Eggs().IsInProgress.setValue(false);
}

// ---- one hatch ----

void HatchStage::StartHatch() {
    Hatchery& eggs = Eggs();
    if (std::string_view refusal = eggs.Refusal(); !refusal.empty()) return Refuse(refusal);
    if (!eggs.Machine->Pay()) return Refuse(eggs.MsgNotEnough());
    Clean();
    _summoned = eggs.Hatch(*eggs.Machine);
    if (!_summoned) {
        eggs.Machine->GiveBack();
        eggs.TellRunning(false);
        return Refuse("");
    }
    Cull();
    _card->OnHatching(eggs);
    eggs.IsInProgress.setValue(true);
    eggs.TellRunning(true);
    if (eggs.IsFast().value() || !eggs.Machine->Egg)
        LoadPet(_summoned);
    else
        HatchEgg();
}
void HatchStage::Refuse(std::string_view message) {
    if (!message.empty()) UINotificationText::Push(message);
    Eggs().Mode.setValue(HatchMode::Stop);
    CleanAll();
    Eggs().Complete(nullptr);
}

void HatchStage::HatchEgg() {
    _stand->setActive(true);
    _egg = World::instantiate(Eggs().Machine->Egg, &object());
    Ref<Egg> egg = _egg->get<Egg>();
    egg->PlaceAtScreenCenter(Camera::main(), _eggPhase1);
    constexpr float cracking = 4; // seconds
    _closingIn = tween(numberTo(_camera, _petView, _eggView, cracking, [eye = _camera](float view) {
                           eye->setFieldOfView(view);
                       }).ease(Ease::OutQuad));
    egg->Hatch(_eggPhase2, [self = Ref<HatchStage>(this), egg = _egg] {
        if (self && egg == self->_egg) self->LoadPet(self->_summoned);
    });
}

void HatchStage::LoadPet(Ref<PetKind> pet) {
    _pet = Assets::instantiate(pet->AssetReference, &object());
    _pet.onDone([self = Ref<HatchStage>(this)] {
        if (!self) return;
        if (self->_pet.succeeded()) return self->ShowPet();
        self->Eggs().Mode.setValue(HatchMode::Stop); // nobody pays on for what can't be seen
        self->Finish();
    });
}
void HatchStage::ShowPet() {
    const RarityConfig look = FactoryRarity::Get(_summoned->RarityType);
    _backdrop->setColors(look.Top, look.Bottom);
    _glow->setColor(look.Glow);
    _stand->setActive(false);
    _closingIn.kill();
    _camera->setFieldOfView(_petView);
    _behind->setActive(true);
    Fly(_pet.copy());
    AudioManager::Play(look.SfxAppear, false);
    _card->Show(Eggs(), *_summoned);
    Eggs().TellShown(_summoned);
}

void HatchStage::onAfterFrame() {
    if (Ref<SceneObject> pet = _flight.playing() ? _pet.copy() : nullptr)
        Egg::ShowFace(*pet, _camera->object().rotation());
}

void HatchStage::Fly(Ref<SceneObject> pet) {
    const quat eye = _camera->object().rotation();
    pet->get<PetFollower>()->Spawn(&object(), object().layer());
    pet->setRotation(lookRotation(-(eye * axisForward), eye * axisUp));
    pet->setLocalScale(vec3(_petScale));
    const vec3 middle = Renderer::boundsBelow(*pet).center() - pet->position();
    const vec3 target = PlaceAtDst(_petDistance) + eye * _petOffset - middle;
    const vec3 start = PlaceAtDst(_eggPhase1) + (Eggs().IsInProgress.value() ? _petSpawnOffset : vec3(0));
    _flight = pet->get<PetFollower>()->FlyToCenter(start, target, _petJumpDuration, _petScaleFrom, _petScale, _petTurns,
                                                   &VibrationManager::LightImpact);
    Impact::play("hatched", start, {.figure = pet}); // its flash hides the change from egg to pet
}
// Out of the picture, as the card leaves it.
void HatchStage::DropPet(float duration) {
    Ref<SceneObject> pet = _pet.copy();
    if (!pet) return;
    _flight.kill();
    const float height = 2 * _petDistance * std::tan(glm::radians(_camera->fieldOfView() / 2));
    const vec3 below = pet->position() - _camera->object().up() * height;
    _flight = tween(moveTo(pet, below, duration, Space::World).ease(Ease::InQuad));
}

void HatchStage::Finish() {
    const bool goesOn = Eggs().Mode.value() == HatchMode::Auto;
    const Ref<PetKind> pet = goesOn ? _summoned : nullptr;
    if (!goesOn) CleanAll();
    Eggs().Complete(pet);
    if (goesOn) StartHatch();
}

void HatchStage::ShowReceivePet(Ref<PetKind> pet) {
    Eggs().Mode.setValue(HatchMode::Stop);
    Clean();
    Cull();
    Eggs().IsNew = false;
    _summoned = pet;
    LoadPet(pet);
}

// ---- the stage ----

vec3 HatchStage::PlaceAtDst(float distance) const {
    return _camera->object().position() + _camera->object().forward() * distance;
}

void HatchStage::Cull() {
    if (_seen) return;
    Ref<Camera> eye = Camera::main();
    _seen = eye->layers();
    eye->setLayers({});
    _camera->object().setPose(eye->object().position(), eye->object().rotation());
    _show->setActive(true);
    StaticBus<Event_GUI_SetActive>::Post({false});
}
void HatchStage::Restore() {
    if (!_seen) return;
    if (Ref<Camera> eye = Camera::main()) eye->setLayers(*_seen);
    _seen.reset();
    _show->setActive(false);
    StaticBus<Event_GUI_SetActive>::Post({true});
}

void HatchStage::Clean() {
    _flight.kill();
    _closingIn.kill();
    Assets::release(std::exchange(_pet, {}));
    World::destroy(std::exchange(_egg, nullptr));
    _card->Hide();
    _stand->setActive(false);
    _behind->setActive(false);
    _summoned = nullptr;
}
void HatchStage::CleanAll() {
    Clean();
    Restore();
    Eggs().IsInProgress.setValue(false);
}
