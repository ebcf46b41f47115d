/*
 * Spreads a fixed set of figures over an endless row of numbered places and moves them along with
 * the player. Every frame in which he exists, it finds the lowest place worth filling and hands
 * out places from there upwards. The shift in moved decides who gets which place.
 */
#include "game/tower/place/Residents.h"

#include "engine/base/Random.h"
#include "game/tower/climber/TessarCharacter.h"
#include "game/tower/worlds/MRV_Static.h"

DESCRIBE(Residents) {
    NEEDED(_places, _top)
    FIELDS(_every, _aside, _bothSides)
}

constexpr int nowhere = -1;
constexpr float sight = 30; // metres above the player; from below, those higher up would be too small to see

void Residents::onFirstFrame() {
    _every = std::max(_every, 1.f); // whatever content says
    people = object().children();
    for (const Ref<SceneObject>& who : people) who->setActive(false);
    homes.assign(people.size(), nowhere);
    Random dice = gameRandom; // leaves the game's own chance alone
    moved = dice.range(0, int(people.size()));
}

float Residents::HeroHeight() const { return MRV_Static::TessarPlayer->object().position().y - object().position().y; }

// The list of heights repeats: with 4 heights and 25 metres, place 9 is the second height plus 50.
float Residents::HeightOf(int place) const {
    const int many = int(_places.size());
    return _places[size_t(place % many)] + _every * float(place / many);
}

// Searches upwards from lowest, so it can't give a place below that one; onFrame therefore takes
// lowest down first when he falls.
int Residents::FirstAbove(float height) const {
    int place = lowest;
    while (HeightOf(place) < height) place++;
    return place;
}

size_t Residents::HomeOf(int place) const { return size_t(place + moved) % people.size(); }
Ref<SceneObject> Residents::WhoLivesAt(int place) const { return people.empty() ? nullptr : people[HomeOf(place)]; }

void Residents::MoveInto(int place) {
    const size_t who = HomeOf(place);
    const float height = HeightOf(place), side = place % 2 || !_bothSides ? 1 : -1;
    const int home = height < HeroHeight() + sight ? place : nowhere;
    if (std::exchange(homes[who], home) == home) return;
    if (home == nowhere) return people[who]->setActive(false);
    constexpr float rail = 3; // metres that a roof is higher than the last one at least
    people[who]->setLocalPosition({side * _aside, height, 0});
    people[who]->setActive(object().position().y + height + rail < _top->position().y);
}

void Residents::onFrame() {
    constexpr float below = 20; // metres
    if (!MRV_Static::TessarPlayer) return;
    const float from = HeroHeight() - below;
    while (lowest > 0 && HeightOf(lowest - 1) >= from) lowest--; // he falls
    lowest = FirstAbove(from);
    const bool isFar = HeightOf(lowest) > HeroHeight() + sight;
    // Even the lowest place is out of sight now, so MoveInto hides them in this same frame and
    // nobody is seen to change.
    if (!std::exchange(wasFar, isFar) && isFar) moved++;
    // As many places in a row as there are figures, so the remainder in HomeOf gives each figure
    // exactly one.
    for (int i = 0; i < int(people.size()); i++) MoveInto(lowest + i);
}
