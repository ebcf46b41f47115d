#include "engine/base/Format.h"
#include "engine/scene/Application.h"
#include "engine/scene/Frame.h"
#include "engine/services/Services.h"
#include "game/core/app/AppChance.h"
#include "game/core/app/AppStore.h"
#include "game/core/app/AppTools.h"
#include "game/core/app/Vibration.h"
#include "game/core/runtime/CFactory.h"
#include "tests/core/CoreTest.h"

namespace {
using AppTest = CoreTest;

TEST_F(AppTest, ChanceFollowsTheWeights) {
    int counts[3] = {};
    for (int i = 0; i < 4000; i++) counts[UtilsApp::RandomWithProbably({1, 0, 3})]++;
    // A weight of 1 out of 4 gives about 1000 of 4000 draws. The standard deviation is about 27,
    // so a margin of 150 leaves hardly any chance of a false alarm.
    EXPECT_NEAR(counts[0], 1000, 150);
    EXPECT_EQ(counts[1], 0);
    // With no weight to go by, or no entries at all, the answer is index 0.
    EXPECT_EQ(UtilsApp::RandomWithProbably({0, 0}), 0);
    EXPECT_EQ(UtilsApp::RandomWithProbably({}), 0);
    EXPECT_FALSE(UtilsApp::isOccurrence(0));
}

TEST_F(AppTest, AReviewIsAskedForInTheGameOrElseInTheStore) {
    // Static, so that the opener can write to it without a capture.
    static std::string opened;
    Application::setOpener([](const std::string& url) { opened = url; });
    Store& store = services().store;
    const std::string page = CFactory::storePage() + Application::packageId;
    EXPECT_TRUE(page.starts_with("https://"));
    struct {
        bool offers, launches, readyBefore;
        std::string opens;
    } const cases[] = {
        {true, true, true, ""}, {true, true, false, ""}, {false, true, true, page}, {true, false, false, page}};
    for (auto& c : cases) {
        opened.clear();
        store.offersReview = c.offers, store.launchesReview = c.launches;
        if (c.readyBefore) AppStore::Init();
        // Gives an early `Init` time to finish, so that the rows differ in whether the store was
        // asked before the review.
        for (int i = 0; i < 30; i++) Frame::run(0.02);
        AppStore::Review();
        for (int i = 0; i < 60; i++) Frame::run(0.02);
        EXPECT_EQ(opened, c.opens);
    }
    store.offersReview = false, store.launchesReview = true;
    // The opener is set for the whole application, so it is taken out again at the end.
    Application::setOpener(nullptr);
}

// Writes each call into one text instead of shaking a phone. The fields are static because the
// service is made by a factory and the test never holds the object, yet has to set its abilities
// and read its calls.
struct Recorder : VibratorService {
    static inline int level = 30;
    static inline bool controls = true;
    static inline std::string calls;
    int apiLevel() const override { return level; }
    int defaultAmplitude() const override { return 90; }
    bool hasVibrator() const override { return true; }
    bool hasAmplitudeControl() const override { return controls; }
    void cancel() override { calls += "cancel "; }
    void vibrate(int64_t ms) override { calls += format("plain {}", ms); }
    void vibrate(const std::vector<int64_t>& pattern, int) override { calls += format("plain of {}", pattern.size()); }
    void oneShot(int64_t ms, int amplitude) override { calls += format("{} at {}", ms, amplitude); }
    void waveform(const std::vector<int64_t>& pattern, const std::vector<int>& amplitudes, int) override {
        calls += format("{} entries", pattern.size());
        // Without amplitudes only the number of entries is written, which tells the two kinds of
        // waveform apart.
        for (int amplitude : amplitudes) calls += format(" {}", amplitude);
    }
};

TEST_F(AppTest, VibrationsTakeTheWayThatThePhoneKnows) {
    using VibrationAndroid::Vibrate;
    VibrationAndroid::findService = [] { return std::make_unique<Recorder>(); };
    struct {
        int level;
        bool controls;
        std::function<void()> vibrate;
        // At level 24 the plain calls are used. At level 30 a strength is passed: 120 if the phone
        // can control it, else 255. A strength of 0 is replaced by the phone's default of 90, and
        // the last argument cancels what is running first.
        std::string calls;
    } const cases[] = {
        {24, true, [] { Vibrate(VibrationType::ImpactMedium); }, "plain 40"},
        {30, true, [] { Vibrate(VibrationType::ImpactMedium); }, "40 at 120"},
        {30, false, [] { Vibrate(VibrationType::ImpactMedium); }, "40 at 255"},
        {30, true, [] { Vibrate(10, 0, true); }, "cancel 10 at 90"},
        {30, true, [] { Vibrate(VibrationType::Success); }, "4 entries 1 40 1 255"},
        {30, false, [] { Vibrate(VibrationType::Success); }, "4 entries"},
        {24, true, [] { Vibrate(VibrationType::Success); }, "plain of 4"},
    };
    for (auto& c : cases) {
        Recorder::level = c.level, Recorder::controls = c.controls;
        Recorder::calls.clear();
        c.vibrate();
        EXPECT_EQ(Recorder::calls, c.calls);
    }
}
} // namespace
