// Marks the button of a popup while something waits there for the player.
//
//   class DigMode_LuckyWheel_Button : public RewardBadge {
//       COMPONENT(DigMode_LuckyWheel_Button, RewardBadge)
//       bool IsReady() const override { return DigMode_DataLuckyWheel::SpinCount().value() > 0; }
//   };
#pragma once
#include "engine/scene/Component.h"

class RewardBadge : public Component {
    COMPONENT(RewardBadge, Component)
protected:
    virtual bool IsReady() const = 0;

private:
    void onAfterFrame() override { _goNotify->setActive(IsReady()); }
    Ref<SceneObject> _goNotify;
};
