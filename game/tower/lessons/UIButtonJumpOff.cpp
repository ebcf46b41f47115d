/*
 * Pulses the jump button once the tutorial event asks for it, and lets a hand come and go
 * meanwhile. The running tween is the switch for all of it: onFrame does nothing without one, and
 * Stop, reached by a click or by any leap from the ladder, ends the pulse and hides the hand.
 */
#include "game/tower/lessons/UIButtonJumpOff.h"

#include "engine/base/Clock.h"
#include "engine/base/StaticBus.h"
#include "engine/tween/TweenSteps.h"
#include "game/tower/climber/ClimbController.h"
#include "game/tower/climber/ClimbFatigueSystem.h"
#include "game/tower/climber/InputProviders.h"
#include "game/tower/climber/TessarCharacter.h"
#include "game/tower/lessons/TutorialBase.h"
#include "game/tower/worlds/MRV_Static.h"

using namespace RiridAzaDuvu::Character::Movement;

DESCRIBE(UIButtonJumpOff) {
    NEEDED(_hint)
    OPERATIONS(Animated)
}

void UIButtonJumpOff::onCreate() {
    UIButtonBase::onCreate();
    StaticBus<Event_MRV_Tutorial_ButtonJumpOff>::Subscribe(this, [this] { Animated(); });
    MRV_Static::JumpOffFromLadder.add(this, [this](float, double) { Stop(); }); // with a key, too
    get<JumpButton>()->AddAction(this, &Self::OnPressed);
}
void UIButtonJumpOff::OnPressed() {
    const Ref<TessarCharacter> player = MRV_Static::TessarPlayer;
    // On the ground the press does something else, so it proves nothing.
    if (player && player->get<ClimbController>()->IsClimbing()) _hint->Learned();
}
void UIButtonJumpOff::Animated() {
    // A second call must not leave two tweens pulling at one scale; this also starts the pulse
    // from size 1.
    Stop();
    _sequence = tween(scaleTo(&object(), 1.1f, 0.5f).ease(Ease::Linear).loops(-1, LoopKind::BackAndForth));
    _sequence.endWith(this);
}
void UIButtonJumpOff::onFrame() {
    if (!_sequence.active()) return;
    const Ref<TessarCharacter> player = MRV_Static::TessarPlayer;
    if (!player) return;
    const Ref<ClimbFatigueSystem> fatigue = player->get<ClimbFatigueSystem>();
    const bool isFresh = fatigue->CurrentFatigueLevel() == FatigueLevel::None;
    const bool isClimbing = player->get<ClimbController>()->IsClimbing();
    // At first he is told to rest. If he climbs on all the same, he had better jump.
    constexpr float told = 6; // seconds
    _tired = isFresh ? 0 : _tired + gameClock.deltaTime;
    // Tired for 2 seconds, he is left to rest. After 7 he is called, unless he is recovering right
    // then.
    const bool mustRest = !isFresh && (_tired < told || fatigue->IsRecovering());
    constexpr float points = 4, again = 16; // seconds: his thumb stays at the stick, and the hand hides the wing
    // Any rest or leaving the ladder sets this back to 0, so the next call begins with the hand in
    // view.
    _called = isClimbing && !mustRest ? _called + gameClock.deltaTime : 0;
    // The hand shows for the first 4 seconds of every 16: at 3 yes, at 10 no, at 17 again, since 1
    // is left over. Without the check for 0 it would show when nobody is called.
    _hint->ShowWhile(_called > 0 && std::fmod(_called, again) < points);
}
void UIButtonJumpOff::Stop() {
    _sequence.kill();
    object().setLocalScale(vec3(1));
    // onFrame no longer reaches the hand once the tween is dead, so it is hidden here.
    _hint->object().setActive(false);
}
