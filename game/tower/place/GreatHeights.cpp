/*
 * One set of rings serves for all great heights: it moves to the next one above the player and
 * shows as many rings as that height's number. onFrame moves and turns it and notes in reached
 * what he has climbed through. After a jump Welcome plays a firework for each, and a new climb
 * starts again from 0.
 */
#include "game/tower/place/GreatHeights.h"

#include "engine/base/Clock.h"
#include "engine/tween/Tween.h"
#include "game/core/impact/Impact.h"
#include "game/tower/climber/Antics.h"
#include "game/tower/climber/ClimbController.h"
#include "game/tower/climber/TessarCharacter.h"
#include "game/tower/worlds/MRV_Static.h"

DESCRIBE(GreatHeights) { NEEDED(_top) }

constexpr float first = 125, every = 250; // metres of the world

// Numbers 1, 2, 3 and 4 give 125, 250, 500 and 750 metres.
static float heightOf(int number) { return number <= 1 ? first : every * float(number - 1); }
// Strictly above: 100 gives 1, 200 gives 2, and exactly 250 gives 3.
static int firstAbove(float height) { return height < first ? 1 : int(std::floor(height / every)) + 2; }

void GreatHeights::onFirstFrame() {
    for (const char* impact : {"great_height", "great_return"}) Impact::expect(impact);
    MRV_Static::OnClimbStarted.add(this, [this] { reached = 0; });
    MRV_Static::JumpOffFromLadder.add(this, [this](float, double) { Welcome(); });
}

// Beside the tower, to its left and right in turn.
void GreatHeights::Welcome() {
    constexpr float first = 0.35f, each = 0.3f;    // seconds
    const vec3 place(8.5f, 5, 10), up(0, 0.7f, 0); // metres from him; of each that follows
    const vec3 here = MRV_Static::TessarPlayer->object().position();
    // There are never more fireworks than rings in the set.
    for (int i = 0; i < std::min(reached, int(object().childCount())); i++) {
        const vec3 there = here + place * vec3(i % 2 ? 1 : -1, 1, 1) + up * float(i);
        delayedCall(first + each * float(i), [there] {
            Impact::play("great_return", there, {.size = 1.5f});
        }).endWith(this);
    }
}

void GreatHeights::StandAt(int number) {
    constexpr float roof = 40; // metres, which are a moment of their own
    if (std::exchange(stands, number) == number) return;
    const float height = heightOf(number);
    const vec3 place = object().position();
    object().setPosition({place.x, height, place.z});
    // Marks less than 40 metres below the top, or above it, stay hidden: under a top of 500 the
    // one at 250 shows and the one at 500 doesn't.
    const bool isBelowRoof = height + roof < _top->position().y;
    for (int left = number; const Ref<SceneObject>& ring : object().children())
        ring->setActive(isBelowRoof && left-- > 0);
}

void GreatHeights::onFrame() {
    constexpr float outOfSight = 60, turns = 9; // metres below him; degrees a second
    constexpr double pause = 12;                // seconds, for who climbs fast
    object().setRotation(fromEuler(0, turns * float(gameClock.time), 0));
    const Ref<TessarCharacter> player = MRV_Static::TessarPlayer;
    if (!player) return;
    const Ref<SceneObject> hero = &player->object();
    const float height = hero->position().y, before = std::exchange(passed, height);
    // Whoever falls finds them where they were.
    const bool climbs = player->get<RiridAzaDuvu::Character::Movement::ClimbController>()->IsActivelyClimbing();
    // The 60 metres keep a mark in place after he has passed it: the one at 125 moves on only once
    // he reaches 185.
    if (climbs || height < 1) StandAt(firstAbove(height - outOfSight));
    const float ring = object().position().y;
    // The first ring stands for all of them: if it is off, the mark is hidden and doesn't count.
    const bool isPast = climbs && before < ring && height >= ring && object().child(0)->active();
    // Noted before the pause is checked, so a fast climber misses the cheer but not the firework.
    if (isPast) reached = stands;
    if (!isPast || gameClock.time - last < pause) return;
    last = gameClock.time;
    Impact::play("great_height", hero->position() + axisUp, {.figure = hero, .rides = true});
    player->get<RiridAzaDuvu::Character::Antics>()->Twirl();
    MRV_Static::OnGreatHeight();
}
