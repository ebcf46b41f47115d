/*
 * Works out the next lesson from the saved flags each time, so it can go on after a break at any
 * step. TryNextStep either points an arrow at a place or explains a counter; game events start the
 * steps that must wait for a flight, a landing or a respawn. Explain delays, Focus shows the
 * message, and its end saves the lesson and calls TryNextStep again. The egg and next-space flags
 * are set by the popup lessons.
 */
#include "game/rocket/lessons/ZTL_Tutorial.h"

#include "game/hub/lessons/Tutorial_Arrow_Manager.h"
#include "game/hub/lessons/Tutorial_Focus_Pointer.h"
#include "game/rocket/eggs/ZTL_Gacha.h"
#include "game/rocket/flight/ZTL_AI_Static.h"
#include "game/rocket/flight/ZTL_Player.h"
#include "game/rocket/flight/ZTL_Space.h"
#include "game/rocket/hud/ZTL_GUI_View_Gameplay.h"
#include "game/rocket/place/ZTL_GameManager.h"

using Game::Data_ZTL;
using namespace RocketLesson;

DESCRIBE(ZTL_Tutorial) { OPERATIONS(TryNextStep, Step4_TeleRoRocketExplained, DoFocusEgg, DoFocusGate, CancelToken) }

// The last arrow hops over the place.
static void pointTo(const Ref<SceneObject>& place) {
    if (ZTL_Static::Player && place)
        Tutorial_Arrow_Manager::PointTo({.Start = &ZTL_Static::Player->object(), .End = place, .ReachedThreshold = 0});
}

void ZTL_Tutorial::onCreate() {
    // Leaves before subscribing to anything, as no step is left to tell.
    if (IsAllTutorialComplete()) return World::destroy(this);
    StaticBus<Event_ZTL_Space_Switch_Completed>::Subscribe(this, [this] { TryNextStep(); });
    StaticBus<Event_ZTL_Airport_CharacterTakeOff>::Subscribe(this, [](auto& event) {
        // Just his first take-off counts; later ones must not stop an arrow that belongs to
        // another step.
        if (!event.IsPlayer() || IsStep2_FlyArrowShown()) return;
        Tutorial_Arrow_Manager::Stop();
        Data_ZTL::SetTutorialComplete(Fly);
    });
    StaticBus<Event_ZTL_Currency_Landing_Spread>::Subscribe(this, [this] {
        // Every landing that pays starts this again until the message has been completed.
        if (!IsStep3_FallPauseCoinShown()) Explain(CoinCounter, 1.5f);
    });
    StaticBus<Event_ZTL_Gacha_Popup_Opened>::Subscribe(this, [] {
        // The arrow to the egg has done its work once the popup is open. Before the first flight
        // the arrow leads to the runway, so it stays.
        if (IsStep2_FlyArrowShown() && !IsStep5_GachaIntroComplete()) Tutorial_Arrow_Manager::Stop();
    });
    StaticBus<Event_ZTL_Character_Respawn>::Subscribe(this, [this](auto& event) {
        if (event.IsPlayer()) DoFocusGate();
    });
}

bool ZTL_Tutorial::IsPhase1Complete() {
    return IsStep1_InitialCoinGiven() && IsStep2_FlyArrowShown() && IsStep3_FallPauseCoinShown() &&
           IsStep4_TeleToRocketExplained() && IsStep6_ChangeWorldIntro();
}

void ZTL_Tutorial::TryNextStep() {
    // The switch-completed event calls this again.
    if (!ZTL_Static::GetSpaceStart()) return; // not yet
    if (!IsStep2_FlyArrowShown()) return pointTo(ZTL_Static::GetSpaceStart()->Airport()->Pointer());
    // Returning here also holds back the later steps, so rockets and eggs wait until the coins are
    // explained.
    if (!IsStep3_FallPauseCoinShown()) return; // with the next landing
    if (!IsStep4_TeleToRocketExplained()) return Step4_TeleRoRocketExplained();
    if (!IsStep5_GachaIntroComplete()) DoFocusEgg();
}
// Until then the rockets that it is about show themselves.
void ZTL_Tutorial::Step4_TeleRoRocketExplained() {
    if (ZTL_Static::Player) StaticBus<Event_ZTL_Rocket_Row>::Post({ZTL_Static::Player->object().position()});
    Explain(RocketCounter, 1);
}
void ZTL_Tutorial::DoFocusEgg() {
    if (const Ref<EggStall> stand = ZTL_Gacha_Static::Instance().LowestEgg()) pointTo(stand->object().find("Pointer"));
}

void ZTL_Tutorial::Explain(int lesson, float delay) {
    // One delay at a time: a new lesson or a retry replaces the one that is pending.
    CancelToken();
    _tweenDelay = delayedCall(delay, [this, lesson] { Focus(lesson); }).endWith(this);
}
// Tries again every 0.6 seconds, by way of Explain, until the counter is active and the player is
// back in his default state.
void ZTL_Tutorial::Focus(int lesson) {
    const bool isCoins = lesson == CoinCounter;
    const Ref<Rect> counter =
        isCoins ? ZTL_GUI_View_Gameplay::RectTransCoin() : ZTL_GUI_View_Gameplay::RectTransRocket();
    // Without the gameplay screen the lesson is dropped but not saved as done, so it can still be
    // started later.
    if (!counter) return;
    // Coins are still flying to another one, or he is still cheering where he has landed.
    if (!counter->object().active() || ZTL_Static::Player->Character()->State() != ZTL_Character_State::Default)
        return Explain(lesson, 0.6f);
    Tutorial_Focus_Pointer::Focus({
        .focusType = FocusType::ScreenTarget,
        .uiTarget = counter,
        .message = isCoins ? "Fly higher, earn more coin" : "Pick up rockets to fly higher",
        .picture = {isCoins ? "templates/rocket/lessons/fly_higher" : "templates/rocket/lessons/more_rockets"},
        .extendSize = {35, 25},
        .anchor = isCoins ? MessageAnchor::Bottom : MessageAnchor::Top,
        .showMessage = true,
        .dismissOnClickFocusBox = true,
        .dismissOnClickOutside = true,
        .onCompleted =
            [self = Ref<ZTL_Tutorial>(this), lesson] {
                // Saved before the check below, so the lesson counts even if this component has
                // stopped by then.
                Data_ZTL::SetTutorialComplete(lesson);
                if (self && self->running()) self->TryNextStep(); // he may be leaving
            },
    });
}

// Called at each respawn of the player, so the arrow comes back until he has used the button to
// the next space.
void ZTL_Tutorial::DoFocusGate() {
    if (IsStep6_ChangeWorldIntro() || !IsStep5_GachaIntroComplete()) return;
    // Reaching the top exactly is enough: with a top of 1000, a best of 1000 points to the gate
    // and 999 does not.
    if (Data_ZTL::BestHight().value() >= Factory_ZTL_Space::Current()->TopLogicHeight())
        pointTo(ZTL_AI_Static::AreaGate);
}
