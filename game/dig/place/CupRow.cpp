/*
 * Builds the row once, then lets onFrame bring it cup by cup to the number that Earned derives
 * from the wallet. gilded is how many cups are shown in gold, counted from the start of the list,
 * and it can go down as well as up. When the last one turns, Open waits its turn and sends _goal
 * leaping to _stand.
 */
#include "game/dig/place/CupRow.h"

#include "engine/base/Clock.h"
#include "engine/render/world/ModelRenderer.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "engine/tween/TweenSteps.h"
#include "game/core/impact/Impact.h"
#include "game/core/popups/PopupManager.h"
#include "game/dig/player/RideHome.h"
#include "game/dig/worlds/DigMode_World_Selection.h"
#include "game/hub/moments/Moment.h"
#include "game/hub/wallet/DataCurrency.h"

DESCRIBE(CupRow) {
    NEEDED(_cup, _stone, _gold, _goal, _stand)
    FIELDS(_step)
    OPERATIONS(Gilded)
}

void CupRow::onFirstFrame() {
    constexpr int fewest = 3, most = 10;
    const Ref<DigMode_World_Config> here = DigMode_Static::CurrentWorld();
    next = DigMode_Static::NextWorld();
    if (!next) return object().setActive(false);
    // The price over the cups of one trip, counting a reward below 1 as 1. A price of 60 at 5 a
    // trip would need 12 cups; the clamp makes it 10, each for a larger share.
    const int ways = int(std::ceil(next->CostConverted() / std::max(1, here->CupReward)));
    // Counts down, so the first cup in the list lies farthest out and the gold advances towards
    // the row's beginning.
    for (int left = std::clamp(ways, fewest, most); left > 0; left--) {
        cups.push_back(World::instantiate(_cup, &object())->get<ModelRenderer>());
        cups.back()->object().setLocalPosition(_step * float(left));
    }
    gilded = Earned();
    for (int i = 0; i < int(cups.size()); i++) cups[size_t(i)]->setModel(i < gilded ? _gold : _stone);
    isOpen = IsFull();
    // Paid for already when he arrives: the goal is simply put there, and isOpen keeps it from
    // leaping later.
    if (isOpen) {
        _goal->setPose(_stand->position(), _stand->rotation());
        _goal->setLocalScale(_goal->localScale() * _stand->localScale());
    }
    ModelRenderer::expect(_gold);
    ride = World::findByTag<DiggerMode::Character::RideHome>("Player");
    Impact::expect("cup_turns");
}

int CupRow::Earned() const {
    const double part = Game::DataCurrency::Get(CurrencyType::Cup).value() / next->CostConverted();
    // The cap keeps the result within the row, which onFrame needs for its index. The small
    // addition saves a whole number that came out a hair too low, such as 2.9999999, from being
    // cut to 2.
    return int(std::min(part, 1.0) * double(cups.size()) + 0.001);
}

Task<> CupRow::Open() {
    while (Moment::isOn() || PopupManager::Count()) co_await nextFrame(); // he is celebrated for his cup first
    constexpr float seen = 0.8f, high = 3, leaps = 0.8f; // seconds until the eye is there; metres; seconds
    Moment::play("world_opens", {.words = next->WorldName, .place = _stand->position() + axisUp});
    // Turn and scaling run along with the leap, so all end 1.6 seconds after the start, and the
    // landing is heard then.
    sequence()
        .interval(seen)
        .append(jumpTo(_goal, _stand->position(), high, 1, leaps, Space::World))
        .join(rotateTo(_goal, toEuler(_stand->rotation()), leaps))
        .join(scaleTo(_goal, _goal->localScale().x * _stand->localScale().x, leaps))
        .call([goal = _goal] { Impact::play("land_hard", goal->position(), {.figure = goal}); })
        .endWith(this);
}

void CupRow::onFrame() {
    constexpr float pause = 0.35f, home = 0.8f; // seconds
    // Pushed ahead as long as he rides, so the first cup turns 0.8 seconds after the ride.
    if (ride && ride->IsOn()) nextAt = gameClock.time + home;
    const int earned = Earned();
    if (earned == gilded || gameClock.time < nextAt) return;
    nextAt = gameClock.time + pause;
    const bool isMore = earned > gilded;
    // With 4 in gold, a gain changes cups[4] and a loss cups[3]; gilded is right again afterwards.
    const Ref<ModelRenderer> cup = cups[size_t(isMore ? gilded++ : --gilded)];
    cup->setModel(isMore ? _gold : _stone);
    if (!isMore) return;
    Impact::play("cup_turns", cup->object().position(), {.figure = &cup->object()});
    if (IsFull() && !std::exchange(isOpen, true)) Open().forget();
}
