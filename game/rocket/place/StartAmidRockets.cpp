#include "game/rocket/place/StartAmidRockets.h"

#include "engine/base/StaticBus.h"
#include "game/rocket/eggs/RocketPetStands.h"
#include "game/rocket/flight/ZTL_Player.h"
#include "game/rocket/flight/ZTL_Space.h"
#include "game/rocket/outfit/RocketSkins.h"
#include "game/rocket/place/ZTL_GameManager.h"
#include "game/rocket/spaces/Factory_ZTL_Space.h"
#include "game/rocket/spaces/ZTL_Static.h"

DESCRIBE(StartAmidRockets) {}

void StartAmidRockets::onCreate() { // he has been paid by then
    StaticBus<Event_ZTL_Currency_Landing_Spread>::Subscribe(this, [this] {
        if (object().active()) Move();
    });
}

// Others start behind the eye of who stands there. He himself comes back right here, or he would run past it all.
void StartAmidRockets::onFrame() {
    constexpr float near = 8; // metres
    if (!ZTL_Static::Player) return;
    const float far = glm::distance(ZTL_Static::Player->object().position(), object().position());
    get<ZTL_Space_Area_Rocket>()->SetSpot(far > near);
}

static vec3 nextGoal(const ZTL_Space& space) {
    if (const Ref<FirstSkin> skins = space.object().getBelow<FirstSkin>(); skins && skins->Awaits())
        return skins->object().position();
    if (Factory_ZTL_Space::IsNextNew() && ZTL_AI_Static::AreaGate) return ZTL_AI_Static::AreaGate->position();
    constexpr float before = 2.4f; // metres
    if (const Ref<ZTL_ShowRoom_Gacha_Egg> egg = NextEgg(); egg && egg->Config()->CanAfford())
        return egg->object().position() + egg->object().forward() * before;
    return space.Airport()->RunwayPoint()->position();
}

void StartAmidRockets::Move() {
    constexpr float aside = 14, back = 14, step = 2; // metres from the field's middle
    constexpr float eye = 9;                         // metres behind him: what stands there would hide the others
    constexpr float aslant = 0.25f;                  // of the way: more, and he would slip past a stall
    const ZTL_Space& space = *ZTL_Static::GetSpaceStart();
    const ZTL_RocketSpawner& field = *space.RocketSpawner();
    const vec3 goal = nextGoal(space) * vec3(1, 0, 1);
    int most = -1;
    for (float z = -back; z <= 0; z += step)
        for (float x = -aside; x <= aside; x += step) {
            const vec3 start = (field.object().position() + vec3(x, 0, z)) * vec3(1, 0, 1);
            const vec3 way = goal - start;
            const int rockets = field.CountAlong(start, goal) - field.CountAlong(start, start - normalized(way) * eye);
            if (rockets <= most || std::abs(way.x) > aslant * way.z) continue;
            most = rockets;
            object().setPosition(start);
            object().setRotation(angleAxis(yawOf(way), axisUp));
        }
}
