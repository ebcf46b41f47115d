#include "game/market/goods/StallReach.h"

#include "engine/base/Clock.h"
#include "engine/physics/Collider.h"
#include "engine/scene/World.h"
#include "game/core/popups/PopupManager.h"
#include "game/hub/lessons/Tutorial_Arrow_Manager.h"

DESCRIBE(StallReach) { FIELDS(_size, _behind) }

static Bounds box(vec3 middle, vec3 size) { return {middle - size * 0.5f, middle + size * 0.5f}; }

void StallReach::onFirstFrame() {
    _player = World::findByTag("Player");
    _place = get<BoxCollider>();
    const vec3 stall = object().toLocal(object().parent()->position()) * vec3(1, 0, 1);
    _before = box(_place->center(), _place->size());
    _beside = box(stall, _size * vec3(0.7f, 1, 0.7f));
    _round = box(stall, _size);
    for (Bounds* room : {&_beside, &_round}) room->min.z -= _behind;
}

bool StallReach::IsLedHere() const {
    const Ref<SceneObject> goal = Tutorial_Arrow_Manager::Goal();
    return goal && goal->isBelow(*object().parent());
}
bool StallReach::IsInside(const Bounds& room) const {
    return room.contains(object().toLocal(_player->position() + axisUp)); // not his soles, which touch its floor
}

void StallReach::Take(const Bounds& room) {
    _place->setCenter(room.center());
    _place->setSize(room.size());
}

// While a video stops the game, nobody takes a step.
void StallReach::onFrame() {
    constexpr float slow = 0.5f, stops = 0.5f; // metres a second; seconds
    if (!_player || gameClock.deltaTime <= 0) return;
    const float way = glm::distance(std::exchange(_at, _player->position()), _player->position());
    _rests = way < slow * gameClock.deltaTime ? _rests + gameClock.deltaTime : 0;
    const int signs = IsLedHere() + (_rests > stops) + IsInside(_beside); // that he comes here: two are enough
    if (!IsInside(_round)) {
        if (std::exchange(_isAsked, false)) Take(_before);
    } else if (!_isAsked && signs > 1 && PopupManager::HasMovedOn()) { // he may rest at a neighbour's window
        _isAsked = true;                                               // once, until he has left its round
        Take(_round);
    }
}
