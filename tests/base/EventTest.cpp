/*
 * Checks the order and the lifetime of listeners in Event, and what CValue and StaticBus do with
 * their events. Listeners append what they hear to the shared story, and the tests compare it
 * through took, which also empties it. A test that left words in it would spoil the next.
 */
#include <gtest/gtest.h>
#include <malloc.h>

#include "engine/base/CValue.h"
#include "engine/base/Format.h"
#include "engine/base/Random.h"
#include "engine/base/StaticBus.h"

namespace {
std::string story;
std::string took() { return std::exchange(story, {}); }

struct Ear : Object {
    std::string name;
    explicit Ear(std::string name) : name(std::move(name)) {}
    void hear(int n) { story += name + std::to_string(n) + " "; }
};

TEST(EventTest, ListenersAreASnapshotOfEachPost) {
    Event<int> event;
    Ear a("a"), b("b");
    event.add(&a, &Ear::hear);
    // In post 1 this listener changes the list and posts 2, which reaches a, this one and the new
    // a: \"a2 a2\". Then post 1 goes on with its own snapshot and still calls b.
    event.add([&](int n) {
        if (n != 1) return;
        event.remove(&b, &Ear::hear); // still called this time
        event.add(&a, &Ear::hear);    // not yet
        event(2);                     // runs to its end first
    });
    event.add(&b, &Ear::hear);
    event(1);
    EXPECT_EQ(took(), "a1 a2 a2 b1 ");
    event.remove(&a, &Ear::hear); // the last equal entry
    event.remove(&b, &Ear::hear); // not there: fine
    event(3);
    EXPECT_EQ(took(), "a3 ");
}

TEST(EventTest, ListenersFallOutWithTheirObject) {
    Event<int> event;
    auto a = std::make_unique<Ear>("a");
    event.add(a.get(), &Ear::hear);
    event.addOnce(a.get(), [](int n) { story += "once" + std::to_string(n) + " "; });
    event(1);
    event(2);
    a.reset();
    event(3);
    EXPECT_EQ(took(), "a1 once1 a2 ");
}

TEST(EventTest, WhoeverCameAndWentLeavesNoMemoryBehind) {
    const auto inUse = [] {
        const struct mallinfo2 heap = mallinfo2();
        return int64_t(heap.uordblks + heap.hblkhd);
    };
    Event<int> event;
    const int64_t before = inUse();
    // The Ear dies at the end of this statement, and nothing is ever posted, so add itself has to
    // clear out dead entries. The limit leaves 2 bytes for each of the 50'000.
    for (int i = 0; i < 50'000; i++) event.add(std::make_unique<Ear>("a").get(), &Ear::hear);
    EXPECT_LT(inUse() - before, 100'000);
}

TEST(EventTest, AListenerMayEndTheEventItself) {
    auto event = std::make_unique<Event<int>>();
    Ear a("a");
    // The event is gone after the first listener, yet the two after it must still be called, so a
    // post may not lean on the event's own memory.
    event->add([&](int) { event.reset(); });
    event->addOnce(&a, [](int n) { story += "once" + std::to_string(n) + " "; });
    event->add(&a, &Ear::hear);
    (*event)(1);
    EXPECT_EQ(took(), "once1 a1 ");
}

// Long lists find their entries in another way than short ones.
TEST(EventTest, RemovingTakesTheLastEqualEntryHoweverManyThereAre) {
    Event<int> event;
    std::vector<std::unique_ptr<Ear>> ears;
    for (int i = 0; i < 20; i++) ears.push_back(std::make_unique<Ear>(std::string(1, char('a' + i))));
    // The plain string is the model: adding appends a letter, removing erases its last occurrence.
    // The fixed seed makes a failure repeatable.
    std::string expected;
    Random chance(5);
    for (int i = 0; i < 20'000; i++) {
        size_t ear = size_t(chance.range(0, 20));
        bool growing = i / 2'000 % 2 == 0; // up to some hundred, and back
        // Six in ten steps add while growing, so 2'000 steps gain about 400 entries; then four in
        // ten add, and the list shrinks again.
        if (chance.range(0, 10) < (growing ? 6 : 4)) {
            event.add(ears[ear].get(), &Ear::hear);
            expected += ears[ear]->name;
        } else {
            event.remove(ears[ear].get(), &Ear::hear);
            if (size_t last = expected.rfind(ears[ear]->name); last != expected.npos) expected.erase(last, 1);
        }
        if (i % 100) continue;
        event(0);
        std::string heard = took();
        std::erase_if(heard, [](char c) { return c == '0' || c == ' '; });
        ASSERT_EQ(heard, expected) << i;
    }
}

TEST(EventTest, AThrowingListenerEndsThePost) {
    Event<> event;
    event.add([] { throw std::runtime_error("ouch"); });
    event.add([] { story += "never "; });
    EXPECT_THROW(event(), std::runtime_error);
    EXPECT_EQ(took(), "");
    // Unlike the plain call, this runs its function for the listener that throws and goes on to
    // the next.
    event.tellAll([] { story += "failed "; });
    EXPECT_EQ(took(), "failed never ");
}

TEST(CValueTest, TellsBeforeAndAfterRealChanges) {
    CValue<double> coins(5);
    coins.eventValueBeforeChange.add([](double v) { story += "before" + formatNumber(v) + " "; });
    coins.eventValueChanged.add([&](double v) {
        // Setting 8 runs a whole change inside the one to 7, so the last listener hears 8 first
        // and 7 afterwards.
        if (v == 7) coins.setValue(8); // ends before the others hear of 7
    });
    coins.eventValueChanged.add([](double v) { story += "now" + formatNumber(v) + " "; });
    coins.setValue(5);
    EXPECT_EQ(took(), "");
    coins.setValue(7);
    EXPECT_EQ(took(), "before5 before7 now8 now7 ");
    coins.setValue(NAN);
    took();
    // NAN is not equal to itself, so a bare comparison would report a change here.
    coins.setValue(NAN);
    EXPECT_EQ(took(), "");
}

struct Rang {
    int times = 1;
};
TEST(StaticBusTest, AllHandlersShareOneEvent) {
    auto token = StaticBus<Rang>::Subscribe([](Rang& r) { r.times++; });
    Rang rang;
    StaticBus<Rang>::Post(rang);
    // Posts a Rang of its own: it counts for BusCounter but leaves rang at 2.
    StaticBus<Rang>::Post();
    EXPECT_EQ(rang.times, 2);
    EXPECT_EQ(BusCounter::of("Rang"), 2);
    StaticBus<Rang>::Unsubscribe(token);
}
} // namespace
