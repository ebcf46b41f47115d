/*
 * Picks the cheapest goal that costs more than the paid coins and those of this climb together.
 * Each change of the climb's reward updates _climbed and calls for another look. Look notices when
 * the shown goal has come within reach, celebrates it and has Next hold on to it for a moment.
 */
#include "game/tower/place/ClimbWish.h"

#include "engine/base/Clock.h"
#include "game/core/impact/Impact.h"
#include "game/market/goods/GoodsList.h"
#include "game/tower/climber/TessarCharacter.h"
#include "game/tower/eggs/TowerPetStands.h"

DESCRIBE(ClimbWish) { FIELDS(_others) }

void ClimbWish::onCreate() {
    WishDisc::onCreate();
    Impact::expect("wish");
    MRV_Static::OnRewardChanged.add(this, [this](double coins) {
        _climbed = coins;
        LookAgain();
    });
}

std::vector<WishDisc::Wish> ClimbWish::All() const {
    std::vector<Wish> all;
    auto add = [&](const std::optional<Wish>& wish) {
        if (wish) all.push_back(*wish);
    };
    add(NextOf(*_goods));
    for (const Ref<GoodsList>& goods : _others) add(NextOf(*goods));
    for (const auto& [cost, stall] : MRV_Gacha_Static::Instance().Stands())
        if (stall && static_cast<const MRV_Stand_Gacha_Eggs&>(*stall).IsWanted(*_goods))
            all.push_back({stall->Picture(), cost});
    return all;
}

// What is still to come: to all that he can pay arrows lead.
std::optional<WishDisc::Wish> ClimbWish::Next() const {
    if (gameClock.time < _shownTo) return _reached;
    std::optional<Wish> next;
    // With 100 coins and costs of 80, 300 and 150 this gives 150; of equal costs the first stays.
    for (const Wish& wish : All())
        if (wish.cost > Coins() && (!next || wish.cost < next->cost)) next = wish;
    return next;
}

void ClimbWish::Look() {
    constexpr double shows = 2.5; // seconds
    const std::optional<Wish> before = Shown();
    // With 100 paid and 60 climbed, a cost of 150 passes. The last test keeps a goal from being
    // celebrated twice in one climb.
    if (before && WishDisc::Coins() < before->cost && before->cost <= Coins() && _reached.cost < before->cost) {
        _reached = *before;
        _shownTo = gameClock.time + shows;
        const Ref<SceneObject> player = &MRV_Static::TessarPlayer->object();
        Impact::play("wish", player->position() + axisUp, {.figure = player, .rides = true});
    }
    if (_climbed == 0) _reached = {}, _shownTo = 0;
    WishDisc::Look();
}
