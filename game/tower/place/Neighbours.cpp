#include "game/tower/place/Neighbours.h"

#include "engine/animation/Animator.h"
#include "engine/base/Clock.h"
#include "game/core/impact/Impact.h"
#include "game/tower/climber/Antics.h"
#include "game/tower/climber/ClimbController.h"
#include "game/tower/climber/TessarCharacter.h"
#include "game/tower/worlds/MRV_Static.h"

using RiridAzaDuvu::Character::Antics;
using RiridAzaDuvu::Character::Movement::ClimbController;

DESCRIBE(Neighbours) {
    NEEDED(_balconies, _top, _greetings)
    FIELDS(_every, _aside)
}

void Neighbours::onFirstFrame() {
    for (const char* impact : {"clap", "great_clap", "all_cheer"}) Impact::expect(impact);
    for (const std::string& greeting : _greetings) Impact::expect(greeting);
    _every = std::max(_every, 1.f); // whatever content says
    people = object().children();
    homes.assign(people.size(), -1);
    MRV_Static::OnGreatHeight.add(this, &Self::CheerAll);
    // Out of his sight they change their homes, so that each climb meets others.
    constexpr float sight = 30; // metres
    if (object().position().y > sight) MRV_Static::JumpOffFromLadder.add(this, [this] { moved++; });
}

float Neighbours::HeightOf(int balcony) const {
    const int many = int(_balconies.size());
    return _balconies[size_t(balcony % many)] + _every * float(balcony / many);
}

size_t Neighbours::HomeOf(int balcony) const { return size_t(balcony + moved) % people.size(); }

void Neighbours::MoveInto(int balcony) {
    const size_t who = HomeOf(balcony);
    if (std::exchange(homes[who], balcony) == balcony) return;
    constexpr float rail = 3; // metres that a roof is higher than the last balcony at least
    const float height = HeightOf(balcony), side = balcony % 2 ? 1 : -1;
    people[who]->setLocalPosition({side * _aside, height, 0});
    people[who]->setActive(object().position().y + height + rail < _top->position().y);
}

void Neighbours::onFrame() {
    constexpr float below = 20, early = 0.7f, meets = 0.1f; // metres; seconds before he passes
    constexpr float pause = 1.2f;                           // seconds, for who climbs fast
    const Ref<TessarCharacter> player = MRV_Static::TessarPlayer;
    if (!player || people.empty()) return;
    const float height = player->object().position().y - object().position().y;
    int lowest = 0;
    while (HeightOf(lowest) < height - below) lowest++;
    for (int i = 0; i < int(people.size()); i++) MoveInto(lowest + i);

    const Ref<ClimbController> ladder = player->get<ClimbController>();
    const auto firstAbove = [&](float seconds) {
        int balcony = lowest;
        while (HeightOf(balcony) < height + seconds * ladder->ClimbSpeed()) balcony++;
        return balcony;
    };
    const int near = firstAbove(early), reached = firstAbove(meets);
    const bool comes = std::exchange(awaited, near) < near, isThere = std::exchange(next, reached) < reached;
    if (!ladder->IsActivelyClimbing() || gameClock.time - lastGreeting < pause) return;
    if (isThere)
        Greet(reached - 1);
    else if (comes)
        HoldOutHands(near - 1);
}

// Theirs and his.
void Neighbours::HoldOutHands(int balcony) {
    const Ref<SceneObject> who = people[HomeOf(balcony)];
    if (!who->active()) return;
    const Ref<SceneObject> player = &MRV_Static::TessarPlayer->object();
    const bool isLeft = who->position().x < player->position().x;
    who->get<Animator>()->setTrigger(isLeft ? "OffersLeft" : "OffersRight");
    player->get<Antics>()->HoldOut(isLeft);
}

void Neighbours::CheerAll() {
    for (const Ref<SceneObject>& who : people) {
        if (!who->active()) continue;
        who->get<Animator>()->setTrigger("Greets");
        Impact::play("all_cheer", who->position() + axisUp * 1.6f, {.figure = who});
    }
}

void Neighbours::Greet(int balcony) {
    constexpr float jokesPause = 4; // seconds, for who climbs fast
    const Ref<SceneObject> who = people[HomeOf(balcony)];
    if (!who->active()) return;
    lastGreeting = gameClock.time;
    const Ref<Antics> player = MRV_Static::TessarPlayer->get<Antics>();
    const vec3 there = who->position(), here = player->object().position();
    const bool isLeft = there.x < here.x, isGreat = player->ReachesOut(isLeft);
    who->get<Animator>()->setTrigger("Greets");
    if (gameClock.time - lastJoke > jokesPause) {
        lastJoke = gameClock.time;
        Impact::play(_greetings[jokes++ % _greetings.size()], there + axisUp * 1.6f, {.figure = who});
    }
    player->Clap(isLeft);
    Impact::play(isGreat ? "great_clap" : "clap", mix(there, here, 0.5f) + axisUp * 1.1f);
    if (isGreat) player->Twirl();
}
