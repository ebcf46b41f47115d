// Leads newcomers through their first flights, one step after the other: to the runway, to what it pays, to the
// rockets, to the first egg, and at last to the next space. Stands on the minigame's own screen.
#pragma once
#include "engine/tween/Tween.h"
#include "engine/ui/Rect.h"
#include "game/rocket/spaces/Data_ZTL.h"

class ZTL_Tutorial : public Component {
    COMPONENT(ZTL_Tutorial, Component)
public:
    // What the player has been shown.
    static bool IsStep1_InitialCoinGiven() { return IsDone(RocketLesson::Coins); }
    static bool IsStep2_FlyArrowShown() { return IsDone(RocketLesson::Fly); }
    static bool IsStep3_FallPauseCoinShown() { return IsDone(RocketLesson::CoinCounter); }
    static bool IsStep4_TeleToRocketExplained() { return IsDone(RocketLesson::RocketCounter); }
    static bool IsStep5_GachaIntroComplete() { return IsDone(RocketLesson::Egg); }
    static bool IsStep6_ChangeWorldIntro() { return IsDone(RocketLesson::NextSpace); }
    static bool IsPhase1Complete(); // all but the egg
    static bool IsPhase2Complete() { return IsStep5_GachaIntroComplete(); }
    static bool IsAllTutorialComplete() { return IsPhase1Complete() && IsPhase2Complete(); }

    void TryNextStep();
    void Step4_TeleRoRocketExplained();
    void DoFocusEgg();
    void DoFocusGate();
    void CancelToken() { _tweenDelay.kill(); } // of what he would be told next

private:
    static bool IsDone(int lesson) { return Game::Data_ZTL::IsTutorialComplete(lesson); }
    void onCreate() override;
    void onFirstFrame() override { TryNextStep(); }
    void Explain(int lesson, float delay); // seconds until then
    void Focus(int lesson);                // on a counter of the screen

    Tween _tweenDelay;
};
