// Leads newcomers through their first flights, one step after the other: to the runway, to what it pays, to the
// rockets, to the first egg, and at last to the next space. Stands on the minigame's own screen.
#pragma once
#include "engine/tween/Tween.h"
#include "engine/ui/Rect.h"
#include "game/rocket/spaces/Data_ZTL.h"

class ZTL_Tutorial : public Component {
    COMPONENT(ZTL_Tutorial, Component)
public:
    void TryNextStep();
    void Step4_TeleRoRocketExplained();
    void DoFocusEgg();
    void DoFocusGate();

private:
    void onCreate() override;
    void onFirstFrame() override { TryNextStep(); }
    void Explain(RocketLesson lesson, float delay); // seconds until then
    void Focus(RocketLesson lesson);                // on a counter of the screen

    Tween _tweenDelay;
};
