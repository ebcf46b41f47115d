// Asks now and then whether the device is online. Without a connection the view that says so covers the game.
#pragma once
#include "game/core/components/SingletonComponent.h"

class Internet_Checker : public SingletonComponent<Internet_Checker> {
    COMPONENT(Internet_Checker, SingletonComponent<Internet_Checker>)
public:
    // Given, and not called by the game yet
    static void ForceCheckNow(); // without the view
    static bool IsInternetPopupVisible();

private:
    void onFirstFrame() override { CheckLoop(this).forget(); }
    static Task<> CheckLoop(Ref<Internet_Checker> self);

    float checkInterval = 10; // real seconds
    double _lastCheckTime = 0;
};
