/*
 * Checks that described classes can be read, written, saved and inspected by the names of their
 * fields. The types in Yard supply the awkward cases: aliases, limits, nested maps, owned objects
 * of derived classes and a field that shares its name with an operation. Text becomes a Value
 * through readContent or the stricter readJson; readFields and loadRecord put values into objects,
 * and writeFields brings them back out for comparison as JSON. Saved bytes end in a hash of what
 * precedes them.
 */
#include <gtest/gtest.h>

#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/describe/Describe.h"
#include "engine/describe/Reader.h"
#include "engine/describe/Record.h"
#include "tests/Logged.h"

namespace Yard {
// Meadow is 0, Cave 16 and Moon 17; a test below uses the bare number 17 as a key for Moon.
ENUM(Land, Meadow, Cave = 0x10, Moon)

struct Reward {
    DESCRIBE_COMMON(Reward, void)
public:
    virtual ~Reward() = default;
    // Virtual, because Progress holds its rewards as Reward, yet they are written under the name
    // of their own class, as in {"EggReward":{...}}.
    virtual const ClassInfo& type() const { return classInfo(); }
    int amount = 1;
};
DESCRIBE(Reward) { FIELDS(amount) }
using Prize = Reward;
ALIASES(Prize)
struct EggReward : Reward {
    DESCRIBED(EggReward, Reward)
public:
    std::string egg;
};
DESCRIBE(EggReward) { FIELDS(egg) }

class Raffle {
    RECORD(Raffle)
    int _price = 1;
};
DESCRIBE(Raffle) {
    NEEDED(_price)
    d.within("price", 1, 1000);
    // Another name for the same field. The limits hold for it too, so "cost: -1.5" is refused.
    d.also("cost", "_price");
    // A name that may still turn up in texts: it is skipped without a complaint.
    d.ignored("luck");
}

class Progress {
    RECORD(Progress)
    Saved<CValue<int64_t>> _coins;
    // What is Saved is absent until init is called or a load fills it.
    Saved<std::map<int, std::map<Land, std::vector<float>>>> _best;
    Dictionary<std::string, CValue<double>> _wallet;
    std::vector<Owned<Reward>> _rewards;
    Guid _id;
    vec3 _place{0};
    int Level() const { return 7; }
    // Bears the name of the field _id without its underscore, to show which of the two a script
    // gets.
    float id() const { return 8; }
};
DESCRIBE(Progress) {
    FIELDS(_coins, _best, _wallet, _rewards, _id, _place)
    OPERATIONS(Level, id)
}
} // namespace Yard
using namespace Yard;

namespace {
TEST(ValueTest, LargeMapsFindTheirNames) {
    Value map = Value::map(), over = Value::map();
    // The names repeat after 90, so 90 to 99 overwrite name0 to name9: name3 ends as 93 and name5
    // as 95.
    for (int i = 0; i < 100; i++) map.set("name" + std::to_string(i % 90), i);
    Value copy = map;
    copy.set("other", 1);
    // Renames name3 in place, without going through set. Lookups must notice it all the same.
    map.entries()[3].first = "new";
    // An empty value in the upper map removes the entry on merging, which leaves 89 of the 90.
    over.set("name5", Value());
    over.set("name50", -1);
    mergeValue(map, over);
    EXPECT_EQ(map.entries().size(), 89u);
    EXPECT_EQ(map["new"].asWhole(), 93);
    EXPECT_TRUE(map["name3"].isNone() && map["name5"].isNone() && map["other"].isNone());
    EXPECT_EQ(map["name50"].asWhole(), -1);
    EXPECT_EQ(map["name89"].asWhole(), 89);
    EXPECT_EQ(copy["name5"].asWhole(), 95);
    EXPECT_EQ(copy["other"].asWhole(), 1);
}

// Each text next to the plain JSON it means.
TEST(ReaderTest, RelaxedTextMeansPlainJson) {
    // Line breaks separate entries as commas do, but a comma inside parentheses does not. An empty
    // table cell leaves its key out. Complaints are not checked here, only the value that comes
    // out.
    static const std::pair<const char*, const char*> cases[] = {
        {"a: 1\nb: two words", R"({"a":1,"b":"two"})"}, // with a complaint
        {"a: 1.50, b: -2\nc: No // not false\nd: \"x y\"", R"({"a":1.5,"b":-2,"c":"No","d":"x y"})"},
        {"list: [1, two\n 3]\n// comment\nmap: { a: popups/standard, b: Shop.select(Mythic, 2) }",
         R"j({"list":[1,"two",3],"map":{"a":"popups/standard","b":"Shop.select(Mythic, 2)"}})j"},
        {"pets: [\n| id | price |\n| Cat | 100 |\n| Dog |  | \n]",
         R"({"pets":[{"id":"Cat","price":100},{"id":"Dog"}]})"},
        {R"({"a":"\u00e9\ud83d\ude00\n","b":[true,null]})", "{\"a\":\"é😀\\n\",\"b\":[true,null]}"},
        {"/Low.Text.text: \"12\"\nempty: {}", R"({"/Low.Text.text":"12","empty":{}})"},
    };
    for (auto& [text, json] : cases) {
        Problems problems;
        EXPECT_EQ(writeJson(readContent(text, "case", problems)), json) << text;
    }
}

TEST(ReaderTest, NumbersAreWrittenShort) {
    Value numbers = Value::list();
    // A float is written with the digits it needs as a float, 0.1 and not 0.10000000149. 16777217
    // is the first whole number a float cannot hold; written as one it would turn into 16777216.
    for (const Value& n : {Value(0.1f), Value(0.1), Value(1 / 3.0), Value(16777217.0), Value(2.5), Value(1234567.125)})
        numbers.add(n);
    EXPECT_EQ(writeJson(numbers), "[0.1,0.1,0.3333333333333333,16777217,2.5,1234567.125]");
}

TEST(ReaderTest, MistakesAreNamedAndReadingGoesOn) {
    Problems problems;
    Value v = readContent("a: 1\nbad\nb: [1, 2\nc: }", "file", problems);
    ASSERT_GE(problems.size(), 2u);
    EXPECT_EQ(problems[0].line(), "file:2:1: ':' is missing after 'bad'");
    EXPECT_EQ(v["a"].asWhole(), 1);
    // Brackets that don't match must give at least one problem, and reading must come to an end.
    for (const char* stray :
         {"a: { ] b: 1 }", "a: {{ b: [1, 2] }}", "a: [ } ]", "a: [ | b | ] ]", "]}", "a: [ | b\n } ]"}) {
        problems.clear();
        readContent(stray, "file", problems);
        EXPECT_FALSE(problems.empty()) << stray;
    }
}

TEST(ReaderTest, JsonFromOutsideIsStrict) {
    Value v;
    for (const char* bad :
         {"", "{a:1}", "{\"a\":1,}", "[1 2]", "\"a", "{\"a\":01x}", "[1]x", "nope", "{]}", "{\"a\":{{"})
        EXPECT_FALSE(readJson(bad, v)) << bad;
    // A reader that called itself for each bracket without a limit would run out of stack here.
    std::string deep(100'000, '[');
    EXPECT_FALSE(readJson(deep, v));
    // This is 2^53 + 1, which a double cannot hold, so whole numbers must not pass through one.
    EXPECT_TRUE(readJson("{\"big\":9007199254740993}", v));
    EXPECT_EQ(v["big"].asWhole(), 9007199254740993);
}

TEST(RecordTest, SavesComeBackAndKeepTheirListeners) {
    Progress before;
    before._coins.init(int64_t(5));
    before._best.init();
    (*before._best)[3][Land::Moon] = {1.5f, 0.1f};
    before._wallet.tryEmplace("Gem", 0.1);
    before._wallet.tryEmplace("Coin", 1e300);
    before._wallet.tryEmplace("null", 3);
    auto* egg = new EggReward;
    egg->egg = "gold";
    before._rewards.emplace_back(egg);
    before._id = Guid::create();
    std::string bytes = saveRecord(before);

    Progress after;
    after._coins.init(int64_t(1));
    // Listeners hang on the value object itself. Loading must therefore fill the existing one, at
    // the same address, and do so without raising its event.
    const auto* place = &*after._coins;
    int told = 0;
    after._coins->eventValueChanged.add([&] { told++; });
    ASSERT_TRUE(loadRecord(after, bytes));
    EXPECT_EQ(&*after._coins, place);
    EXPECT_EQ(after._coins->value(), 5);
    EXPECT_EQ(told, 0);
    EXPECT_EQ(writeJson(writeFields(Progress::classInfo(), &after)),
              writeJson(writeFields(Progress::classInfo(), &before)));
    EXPECT_EQ(after._wallet.begin()->first, "Gem"); // order of adding

    Progress fresh; // a file from before a field existed leaves it absent
    ASSERT_TRUE(loadRecord(fresh, encodeRecord(Value::map())));
    EXPECT_FALSE(fresh._coins);
    // Reaching into an absent value throws instead of giving a default.
    EXPECT_THROW(fresh._coins->value(), std::logic_error);
}

// A wallet from a version with other currencies: the player keeps all the rest.
TEST(RecordTest, WhatMeansNothingAnyMoreIsPassedOverAlone) {
    Problems problems;
    // Coins of 1e30 don't fit the integer, Atlantis is no Land, and 99999999999 is too large for
    // an int key. Moon and 17 are the same key, and the later [3] wins. An amount of 3e9 is beyond
    // an int, so that whole reward is dropped, as is the Ticket of unknown class; the red egg
    // stays.
    Value old = readContent(R"(
        coins: 1e30
        id: nobody
        place: [1, 2, 3]
        best: { 3: { Moon: [1], Atlantis: [2], 17: [3] }, 99999999999: {} }
        wallet: { Gem: 2, Coin: many }
        rewards: [{ EggReward: { egg: gold, amount: 3e9 } }, { Ticket: {} }, { EggReward: { egg: red, amount: 2 } }])",
                            "", problems);
    // The text itself is in order, so whatever is missing afterwards was left out by loadRecord.
    ASSERT_TRUE(problems.empty());
    Progress record;
    ASSERT_TRUE(loadRecord(record, encodeRecord(old)));
    EXPECT_FALSE(record._coins); // its owner gives it a first value
    EXPECT_EQ(writeJson(writeFields(Progress::classInfo(), &record)["_best"]), R"({"3":{"Moon":[3]}})");
    EXPECT_EQ(writeJson(writeFields(Progress::classInfo(), &record)["_wallet"]), R"({"Gem":2})");
    EXPECT_EQ(writeJson(writeFields(Progress::classInfo(), &record)["_rewards"]),
              R"([{"EggReward":{"amount":2,"egg":"red"}}])");
    EXPECT_EQ(record._place, vec3(1, 2, 3));
}

// Hostile bytes behind a right hash: never a crash, never memory without end. FUZZ_SECONDS=60 keeps at it.
TEST(RecordTest, DamagedFilesAreRefused) {
    Logged unprinted;
    Progress record;
    record._best.init();
    (*record._best)[3][Land::Moon] = {1, 2, 3};
    std::string good = saveRecord(record);
    // The fixed seed repeats the same damage in each run, so a failure can be found again.
    Random random(1);
    const char* wish = getenv("FUZZ_SECONDS");
    // Without the variable the end is now, and the count of 20,000 alone decides.
    double end = realTime() + (wish ? atof(wish) : 0);
    int accepted = 0, tried = 0;
    for (; tried < 20'000 || realTime() < end; tried++) {
        // Cuts off the 8 bytes of the hash, so that the damage goes into the contents; the first
        // four bytes are left as they are.
        std::string bytes = good.substr(0, good.size() - 8);
        for (int k = random.range(1, 5); k > 0; k--) {
            auto at = size_t(random.range(4, int(bytes.size())));
            if (random.range(0, 4) == 0)
                bytes.erase(at, 1);
            else
                bytes[at] = char(random.range(0, 256));
        }
        // With the old hash, damaged contents must be refused. A random byte can equal the one it
        // replaces, so unchanged bytes are exempt.
        EXPECT_FALSE(bytes + good.substr(good.size() - 8) != good && [&] {
            Value v;
            return decodeRecord(bytes + good.substr(good.size() - 8), v);
        }());
        // A fresh hash lets the damage through to the decoder behind the check. Some of it still
        // makes a valid record, which is why accepted is merely counted.
        uint64_t hash = hashOf(bytes);
        bytes.append(reinterpret_cast<char*>(&hash), 8);
        Progress loaded;
        accepted += loadRecord(loaded, bytes);
        Value json;
        Problems problems;
        readJson(bytes, json);
        readContent(bytes, "fuzz", problems);
    }
    EXPECT_LT(accepted, tried);
}

// Files of all versions, and whoever knows the class by another name, mean the same fields.
TEST(RecordTest, FieldsAnswerToAllTheirNames) {
    EXPECT_EQ(ClassInfo::find("Prize"), &Reward::classInfo());
    EXPECT_EQ(ClassInfo::find("Yard.Prize"), &Reward::classInfo());
    // A class answers to the names of its base, aliases included, but a base does not answer to
    // those of its derived classes.
    EXPECT_TRUE(EggReward::classInfo().goesBy("Prize"));
    EXPECT_FALSE(Reward::classInfo().goesBy("EggReward"));

    // The underscore may be there or not, for the alias as well. Written out, the field has its
    // own name again.
    for (const char* text : {"price: 5", "_price: 5", "_cost: 5", "cost: 5, luck: 3"}) {
        Raffle raffle;
        PlainReading reading;
        Problems problems;
        EXPECT_TRUE(readFields(Raffle::classInfo(), &raffle, readContent(text, "", problems), reading)) << text;
        EXPECT_EQ(writeJson(writeFields(Raffle::classInfo(), &raffle)), R"({"_price":5})") << text;
        EXPECT_TRUE(reading.problems.empty()) << text;
    }
}

TEST(RecordTest, NumbersBeyondTheirLimitsAreMistakes) {
    for (const char* text : {"price: 0", "_price: 2000000000", "cost: -1.5"}) {
        Raffle raffle;
        PlainReading reading;
        Problems problems;
        EXPECT_FALSE(readFields(Raffle::classInfo(), &raffle, readContent(text, "", problems), reading)) << text;
        // A refused number leaves the field at its first value.
        EXPECT_EQ(writeJson(writeFields(Raffle::classInfo(), &raffle)), R"({"_price":1})") << text;
        ASSERT_EQ(reading.problems.size(), 1u) << text;
        EXPECT_TRUE(reading.problems[0].ends_with("is outside 1 to 1000")) << reading.problems[0];
    }
}

TEST(InspectTest, ScriptsReadFieldsOperationsAndElements) {
    Progress progress;
    progress._wallet.tryEmplace("Gem", 2.5);
    std::string problem;
    auto look = [&](std::string_view name) { return Inspected::of(Progress::classInfo(), &progress, name, problem); };
    EXPECT_EQ(look("Level").value().asWhole(), 7);
    EXPECT_EQ(look("id").value().asNumber(), 8) << "the operation of this very name";
    EXPECT_EQ(look("_id").value().asText(), progress._id.text());
    EXPECT_EQ(look("wallet").member("Gem", problem).value().asNumber(), 2.5);
    // None of the lookups so far may have left a message; the misspelt one below does, with the
    // nearest name as a hint.
    EXPECT_EQ(problem, "");
    look("walet");
    EXPECT_EQ(problem, "unknown member 'walet' of Progress; did you mean 'wallet'?");
    EXPECT_EQ(Progress::classInfo().name, "Yard.Progress");
}
} // namespace
