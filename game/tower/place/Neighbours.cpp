#include "game/tower/place/Neighbours.h"

#include "engine/animation/Animator.h"
#include "engine/base/Clock.h"
#include "game/core/impact/Impact.h"
#include "game/tower/climber/ClimbController.h"
#include "game/tower/climber/TessarCharacter.h"
#include "game/tower/worlds/MRV_Static.h"

using RiridAzaDuvu::Character::Movement::ClimbController;

DESCRIBE(Neighbours) {
    NEEDED(_balconies, _top)
    FIELDS(_every, _aside)
}

void Neighbours::onFirstFrame() {
    for (const char* impact : {"hello", "clap"}) Impact::expect(impact);
    _every = std::max(_every, 1.f); // whatever content says
    people = object().children();
    homes.assign(people.size(), -1);
}

float Neighbours::HeightOf(int balcony) const {
    const int many = int(_balconies.size());
    return _balconies[size_t(balcony % many)] + _every * float(balcony / many);
}

void Neighbours::MoveInto(int balcony) {
    const size_t who = size_t(balcony) % people.size();
    if (std::exchange(homes[who], balcony) == balcony) return;
    constexpr float rail = 3; // metres that a roof is higher than the last balcony at least
    const float height = HeightOf(balcony), side = balcony % 2 ? 1 : -1;
    people[who]->setLocalPosition({side * _aside, height, 0});
    people[who]->setActive(object().position().y + height + rail < _top->position().y);
}

void Neighbours::onFrame() {
    constexpr float below = 20, early = 0.25f; // metres; seconds before he passes
    const Ref<TessarCharacter> player = MRV_Static::TessarPlayer;
    if (!player || people.empty()) return;
    const float height = player->object().position().y - object().position().y;
    int lowest = 0;
    while (HeightOf(lowest) < height - below) lowest++;
    for (int i = 0; i < int(people.size()); i++) MoveInto(lowest + i);

    const float soon = height + early * player->get<ClimbController>()->ClimbSpeed();
    int ahead = lowest;
    while (HeightOf(ahead) < soon) ahead++;
    if (std::exchange(next, ahead) < ahead && player->get<ClimbController>()->IsActivelyClimbing()) Greet(ahead - 1);
}

void Neighbours::Greet(int balcony) {
    constexpr float pause = 1.2f; // seconds, for who climbs fast
    const Ref<SceneObject> who = people[size_t(balcony) % people.size()];
    if (gameClock.time - lastGreeting < pause || !who->active()) return;
    lastGreeting = gameClock.time;
    const Ref<SceneObject> player = &MRV_Static::TessarPlayer->object();
    who->get<Animator>()->setTrigger("Greets");
    player->getBelow<Animator>()->setTrigger(who->position().x < player->position().x ? "ClapsLeft" : "ClapsRight");
    Impact::play("hello", who->position() + axisUp * 1.6f, {.figure = who});
    Impact::play("clap", mix(who->position(), player->position(), 0.5f) + axisUp * 1.1f);
}
