/*
 * Watches the player's height in each frame and lets the resident of a window he has just climbed
 * past hop, with a sound. The index of the lowest window above him is kept from frame to frame,
 * and a rise in it means that he passed one. Only one resident hops at a time, and not more than
 * once in a second.
 */
#include "game/tower/place/WindowPets.h"

#include "engine/animation/Animator.h"
#include "engine/base/Clock.h"
#include "game/core/impact/Impact.h"
#include "game/tower/climber/ClimbController.h"
#include "game/tower/climber/TessarCharacter.h"
#include "game/tower/worlds/MRV_Static.h"

DESCRIBE(WindowPets) {}

void WindowPets::onFirstFrame() {
    Residents::onFirstFrame();
    Impact::expect("window_pet");
}

void WindowPets::onFrame() {
    constexpr float sees = 1;  // metres below the window, where he comes into its sight
    constexpr float pause = 1; // seconds, for who climbs fast
    Residents::onFrame();
    if (!MRV_Static::TessarPlayer) return;
    const int above = FirstAbove(HeroHeight() + sees);
    // Stored before the checks below, so a window passed without climbing or during the pause
    // isn't greeted later. From 3 to 4 greets 3; from 2 to 5 in one frame greets only 4.
    const bool isPast = std::exchange(next, above) < above;
    const bool climbs =
        MRV_Static::TessarPlayer->get<RiridAzaDuvu::Character::Movement::ClimbController>()->IsActivelyClimbing();
    const Ref<SceneObject> who = WhoLivesAt(above - 1);
    if (!isPast || !climbs || !who->active() || gameClock.time - lastHop < pause) return;
    lastHop = gameClock.time;
    who->getBelow<Animator>()->setTrigger("Greets");
    Impact::play("window_pet", who->position() + axisUp * 0.8f, {.figure = who});
}
