/*
 * Plays ads with timers and flags. A load sets hasAd, and a full-screen show uses it up, opens the
 * panel and holds the frame until endPanel() lets go. Events go out through Answers, so handlers
 * run after the call that caused them has returned.
 */
#include "engine/services/Ads.h"

#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/scene/Frame.h"
#include "engine/services/Answers.h"

namespace {
constexpr double loadSeconds = 0.5, closeSeconds = 1, finishSeconds = 3;

// A positive count is used up, a negative one stays: 2 fails twice and then passes, -1 fails
// forever.
bool takeFailure(int& count) {
    if (count > 0) return count--, true;
    return count < 0;
}
} // namespace

void Ad::post(Event<> Ad::* event) {
    ads.answers.after(0, [this, event] { (this->*event)(); });
}

void Ad::load(std::string_view unit) {
    logInfo(format("ads: load {} '{}'", name, unit));
    this->unit = unit;
    // Taken at the call, so failures go to loads in the order they were asked for.
    bool fails = takeFailure(ads.failingLoads);
    ads.answers.after(loadSeconds, [this, fails] {
        // A failed load keeps an ad that was ready before.
        hasAd |= !fails;
        fails ? loadFailed() : loaded();
    });
}

bool Ad::ready() const { return hasAd && !ads.noneReady; }
bool Ad::visible() const { return shown && (fullScreen || (hasAd && !ads.quiet)); }

void Ad::show(std::string_view placement) {
    logInfo(format("ads: show {}", name));
    if (!fullScreen) {
        shown = true;
        return;
    }
    if (ads.silent) return;
    // The failure count comes last, so a show that can't succeed anyway doesn't use one up.
    if (!ready() || ads.open || takeFailure(ads.failingShows)) return post(&Ad::displayFailed);
    hasAd = false;
    if (ads.quiet && this != &ads.rewarded) return post(&Ad::displayed), post(&Ad::hidden);
    shown = true;
    ads.open = this;
    Frame::hold(true);
    ads.openedAt = gameClock.unscaledTime;
    post(&Ad::displayed);
    // The revenue owns copies of its texts, as the placement's view may be gone by then. It comes
    // after displayed, since answers due at the same time keep their order.
    ads.answers.after(
        0, [this, revenue = AdRevenue{"local", unit, std::string(placement), 0.01}] { revenuePaid(revenue); });
    ads.watchPanel();
}

void Ad::hide() {
    logInfo(format("ads: hide {}", name));
    if (!fullScreen) shown = false;
}

void Ad::setPosition(AdPosition position) { place = position; }

void Ad::click() {
    logInfo(format("ads: {} clicked", name));
    post(&Ad::clicked);
}

void Ads::initialize() {
    logInfo("ads: initialize");
    answers.after(0, [this] { initialized(); });
}

bool Ads::canClose() const { return open && gameClock.unscaledTime - openedAt >= closeSeconds; }
bool Ads::canFinish() const { return open && gameClock.unscaledTime - openedAt >= finishSeconds; }
void Ads::close() {
    if (canClose()) endPanel(false);
}
void Ads::finish() {
    if (canFinish()) endPanel(true);
}

// Needs an open panel, which both callers check through canClose() or canFinish().
void Ads::endPanel(bool earned) {
    Ad& ad = *std::exchange(open, nullptr);
    Frame::hold(false);
    logInfo(format("ads: {} {}", ad.name, earned ? "watched to its end" : "closed"));
    ad.shown = false;
    if (earned && &ad == &rewarded) ad.post(&Ad::rewardReceived);
    ad.post(&Ad::hidden);
}

// Looks again each frame while a panel is open; close() and finish() do nothing until their time
// has come.
void Ads::watchPanel() {
    if (ending == Earned) finish();
    if (ending == Closed) close();
    if (open) answers.after(0, [this] { watchPanel(); });
}
