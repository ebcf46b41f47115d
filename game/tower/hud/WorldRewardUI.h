// Shows over the player what a climb has paid, and how long he fell for it.
#pragma once
#include "engine/base/Ease.h"
#include "engine/ui/elements/Text.h"

class Template;

class WorldRewardUI : public Component {
    COMPONENT(WorldRewardUI, Component)
public:
    void SetReferencesToPlayer(SceneObject& player);
    void ShowRewardPopup(double reward) const;

private:
    void Fall();

    Ref<Template> rewardPopupPrototype; // carries a ClimbRewardPopupWorldSpace
    vec3 popupOffset{0, 1, 0};
    float displayDuration = 3, scaleUpDuration = 0.3f, fadeOutDuration = 0.5f; // seconds; the last ones are part of it
    Ease scaleEase = Ease::OutBack;

    Ref<SceneObject> player;
    double jumpStartTime = 0; // of the game's clock
};

class ClimbRewardPopupWorldSpace : public Component {
    COMPONENT(ClimbRewardPopupWorldSpace, Component)
public:
    void SetRewardInfo(double reward, float fallTime);

private:
    // While it is there, nobody is led anywhere.
    void onEnable() override;
    void onDisable() override;

    Ref<Text> rewardText, timeText;
    std::string timeFormat = "{0:F2}s";
};
