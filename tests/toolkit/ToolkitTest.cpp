/*
 * Checks the toolkit's number, text and layer helpers against tables of expected results, then two
 * components in a living world. The adapter hears a channel asset and passes each payload to
 * Hearer after a delay; the singleton keeps its first instance. Time moves only when run() turns
 * seconds into frames.
 */
#include "engine/scene/Content.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Template.h"
#include "engine/storage/Files.h"
#include "game/toolkit/events/PayloadAdapters.h"
#include "game/toolkit/extensions/LayerMasks.h"
#include "game/toolkit/extensions/Numbers.h"
#include "game/toolkit/extensions/Singleton.h"
#include "tests/core/CoreTest.h"

using namespace Jorrin::JorrinFramework;
using namespace ExtensionMethods;

TEST(ToolkitNumbersTest, ReadAsPlayersWriteThem) {
    // Zeros at the end are dropped, so 1'200'000 with two places gives "1.2M" and not "1.20M". T
    // is the largest unit, hence "1000T". INT64_MIN is there because its positive counterpart does
    // not fit into an int64_t.
    for (auto [n, places, text] : {std::tuple(int64_t(0), 2, "0"),
                                   {999, 1, "999"},
                                   {1000, 1, "1K"},
                                   {1500, 1, "1.5K"},
                                   {-1500, 1, "-1.5K"},
                                   {1'200'000, 2, "1.2M"},
                                   {1'000'000'000'000'000, 0, "1000T"},
                                   {INT64_MIN, 0, "-9223372T"}})
        EXPECT_EQ(ToShorthand(n, places), text);
    EXPECT_EQ(ToShorthand(12.5, 1), "12.5");
    EXPECT_EQ(ToShorthand(12.0, 1), "12");
    EXPECT_EQ(SeparateNumberWithComma(1234567), "1,234,567");
    EXPECT_EQ(SeparateNumberWithComma(-123), "-123");
    EXPECT_EQ(SeparateNumberWithComma(999.6), "1,000");
    // A row of capitals stays together up to the one that begins a word: HTMLParser splits before
    // the P, ABC nowhere.
    for (auto [joined, words] :
         {std::pair("camelCaseText", "Camel Case Text"), {"HTMLParser", "HTML Parser"}, {"ABC", "ABC"}, {"", ""}})
        EXPECT_EQ(SeparateTextByUpperCase(joined), words);
    // Both bounds belong to the range, so 5 in 0 to 4 wraps to 0 and -1 to 4. In the last case the
    // upper bound lies below the lower one, and the lower one is returned.
    for (auto [value, low, high, wrapped] : {std::array{5, 0, 4, 0}, {-1, 0, 4, 4}, {12, 10, 12, 12}, {3, 5, 4, 5}})
        EXPECT_EQ(WrapValue(value, low, high), wrapped);
}

TEST(ToolkitLayersTest, SetsOfLayersContainAddAndRemove) {
    const LayerMask some{1u << 3 | 1u << 8}, three{1u << 3};
    EXPECT_TRUE(ContainLayer(some, 8));
    EXPECT_FALSE(ContainLayer(some, 4));
    EXPECT_TRUE(ContainLayerMasks(some, three));
    EXPECT_TRUE(ContainLayerMasks(some, {}));
    EXPECT_FALSE(ContainLayerMasks(three, some));
    EXPECT_EQ(AddLayerMasks(RemoveLayerMasks(some, three), three), some);
}

namespace {
struct Hearer : Component {
    COMPONENT(Hearer, Component)
public:
    void hear(int number) { heard.push_back(number); }
    std::vector<int> heard;
};
DESCRIBE(Hearer) { OPERATIONS(hear) }

struct OnlyOne : Singleton<OnlyOne> {
    COMPONENT(OnlyOne, Singleton)
};
DESCRIBE(OnlyOne) {}

struct ToolkitTest : CoreTest {
    static void SetUpTestSuite() { Content::addRoot(applicationFolder() + "/tests/content"); }
    static void run(double seconds) {
        // Rounding keeps a product just under a whole number from losing a frame; 0.2 s are 12
        // frames.
        for (int i = 0; i < int(std::lround(seconds * 60)); i++) Frame::run(1 / 60.0);
    }
};
} // namespace

TEST_F(ToolkitTest, AnAdapterDeliversEachPayloadLaterAndOnce) {
    auto object = World::instantiate(Template::fromText("adapter", R"(
        Hearer: {}
        IntPayloadAdapter: { channel: config/sweets/number, delay: 0.5, onPayload: Hearer.hear }
    )"));
    auto channel = Asset::load<IntEventChannelSO>("config/sweets/number");
    auto adapter = object->get<IntPayloadAdapter>();
    auto& heard = object->get<Hearer>()->heard;
    // What is raised while the adapter is off is lost, not kept for later: the 1 never arrives.
    adapter->setEnabled(false);
    channel->RaiseEvent(1);
    adapter->setEnabled(true);
    channel->RaiseEvent(2);
    EXPECT_TRUE(heard.empty());
    // The 2 is raised at 0 s and the 3 at 0.2 s, so with the delay of 0.5 s they are due at 0.5
    // and 0.7 s. The checks at 0.55 and 0.75 s each find one more.
    run(0.2);
    channel->RaiseEvent(3);
    adapter->setEnabled(false); // those on their way still arrive
    run(0.35);
    EXPECT_EQ(heard, std::vector{2});
    run(0.2);
    EXPECT_EQ(heard, (std::vector{2, 3}));
}

TEST_F(ToolkitTest, ASecondSingletonTakesItsObjectAway) {
    Ref<SceneObject> first = SceneObject::create("First"), second = SceneObject::create("Second");
    auto only = first->add<OnlyOne>();
    // The whole object goes, not just the component, and at once: no frame runs before the
    // reference is checked.
    second->add<OnlyOne>();
    EXPECT_EQ(OnlyOne::Instance(), only);
    EXPECT_FALSE(second);
    World::destroy(first);
    EXPECT_FALSE(OnlyOne::Instance());
}
