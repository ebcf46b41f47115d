#include "game/hub/lessons/AsideArrow.h"

#include "engine/base/Clock.h"
#include "engine/physics/Physics.h"
#include "engine/render/world/ModelRenderer.h"
#include "engine/render/world/View.h"
#include "engine/ui/SignRoom.h"
#include "game/hub/lessons/PointingInput.h"

DESCRIBE(AsideArrow) {}

void AsideArrow::onCreate() { get<ModelRenderer>()->setHeroPart(HeroPart::Thing); }

// Beside a price it would seem to mean what that belongs to.
static bool isByPrice(const View& view, const SignRoom& room, vec3 place) {
    constexpr float near = 3; // metres
    const Box picture{vec2(0), view.pixels};
    return std::ranges::any_of(room.signsNear(place, near),
                               [&](const Box& sign) { return besides(sign, picture) < 1; });
}

// Whoever doesn't see his goal sees an arrow beside him that points where he has to push the stick: down, if it lies
// behind the eye. It stands on the side that the way leads to. To what lies right behind the eye it hooks back on the
// side where the picture has more room: on the other one lies the stick. It lies low on free ground, or it would seem
// to mean the stall or the egg that it covers.
void AsideArrow::Show(const View& view, const SignRoom& room, const PointingInput& input) {
    constexpr float beside = 1.1f, soon = 1.5f, back = 150; // metres; degrees: the way leads rather back
    const vec3 look = view.rotation * axisForward, right = view.rotation * axisRight;
    const float push = shortestAngle(yawOf(look), yawOf(input.StepAt(soon).ground - input.Start));
    const vec3 way = view.rotation * vec3(std::sin(glm::radians(push)), std::cos(glm::radians(push)), 0);
    const bool isBack = std::abs(push) > back;
    bool isRight = isBack ? view.toScreen(input.Start).x < view.pixels.x / 2 : push > 0;
    const auto covered = [&](bool onRight) {      // share of the sight to there
        constexpr float high = 0.7f, size = 0.6f; // metres
        const vec3 sight = input.Start + right * (onRight ? beside : -beside) + axisUp * high - view.position;
        const CastHit hit = Physics::castSphere(view.position, size, normalized(sight), glm::length(sight));
        return hit ? 1 - hit.distance / glm::length(sight) : 0;
    };
    constexpr float level = 0.5f; // on his other side, one that lies flatter would point at him
    if (std::abs(way.x) < level && covered(isRight) > 0 && covered(!isRight) == 0) isRight = !isRight;
    const vec3 side = right * (isRight ? beside : -beside);
    _size = moveTowards(_size, isByPrice(view, room, input.Start) ? 0 : 1, gameClock.deltaTime * 5);
    const float away = 0.1f + 0.25f * float(std::abs(std::sin(gameClock.time * 4)));
    const float nearer = std::clamp(covered(isRight), 0.4f, 0.75f); // to the eye, so that nothing hides it
    get<ModelRenderer>()->setModel(isBack ? "things/turn" : "things/guide");
    object().setPose(mix(input.Start + axisUp * 0.3f + side + way * away, view.position, nearer),
                     lookRotation(way, isBack && isRight ? look : -look)); // the hook's head is on its outer side
    object().setLocalScale(vec3(0.65f * (1 - nearer) * _size * input.LocalScale));
}
