// The first scene: starts the publisher's services and, when some seconds have passed, opens the yard.
#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/SceneEvent.h"

class SplashScene : public Component {
    COMPONENT(SplashScene, Component)
public:
    float Progress() const; // 0 to 1 of its time

private:
    void onCreate() override { _onStarted(); }
    void onFirstFrame() override;
    void onFrame() override;
    Task<> Wait();

    SceneEvent _onStarted;
    float timeLoading = 3; // seconds at least
    bool _loadingComplete = false, _initComplete = false;
    double startedAt = 0;
};
