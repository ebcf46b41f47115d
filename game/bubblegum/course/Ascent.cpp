/*
 * Finds each frame between which two neighbouring grounds the jumper is, and moves four marks to
 * heights in the world. ShowWay places the two ends first, because ShowReach then reads them back.
 * The records are kept for each stretch apart.
 */
#include "game/bubblegum/course/Ascent.h"

#include "engine/base/Clock.h"
#include "engine/ui/elements/Image.h"
#include "game/bubblegum/course/TrampolinePlatform.h"

namespace Game::Pelodrin::HeightTracker {

DESCRIBE(Ascent) { NEEDED(grounds, islands, jumper, start, goal, record, reach, startPicture, goalPicture, enough) }

static void raise(SceneObject& mark, float height) { mark.setPosition({0, height, 0}); }

void Ascent::onFrame() {
    const float height = jumper->object().position().y;
    const auto isBelow = [&](const Ref<SceneObject>& ground) { return ground->position().y < height; };
    const size_t below = size_t(std::ranges::count_if(grounds, isBelow));
    // With four grounds, none below gives 0 and all four below give 2, so from + 1 exists. This
    // needs at least two grounds.
    const size_t from = std::clamp<size_t>(below, 1, grounds.size() - 1) - 1;
    ShowWay(from);
    raise(*record, _highest[from] = std::max(_highest[from], height));
    ShowReach();
}

void Ascent::ShowWay(size_t from) const {
    raise(*start, grounds[from]->position().y);
    raise(*goal, grounds[from + 1]->position().y);
    startPicture->setSprite(islands[from]->IconSprite());
    goalPicture->setSprite(islands[from + 1]->IconSprite());
}

void Ascent::ShowReach() const {
    constexpr float trampoline = 1; // metres up
    constexpr float pace = 7;       // of what is left, each second: one sees it rise with each bubble
    const float top = start->position().y + trampoline + Platform::TrampolinePlatform::ThrowHeight(*jumper);
    const float shown = reach->position().y;
    raise(*reach, shown + (top - shown) * std::min(pace * float(gameClock.deltaTime), 1.f));
    // Judged by the height aimed at, not by the mark that still glides towards it.
    enough->setActive(top > goal->position().y);
}

} // namespace Game::Pelodrin::HeightTracker
