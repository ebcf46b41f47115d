/*
 * Starts the sounds of steps, ladder and wind once and from then on only switches their sources on
 * and off. In each frame they are moved to the climber and let out by what he is doing, and the
 * ladder's pitch and volume follow his pace. Events of the motor and the ladder bring the sounds
 * that are played once. The height of a forced exit from the ladder is kept as a loudness until
 * Land uses it.
 */
#include "game/tower/climber/Character_Sfx.h"

#include "engine/audio/AudioSource.h"
#include "engine/base/Random.h"
#include "engine/physics/CapsuleMover.h"
#include "game/core/audio/AudioConfig.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/audio/AudioScript.h"
#include "game/hub/settings/VibrationManager.h"
#include "game/tower/climber/CharacterMotor.h"
#include "game/tower/climber/ClimbController.h"

using namespace RiridAzaDuvu::Character::Movement;

DESCRIBE(Character_Sfx) {
    FIELDS(_sfxFootsteps, _sfxClimb, _sfxWind, _sfxJumps, _sfxLandings, _footstepThreshold)
    OPERATIONS(StopFootSteps)
}

constexpr float tower = 100; // metres: who lands higher up stands on it, in the wind

void Character_Sfx::onCreate() {
    const Ref<::TessarCharacter> climber = TessarCharacter();
    if (!climber) return setEnabled(false);
    climber->Motor()->OnJump.add(this, [this] {
        if (!_sfxJumps.empty()) AudioManager::Play(gameRandom.pick(_sfxJumps), object().position(), false);
    });
    climber->Motor()->OnLanded.add(this, &Self::Land);
    climber->Motor()->OnNearGround.add(this, [this] {
        if (object().position().y < tower) LetOut(_asWind, false);
    });
    const Ref<ClimbController> ladder = climber->get<ClimbController>();
    ladder->OnClimbStart.add(this, [this] { _isClimbing = true; });
    ladder->OnClimbEnd.add(this, [this] { _isClimbing = false; });
    ladder->OnForceExit.add(this, [this] {
        // At least 0.2, so that a fall from low down is heard too: a height of 0.05 gives 0.2, one
        // of 0.6 stays 0.6.
        _landingVolumn = std::max(0.2f, TessarCharacter()->CaculateClimbHeightNormalize(0.3f));
        LetOut(_asWind, true);
    });
}

void Character_Sfx::onFirstFrame() {
    for (auto [config, sound] :
         {std::pair(_sfxFootsteps, &_asFootsteps), {_sfxClimb, &_asClimb}, {_sfxWind, &_asWind}}) {
        *sound = AudioManager::Play(config, true);
        // Muted at once; onFrame and the events decide when it is heard.
        LetOut(*sound, false);
    }
}

void Character_Sfx::LetOut(const Ref<AudioScript>& sound, bool heard) {
    if (sound) sound->audioSource()->setEnabled(heard);
}
void Character_Sfx::Stop(Ref<AudioScript>& sound) {
    LetOut(sound, true);
    // The reference is emptied as well, so a second Stop or a later LetOut finds nothing to do.
    if (sound) std::exchange(sound, nullptr)->Stop();
}

void Character_Sfx::onFrame() {
    const ::TessarCharacter& climber = *TessarCharacter();
    for (const auto& sound : {_asFootsteps, _asClimb, _asWind})
        if (sound) sound->object().setPosition(object().position());
    // Steps belong to the player alone, and need both ground contact and enough speed.
    LetOut(_asFootsteps, climber.IsPlayer() && climber.Controller()->grounded() &&
                             climber.Motor()->CurrentMoveSpeed() > _footstepThreshold);
    Climb();
    if (climber.Motor()->IsFastFalling()) LetOut(_asWind, true);
}

void Character_Sfx::Climb() {
    if (!_asClimb) return;
    const float pace = std::clamp(TessarCharacter()->get<ClimbController>()->ClimbSpeed(), 0.f, 1.f);
    LetOut(_asClimb, _isClimbing && TessarCharacter()->IsClimbing() && pace > 0.05f);
    const Ref<AudioSource> source = _asClimb->audioSource();
    // Runs from 0.2 to 1: half the full pace gives 0.6, and the volume is 0.6 of what the config
    // asks for.
    source->pitch = 0.2f + 0.8f * pace;
    source->volume = source->pitch * _sfxClimb->volumeScale();
}

void Character_Sfx::Land(bool hasJustClimbed) {
    // Up there the wind isn't muted by a landing.
    if (object().position().y > tower) return;
    LetOut(_asWind, false);
    // From here on only for a player whose climb ends with this landing. Without landing sounds he
    // feels no vibration either.
    if (!hasJustClimbed || !TessarCharacter()->IsPlayer() || _sfxLandings.empty()) return;
    if (auto sound = AudioManager::Play(gameRandom.pick(_sfxLandings), object().position(), false))
        sound->audioSource()->volume = _landingVolumn;
    _landingVolumn < 0.5f ? VibrationManager::MediumImpact() : VibrationManager::HeavyImpact();
}

void Character_Sfx::onDestroy() {
    for (Ref<AudioScript>* sound : {&_asFootsteps, &_asClimb, &_asWind}) Stop(*sound);
}
