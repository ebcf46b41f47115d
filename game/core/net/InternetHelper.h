// Finds out whether the device is online, by fetching a page that is always there.
#pragma once
#include "engine/scene/Asset.h"
#include "game/core/components/CachedComponent.h"

namespace UI {
class View;
}

class InternetSettings : public Asset {
    ASSET(InternetSettings, Asset)
public:
    // An https page that answers every device that is online. While it is empty, the system is asked.
    const std::string& ProbeAddress() const { return _probeAddress; }

private:
    std::string _probeAddress;
};

class InternetHelper : public CachedComponent {
    COMPONENT(InternetHelper, CachedComponent)
public:
    static constexpr float RequestTimeOut = 5; // seconds, of one request and of trying again and again
    static constexpr float MinCheckInterval = 5;

    static Task<bool> CheckInternetWithoutView();
    // Also brings the view that says that there is no connection, or closes it.
    static Task<bool> CheckInternetWithView();

    static Ref<UI::View> InternetView; // the one shown last

    // Given, and not called by the game yet

    // The same for those who don't wait. Tries for a while, and not too often.
    static void CheckInternetAvailable();
    static bool IsInternetAvailable() { return s_isInternetAvailable; } // by the latest answer; false until it comes

private:
    static Ref<InternetHelper> Instance(); // survives scene changes
    static Task<bool> Request();
    static Task<> UpdateView();
    Task<> KeepTrying(CancelToken token);

    static bool s_isInternetAvailable;
};
