/*
 * Keeps a field stocked with rockets. Initialize lays the first ones at once and lets Refill add
 * the rest later; after that each release in the same space takes the rocket off the list and
 * calls Refill again. Refill only queues kinds, and SpawnPendingAsync lays them one a frame. The
 * box field runs through the same steps and overrides how many, which kinds and where.
 */
#include "game/rocket/flight/ZTL_RocketSpawner.h"

#include "engine/base/Random.h"
#include "engine/scene/World.h"
#include "game/core/extensions/UtilsHalton.h"
#include "game/rocket/spaces/Factory_ZTL_Config.h"
#include "game/rocket/spaces/Factory_ZTL_Space.h"

DESCRIBE(ZTL_RocketSpawner) {
    FIELDS(_spawnRadius)
    OPERATIONS(SpawnRocket)
}
DESCRIBE(ZTL_RocketSpawner_Box) { FIELDS(_spawnBoxSize, _rotateOffset, _spawnInCenterY) }

void ZTL_RocketSpawner::onCreate() {
    StaticBus<Event_ZTL_Rocket_Released>::Subscribe(this, [this](Event_ZTL_Rocket_Released& event) {
        if (!_space || event.Space != _space) return;
        // Has to come before Refill, which would otherwise still count the rocket that is gone.
        // The other field of the same space hears the event too, but finds nothing to remove.
        std::erase_if(_spawnedRockets, [&](auto& each) { return !each || each == event.Rocket; });
        Refill();
    });
}
void ZTL_RocketSpawner::onEnable() {
    if (_space) Refill();
}

Task<> ZTL_RocketSpawner::Initialize(Ref<ZTL_SpaceConfig> space) {
    constexpr float growsAfter = 3; // seconds from the first rockets to the others
    co_await until([this] { return object().active(); });
    // Set only after the wait: until then releases and onEnable do nothing here, and StableCount
    // gives -1.
    _space = space;
    ResetPlaces();
    for (int i = StartCount(); i > 0; i--) SpawnRocket(RandomRocket());
    co_await seconds(growsAfter);
    Refill();
}

void ZTL_RocketSpawner::Refill() {
    const int there = int(_spawnedRockets.size() + _pendingSpawns.size());
    // Queued ones count as there, so quick releases aren't ordered twice: with 40 wanted, 37 lying
    // and 1 queued, 2 are added. A surplus is left lying.
    for (int missing = StableCount() - there; missing > 0; missing--) _pendingSpawns.push_back(RandomRocket());
    if (!_isSpawning && !_pendingSpawns.empty() && running()) SpawnPendingAsync().forget();
}
Task<> ZTL_RocketSpawner::SpawnPendingAsync() {
    // onDisable ends the loop through _isSpawning; what is left stays queued for the next Refill.
    for (_isSpawning = true; _isSpawning && !_pendingSpawns.empty();) {
        SpawnRocket(_pendingSpawns.front());
        _pendingSpawns.pop_front();
        co_await nextFrame();
    }
    _isSpawning = false;
}

void ZTL_RocketSpawner::SpawnRocket(int type) {
    if (type < 0 || type > int(Factory_ZTL_Config::Rockets().size())) return;
    Ref<SceneObject> body = World::instantiate(Factory_ZTL_Config::GetRocket(type)->Prototype(), &object());
    body->setLocalPosition(NextPlace());
    body->setLocalRotation(Turned());
    const Ref<ZTL_Rocket> rocket = body->get<ZTL_Rocket>();
    if (!rocket) return World::destroy(body);
    // The rocket's release event carries this space; without it the field would ignore the release
    // and not refill.
    rocket->Init(_space, IsVIP());
    _spawnedRockets.push_back(rocket);
}

int ZTL_RocketSpawner::StableCount() const { return _space ? int(std::lrint(WantedCount())) : -1; }
float ZTL_RocketSpawner::WantedCount() const {
    return _space->RocketStableQuantityRate() * float(_space->RocketQuantityMax());
}
int ZTL_RocketSpawner::StartCount() const {
    return int(std::lrint(_space->RocketStartQuantityRate() * float(_space->RocketQuantityMax())));
}
int ZTL_RocketSpawner::RandomRocket() const { return _space->RandomRocket(); }
void ZTL_RocketSpawner::ResetPlaces() const { UtilsHaltonSequence::Reset(); }
vec3 ZTL_RocketSpawner::NextPlace() const {
    UtilsHaltonSequence::Increment();
    const vec3 part = UtilsHaltonSequence::currentPosition - vec3(0.5f);
    return vec3(part.x, 0, part.z) * _spawnRadius;
}
vec3 ZTL_RocketSpawner::RandomNearEdge() const {
    const float angle = gameRandom.range(0.f, 2 * pi);
    // The root spreads the places evenly over the ring. With a side of 50 m they lie about 15.8 to
    // 22.4 m from the middle, so inside the square.
    const float out = std::sqrt(gameRandom.range(0.4f, 0.8f)) * _spawnRadius / 2;
    return object().toWorld(vec3(std::cos(angle), 0, std::sin(angle)) * out);
}

int ZTL_RocketSpawner::CountAlong(vec3 from, vec3 to) const {
    constexpr float reach = 1.8f; // metres to each side
    const vec3 way = to - from;
    return int(std::ranges::count_if(_spawnedRockets, [&](const Ref<ZTL_Rocket>& rocket) {
        if (!rocket || rocket->IsTaken()) return false;
        const vec3 off = rocket->object().position() - from;
        // The nearest point of the way, held between its ends: on a way of 10 m, a rocket 2 m past
        // the end and 1 m aside is 2.24 m off and doesn't count.
        const float part = clamp01(glm::dot(off, way) / glm::dot(way, way));
        return glm::length((off - way * part) * vec3(1, 0, 1)) < reach;
    }));
}

int ZTL_RocketSpawner_Box::RandomRocket() const { return Space().RocketVIPConfig().RandomRocket(); }
int ZTL_RocketSpawner_Box::StartCount() const { return Space().RocketVIPConfig().RocketQuantityMax(); }
// The field starts with its full maximum, so at a rate of 0.5 and a maximum of 20 nothing grows
// back until fewer than 10 are left.
float ZTL_RocketSpawner_Box::WantedCount() const {
    return Space().RocketVIPConfig().RocketStableQuantityRate() * float(StartCount());
}
void ZTL_RocketSpawner_Box::ResetPlaces() const { UtilsHaltonBox::Reset(); }
vec3 ZTL_RocketSpawner_Box::NextPlace() const {
    const vec3 place = UtilsHaltonBox::NextPosition(vec3(0), _spawnBoxSize);
    return _spawnInCenterY ? place * vec3(1, 0, 1) : place;
}
vec3 ZTL_RocketSpawner_Box::RandomNearEdgeInBox() const {
    auto aside = [] { return gameRandom.range(0.4f, 0.8f) * (gameRandom.range(0.f, 1.f) < 0.5f ? -0.5f : 0.5f); };
    const float x = aside(), z = aside();
    return object().toWorld(_spawnBoxSize * vec3(x, 0, z));
}
