#include "game/dig/bots/NPCDiggerController.h"

#include "engine/animation/Animator.h"
#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/render/world/EarthCut.h"
#include "engine/render/world/ModelRenderer.h"
#include "engine/render/world/TerrainRenderer.h"
#include "engine/scene/World.h"
#include "engine/terrain/TerrainRuntime.h"
#include "game/core/impact/Impact.h"

namespace DiggerMode::NPC {

DESCRIBE(NPCDiggerController) {
    NEEDED(hole, body, flames, figure)
    FIELDS(digDepthPerAction, moveSpeed, digSizeRange, digIntervalRange, returnIntervalRange, maxDepthRange)
}

static float drawn(vec2 range) { return gameRandom.range(range.x, range.y); }

void NPCDiggerController::onCreate() {
    surfacePosition = object().position();
    digDepth = digDepthPerAction * drawn(digSizeRange);
    digInterval = drawn(digIntervalRange);
    returnToSurfaceInterval = drawn(returnIntervalRange);
    hole->setParent(object().parent());
    Impact::expect("burrow");
}

void NPCDiggerController::onFirstFrame() {
    ground = World::find<TerrainRuntime>();
    if (!ground) return;
    player = World::findByTag("Player");
    ground->modified.add(this, &Self::OnGroundModified);
    earth = TerrainRenderer::dustAt(object().position());
    hole->get<ModelRenderer>()->setTint(earth);
    Work().forget();
}

void NPCDiggerController::onFrame() {
    constexpr float room = 2; // metres
    const bool isOpen =
        hasGround && CurrentDepth() > 0.2f && !(player && glm::distance(player->position(), surfacePosition) < room);
    holeSize = moveTowards(holeSize, isOpen ? 1 : 0, gameClock.deltaTime / 0.2f);
    hole->setActive(holeSize > 0);
    hole->setLocalScale(vec3(holeSize));
    if (ground) ShowBody();
}

void NPCDiggerController::Show(std::string_view action) {
    for (const char* each : {"IsDigging", "IsFlying", "IsFalling"}) figure->setBool(each, action == each);
    figure->setFloat("VelocityY", action == "IsFalling" ? -4 : 0);
    flames->setActive(action == "IsFlying");
}

void NPCDiggerController::OnGroundModified() {
    hasGround = true;
    for (vec3 side : {axisRight, -axisRight, axisForward, -axisForward})
        hasGround = hasGround && ground->field().solid(surfacePosition + side * 0.8f - axisUp * 0.3f);
}

// Nobody is drawn whom the ground hides, or who would stand about in the player's own hole: while that is cut open,
// others are seen in their burrows alone.
void NPCDiggerController::ShowBody() {
    constexpr float height = 1.6f; // metres
    const Ref<EarthCut> earth = EarthCut::present();
    const bool isInHole = earth && earth->isOpen() && CurrentDepth() > height;
    body->setActive(isInBurrow || (!isInHole && !ground->field().solid(object().position() + axisUp * height)));
}

void NPCDiggerController::Appear(vec3 soles, quat rotation) {
    isInBurrow = true;
    body->setActive(true);
    body->setPose(soles, rotation);
    body->setLocalScale(vec3(size));
}
void NPCDiggerController::Disappear() {
    isInBurrow = false;
    body->setLocalPosition(vec3(0));
    body->setLocalRotation(noRotation);
    body->setLocalScale(vec3(1));
    ShowBody();
}

float NPCDiggerController::DepthAhead() const {
    return player ? player->position().y - object().position().y : CurrentDepth();
}
float NPCDiggerController::MaxDepth() const {
    constexpr float hall = 3.5f; // metres above the floor of the field
    const float deepest = surfacePosition.y - ground->field().bounds().min.y - hall;
    return std::min(CurrentDepth() - DepthAhead() + drawn(maxDepthRange), deepest);
}

Task<> NPCDiggerController::Work() {
    for (;;) {
        if (CurrentDepth() > 0) co_await ReturnToSurface();
        // Nobody waits deep down for a player who has begun anew.
        constexpr float far = 10, behind = -2, hurry = 0.5f; // metres, seconds
        const double end = gameClock.time + returnToSurfaceInterval;
        do {
            co_await Rest(DepthAhead() < behind ? hurry : digInterval);
            if (const float deepest = MaxDepth(); CurrentDepth() < deepest) co_await Dig(deepest);
        } while (gameClock.time < end && DepthAhead() < far);
    }
}

Task<> NPCDiggerController::Dig(float deepest) {
    Show("IsDigging");
    co_await seconds(0.6);
    if (CurrentDepth() <= 0 && hasGround) Impact::play("burrow", surfacePosition, {.tint = earth});
    constexpr float lost = -12; // metres: nobody sees him, and dig by dig he would never catch up
    const float dug = DepthAhead() < lost ? deepest : CurrentDepth() + digDepth;
    co_await FallTo(surfacePosition.y - std::min(dug, deepest));
}

Task<> NPCDiggerController::FallTo(float height) {
    Show("IsFalling");
    vec3 place = object().position();
    for (float speed = 0; place.y > height; object().setPosition(place)) {
        co_await nextFrame();
        speed += 10 * gameClock.deltaTime;
        place.y = std::max(height, place.y - speed * gameClock.deltaTime);
    }
    Show("");
}

float NPCDiggerController::Floor() const {
    const vec3 soles = object().position();
    float way;
    vec3 normal;
    constexpr float step = 0.2f; // metres that it may stand above or in the ground
    if (ground->field().solid(soles - axisUp * step)) return soles.y;
    return ground->field().ray(soles, -axisUp, 1000, way, normal) ? soles.y - way : soles.y;
}

Task<> NPCDiggerController::Rest(float duration) {
    for (const double end = gameClock.time + duration; gameClock.time < end;) {
        co_await nextFrame();
        if (const float floor = Floor(); floor < object().position().y - 0.1f) co_await FallTo(floor);
    }
}

Task<> NPCDiggerController::ReturnToSurface() {
    Show("IsFlying");
    const vec3 start = object().position();
    const float duration = CurrentDepth() / moveSpeed;
    for (float elapsed = 0; elapsed < duration;) {
        co_await nextFrame();
        elapsed += gameClock.deltaTime;
        object().setPosition(glm::mix(start, surfacePosition, glm::smoothstep(0.f, duration, elapsed)));
    }
    Show(hasGround ? "" : "IsFlying");
    co_await seconds(2);
}

} // namespace DiggerMode::NPC
