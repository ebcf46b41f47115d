#include "game/rocket/flight/ZTL_RocketSpawner.h"

#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/scene/World.h"
#include "game/core/extensions/UtilsHalton.h"
#include "game/rocket/spaces/Factory_ZTL_Config.h"
#include "game/rocket/spaces/Factory_ZTL_Space.h"

DESCRIBE(ZTL_RocketSpawner) { FIELDS(_size, _isVIP) }

constexpr float growsAfter = 3; // seconds from the first rockets to the others

const RocketField& ZTL_RocketSpawner::Field() const {
    const Ref<ZTL_SpaceConfig> space = Factory_ZTL_Space::Current();
    return _isVIP ? space->RocketsVIP() : space->Rockets();
}

void ZTL_RocketSpawner::onFirstFrame() {
    UtilsHaltonBox::Reset();
    for (int i = _isVIP ? Field().StableCount() : Field().StartCount(); i > 0; i--) SpawnRocket();
}
// One a frame, so that none is long.
void ZTL_RocketSpawner::onFrame() {
    _age += gameClock.deltaTime;
    if (_age > growsAfter && int(_onGround.size()) < Field().StableCount()) SpawnRocket();
}

void ZTL_RocketSpawner::LayRow(vec3 from, vec3 to, const std::vector<int>& kinds) {
    for (size_t i = 0; i < kinds.size(); i++)
        SpawnRocket(kinds[i],
                    object().toLocal(lerp(from, to, float(i) / float(std::max<size_t>(1, kinds.size() - 1)))));
}

void ZTL_RocketSpawner::SpawnRocket() {
    SpawnRocket(Field().RandomRocket(), UtilsHaltonBox::NextPosition(vec3(0), vec3(_size.x, 0, _size.y)));
}
void ZTL_RocketSpawner::SpawnRocket(int kind, vec3 place) {
    const Ref<ZTL_RocketConfig> config = Factory_ZTL_Config::GetRocket(kind);
    Ref<SceneObject> body = World::instantiate(config->Prototype(), &object());
    body->setLocalPosition(place);
    Ref<ZTL_Rocket> rocket = body->get<ZTL_Rocket>();
    rocket->Init(config, _isVIP);
    rocket->OnReleased.add(this,
                           [this] { std::erase_if(_onGround, [](auto& each) { return !each || each->IsTaken(); }); });
    _onGround.push_back(rocket);
}

Ref<ZTL_Rocket> ZTL_RocketSpawner::Nearest(vec3 place) const {
    Ref<ZTL_Rocket> nearest;
    float best = INFINITY;
    for (const Ref<ZTL_Rocket>& rocket : _onGround) {
        if (!rocket || rocket->IsTaken()) continue;
        const float distance = glm::distance(rocket->object().position(), place);
        if (distance < best) nearest = rocket, best = distance;
    }
    return nearest;
}

Ref<ZTL_Rocket> ZTL_RocketSpawner::Any() const { return _onGround.empty() ? nullptr : gameRandom.pick(_onGround); }

vec3 ZTL_RocketSpawner::RandomNearEdge() const {
    const float angle = gameRandom.range(0.f, 2 * pi), out = std::sqrt(gameRandom.range(0.4f, 0.8f)) / 2;
    return object().toWorld(vec3(std::cos(angle) * _size.x, 0, std::sin(angle) * _size.y) * out);
}
