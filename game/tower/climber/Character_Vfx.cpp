/*
 * Shows the player's jumps, climbs and landings as impacts, and his falls, speed and tiredness as
 * effects that are switched in each frame. When a climb ends, its height is stored as loudness,
 * size and displayed metres, because by the time Land runs he is down again. Land combines these
 * with the speed of the impact to choose what is played. All impacts pass through Play, which
 * places them at his soles.
 */
#include "game/tower/climber/Character_Vfx.h"

#include "engine/animation/Animator.h"
#include "engine/base/Clock.h"
#include "engine/physics/Physics.h"
#include "engine/ui/elements/Shape.h"
#include "game/core/numbers/UtilsNumber.h"
#include "game/hub/moments/Moment.h"
#include "game/tower/climber/CharacterMotor.h"
#include "game/tower/climber/ClimbController.h"
#include "game/tower/climber/ClimbFatigueSystem.h"
#include "game/tower/climber/CoinRewardCalculator.h"
#include "game/tower/climber/PlayerMovement.h"
#include "game/tower/climber/TowerHeightTracker.h"
#include "game/tower/worlds/MRV_Static.h"

using namespace RiridAzaDuvu::Character::Movement;

DESCRIBE(Character_Vfx) {
    FIELDS(_groundLayer, _vfxFalldown, _upRush, _sweat, _nap, _rest)
    OPERATIONS(Rung)
}

void Character_Vfx::onCreate() {
    for (const char* impact : {"rung", "jump", "jump_off", "land", "land_hard", "land_climb", "land_crack", "land_sky",
                               "land_feast", "fresh"})
        Impact::expect(impact);
    const Ref<::TessarCharacter> climber = TessarCharacter();
    // Leaves before motor and ladder are fetched, so on anyone but the player both stay empty.
    if (!climber || !climber->IsPlayer()) return setEnabled(false);
    motor = climber->Motor();
    climbController = climber->get<ClimbController>();
    motor->OnJump.add(this, [this] { Play("jump"); });
    motor->OnLanded.add(this, &Self::Land);
    climbController->OnClimbEnd.add(this, [this] {
        constexpr float cracks = 250; // displayed metres
        const float height = TessarCharacter()->CaculateClimbHeightNormalize(0.3f);
        // A height of 0.1 gives a loudness of 0.2 and a size of 1.2; one of 0.5 gives 0.5 and 2.
        _landingVolumn = std::max(0.2f, height);
        _vfxScale = 1 + 2 * height;
        _climbed = TessarCharacter()->HeightTracker()->CurrentHeight();
        _isEnabledGroundCrack = _climbed > cracks;
    });
    if (const Ref<ClimbFatigueSystem> fatigue = climber->get<ClimbFatigueSystem>())
        fatigue->OnFatigueLevelChanged.add(this, [this, fatigue](FatigueLevel level) {
            // Each change of level starts the time anew, so a climber who grows more tired is
            // asked to rest again at once.
            _sinceTired = 0;
            // Losing the last level isn't enough: as long as more rest is needed he doesn't count
            // as fresh.
            const bool isFresh = level == FatigueLevel::None && !fatigue->NeedsMoreRest();
            if (isFresh && climbController->IsClimbing()) Play("fresh");
        });
    // Seconds for which the sweat stays hidden, counted down in onFrame.
    MRV_Static::OnGreatHeight.add(this, [this] { _cheered = 4; });
    climber->PlayerMovement()->OnClimbJump.add(this, [this] { Play("jump_off"); });
}

void Character_Vfx::onFrame() {
    constexpr float noHop = 0.4f, fastClimb = 25; // seconds; metres a second
    constexpr float asks = 3.5f, asksAgain = 16;  // seconds: a rest is up to him
    // Starts from 0 whenever the fast fall ends, so several short hops never add up to the 0.4
    // seconds the effect needs.
    _fastFallElapsedTime = motor->IsFastFalling() ? _fastFallElapsedTime + gameClock.deltaTime : 0;
    _vfxFalldown->setActive(_fastFallElapsedTime >= noHop);
    _upRush->setActive(climbController->IsActivelyClimbing() && climbController->ClimbSpeed() > fastClimb);
    const Ref<ClimbFatigueSystem> fatigue = TessarCharacter()->get<ClimbFatigueSystem>();
    const bool isTired = fatigue && fatigue->CurrentFatigueLevel() != FatigueLevel::None;
    get<Animator>()->setBool("IsTired", isTired);
    _sinceTired = isTired ? _sinceTired + gameClock.deltaTime : 0;
    _cheered -= gameClock.deltaTime;
    _sweat->setActive(isTired && _cheered <= 0);
    // While he climbs tired it shows for the first 3.5 of every 16 seconds: at 18 seconds the
    // remainder is 2 and it is on, at 10 it is off. Whenever he isn't actively climbing it is on.
    _nap->setActive(!climbController->IsActivelyClimbing() || std::fmod(_sinceTired, asksAgain) < asks);
    if (fatigue) _rest->setFillAmount(fatigue->RestProgress());
}

void Character_Vfx::Play(const std::string& impact, ImpactOptions options) {
    constexpr float paving = 0.12f; // metres: it must not hide what lies on the ground
    // Tint and figure are set here for all impacts, over whatever the caller gave.
    options.tint = Color::hex(0xD8B08C);
    options.figure = &object();
    Impact::play(impact, Soles() + axisUp * paving, options);
}
vec3 Character_Vfx::Soles() const {
    constexpr float knee = 0.5f, near = 10; // metres
    const vec3 here = object().position();
    // The ray starts half a metre above him, so that ground slightly higher than his position is
    // still hit. In the air, or if nothing is hit, his own position has to do.
    const CastHit ground = motor->IsGrounded() ? Physics::castRay(here + axisUp * knee, -axisUp, near, _groundLayer,
                                                                  &TessarCharacter()->object())
                                               : CastHit();
    return ground ? ground.point : here;
}

// The clip goes on for a moment when the ladder is let go.
void Character_Vfx::Rung() {
    // The ladder is missing on climbers that aren't the player, and the clip may call this for
    // them too.
    if (climbController && climbController->IsClimbing()) Play("rung");
}

// The higher he has let go of the ladder, the more is heard, felt and thrown about.
void Character_Vfx::Land(bool hasJustClimbed) {
    constexpr float hard = 13; // metres a second
    const float speed = -motor->Velocity().y;
    // Small drops show nothing. The speed is still that of the impact, as the motor resets it only
    // after its listeners have run.
    if (speed < 3.5f) return;
    if (speed >= hard && !hasJustClimbed) return Play("land_hard");
    // Grows with the speed up to 8 metres a second: 4 gives 0.5, and anything from 8 upwards gives
    // 1.
    Play("land", {.strength = std::min(1.f, speed / 8)});
    if (!hasJustClimbed) return;
    const bool isGreat = _landingVolumn >= 0.5f;
    const double earned = TessarCharacter()->CoinRewardCaculator()->CurrentReward();
    constexpr float further = 1.2f; // times as high as ever: a few steps more are no record
    // Compared before _highest is raised, or no climb could beat it. After 100 metres it takes
    // more than 120; 110 is no record, yet lifts the next mark to 132. The first climb of any
    // height is one.
    const bool isRecord = _climbed > _highest * further;
    _highest = std::max(_highest, _climbed);
    // The celebration needs both a hard landing and a reward; the impact further down comes
    // without them.
    if (speed >= hard && earned > 0) {
        Moment::play(isGreat    ? "great_landing"
                     : isRecord ? "landing_record"
                                : "landing",
                     {.words = "+" + UtilsNumber::Format(earned)});
        Play("land_feast", {.size = _vfxScale});
    }
    // Below a great landing the height is under 0.5 and the size under 2, so the strength stays
    // under 1: a size of 1.5 gives 0.9.
    Play(isGreat                 ? "land_sky"
         : _isEnabledGroundCrack ? "land_crack"
                                 : "land_climb",
         {.strength = isGreat ? 1 : 0.6f + 0.2f * _vfxScale,
          .size = isGreat ? 1 : _vfxScale,
          .loudness = _landingVolumn});
    if (isGreat) MRV_Static::OnGreatLanding();
}
