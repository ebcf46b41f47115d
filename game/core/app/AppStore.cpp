/*
 * Keeps one flag that tells whether a review is ready. Init fills it ahead of time, and Review
 * uses it up, or asks for it first when it is not set.
 */
#include "game/core/app/AppStore.h"

#include "engine/scene/Application.h"
#include "engine/services/Services.h"
#include "game/core/runtime/CFactory.h"

namespace {
bool s_reviewInfo = false; // the store is ready for one review
CancelSource s_cts;        // of the latest request

Task<> getReady(CancelToken) { s_reviewInfo = co_await services().store.requestReview().wait(); }

Task<> launch(CancelToken token) {
    if (!s_reviewInfo) co_await getReady(token);
    bool shown = s_reviewInfo && co_await services().store.launchReview().wait();
    // One readiness serves one launch, so the next Review has to ask again.
    s_reviewInfo = false;
    // Covers both a review that was not ready and one that failed to launch.
    if (!shown) AppStore::OpenStore();
}
} // namespace

void AppStore::Init() {
    s_cts.renew();
    getReady(s_cts.token()).forget();
}
void AppStore::Review() {
    s_cts.renew();
    launch(s_cts.token()).forget();
}
void AppStore::OpenStore() { Application::openAddress(CFactory::storePage() + Application::packageId); }
