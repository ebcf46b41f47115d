// The bar of the splash, and what is told below it meanwhile.
#pragma once
#include "engine/ui/elements/Slider.h"
#include "engine/ui/elements/Text.h"
#include "game/sdk/splash/SplashScene.h"

class LoadingBar : public Component {
    COMPONENT(LoadingBar, Component)
private:
    void onFrame() override;

    Ref<SplashScene> _splash;
    Ref<Slider> _bar;
    Ref<Text> _tip;
    std::vector<std::string> _tips; // one after the other, in equal parts of the time
};
