// The rocket minigame's own screen. It makes room for the window of an egg.
#pragma once
#include "engine/ui/Rect.h"
#include "game/core/components/SingletonComponent.h"

class ZTL_GUI_View_Gameplay : public SingletonComponent<ZTL_GUI_View_Gameplay> {
    COMPONENT(ZTL_GUI_View_Gameplay, SingletonComponent<ZTL_GUI_View_Gameplay>)
public:
    // The counters; none while there is no such screen.
    static Ref<Rect> RectTransCoin() { return hasInstance() ? Instance()->_rectTransCoin : nullptr; }
    static Ref<Rect> RectTransRocket() { return hasInstance() ? Instance()->_rectTransRocket : nullptr; }

private:
    bool keepAcrossScenes() const override { return false; }
    void onCreate() override;
    void ShowContent(bool isShown); // and the player's controls

    Ref<Rect> _rectTransCoin, _rectTransRocket;
};
