// An hour of digging or bombing as a sensible player spends it: goes down, comes up when something new can be paid,
// buys it, opens what is free. Every price, chance and reward is the game's own; only the way between them is reckoned.
#include <algorithm>
#include <filesystem>
#include <set>

#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/base/Random.h"
#include "engine/scene/Application.h"
#include "engine/scene/Content.h"
#include "engine/storage/Files.h"
#include "engine/ui/Palette.h"
#include "game/bomb/bombs/Bombs.h"
#include "game/core/app/AppChance.h"
#include "game/core/data/CDataBlock.h"
#include "game/core/numbers/UtilsNumber.h"
#include "game/dig/buried/BuriedMoney.h"
#include "game/dig/eggs/DigMode_Gacha_Static.h"
#include "game/dig/eggs/EggGachaConfig.h"
#include "game/dig/outfit/DigSkins.h"
#include "game/dig/outfit/Pickaxes.h"
#include "game/dig/pets/PetCraftingSystem.h"
#include "game/dig/pets/PetData.h"
#include "game/dig/rewards/ChestController.h"
#include "game/dig/rewards/DigDays.h"
#include "game/dig/rewards/DigGifts.h"
#include "game/dig/rewards/DigWheel.h"
#include "game/dig/worlds/DigMode_World_Config.h"
#include "game/hub/minigames/DataMinigame.h"
#include "game/hub/wallet/DataCurrency.h"
#include "tests/bench/Bench.h"

using namespace DiggerMode;
using Game::DataCurrency;

namespace {

constexpr int players = 20;
constexpr double length = 60; // minutes

// What is kept of one simulated hour. The player itself is thrown away, and all figures are worked
// out from these.
struct Life {
    std::map<std::string, double> firsts; // minute of each thing that was new
    // Stays at the full 60 minutes for one who never buys anything.
    double firstPurchase = length;
    double longestWait = 0; // minutes without anything new, in the first half hour
};

// Plays its whole hour within the constructor, after which only life is of use. Each stroke or
// throw earns coins, spends time and goes deeper; GoDown decides when to visit the market, and
// LookRound does all that can be done there. Purse, pets and goods lie in the game's own data,
// which all players share, so only one can play at a time.
class Player {
public:
    Player(bool watches, bool throws) : watches(watches), throws(throws) {
        // Comes first, since the data still hold what the player before has earned and bought.
        CDataBlockHelper::ClearDeviceData();
        Game::DataMinigame::Type().setValue(throws ? MinigameType::Dremlock : MinigameType::Cavrosk);
        Enter(*World(1));
        // The tool and the skin that one starts with are noted at minute 0, so they do not pass
        // for something new later.
        Add(*tools().GetCurrent());
        Add(*skins().GetCurrent());
        while (minute() < length) throws ? Throw() : Dig();
        // Closes the wait that is still open: if the last new thing came in minute 22, that makes
        // 8 minutes.
        EndWait(30);
    }
    Life life;

private:
    double minute() const { return seconds / 60; }
    // All time must pass through here. It keeps three clocks together: the player's own seconds,
    // the wall clock that the game reads for its waits, and today's time online.
    void Spend(double time) {
        seconds += time;
        moveWallClock(time);
        auto& played = Game::DigMode::DigMode_DataDailyGift::instance().OnlineSecondsToday();
        played.setValue(played.value() + int(time));
    }
    // Counts up to minute 30 only. From a new thing in minute 25 to the next in minute 40 it is 5
    // minutes, and a wait that begins after the half hour is left out.
    void EndWait(double now) {
        if (lastNew < 30) life.longestWait = std::max(life.longestWait, std::min(now, 30.0) - lastNew);
    }
    void IsNew(const std::string& thing) {
        // Only the first time counts: a second pet of the same kind neither changes its minute nor
        // ends a wait.
        if (!life.firsts.try_emplace(thing, minute()).second) return;
        EndWait(minute());
        lastNew = minute();
    }
    void Add(const Good& good) { IsNew(good.ID); }
    Ref<DigMode_World_Config> World(int ID) const {
        return throws ? BombMode::Factory_BombMode_World::Get(ID) : Factory_DigMode_World::Get(ID);
    }
    void Enter(const DigMode_World_Config& next) {
        world = &next;
        (throws ? BombMode::DataBomb_World::WorldIndex() : DataDigMode_World::WorldIndex()).setValue(world->ID);
        depth = 0;
        IsNew(world->WorldName);
    }

    // ---- one stroke or throw, and what it finds ----
    void Earn(double toolMultiplier) const {
        double pets = 1;
        for (Pet::PetInstanceData* pet : Pet::PetData::GetEquippedPets()) pets += pet->Worth() - 1;
        DataCurrency::earn(CurrencyType::Coin, (toolMultiplier + 1) * 10 * (pets + 1) * world->coinMultiplier);
    }
    void GoDown(double metres) {
        constexpr double aboveGround = 3, hall = 4.5; // metres; who digs into the hall falls to its floor
        const double bottom = world->Depth() - aboveGround;
        // With a Depth of 50 the bottom is at 47. A digger at 40 who gets 3 metres further reaches
        // 40 + 3 + 4.5 = 47.5 and drops to 47; from 39 it would be 46.5, and he just digs on to
        // 42. Who throws has no such fall.
        const bool breaksIn = !throws && depth < bottom && depth + metres + hall >= bottom;
        depth = breaksIn ? bottom : depth + metres;
        // Standing exactly on the bottom is not enough: after the fall into the hall one more
        // stroke brings the reward. A player above the bottom goes up only if the last visit is
        // over 45 seconds ago and something can be bought, and keeps his depth unless he enters a
        // new world.
        if (depth > bottom) {
            DataCurrency::earn(CurrencyType::Cup, world->CupReward);
            DataCurrency::earn(CurrencyType::Coin, world->CoinReward);
            Spend(4);
            depth = 0;
            LookRound();
        } else if (seconds - lastVisit > 45 && Wish())
            LookRound();
    }
    void Throw() {
        const BombMode::Bomb::BombConfig& bomb = *BombMode::Bomb::BombFactory::GetCurrent();
        Earn(bomb.CoinMultiplierConverted());
        constexpr double reaction = 0.3;
        Spend(bomb.ThrowSpeed * world->cooldownMultiplier + reaction);
        // The root makes power pay less and less: 4 times the power goes 5 metres deep instead of
        // 2.5.
        GoDown(2.5 * std::sqrt(bomb.PowerMultiplier)); // as measured in hours of play
    }
    void Dig() {
        const Pickaxe::PickaxeConfig& tool = *Pickaxe::PickaxeFactory::GetCurrent();
        Earn(tool.CoinMultiplierConverted());
        const int level = int(depth / world->DepthInterval);
        // Each level takes 5 % off the size, down to 30 % from level 14 on.
        const double size = 3 * tool.PowerMultiplier * std::max(0.3, 1 - 0.05 * level) * world->digSizeMultiplier;
        // The rest between strokes is 3 seconds at speed 1 and about 0.9 at best, as speed counts
        // up to 3.33. Each level adds 10 %, up to three times as long from level 20 on.
        const double rest = 3 / std::min(tool.SpeedMultiplier, 3.33f) * std::min(3.0, 1 + 0.1 * level);
        constexpr double swing = 0.5, reaction = 0.3;
        Spend(swing + reaction + rest * world->cooldownMultiplier);
        const double fall = size + 0.5;
        // Before GoDown, which may lead to the market and into the next world: the find belongs to
        // the world of this stroke.
        Find(0.57); // as measured in play
        GoDown(fall);
    }
    void Find(float chance) {
        // One draw decides whether there is anything, a second one what it is: 88 % coins, 6 % a
        // gem, 6 % a pet. At a chance of 0.57 about every second stroke brings coins and one in 29
        // a pet.
        if (gameRandom.range(0.0f, 1.0f) > chance) return;
        const float kind = gameRandom.range(0.0f, 1.0f);
        if (kind < 0.88f)
            DataCurrency::earn(CurrencyType::Coin,
                               Asset::load<CoinItemConfig>("config/dig/buried/coin")->GetFinalRewardAmount());
        else if (kind < 0.94f)
            DataCurrency::earn(CurrencyType::Gem, 1);
        else {
            auto pets = Pet::PetFactory::instance().GetGacha(world->ID, Pet::EggType::Normal, RarityType::Common);
            Receive(gameRandom.pick(pets));
        }
    }

    // ---- at the market ----
    Ref<Good> Next(GoodsList& list) const { // the first one that is neither owned nor a gift for a video
        // The order of the list decides, not the price. One who watches no videos passes over the
        // goods that cost one, and null means nothing is left to get.
        for (const Ref<Good>& good : list.Configs())
            if (!good->IsUnlocked() && (good->PaidWith() != UnlockType::Ads || watches)) return good;
        return nullptr;
    }
    GoodsList& tools() const {
        if (throws) return Asset::only<BombMode::Bomb::BombFactory>();
        return Asset::only<Pickaxe::PickaxeFactory>();
    }
    static GoodsList& skins() { return Asset::only<CharacterSkin::Factory_DigMode_CharacterSkin>(); }
    Ref<Pet::EggGachaConfig> Egg() const {
        return Asset::load<Pet::EggGachaConfig>(format("config/dig/eggs/normal_{}", world->ID));
    }
    double coins() const { return DataCurrency::Get(CurrencyType::Coin).value(); }

    // A new pickaxe first; on the way there a part of its price goes into eggs and skins, more when it takes long.
    bool IsWorth(double price) const {
        const Ref<Good> tool = Next(tools());
        // For a tool of 20,000 coins the limit is 0.4 * 20,000 + 5,000 = 13,000, so after 3,000 in
        // treats a price of up to 10,000 is fine. After 2.5 minutes without anything new the limit
        // is 21,000 and the price may be 18,000. With all tools owned only the purse counts.
        const double part = minute() - lastNew > 2.5 ? 0.8 : 0.4;
        return coins() >= price && (!tool || treats + price <= part * tool->CostConverted() + 5'000);
    }
    // Asks without paying what LookRound would then buy with coins. Both must go by the same
    // rules, or the player climbs up for nothing.
    bool Wish() const {
        Ref<Good> tool = Next(tools()), skin = Next(skins());
        return (tool && tool->CanAfford()) || (skin && IsWorth(skin->CostConverted())) ||
               IsWorth(Egg()->CostConverted());
    }
    // One visit, in a fixed order: buying first, then the video, the rare egg, the chests and the
    // presents. Crafting and choosing pets come after all that may bring pets, and the next world
    // comes last, so that this world's egg and chests are used before leaving it.
    void LookRound() {
        Spend(6); // up, and to the stalls
        lastVisit = seconds;
        while (Buy(tools()) || Buy(skins()) || Hatch(*Egg())) Spend(4);
        if (Watch())
            DataCurrency::earn(CurrencyType::Gem,
                               UtilsNumber::ParseCompactNumber(DataCurrency::GetMoreValue(CurrencyType::Gem)));
        Hatch(*Asset::load<Pet::EggGachaConfig>("config/dig/eggs/rare"));
        for (const char* kind : {"snack", "treasure"})
            Open(format("config/{}/chests/{}_{}", throws ? "bomb" : "dig", kind, world->ID));
        TakePresents();
        Craft();
        // Earn reads the pets that are equipped, so a better one brings nothing until it is chosen
        // here.
        Pet::PetData::EquipBestPets();
        const Ref<DigMode_World_Config> next = World(world->ID + 1);
        // The cups are taken by the question itself; after the last world there is no next one,
        // and nothing is paid.
        if (next && DataCurrency::pay(CurrencyType::Cup, next->CostConverted())) {
            next->Unlock();
            Spend(8);
            Enter(*next);
        }
        // Set again on leaving, as a visit can itself last longer than the 45 seconds that GoDown
        // waits between two.
        lastVisit = seconds;
    }
    bool Buy(GoodsList& list) {
        Ref<Good> good = Next(list);
        if (!good) return false;
        const bool forVideo = good->PaidWith() == UnlockType::Ads;
        // A good for a video needs just the video. A skin must also be worth its price, while a
        // tool is bought as soon as it can be paid. Pay stands last because it takes the money:
        // nothing may refuse after it.
        if (forVideo ? !Watch() : (&list == &skins() && !IsWorth(good->CostConverted())) || !good->Pay()) return false;
        good->Buy();
        // A new tool sets the count back to 0, which opens a fresh share for eggs and skins.
        treats = &list == &tools() ? 0 : treats + good->CostConverted();
        life.firstPurchase = std::min(life.firstPurchase, minute());
        Add(*good);
        return true;
    }
    bool Hatch(const Pet::EggGachaConfig& egg) {
        if (egg.CurrencyType == CurrencyType::Coin && !IsWorth(egg.CostConverted())) return false;
        // Room is asked for before Pay, so that no egg is paid which cannot be hatched. Eggs for
        // anything but coins take nothing from the savings for a tool, so they skip IsWorth and do
        // not count as treats.
        if (!Pet::PetData::HasRoom() || !egg.Pay()) return false;
        if (egg.CurrencyType == CurrencyType::Coin) treats += egg.CostConverted();
        Spend(8);
        Ref<PetKind> pet = Pet::DigMode_Gacha_Static::Instance().HatchPet(egg);
        IsNew(pet->ID);
        life.firstPurchase = std::min(life.firstPurchase, minute());
        return true;
    }
    void Receive(const Ref<PetKind>& pet) {
        if (pet->Receive()) IsNew(pet->ID);
    }
    void Open(const std::string& address) {
        Ref<Chest::ChestDataSO> chest = Asset::load<Chest::ChestDataSO>(address);
        // The video is only asked for when the chest does not open by itself, since Watch spends
        // time and the right to the next video.
        if (!Chest::ChestDataBase::CanOpen(chest->ID) && !(chest->IsAd && Watch())) return;
        const Ref<Chest::ChestReward> reward = Chest::ChestController(chest).GetRandomReward().first;
        // The chest's wait begins even if the reward then turns out not to be receivable.
        Chest::ChestDataBase::SetCooldown(chest->ID, chest->OpenDurationSecond);
        Spend(8);
        if (reward->Receive()) {
            if (reward->Pet) IsNew(reward->Pet->ID);
            if (reward->Tool()) Add(*reward->Tool());
        }
    }
    void TakePresents() {
        for (const Ref<Gift>& gift : Game::DigMode::DigMode_DataDailyGift::instance().Gifts())
            if (gift->Claim() && gift->Pet) IsNew(gift->Pet->ID);
        for (const Ref<WeekDay>& day : Asset::only<Game::DigMode::DigMode_Factory_DailyReward>().Configs())
            day->Claim();
        auto& purse = Game::DigMode::DigMode_DataLuckyWheel::instance();
        purse.Tend();
        // Leaves the whole method when there is no spin, so anything added after the wheel would
        // be skipped too.
        if (!purse.UseSpin()) return;
        std::vector<float> shares;
        const auto& slices = Asset::only<Game::DigMode::Factory_DigMode_LuckyWheel>().Of(world->ID);
        for (const Ref<WheelSlice>& slice : slices) shares.push_back(slice->Probablity);
        // The draw gives a place in shares, which was filled in the order of the slices and so
        // fits them one to one.
        const Ref<WheelSlice> won = slices[size_t(UtilsApp::RandomWithProbably(shares))];
        if (won->Claim() && won->Pet) IsNew(won->Pet->ID);
        Spend(8);
    }
    void Craft() {
        // The names are gathered first, so that the loop that crafts does not walk through the
        // very list it may change. Each is asked about again just before its turn, as an earlier
        // crafting may have used up what it needs.
        std::set<std::string> uuids;
        for (const Pet::PetInstanceData& pet : Pet::PetData::GetAllPets()) uuids.insert(pet.UUID);
        for (const std::string& uuid : uuids)
            if (Pet::PetCraftingSystem::CanCraft(uuid) && Pet::PetCraftingSystem::Craft(uuid))
                IsNew("big " + Pet::PetData::GetSingle(uuid)->ID);
    }
    bool Watch() { // one in four minutes at most
        if (!watches || seconds - lastVideo < 240) return false;
        // Noted before the 33 seconds pass, so the four minutes run from the start of one video to
        // the start of the next.
        lastVideo = seconds;
        Spend(33);
        return true;
    }

    const bool watches, throws;
    Ref<const DigMode_World_Config> world;
    // lastVideo begins at -240 so that the first video may come at once.
    double seconds = 0, depth = 0, lastNew = 0, lastVisit = 0, lastVideo = -240;
    double treats = 0; // coins that went into eggs and skins since the last pickaxe
};

// Plays the 20 hours at the first call for each pair of choices and hands out the same lives from
// then on, so many figures share one simulation. The vectors are static, and the references stay
// good.
const std::vector<Life>& lives(bool watches, bool throws = false) {
    static std::vector<Life> all[2][2];
    std::vector<Life>& these = all[watches][throws];
    if (!these.empty()) return these;
    // A folder in memory: the game saves all the time, and the player's real data stay untouched.
    const std::string folder = "/dev/shm/wobbleyard-pace";
    chooseDataFolder("", folder);
    startVirtualClock(DateTime::of(2026, 6, 1, 9));
    for (int i = 0; i < players; i++) {
        // Seeds 1 to 20, the same in each run, and the clock starts at a fixed day: a changed
        // figure means changed prices or rules, not luck.
        gameRandom = Random(uint64_t(i + 1));
        these.push_back(Player(watches, throws).life);
    }
    stopVirtualClock();
    CDataBlockHelper::eventDelete();
    std::filesystem::remove_all(folder);
    return these;
}
// What so many of them stay below.
double most(bool watches, double part, double (*of)(const Life&)) {
    std::vector<double> values;
    for (const Life& life : lives(watches)) values.push_back(of(life));
    std::ranges::sort(values);
    // With 20 players and a part of 0.9 this is place int(0.9 * 19) = 17 of the sorted values, the
    // 18th: two players lie above it.
    return values[size_t(part * (players - 1))];
}

// The minute of each first tool, skin, world and pet, as half of the players see it.
const FigureMaker minutes([] {
    static const auto minuteOf = [](const std::string& thing, bool throws = false) {
        std::vector<double> values;
        for (const Life& life : lives(false, throws)) {
            auto found = life.firsts.find(thing);
            // Never reached counts as infinitely late and sorts to the end. The value taken is the
            // 11th of 20, so the figure is infinite once ten players went without.
            values.push_back(found == life.firsts.end() ? INFINITY : found->second);
        }
        std::ranges::sort(values);
        return values[players / 2];
    };
    // Must come before the lists below, as the names of the figures are read from the game's
    // content while the figures are made.
    Content::setRoot(applicationFolder() + "/content");
    Asset::only<Palette>();
    // The limit is infinite, so these figures inform and cannot fail. Each lambda keeps its own
    // copy of the ID, since it runs long after this loop, and no hour is played before one of them
    // is asked.
    for (GoodsList* list : {(GoodsList*)&Asset::only<Pickaxe::PickaxeFactory>(),
                            (GoodsList*)&Asset::only<CharacterSkin::Factory_DigMode_CharacterSkin>()})
        for (const Ref<Good>& good : list->Configs())
            new Figure(format("pace of digging: {}", good->Name), INFINITY, "min", false,
                       [ID = good->ID] { return minuteOf(ID); });
    for (const Ref<DigMode_World_Config>& world : Factory_DigMode_World::Configs())
        new Figure(format("pace of digging: {}", world->WorldName), INFINITY, "min", false,
                   [name = world->WorldName] { return minuteOf(name); });
    for (const Ref<DigMode_World_Config>& world : BombMode::Factory_BombMode_World::Configs())
        new Figure(format("pace of bombing: {}", world->WorldName), INFINITY, "min", false,
                   [name = world->WorldName] { return minuteOf(name, true); });
});

} // namespace

FIGURE("pace of digging, first purchase", 90, "s") {
    // Lives count in minutes, this figure in seconds.
    return 60 * most(false, 0.9, [](const Life& life) { return life.firstPurchase; });
}
FIGURE("pace of digging, longest wait for something new", 4, "min") {
    return most(false, 0.9, [](const Life& life) { return life.longestWait; });
}
FIGURE("pace of digging, the same with some videos", 4, "min") {
    return most(true, 0.9, [](const Life& life) { return life.longestWait; });
}
// A good that nobody had although all of them had a later one.
FIGURE("pace of digging, goods that everybody skips", 0, "goods") {
    int skipped = 0;
    for (GoodsList* list : {(GoodsList*)&Asset::only<Pickaxe::PickaxeFactory>(),
                            (GoodsList*)&Asset::only<CharacterSkin::Factory_DigMode_CharacterSkin>()}) {
        bool isLaterOwned = false;
        // From the last good to the first, so that it is known at each one whether a later one was
        // owned. Of A, B and C with A and C owned, only B counts.
        for (auto good = list->Configs().rbegin(); good != list->Configs().rend(); ++good) {
            // Looks at the lives without videos and those with some, 40 in all. One owner among
            // them is enough, so goods that cost a video are not counted merely because half of
            // the players watch none.
            const bool isOwned = std::ranges::any_of(std::array{false, true}, [&](bool watches) {
                return std::ranges::any_of(lives(watches),
                                           [&](const Life& life) { return life.firsts.contains((*good)->ID); });
            });
            // Comes before the flag is brought up to date, so that a good is compared only with
            // those after it.
            skipped += isLaterOwned && !isOwned;
            isLaterOwned |= isOwned;
        }
    }
    return skipped;
}
