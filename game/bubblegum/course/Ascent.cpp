#include "game/bubblegum/course/Ascent.h"

#include "engine/base/Clock.h"
#include "engine/ui/elements/Image.h"
#include "game/bubblegum/course/TrampolinePlatform.h"

namespace Game::Pelodrin::HeightTracker {

DESCRIBE(Ascent) { NEEDED(islands, pictures, jumper, start, goal, record, reach, startPicture, goalPicture, enough) }

static void raise(SceneObject& mark, float height) { mark.setPosition({0, height, 0}); }

void Ascent::onFrame() {
    const float height = jumper->object().position().y;
    const size_t above = size_t(
        std::ranges::count_if(islands, [&](const Ref<SceneObject>& island) { return island->position().y < height; }));
    const size_t from = std::clamp<size_t>(above, 1, islands.size() - 1) - 1;
    ShowWay(from);
    raise(*record, _highest[from] = std::max(_highest[from], height));

    constexpr float trampoline = 1; // metres up
    constexpr float pace = 7;       // of what is left, each second: one sees it rise with each bubble
    const float top = islands[from]->position().y + trampoline + Platform::TrampolinePlatform::ThrowHeight(*jumper);
    const float shown = reach->position().y;
    raise(*reach, shown + (top - shown) * std::min(pace * float(gameClock.deltaTime), 1.f));
    enough->setActive(top > goal->position().y);
}

void Ascent::ShowWay(size_t from) {
    raise(*start, islands[from]->position().y);
    raise(*goal, islands[from + 1]->position().y);
    startPicture->setSprite(pictures[from]);
    goalPicture->setSprite(pictures[from + 1]);
}

} // namespace Game::Pelodrin::HeightTracker
