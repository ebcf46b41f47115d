// Two hours of chewing as a sensible player spends them: fills the balloon, pops it where it pays best, buys what is
// new, hatches eggs and climbs on. Gums, storages, pets and heights are the game's own; only the way between them is
// reckoned.
#include <algorithm>
#include <numeric>

#include "engine/base/Random.h"
#include "engine/scene/Content.h"
#include "engine/storage/Files.h"
#include "engine/ui/Palette.h"
#include "game/bubblegum/chewing/JumpHeightCalculator.h"
#include "game/bubblegum/items/Chewables.h"
#include "game/bubblegum/items/PetSO.h"
#include "tests/bench/Bench.h"

using namespace Game::Pelodrin;

namespace {

constexpr int players = 20;
constexpr double length = 120; // minutes

struct Island { // as the scenes have them
    const char* eggFolder;
    double up; // metres to the next one
    double spot, ring, ringHeight, pile, egg;
};
constexpr Island islands[] = {
    {"sprinkle", 25, 1, 3, 24, 5, 75},
    {"lolly", 78, 3, 9, 30, 100, 600},
    {"minty", 153, 10, 30, 98, 1000, 20'000},
    {"honey", 207, 30, 90, 164, 5000, 200'000},
    {"dusk", 293, 100, 300, 245, 50'000, 2'000'000},
    {"moon", INFINITY, 300, 900, 299, 500'000, 20'000'000},
};

double costOf(const Items::ItemSO& item) { return item.Price().empty() ? 0 : double((*item.Price().begin()).second); }
template<class Item> std::vector<Ref<Item>> byPrice(const std::string& folder) {
    std::vector<Ref<Item>> items;
    for (Ref<Asset> asset : Asset::loadAll(folder)) items.push_back(refCast<Item>(asset));
    std::ranges::sort(items, {}, [](const Ref<Item>& item) { return costOf(*item); });
    return items;
}

class Player {
public:
    explicit Player(uint64_t seed) : chance(seed) {
        while (minute() < length) PlayOn();
    }
    std::vector<double> arrivals{0}; // minute of each island
    double firstPurchase = length, longestWait = 0;

private:
    double minute() const { return seconds / 60; }
    void IsNew() {
        if (lastNew < 30) longestWait = std::max(longestWait, std::min(minute(), 30.0) - lastNew);
        lastNew = minute();
    }

    // Fills the balloon, is thrown up or walks to the gum machine, and shops.
    void PlayOn() {
        const Island& island = islands[arrivals.size() - 1];
        const double most = storages[storage]->MaxBubbles();
        const double perChew = gums[gum]->BubblesPerChew() + PetBonus();
        // A trampoline throws half as hard again as legs do; gravity pulls three times as hard as usual.
        const double thrown = 1.35 * double(Chewing::JumpHeightCalculator::HeightFor(int64_t(most)));
        const double rise = std::sqrt(2 * thrown / 29.4);
        double full = std::ceil(most / perChew) * 0.5;
        if (thrown > island.up) {
            seconds += full + rise + 4;
            arrivals.push_back(minute());
            return IsNew();
        }
        if (thrown + 2 > island.ringHeight) {                     // a head is enough
            seconds += std::max(full - rise, 0.0) + 2 * rise + 2; // he chews while he falls
            coins += most * island.ring;
        } else {
            seconds += full + 2;
            coins += most * island.spot;
        }
        for (; lastPiles + 30 < seconds; lastPiles += 30) coins += 3 * island.pile;
        while (Buy(storages, storage) || (WantsGum() && Buy(gums, gum)) || (IsSlow() && Hatch(island))) seconds += 5;
    }

    // What fills in a few chews wants more room, not more bubbles.
    bool IsSlow() const { return storages[storage]->MaxBubbles() > 8 * (gums[gum]->BubblesPerChew() + PetBonus()); }
    bool WantsGum() const { return IsSlow() || minute() - lastNew > 2.5; } // a treat while he saves for more room
    template<class Item> bool Buy(const std::vector<Ref<Item>>& list, size_t& owned) {
        if (owned + 1 == list.size() || coins < costOf(*list[owned + 1])) return false;
        coins -= costOf(*list[++owned]);
        treats = 0;
        firstPurchase = std::min(firstPurchase, minute());
        IsNew();
        return true;
    }
    // A part of what the next thing costs goes into eggs.
    bool Hatch(const Island& island) {
        const size_t next = std::min(storage + 1, storages.size() - 1);
        if (coins < island.egg || treats + island.egg > 0.5 * costOf(*storages[next]) + 2 * island.egg) return false;
        coins -= island.egg;
        treats += island.egg;
        auto pets = Asset::loadAll(std::string("config/gum/pets/") + island.eggFolder);
        if (pets.empty()) return false;
        std::ranges::sort(pets, {}, [](Ref<Asset> pet) { return refCast<Pets::PetSO>(pet)->BubbleCountBuff(); });
        static constexpr float until[] = {40, 70, 88, 98, 100};
        const float roll = chance.range(0.0f, 100.0f);
        size_t drawn = 0;
        while (drawn + 1 < pets.size() && roll > until[drawn]) drawn++;
        if (!copies[refCast<Pets::PetSO>(pets[drawn])]++) IsNew();
        return true;
    }
    double PetBonus() const {
        std::vector<double> bonuses{0, 0, 0, 0, 0};
        for (auto& [pet, count] : copies) bonuses.push_back((count / 3 + 1) * pet->BubbleCountBuff());
        std::ranges::sort(bonuses, std::greater());
        return std::accumulate(bonuses.begin(), bonuses.begin() + 5, 0.0);
    }

    const std::vector<Ref<Chewing::ChewingGumSO>> gums = byPrice<Chewing::ChewingGumSO>("config/gum/gums");
    const std::vector<Ref<Chewing::BubbleStorageSO>> storages =
        byPrice<Chewing::BubbleStorageSO>("config/gum/storages");
    Random chance;
    std::map<Ref<Pets::PetSO>, int> copies;
    size_t gum = 0, storage = 0;
    double coins = 0, treats = 0;
    double seconds = 0, lastNew = 0, lastPiles = 0;
};

// What half of them stay below.
double median(double (*of)(const Player&)) {
    static const std::vector<Player> all = [] {
        Content::setRoot(applicationFolder() + "/content");
        Asset::only<Palette>();
        std::vector<Player> all;
        for (int i = 0; i < players; i++) all.emplace_back(uint64_t(i + 1));
        return all;
    }();
    std::vector<double> values;
    for (const Player& player : all) values.push_back(of(player));
    std::ranges::sort(values);
    return values[players / 2];
}
template<size_t number> double arrival(const Player& player) {
    return player.arrivals.size() > number ? player.arrivals[number] : INFINITY;
}

} // namespace

FIGURE("pace of chewing, first purchase", 90, "s") {
    return 60 * median([](const Player& player) { return player.firstPurchase; });
}
FIGURE("pace of chewing, longest wait for something new", 4, "min") {
    return median([](const Player& player) { return player.longestWait; });
}
FIGURE("pace of chewing, second island", 10, "min") { return median(arrival<1>); }
FIGURE("pace of chewing, third island", 20, "min") { return median(arrival<2>); }
FIGURE("pace of chewing, fourth island", 15, "min") { return median(arrival<3>); }
FIGURE("pace of chewing, highest island", 90, "min") { return median(arrival<5>); }
