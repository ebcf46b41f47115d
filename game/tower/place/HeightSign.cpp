#include "game/tower/place/HeightSign.h"

#include "engine/base/Format.h"
#include "game/core/impact/Impact.h"
#include "game/tower/climber/ClimbController.h"
#include "game/tower/climber/TessarCharacter.h"
#include "game/tower/climber/TowerHeightTracker.h"
#include "game/tower/worlds/MRV_Static.h"

using RiridAzaDuvu::Character::Movement::ClimbController;

DESCRIBE(HeightSign) {
    NEEDED(_text)
    FIELDS(_format, _every, _terraces)
}

void HeightSign::onFirstFrame() {
    for (const char* impact : {"height_sign", "butterflies"}) Impact::expect(impact);
    _every = std::max(_every, 1.f), _terraces = std::max(_terraces, 2); // whatever content says
}

void HeightSign::StandAt(int number) {
    if (number % _terraces == 0) number++;
    if (std::exchange(stands, number) == number) return;
    const vec3 place = object().localPosition();
    object().setLocalPosition({place.x, float(number) * _every, place.z});
    _text->setText(format(_format, MRV_Static::TessarPlayer->HeightTracker()->HeightOf(object())));
}

void HeightSign::onFrame() {
    constexpr float outOfSight = 4; // metres below him
    const Ref<TessarCharacter> player = MRV_Static::TessarPlayer;
    if (!player) return;
    const vec3 here = player->object().position();
    StandAt(int(std::floor((here.y - outOfSight) / _every)) + 1);
    const int below = int(std::floor(here.y / _every));
    const bool isPast = std::exchange(passed, below) < below && player->get<ClimbController>()->IsActivelyClimbing();
    if (!isPast || below % _terraces == 0) return;
    Impact::play("height_sign", object().position(), {.figure = &object()});
    if (below % 2 == 0) Impact::play("butterflies", here + axisUp);
}
