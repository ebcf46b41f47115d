/*
 * Directs a hatch from payment to the empty stage. Started by the hatchery, it pays, draws the
 * pet, switches the view to the stage and lets the egg crack, or goes straight to the pet in fast
 * mode. The pet's model loads in the background and then flies in together with the card. When the
 * card has gone, the stage either starts the next egg or cleans up and restores the world. Pets
 * won elsewhere join at the loading step. Summoned, Egg and IsInProgress are shared with the popup
 * and the card through the hatchery.
 */
#include "game/market/eggs/HatchStage.h"

#include "engine/base/Format.h"
#include "engine/base/StaticBus.h"
#include "engine/render/world/Camera.h"
#include "engine/scene/Template.h"
#include "engine/ui/UiTweens.h"
#include "engine/ui/elements/Shape.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/audio/AudioScript.h"
#include "game/core/extensions/UtilsCamera.h"
#include "game/core/impact/Impact.h"
#include "game/core/ui/UINotificationText.h"
#include "game/hub/ads/AdsHelper.h"
#include "game/hub/egg/Egg.h"
#include "game/hub/scenes/Event_GUI_SetActive.h"
#include "game/hub/settings/VibrationManager.h"
#include "game/hub/shared/GameConstants.h"
#include "game/market/eggs/HatchCamera.h"
#include "game/market/pets/PetFollower.h"

DESCRIBE(HatchStage) {
    NEEDED(_stand, _backdrop, _glow, _veil, _behind, _card)
    FIELDS(_eggPhase1, _eggPhase2, _petSpawnOffset, _petDistance, _petOffset, _petScaleFrom, _petScale, _petTurns,
           _petJumpDuration, _vfxOffset, _vfxScale)
    OPERATIONS(StartHatch, Process, TryHatchPet, OnHatched, PopupInfo_OnClosed, Cull, Restore, Clean, CleanAll,
               StopAudio)
}

void HatchStage::onCreate() {
    Eggs().Started.add(this, &HatchStage::StartHatch);
    // The banner comes back after each hatch, also after one that ended early.
    Eggs().Completed.add(this, [] { AdsHelper::ShowBanner(); });
    Eggs().Exited.add(this, &HatchStage::CleanAll);
    Eggs().OnInfoClosed.add(this, &HatchStage::PopupInfo_OnClosed);
    _card->Init(Eggs());
    _card->Leaving.add(this, &HatchStage::DropPet);
    // Left comes at the end of the card's slide, before the hatch is told as completed. Clean then
    // removes the pet, but the stage's view and light stay until the card closes for good.
    _card->Left.add(this, &HatchStage::Clean);
    // Applied once to the values of the template. Repeated for each hatch, offset and scale would
    // add up.
    _behind->setLocalPosition(_behind->localPosition() + _vfxOffset); // its template leaves room for both
    _behind->setLocalScale(_behind->localScale() * _vfxScale);
    _guests.layer = object().layer();
}
void HatchStage::onDestroy() { // with its scene: there is no view to bring back
    Assets::release(_pet);
    StopAudio();
    // The hatchery outlives this scene, so its mode, its egg and its preview flag must not stay
    // behind.
    Eggs().Stop();
    Eggs().Clean();
    Eggs().IsShowingPreview = false;
}

// ---- one hatch ----

void HatchStage::StartHatch() {
    std::string_view message;
    if (!Eggs().CanHatch(&message)) return Process_End(message);
    // CanHatch only asks; the money is taken here, and a failed payment ends the hatch before
    // anything is drawn.
    if (!Eggs().MachineConfig->Pay()) return Process_End(Eggs().MsgNotEnough());
    // Comes after the payment and before the draw, since it clears Summoned. In a series it also
    // clears away the pet before.
    Clean();
    // The new pet may go along at once, and mustn't be seen yet.
    if (ShowsEgg()) _guests.Watch(Eggs().Company(), _eggPhase1);
    // Paid but nothing came out: the price goes back, and the hatch ends without a message.
    if (!TryHatchPet()) {
        Eggs().MachineConfig->GiveBack();
        return Process_End();
    }
    Cull();
    Process();
}
bool HatchStage::TryHatchPet() {
    Eggs().Summoned = Eggs().HatchPet(*Eggs().MachineConfig);
    return bool(Eggs().Summoned);
}
// Without an egg model in the machine's config, hatching looks as it does in fast mode.
bool HatchStage::ShowsEgg() const { return !Eggs().IsFastMode().value() && Eggs().MachineConfig->Egg; }
void HatchStage::Process_End(std::string_view message) {
    if (!message.empty()) UINotificationText::Push(message);
    Eggs().Stop();
    CleanAll();
    // Told with null, so that listeners learn of the end although nothing hatched.
    Eggs().TellComplete(nullptr);
}

void HatchStage::Process() {
    Hatchery& eggs = Eggs();
    _card->OnHatching();
    // Follows the draw, because the popup keeps Summoned as soon as this changes.
    eggs.IsInProgress.setValue(true);
    eggs.TellRunning(true);
    if (!ShowsEgg()) return OnHatched();

    _stand->setActive(true);
    eggs.Egg = World::instantiate(eggs.MachineConfig->Egg, &object())->get<Egg>();
    eggs.Egg->PlaceAtScreenCenter(Camera::main(), _eggPhase1);
    HatchCamera::CloseIn(FactoryRarity::Get(eggs.Summoned->RarityType));
    if (!eggs.IsNew) _guests.PeekOut(eggs.Summoned->AssetReference, &eggs.Egg->object());
    eggs.Egg->Hatch(_eggPhase2, [self = Ref<HatchStage>(this), egg = eggs.Egg] {
        // Clean may have destroyed this egg meanwhile, and another may have taken its place. Only
        // the current egg may bring out the pet.
        if (self && egg == self->Eggs().Egg) self->OnHatched();
    });
}

void HatchStage::OnHatched() {
    // The model loads in the background, so the egg may be open a moment before the pet is there.
    _pet = Assets::instantiate(Eggs().Summoned->AssetReference, &object());
    _pet.onDone([self = Ref<HatchStage>(this)] {
        if (!self) return;
        if (self->_pet.succeeded()) return self->ShowPet();
        // Stop also ends a series, so PopupInfo_OnClosed takes its final branch and restores the
        // view.
        self->Eggs().Stop(); // nobody pays on for what can't be seen
        self->PopupInfo_OnClosed();
    });
}
void HatchStage::ShowPet() {
    const Ref<PetKind> pet = Eggs().Summoned;
    _stand->setActive(false);
    _guests.Leave();
    HatchCamera::StepBack();
    CreateVFX(*pet);
    // An egg that hatches lets its pet out with the spawn offset; a reward has no egg and starts
    // at the plain place in front of the camera.
    FlyToCenterManual(_pet.copy(), PlaceAtDst(_eggPhase1) + (Eggs().IsInProgress.value() ? _petSpawnOffset : vec3(0)));
    PlayAudio(FactoryRarity::Get(pet->RarityType).SfxAppear);
    _card->Show(*pet, 0.5f);
    const vec3 feet(0, _petOffset.y - 0.1f, _petDistance);
    // One less than he owns, since the pet on the stage is already counted. The guests get the
    // same scale, and a ground 0.1 lower than the pet's own offset.
    if (const auto game = _guests.Meet(pet->AssetReference, Eggs().CountOf(*pet) - 1, feet, _petScale))
        _flight.call([game, pet = _pet.copy(), since = JumpDuration()] { PetPlayer::Lead(*game, pet, since); });
    // Counted only when the pet is really seen: a hatch whose model fails to load doesn't reach
    // this.
    Eggs().TellShown(pet);
}
void HatchStage::CreateVFX(const PetKind& pet) {
    const RarityConfig look = FactoryRarity::Get(pet.RarityType);
    _backdrop->setColors(look.Top, look.Bottom);
    _glow->setColor(look.Glow);
    // Takes the rarity's colour but starts invisible; Veil and Unveil change only its opacity.
    _veil->setColor(look.Top.withAlpha(0));
    _behind->setActive(true);
    if (!look.VfxGlow) return;
    _vfx = World::instantiate(look.VfxGlow, _behind);
    _vfx->setLayerBelow(_behind->layer());
}

void HatchStage::onAfterFrame() {
    // Only during the flight in or the leap out. The copy is empty otherwise, and nothing is
    // turned.
    if (Ref<SceneObject> pet = _flight.playing() ? _pet.copy() : nullptr)
        Egg::ShowFace(*pet, HatchCamera::GetCamera()->object().rotation());
}

Bounds HatchStage::GetPetBounds(const SceneObject& pet) { return pet.get<PetFollower>()->Body(); }
void HatchStage::FlyToCenterManual(const Ref<SceneObject>& pet, vec3 start) {
    const quat eye = HatchCamera::GetCamera()->object().rotation();
    pet->get<PetFollower>()->Spawn(&object(), object().layer());
    pet->setRotation(lookRotation(-(eye * axisForward), eye * axisUp));
    // Turned and scaled to its final size before it is measured, or the feet would be found in the
    // wrong place.
    pet->setLocalScale(vec3(_petScale));
    const Bounds body = GetPetBounds(*pet);
    const vec3 feet = vec3(body.center().x, body.min.y, body.center().z) - pet->position();
    // Places the feet, not the pivot, at the offset. If the body reaches 0.2 below its pivot,
    // feet.y is -0.2 and the target lies 0.2 higher, so pets of different builds stand on the same
    // ground.
    const vec3 target = PlaceAtDst(_petDistance) + eye * _petOffset - feet;
    _flight = pet->get<PetFollower>()->FlyToCenter(start, target, JumpDuration(), _petScaleFrom, _petScale, _petTurns,
                                                   Eggs().ShowCurve(), &VibrationManager::LightImpact);
    Impact::play("hatched", start, {.figure = pet}); // its flash hides the change from egg to pet
}
// All that are there leap at the player and past him, as the card leaves the picture. The last is seen until the end.
void HatchStage::DropPet() {
    constexpr float nearer = 0.35f; // part of its distance that is left
    Ref<SceneObject> pet;
    if (!TryGetPet(pet)) return;
    _flight.kill();
    const Ref<Camera> camera = HatchCamera::GetCamera();
    const vec3 eye = camera->object().position();
    // The full height of the view at the pet's distance. At 46 degrees and a distance of 2 that is
    // 2 * 2 * tan(23°), about 1.7.
    const vec3 below = camera->object().up() * (2 * _petDistance * std::tan(glm::radians(camera->fieldOfView() / 2)));
    const GachaTimes& times = Eggs().Times();
    const auto leap = [&](const Ref<SceneObject>& one) {
        Tween::killAll(one);
        // Aims from one view height below the pet towards the eye, and stops with 0.35 of that way
        // left. So the pet grows as it nears and drops out at the bottom of the picture.
        const vec3 past = eye + (one->position() - below - eye) * nearer;
        return tween(moveTo(one, past, times.GachaCloseDuration(), Space::World).ease(times.GachaCloseCurve()));
    };
    _flight = leap(pet);
    for (const Ref<SceneObject>& guest : _guests.All()) leap(guest);
    Veil();
}
// While it leaps, and on behind it: nobody waits before an empty stage.
void HatchStage::Veil() {
    // With the usual 0.8 seconds the picture stays clear for 0.4, then fades, and is covered just
    // when the card reports that it has gone.
    const float closes = _card->LeavesIn() / 2;
    _veiling = sequence().interval(closes).append(fadeTo(_veil, 1, closes)).endWith(this);
}
// On the world and the window that he came from, together. Also for who has left early, before it was closed.
void HatchStage::Unveil() {
    constexpr float opens = 0.3f; // seconds
    // A veil that is still closing must stop first, or both tweens would pull at the same opacity.
    _veiling.kill();
    _veiling = tween(fadeTo(_veil, 0, opens)).endWith(this);
}

void HatchStage::PopupInfo_OnClosed() {
    // Read before anything is cleaned or told, because both can change the mode. A series keeps
    // the stage set up between eggs; its last hatch is told with null.
    const bool goesOn = Eggs().IsModeAuto();
    const Ref<PetKind> pet = goesOn ? Eggs().Summoned : nullptr;
    if (!goesOn) CleanAll();
    Eggs().TellComplete(pet);
    // This checks and pays anew for each egg, so a series ends by itself when the money or the
    // room runs out.
    if (goesOn) StartHatch();
}

// ---- pets that were won elsewhere ----

void HatchStage::ShowReceivePet(const Ref<PetKind>& pet, std::string_view word) {
    const Ref<HatchStage> stage = World::find<HatchStage>();
    // Without a stage in this scene, or while the player is busy, a line of text has to do.
    if (stage && stage->IsPlayerReady()) return stage->ShowPetFromReward(pet);
    UINotificationText::Push(format(word.empty() ? GameConstants::MsgReceivePet : word, pet->PetName));
}
void HatchStage::ShowPetFromReward(const Ref<PetKind>& pet) {
    UINotificationText::Hide(); // its message would lie over the pet
    Eggs().Stop();
    // Before Summoned is set below, as it would clear it again. IsInProgress isn't touched, which
    // is why the card says "You got..." here.
    Clean();
    Cull();
    Eggs().IsNew = pet && Eggs().CountOf(*pet) == 1; // it is his already
    Eggs().Summoned = pet;
    OnHatched();
}

// ---- the stage ----

vec3 HatchStage::PlaceAtDst(float distance) const {
    const SceneObject& eye = HatchCamera::GetCamera()->object();
    return eye.position() + eye.forward() * distance;
}

void HatchStage::PlayAudio(const Ref<AudioConfig>& sfx) {
    // A new sound cuts off the one before, so quick hatches don't pile them up.
    StopAudio();
    _sfx = sfx;
    _asScript = AudioManager::Play(sfx, false);
}
void HatchStage::StopAudio() { AudioScriptExtensions::StopIfClip(std::exchange(_asScript, nullptr), _sfx); }

void HatchStage::Cull() {
    PutOutLight();
    // In a series this runs again for each egg, while the main camera is still culled. Only the
    // first reading holds the layers to go back to.
    if (!_seen) _seen = Camera::main()->layers();
    UtilsCamera::CullLayers(*_seen);
    HatchCamera::Enabled();
    Eggs().IsShowingPreview = true;
    StaticBus<Event_GUI_SetActive>::Post({false});
}
void HatchStage::Restore() {
    PutOutLight();
    // Nothing was culled, or it has been restored already, so repeated calls do no harm.
    if (!_seen) return;
    UtilsCamera::RestoreLayers(*_seen);
    _seen.reset();
    HatchCamera::Disable();
    Eggs().IsShowingPreview = false;
    StaticBus<Event_GUI_SetActive>::Post({true});
}

// Takes one hatch off the stage but leaves the view and the light as they are. It can run at any
// point of a hatch: the tweens stop first, then the pet, the guests, the egg and the card go.
// Calling it twice is fine.
void HatchStage::Clean() {
    _flight.kill();
    HatchCamera::StepBack();
    Assets::release(std::exchange(_pet, {}));
    _guests.Leave();
    if (Eggs().Egg) World::destroy(&std::exchange(Eggs().Egg, nullptr)->object());
    _card->Hide();
    _stand->setActive(false);
    Eggs().Summoned = nullptr;
}
// It shines on for a while when the pet has gone.
void HatchStage::PutOutLight() {
    // Starts lifting the veil. Cull calls this too, so the next egg isn't hidden by the veil of
    // the last pet.
    Unveil();
    _behind->setActive(false);
    if (_vfx) World::destroy(std::exchange(_vfx, nullptr));
}
void HatchStage::CleanAll() {
    // Read before the clean-up below can change it. Listeners hear of an end only if a hatch was
    // running, not after a reward.
    const bool wasRunning = Eggs().IsInProgress.value();
    Clean();
    StopAudio();
    Restore();
    Eggs().Clean();
    if (wasRunning) Eggs().TellRunning(false);
}
