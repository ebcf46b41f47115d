/*
 * Carries one stroke through a small state machine timed by game time. ExecuteDigSequence fixes
 * the place, starts the swing and sound, and enters RealDigging if diggable ground is underfoot;
 * otherwise the swing runs out as AnimationOnly. onFrame waits for endTime, lets Strike open the
 * ground when the state is RealDigging, and ends in Finish, which goes back to Idle and tells the
 * listeners. CanDig refuses a new stroke until then.
 */
#include "game/dig/player/dig/DigController.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/physics/Physics.h"
#include "engine/render/world/TerrainRenderer.h"
#include "engine/scene/World.h"
#include "game/core/impact/Impact.h"
#include "game/dig/player/DiggerCharacterMotor.h"
#include "game/dig/player/body/LayerSense.h"
#include "game/dig/player/dig/GroundBurst.h"

namespace DiggerMode::Character::Movement {

DESCRIBE(DigController) {
    FIELDS(figure, digRange, diggableLayerMask, layerCheckDistance, sphereCastRadius, defaultBrush, digSize, digOpacity,
           textureIndex, digDepth, digAnimationDelay, animationOnlyDuration, editAsynchronously, smokeEffect,
           smokeEffectDuration, numDigFix, useMoveDirection, motor)
    OPERATIONS(IsDigging, DigPower, ExecuteDigSequence, TriggerDigAnimationOnly, StopCurrentDig, SetDigSize,
               SetTextureIndex, SetAnimationOnlyDuration, SetSmokeEffect)
    d.within("numDigFix", 0, 8);
}

void DigController::onCreate() {
    if (!motor) motor = get<DiggerCharacterMotor>();
    // Without ground CanDig stays false, so neither a stroke nor a bare swing begins.
    ground = World::find<TerrainRuntime>(true);
    if (!ground) logError("TerrainRuntime not found in Scene. Digging needs it.");
    Impact::expect(smokeEffect);
    GroundBurst::expect();
}

void DigController::SetDigSize(float size) {
    if (size > 0) digSize = size;
}
// Raises the size to 0.1 first, so -2 becomes 0.1 here, while SetDigSize alone would ignore it and
// keep the old size.
void DigController::SetDigParameters(TerrainBrush brush, float size, float opacity) {
    SetBrushType(brush);
    SetDigSize(std::max(0.1f, size));
    SetDigOpacity(opacity);
}
void DigController::SetSmokeEffect(const std::string& impact) {
    smokeEffect = impact;
    Impact::expect(smokeEffect);
}

bool DigController::IsValidDigPosition(vec3 position) const {
    return glm::distance(object().position(), position) <= digRange;
}

// Standing still gives straight down. Walking with a direction of length 1 gives 45 degrees: at
// digDepth 1 the middle lies about 0.71 ahead and 0.71 below.
vec3 DigController::CurrentDigPosition() const {
    const vec3 ahead = useMoveDirection && motor ? motor->LastMoveDirection() : vec3(0);
    return object().position() + glm::normalize(ahead - axisUp) * digDepth;
}

bool DigController::IsOnDiggableLayer() const {
    LayerMask standable; // others that walk about down there are no ground
    for (int layer = 0; layer < 32; layer++)
        if (Physics::layersMeet(object().layer(), layer)) standable.bits |= 1u << layer;
    const CastHit hit = Physics::castSphere(object().position() + axisUp * 0.1f, sphereCastRadius, -axisUp,
                                            layerCheckDistance, standable, &object());
    return hit && diggableLayerMask.has(hit.object->layer());
}

void DigController::Begin(DigState state, float seconds) {
    currentState = state;
    endTime = gameClock.time + seconds;
}

void DigController::ExecuteDigSequence() {
    if (!CanDig()) return;
    digPosition = CurrentDigPosition();
    // Has to come before RealDigging begins: it asks CanDig itself and would return without the
    // animation. Its AnimationOnly state is what remains if the layer check fails.
    TriggerDigAnimationOnly();
    OnDigSoundPlay();
    if (!IsOnDiggableLayer()) return;
    Begin(DigState::RealDigging, digAnimationDelay);
    // With no delay the whole stroke, completion event included, is over before this call returns.
    if (digAnimationDelay <= 0) onFrame();
}

void DigController::TriggerDigAnimationOnly() {
    if (!CanDig()) return;
    Begin(DigState::AnimationOnly, animationOnlyDuration);
    OnDigAnimationStart();
}

// Skips Strike, so OnActualDigPerformed stays silent, but OnDigSequenceComplete is still sent.
void DigController::StopCurrentDig() {
    if (IsDigging()) Finish();
}

void DigController::onFrame() {
    if (!IsDigging() || gameClock.time < endTime) return;
    try {
        if (currentState == DigState::RealDigging) Strike();
    } catch (...) { // a stroke comes to its end whatever fails in it
        // Without this the state would stay RealDigging, and Strike would run again in the next
        // frame.
        Finish();
        throw;
    }
    Finish();
}

void DigController::Strike() {
    // Asked before PerformDig changes the field, so that the burst matches the ground that was
    // there.
    const GroundKind kind = ground ? ground->field().groundAt(digPosition) : GroundKind::Topsoil;
    PerformDig(digPosition, -axisUp);
    // Must precede Finish: the gate notes this event and looks at its note when the sequence
    // completes.
    OnActualDigPerformed();
    OnGroundBroken();
    Ref<LayerSense> layers = get<LayerSense>();
    Impact::play(smokeEffect, digPosition,
                 {.tint = TerrainRenderer::dustAt(digPosition),
                  .figure = figure,
                  .seconds = smokeEffectDuration,
                  .sound = layers ? layers->StrikeSound() : nullptr});
    constexpr float ofBlasts = 0.6f; // what flies is smaller, and shakes nobody
    GroundBurst::play(kind, digPosition, {.strength = 0, .size = ofBlasts});
}

void DigController::PerformDig(vec3 position, vec3) {
    if (!ground) return;
    const TerrainEdit edit{.position = position,
                           .brush = defaultBrush,
                           .texture = textureIndex,
                           .opacity = digOpacity,
                           .size = HoleRadius()};
    // With 2 edits and editAsynchronously, the first is made now and the last is buffered; with 1,
    // that one is buffered. With 0 nothing is edited, yet OnDigPerformed is still sent.
    for (int left = numDigFix; left > 0; left--)
        if (left == 1 && editAsynchronously)
            ground->modifyBuffered(edit);
        else
            ground->modify(edit);
    OnDigPerformed(position);
}

void DigController::Finish() {
    // Idle before the event, so that a listener already finds the controller free.
    currentState = DigState::Idle;
    OnDigSequenceComplete();
}

} // namespace DiggerMode::Character::Movement
