/*
 * Asks whether the device is online and keeps the answer in s_isInternetAvailable.
 * CheckInternetWithoutView awaits Request and stores what it says; UpdateView only acts on the
 * stored answer, so it has to come after a check. CheckInternetAvailable goes the same way for
 * callers that don't wait: a scope that holds one task runs KeepTrying, which repeats the check
 * and updates the view once at the end.
 */
#include "game/core/net/InternetHelper.h"

#include "engine/base/Clock.h"
#include "engine/net/Http.h"
#include "engine/services/Services.h"
#include "game/core/net/SafeCancellationScope.h"
#include "game/core/runtime/CFactory.h"
#include "game/core/views/View.h"
#include "game/core/views/ViewContainer.h"

DESCRIBE(InternetSettings) { FIELDS(_probeAddress) }
DESCRIBE(InternetHelper) {}

Ref<UI::View> InternetHelper::InternetView;
bool InternetHelper::s_isInternetAvailable = false;

Ref<InternetHelper> InternetHelper::Instance() {
    static Ref<InternetHelper> instance;
    if (!instance) {
        Ref<SceneObject> object = SceneObject::create("[InternetHelper]");
        object->keepAcrossScenes();
        instance = object->add<InternetHelper>();
    }
    return instance;
}

Task<bool> InternetHelper::Request() {
    const std::string& address = Asset::only<InternetSettings>().ProbeAddress();
    if (address.empty()) co_return co_await services().connectivity.probe().wait();
    HttpReply reply = co_await http().get(address, RequestTimeOut).wait();
    co_return reply.status >= 200 && reply.status < 300; // even if the answer was too long to read
}

Task<bool> InternetHelper::CheckInternetWithoutView() {
    s_isInternetAvailable = false;
    s_isInternetAvailable = co_await Request();
    co_return s_isInternetAvailable;
}

Task<bool> InternetHelper::CheckInternetWithView() {
    co_await CheckInternetWithoutView();
    co_await UpdateView();
    co_return s_isInternetAvailable;
}

Task<> InternetHelper::UpdateView() {
    bool isShown = InternetView && InternetView->object().active();
    if (s_isInternetAvailable && isShown) InternetView->Close();
    // A view already on show isn't pushed a second time, and while InternetChecking() is empty
    // none is brought at all.
    if (s_isInternetAvailable || isShown || CFactory::InternetChecking().empty()) co_return;
    InternetView = co_await ViewHelper::PushAsync(CFactory::InternetChecking());
}

void InternetHelper::CheckInternetAvailable() {
    static SafeCancellationScope& scope = *new SafeCancellationScope; // never ends before its tasks
    if (!scope.ShouldRun(MinCheckInterval)) return;
    scope.Run([helper = Instance()](CancelToken token) { return helper->KeepTrying(token); });
}

Task<> InternetHelper::KeepTrying(CancelToken token) {
    // The clock is looked at only before an attempt, so one that begins after 4.9 seconds still
    // runs to its end. A failed attempt is followed by a pause of half a second.
    double end = gameClock.time + RequestTimeOut;
    while (gameClock.time < end && !co_await CheckInternetWithoutView()) co_await seconds(0.5);
    co_await UpdateView();
}
