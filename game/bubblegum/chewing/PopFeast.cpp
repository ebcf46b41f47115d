#include "game/bubblegum/chewing/PopFeast.h"

#include "game/bubblegum/player/PlayerDataManager.h"
#include "game/core/impact/Impact.h"

namespace Game::Pelodrin::Selling {

DESCRIBE(PopFeast) {
    FIELDS(mouth)
    OPERATIONS(Celebrate)
}

void PopFeast::onCreate() { Impact::expect("gum_machine"); }

void PopFeast::Celebrate(int64_t bubbles) {
    const float full = PlayerData::PlayerDataManager::Instance()->ShareOf(bubbles);
    const vec3 place = object().toWorld(axisUp * mouth);
    Impact::play("gum_machine", place,
                 {.figure = &object(), .strength = lerp(0.4f, 1, full), .size = lerp(0.5f, 1.1f, full)});
}

} // namespace Game::Pelodrin::Selling
