// Shows an ad when the player comes back to the game, and if so wished from afar, the first one as soon as it is there.
#pragma once
#include "engine/scene/Component.h"

class TavroAppOpenManager : public Component {
    COMPONENT(TavroAppOpenManager, Component)
public:
    inline static Ref<TavroAppOpenManager> INSTANCE;

    void CheckShowAppOpenFirst(); // an ad has loaded

private:
    void onCreate() override;
    void onPause(bool paused) override;

    inline static bool needShowAppOpenFirst = true; // no ad has loaded yet
};
