/*
 * Plays steps, jumps and landings for any flyer, and for the player also the flight's sounds and
 * the music of each sky. Jumps and landings hang on signals of the controller, while steps are
 * timed in onFrame from the movement on the ground. FlightWind and FlightEngine merely decide when
 * the rushing air of their base class is still.
 */
#include "game/rocket/body/ZTL_CharacterSfx.h"

#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "game/core/audio/AudioManager.h"
#include "game/hub/settings/BGMHelper.h"
#include "game/hub/settings/VibrationManager.h"
#include "game/rocket/flight/ZTL_CharacterKC.h"
#include "game/rocket/spaces/Factory_ZTL_Character.h"
#include "game/rocket/spaces/Factory_ZTL_Space.h"

DESCRIBE(ZTL_CharacterSfx) {
    FIELDS(_sfxFootsteps, _sfxJumps, _sfxLandings, _footstepThreshold)
    OPERATIONS(PlayJump, PlayLanding, StopFootSteps)
}
DESCRIBE(FlightWind) {}
DESCRIBE(FlightEngine) {}

void ZTL_CharacterSfx::onCreate() {
    get<ZTL_CharacterKC>()->OnJump.add(this, &ZTL_CharacterSfx::PlayJump);
    get<ZTL_CharacterKC>()->OnStepDown.add(this, &ZTL_CharacterSfx::PlayLanding);
    // Other flyers leave here, so what follows is subscribed once, by the player's component.
    if (!Character()->IsPlayer()) return;
    StaticBus<Event_ZTL_Airport_CharacterSpeedUp>::Subscribe(this, [](Event_ZTL_Airport_CharacterSpeedUp& event) {
        if (event.IsPlayer()) AudioManager::Play(Factory_ZTL_Character::SfxRunway(), false);
    });
    StaticBus<Event_ZTL_Character_LiftOff>::Subscribe(this, [](Event_ZTL_Character_LiftOff& event) {
        if (event.IsPlayer()) AudioManager::Play(Factory_ZTL_Character::SfxFlyForce(), false);
    });
    StaticBus<Event_ZTL_Character_FlyLanding>::Subscribe(this, [](Event_ZTL_Character_FlyLanding& event) {
        if (!event.IsPlayer()) return;
        // Read before the music falls back and set again afterwards, so that the change of music
        // can't alter the pace.
        const float pitch = BGMHelper::Pitch(); // of super mode, which goes on
        BGMHelper::FallbackBGM();
        BGMHelper::SetPitch(pitch);
    });
    StaticBus<Event_ZTL_Space_Entered>::Subscribe(this, [this](auto& event) { OnNextSky(*event.Layer); });
    StaticBus<Event_ZTL_Space_Layer_Passed>::Subscribe(this, [this](auto& event) { OnNextSky(*event.Layer); });
}

void ZTL_CharacterSfx::onFrame() {
    // On the runway and in flight no steps are heard, even if he touches the ground.
    if (Character()->State() != ZTL_Character_State::Default || !Character()->Controller()->IsStableOnGround()) return;
    if (glm::length(Character()->Controller()->Velocity()) <= _footstepThreshold) return;
    if (_footsteps.due(Character()->Controller()->ForwardShare(), 0.24f, 0.5f))
        AudioManager::PlayOf(object(), _footsteps.next(_sfxFootsteps));
}

void ZTL_CharacterSfx::PlayLanding() {
    Play(_sfxLandings);
    if (Character()->IsPlayer()) VibrationManager::LightImpact();
}
void ZTL_CharacterSfx::Play(const std::vector<Ref<AudioConfig>>& sounds) {
    // An empty list means silence; there would be nothing to pick from.
    if (!sounds.empty()) AudioManager::PlayOf(object(), effectRandom.pick(sounds));
}

// Who flies through several at once hears one.
void ZTL_CharacterSfx::OnNextSky(const ZTL_SpaceLayer& layer) {
    constexpr float shortest = 0.15f; // seconds
    // Music changes before the check below, so it follows even a layer whose sound is held back. A
    // layer without music keeps the current one.
    if (layer.BGM) BGMHelper::Play(layer.BGM);
    if (gameClock.time - _lastSky < shortest) return;
    // Moves on only when the sound plays: skies at 0, 0.1 and 0.2 seconds sound at 0 and 0.2.
    _lastSky = gameClock.time;
    AudioManager::Play(Factory_ZTL_Space::SfxChangeSkybox(), false);
}

void FlightWind::onCreate() { _sound = Factory_ZTL_Character::SfxFalling(); }
bool FlightWind::IsStill() const {
    Ref<ZTL_Character> character = get<ZTL_Character>();
    return !character->IsTakenOff() || character->State() == ZTL_Character_State::FlyLanding;
}

bool FlightEngine::IsStill() const {
    const Ref<ZTL_Character> character = get<ZTL_Character>();
    // On the ramp he is already in TakeOff, so the ramp has to be asked for separately.
    return character->State() != ZTL_Character_State::TakeOff || character->IsOnRamp();
}
