// What desktops show in place of real ads: a page over the whole game, and a strip or a card beside it.
#pragma once
#include "engine/scene/Component.h"

class DesktopAds : public Component {
    COMPONENT(DesktopAds, Component)
public:
    void Close();  // without the reward
    void Finish(); // watched to its end

private:
    void onCreate() override;
    void onAfterFrame() override; // an ad that begins in this frame takes the touches of the next

    Ref<SceneObject> _page, _close, _done, _banner, _rectangle;
};
