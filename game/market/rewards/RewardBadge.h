// Marks the button of a popup while something waits there for the player.
//
//   class DigMode_LuckyWheel_Button : public RewardBadge {
//       COMPONENT(DigMode_LuckyWheel_Button, RewardBadge)
//       bool IsReady() const override { return DigMode_DataLuckyWheel::SpinCount().value() > 0; }
//   };
#pragma once

class Text;

class RewardBadge : public Component {
    COMPONENT(RewardBadge, Component)
protected:
    virtual bool IsReady() const = 0;
    virtual std::string State() const { return ""; } // how many, or how long still

private:
    void onAfterFrame() override;
    Ref<SceneObject> _goNotify;
    Ref<Text> _txtState; // may be missing
};
