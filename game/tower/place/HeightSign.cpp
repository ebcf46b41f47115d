#include "game/tower/place/HeightSign.h"

#include "engine/base/Clock.h"
#include "engine/base/Ease.h"
#include "engine/base/Format.h"
#include "game/core/impact/Impact.h"
#include "game/tower/climber/ClimbController.h"
#include "game/tower/climber/TessarCharacter.h"
#include "game/tower/climber/TowerHeightTracker.h"
#include "game/tower/worlds/MRV_Static.h"

using RiridAzaDuvu::Character::Movement::ClimbController;

DESCRIBE(HeightSign) { NEEDED(_text) }

constexpr float every = 25; // metres of the world from one place to the next
constexpr int terraces = 4; // each so many-th has a terrace

void HeightSign::onFirstFrame() {
    for (const char* impact : {"height_sign", "butterflies"}) Impact::expect(impact);
    size = object().localScale().x;
    beside = object().localPosition();
    MRV_Static::OnGreatHeight.add(this, [this] { swells = 2.5f; });
}

void HeightSign::StandAt(int number) {
    if (number % terraces == 0) number++;
    if (std::exchange(stands, number) == number) return;
    object().setLocalScale(vec3(size));
    swells = 0.2f;
    object().setLocalPosition({beside.x, float(number) * every, beside.z});
    _text->setText(format("{0:0}m", MRV_Static::TessarPlayer->HeightTracker()->HeightOf(object())));
}

void HeightSign::Carry(vec3 hero) {
    constexpr float pops = 0.25f; // seconds
    const float part = std::min(ease(Ease::OutBack, clamp01((carries - held) / pops)), held / pops);
    const vec3 place = object().position();
    object().setPosition({place.x, hero.y, place.z}); // by his feet: hands are held out to him further up
    object().setLocalScale(vec3(size * (1 + swells * part)));
    stands = 0; // nowhere, until he lets go of it
}

void HeightSign::onFrame() {
    constexpr float outOfSight = 4; // metres below him
    const Ref<TessarCharacter> player = MRV_Static::TessarPlayer;
    if (!player) return;
    const vec3 here = player->object().position();
    held = player->get<ClimbController>()->IsClimbing() ? std::max(0.f, held - gameClock.deltaTime) : 0;
    if (held > 0)
        Carry(here);
    else
        StandAt(int(std::floor((here.y - outOfSight) / every)) + 1);
    const int below = int(std::floor(here.y / every));
    const bool isPast = std::exchange(passed, below) < below && player->get<ClimbController>()->IsActivelyClimbing();
    constexpr float longest = 1.1f, furthest = 7; // seconds; metres: soon it isn't true any more
    const float speed = player->get<ClimbController>()->ClimbSpeed();
    const bool hasTime = speed * longest < every; // before the next one
    if (!isPast || !hasTime || below % terraces == 0) return;
    StandAt(below);
    held = carries = std::min(longest, furthest / speed);
    Carry(here);
    Impact::play("height_sign", object().position());
    if (below % 2 == 0) Impact::play("butterflies", here + axisUp);
}
