// How the parts of a shop hear of each other: over two events of their minigame, which others post and hear too.
//
//   ShopTalk Talk() const override {
//       return ShopTalk::over<EventPickaxeShopItemSelected, EventPickaxeShopRefresh>();
//   }
#pragma once
#include <functional>

#include "engine/base/StaticBus.h"
#include "game/market/goods/Good.h"

struct ShopTalk {
    void (*Select)(const Ref<Good>& good); // its details are shown
    void (*Refresh)();                     // what is owned or used has changed
    void (*OnSelect)(Object* listener, std::function<void(const Ref<Good>&)> hear);
    void (*OnRefresh)(Object* listener, std::function<void()> hear);

    // The first one carries the good as its `Config`.
    template<class Selected, class Changed> static ShopTalk over() {
        return {
            [](const Ref<Good>& good) {
                Selected event;
                event.Config = refCast<std::remove_reference_t<decltype(*event.Config)>>(good);
                StaticBus<Selected>::Post(event);
            },
            [] { StaticBus<Changed>::Post(); },
            [](Object* listener, std::function<void(const Ref<Good>&)> hear) {
                StaticBus<Selected>::Subscribe(listener, [hear](Selected& event) { hear(event.Config); });
            },
            [](Object* listener, std::function<void()> hear) {
                StaticBus<Changed>::Subscribe(listener, [hear] { hear(); });
            },
        };
    }
};
