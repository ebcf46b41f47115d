/*
 * Runs a bot who digs down near the player and flies back up. One coroutine, Work, goes through
 * rests, digs and returns, and moves the object. Each frame, apart from it, the body is shown or
 * hidden and the mound over his hole is sized; the body stands off from the object by `aside`.
 * Both sides measure from surfacePosition, which shifts when the ground there is dug away.
 * Stopping, resuming and a forced return all restart the coroutine through Begin, which needs a
 * terrain.
 */
#include "game/dig/bots/NPCDiggerController.h"

#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/render/world/Camera.h"
#include "engine/render/world/EarthCut.h"
#include "engine/render/world/ModelRenderer.h"
#include "engine/render/world/TerrainRenderer.h"
#include "engine/scene/World.h"
#include "engine/terrain/TerrainRuntime.h"
#include "game/core/impact/Impact.h"
#include "game/hub/race/ISkinWearer.h"
#include "game/hub/walking/PlayersRoom.h"

namespace DiggerMode::NPC {

DESCRIBE(NPCDiggerConfigSO) {
    FIELDS(minPickaxeId, maxPickaxeId, minPetId, maxPetId, digSizeRange, digSpeedRange, digIntervalRange,
           returnIntervalRange, maxDepthRange)
    d.ignored("petCount"); // each has three
}
DESCRIBE(NPCDiggerController) {
    NEEDED(hole, body, flames)
    FIELDS(configSO, npcName, digInterval, digDepthPerAction, maxDepth, returnToSurfaceInterval, moveSpeed,
           useSmoothing)
    OPERATIONS(SetDigInterval, SetMaxDepth, SetMoveSpeed, SetNPCName, ForceReturnToSurface, StopDigging, ResumeDigging)
    d.ignored("npcAnimator", "statsController", "depthTracker"); // the ones beside it
}

void NPCDiggerController::onCreate() {
    surfacePosition = object().position();
    statsController = get<NPCStatsController>();
    npcAnimator = get<NPCDiggerAnimator>();
    // The mound becomes his neighbour instead of his child, or it would sink with him.
    hole->setParent(object().parent());
    Impact::expect("burrow");
}

void NPCDiggerController::onFirstFrame() {
    if (configSO) {
        statsController->SetPickaxeIdRange(configSO->minPickaxeId, configSO->maxPickaxeId);
        statsController->SetPetIdRange(configSO->minPetId, configSO->maxPetId);
        statsController->SetDigSizeRange(configSO->digSizeRange);
        statsController->SetDigSpeedRange(configSO->digSpeedRange);
        statsController->RandomizeAllEquipment();
        digInterval = gameRandom.range(configSO->digIntervalRange);
        maxDepth = gameRandom.range(configSO->maxDepthRange);
        returnToSurfaceInterval = gameRandom.range(configSO->returnIntervalRange);
    }
    ground = World::find<TerrainRuntime>();
    if (!ground) return;
    player = World::findByTag("Player");
    if (player) WatchFaces();
    ground->modified.add(this, &Self::OnGroundModified);
    earth = TerrainRenderer::dustAt(object().position());
    hole->get<ModelRenderer>()->setTint(earth);
    ResumeDigging();
}

void NPCDiggerController::WatchFaces() {
    // Either face may change later, so the same comparison hangs on both; ShowBody hides him while
    // they match.
    for (const Ref<SceneObject>& who : {Ref<SceneObject>(&object()), player})
        if (const Ref<ISkinWearer> skin = who->getBelow<ISkinWearer>(true))
            skin->OnAvatarChanged.add(
                this, [this] { isDouble = ISkinWearer::FaceOf(object()) == ISkinWearer::FaceOf(*player); });
}

void NPCDiggerController::ForceReturnToSurface() {
    // With this cleared, the inner loop of Work doesn't end after the flight: he digs on without
    // coming up again until StopDigging and then ResumeDigging set it.
    returns = false;
    Begin(true);
}
void NPCDiggerController::StopDigging() {
    // Only the digs cease. Work still runs, so he falls when the earth under him goes, and flies
    // up when his time is over if `returns` is set.
    digs = false;
    Begin(false);
}
void NPCDiggerController::ResumeDigging() {
    // A second call must not restart the coroutine, which would break off a dig or a flight
    // halfway.
    if (digs) return;
    digs = returns = true;
    Begin(false);
}
void NPCDiggerController::Begin(bool isDown) {
    // The coroutine may be cut off anywhere, so what it would have put back at its end is put back
    // here. Whoever was stopped in the air falls in the next Rest.
    working.stop();
    isMoving = isReturningToSurface = false;
    flames->setActive(false);
    SetDigging(false);
    if (ground) working = Work(isDown).handle();
}
void NPCDiggerController::TestDigAction() {
    if (ground && !isDigging && !isReturningToSurface) Dig(maxDepth).forget();
}

void NPCDiggerController::SetDigging(bool digs) {
    if (std::exchange(isDigging, digs) != digs) OnDiggingStateChanged(digs);
    if (Ref<NPCDepthTracker> depth = get<NPCDepthTracker>()) depth->SetIsDigging(digs);
}

void NPCDiggerController::onFrame() {
    constexpr float room = 2; // metres
    const bool isOpen =
        hasGround && CurrentDepth() > 0.2f && !(player && glm::distance(player->position(), surfacePosition) < room);
    // From nothing to full size in 0.2 seconds: a frame of 0.05 seconds adds a quarter.
    holeSize = moveTowards(holeSize, isOpen ? 1 : 0, gameClock.deltaTime / 0.2f);
    constexpr float mound = 1; // metres from its middle to its rim
    hole->setActive(holeSize > 0 && !IsCutAway(hole->position(), mound));
    hole->setLocalScale(vec3(holeSize));
    if (ground) ShowBody();
    if (!isInBurrow) StepAside();
}

// The player may stand where he likes. Whoever made way comes back when he has gone.
void NPCDiggerController::StepAside() {
    constexpr float near = 2.5f, room = 1.4f, givesWay = 6, comesBack = 2; // metres; metres a second
    const float dt = gameClock.deltaTime;
    const vec3 before = aside, here = object().position() + aside;
    if (leapt < 1) {
        constexpr float leap = 0.45f, rise = 1.6f; // seconds, metres
        leapt = std::min(1.f, leapt + dt / leap);
        // The offset shrinks evenly while the sine lifts him: at half the leap he has half the way
        // left and is 1.6 metres up.
        aside = leapsFrom * (1 - leapt);
        return body->setPosition(object().position() + aside + axisUp * (rise * std::sin(pi * leapt)));
    }
    // While the player is near and he is 0.1 metres down or more, neither branch runs and the
    // offset stays as it is.
    if (!player || glm::distance(player->position(), surfacePosition) > near)
        aside = moveTowards(aside, vec3(0), comesBack * dt);
    else if (CurrentDepth() < 0.1f)
        aside +=
            (outOfPlayersRoom(here, false) + outOfRoom((here - player->position()) * vec3(1, 0, 1), room, axisRight)) *
            (givesWay * dt);
    body->setPosition(object().position() + aside);
    // He is shown walking only when the offset changed faster than half a metre a second; slower
    // creeping looks like standing.
    npcAnimator->SetSpeed(glm::distance(aside, before) > 0.5f * dt ? 0.5f : 0);
}

bool NPCDiggerController::IsWhole(vec3 place) const {
    // Needs air just above the place and earth at four points around it. The earth under the
    // middle itself isn't asked for.
    return !ground->field().solid(place + axisUp * 0.4f) &&
           std::ranges::all_of(std::array{axisRight, -axisRight, axisForward, -axisForward},
                               [&](vec3 side) { return ground->field().solid(place + side * 0.8f - axisUp * 0.3f); });
}

void NPCDiggerController::OnGroundModified() {
    hasGround = IsWhole(surfacePosition);
    if (!hasGround) MoveAway();
}

// To a place near by where he can dig a hole of his own. His body leaps there before it would stand on air.
void NPCDiggerController::MoveAway() {
    constexpr float farthest = 4, step = 0.5f, toPlayer = 3; // metres
    const Ref<Camera> eye = Camera::main();                  // which he doesn't pass
    const float away = eye ? yawOf(surfacePosition - eye->object().position()) : 0;
    // Turns count from straight away from the camera. Direction goes before nearness: a fitting
    // place four metres straight on wins over one half a metre off at 30 degrees.
    for (const float turn : {0, 30, -30, 60, -60, 90, -90, 120, -120, 150, -150, 180})
        for (float far = step; far <= farthest; far += step) {
            const vec3 way = fromEuler(0, away + turn, 0) * axisForward * far, place = surfacePosition + way;
            if (!ground->field().isOpen(place) || !IsWhole(place)) continue;
            if (player && glm::distance(player->position() * vec3(1, 0, 1), place * vec3(1, 0, 1)) < toPlayer) continue;
            surfacePosition = place;
            object().setPosition(object().position() + way);
            hole->setPosition(hole->position() + way);
            // The object jumps at once, and the offset takes the same way back, so the body is
            // still seen where it was. The leap in StepAside then uses the offset up. As the way
            // is level, his depth doesn't change.
            aside -= way;
            leapsFrom = aside;
            leapt = 0;
            holeSize = 0;
            hasGround = true;
            return;
        }
}

bool NPCDiggerController::IsCutAway(vec3 place, float radius) {
    const Ref<EarthCut> earth = EarthCut::present();
    // Metres before the cut count towards the eye. With a radius of 1, a middle 0.9 metres behind
    // the cut is already cut away, and one 1.5 metres behind is not.
    return earth && earth->isOpen() && earth->before(place) > -radius;
}

// From a hole that isn't deep one sees the lawn behind it: who dug there would sink through the cut earth.
bool NPCDiggerController::StandsAtCut() const {
    constexpr float seen = 6, behind = 2; // metres below the lawn; behind the cut, with his pets
    // Holds him back only on the lawn, before his first dig; whoever is below already digs on.
    return CurrentDepth() <= 0 && body->active() && player && surfacePosition.y - player->position().y < seen &&
           IsCutAway(surfacePosition, behind);
}

// Nobody is drawn whom the ground hides, whose ground isn't drawn, whom one would take for the player, or who would
// stand about in his hole: while that is cut open, others are seen in their burrows alone.
void NPCDiggerController::ShowBody() {
    constexpr float height = 1.6f, feet = 0.2f; // metres
    const Ref<EarthCut> earth = EarthCut::present();
    const bool isInHole = earth && earth->isOpen() && (CurrentDepth() > height || !hasGround);
    const bool isHidden = ground->field().solid(object().position() + axisUp * height);
    body->setActive(isInBurrow || !(isDouble || isInHole || isHidden || IsCutAway(object().position() + aside, feet)));
}

void NPCDiggerController::Appear(vec3 soles, quat rotation) {
    // May be called again and again with new places; Settle comes only with the first. Meanwhile
    // onFrame leaves out StepAside, which would pull the body back to the object.
    const bool wasThere = std::exchange(isInBurrow, true);
    body->setActive(true);
    Show(*body, soles, rotation);
    if (!wasThere) Settle(*body, true);
}
void NPCDiggerController::Disappear() {
    isInBurrow = false;
    body->setLocalPosition(vec3(0));
    body->setLocalRotation(noRotation);
    body->setLocalScale(vec3(1));
    Settle(*body, false);
    ShowBody();
}

float NPCDiggerController::DepthAhead() const {
    // Above 0 when he is deeper than the player: with the player at height -10 and him at -13 it
    // is 3.
    return player ? player->position().y - object().position().y : CurrentDepth();
}
float NPCDiggerController::DeepestNow() const {
    constexpr float hall = 3.5f;             // metres above the floor of the field
    constexpr vec2 belowPlayer{-1.6f, 0.8f}; // metres that he digs at most, anew for each dig
    const float deepest = surfacePosition.y - ground->field().bounds().min.y - hall;
    // The first term is the player's depth with a random part added. If he is 13 metres down and 3
    // ahead, it lies between 8.4 and 10.8, so he waits. Without a player only the random part is
    // left.
    return std::min({CurrentDepth() - DepthAhead() + gameRandom.range(belowPlayer), deepest, maxDepth});
}

Task<> NPCDiggerController::Work(bool isDown) {
    // The first round flies up only if asked to; each later one begins with the flight, as the
    // step sets isDown.
    for (;; isDown = true) {
        if (isDown && CurrentDepth() > 0) co_await ReturnToSurface();
        // Nobody waits deep down for a player who has begun anew.
        constexpr float far = 10, behind = -2, hurry = 0.5f; // metres, seconds
        const double end = gameClock.time + returnToSurfaceInterval;
        do {
            co_await Rest(DepthAhead() < behind ? hurry : digInterval);
            // Taken after the rest, since the player may have moved meanwhile.
            const float deepest = DeepestNow();
            if (digs && CurrentDepth() < deepest && !StandsAtCut()) co_await Dig(deepest);
        } while (!returns || (gameClock.time < end && DepthAhead() < far));
    }
}

Task<> NPCDiggerController::Dig(float deepest) {
    SetDigging(true);
    npcAnimator->PlayDigAnimation();
    co_await seconds(0.6);
    if (CurrentDepth() <= 0 && hasGround) Impact::play("burrow", surfacePosition, {.tint = earth});
    constexpr float lost = -12; // metres: nobody sees him, and dig by dig he would never catch up
    const float dug = digDepthPerAction * statsController->GetDigSizeMultiplier();
    // With 0.5 metres a dig and a multiplier of 1.5 he sinks 0.75, but not past the deepest, to
    // which a lost one goes in one fall.
    const float depth = DepthAhead() < lost ? deepest : CurrentDepth() + dug;
    co_await FallTo(surfacePosition.y - std::min(depth, deepest));
    OnDepthChanged(CurrentDepth());
    OnDigPerformed();
    SetDigging(false);
}

Task<> NPCDiggerController::FallTo(float height) {
    isMoving = true;
    npcAnimator->PlayFallAnimation();
    for (float speed = 0; object().position().y > height;) {
        co_await nextFrame();
        speed += 10 * gameClock.deltaTime;
        vec3 place = object().position(); // he may have moved away
        // Stopping exactly at the height ends the loop, and a long frame can't carry him past it.
        place.y = std::max(height, place.y - speed * gameClock.deltaTime);
        object().setPosition(place);
    }
    npcAnimator->PlayIdleAnimation();
    isMoving = false;
}

float NPCDiggerController::Floor() const {
    const vec3 soles = object().position();
    float way;
    vec3 normal;
    constexpr float step = 0.2f; // metres that it may stand above or in the ground
    if (ground->field().solid(soles - axisUp * step)) return soles.y;
    // When the ray meets nothing he keeps his height, or he would fall without end.
    return ground->field().ray(soles, -axisUp, 1000, way, normal) ? soles.y - way : soles.y;
}

Task<> NPCDiggerController::Rest(float duration) {
    npcAnimator->SetIsResting(true);
    for (const double end = gameClock.time + duration; gameClock.time < end;) {
        co_await nextFrame();
        // The end was fixed before, so the time of a fall counts as rest. Gaps up to 0.1 metres
        // are ignored.
        if (const float floor = Floor(); floor < object().position().y - 0.1f) co_await FallTo(floor);
    }
    npcAnimator->SetIsResting(false);
}

Task<> NPCDiggerController::ReturnToSurface() {
    isReturningToSurface = isMoving = true;
    npcAnimator->PlayFlyAnimation();
    flames->setActive(true);
    // At 4 metres a second, 12 metres take 3 seconds. Work calls this only when he is below the
    // surface.
    const float duration = CurrentDepth() / moveSpeed;
    const vec3 below = object().position() - surfacePosition; // which moves when he gets another place
    for (float elapsed = 0; elapsed < duration;) {
        co_await nextFrame();
        elapsed += gameClock.deltaTime;
        const float way = std::min(elapsed / duration, 1.f);
        object().setPosition(surfacePosition + below * (1 - (useSmoothing ? glm::smoothstep(0.f, 1.f, way) : way)));
    }
    if (hasGround) npcAnimator->PlayIdleAnimation();
    // Without ground under his place he hovers on his flames for the two seconds below, and the
    // next Rest lets him fall.
    flames->setActive(!hasGround);
    isReturningToSurface = isMoving = false;
    OnDepthChanged(0);
    OnReturnedToSurface();
    co_await seconds(2);
    flames->setActive(false);
}

} // namespace DiggerMode::NPC
