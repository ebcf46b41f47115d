/*
 * Gives tower scenes four separate helpers: ladders painted in bands, look input for a camera,
 * signs that turn to an eye, and a nudge that sets people walking or climbing. A ladder collects
 * its parts when they are needed and may remember them. Finger movement arrives by event and is
 * passed to the camera once a frame. The nudge only asks the NPC's state machine to change and
 * keeps no state of the NPC itself.
 */
#include "game/dormant/TowerTools.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/input/Input.h"
#include "engine/render/gpu/Screen.h"
#include "game/tower/bots/NPCStateMachine.h"

namespace Enviroment {

DESCRIBE(Ladder) { FIELDS(segmentColors, segmentsPerColor, ladderContainer, memoryStrategy) }

std::vector<Ref<ModelRenderer>> Ladder::Segments() {
    // Dynamic searches below the container every time and so sees new parts at once. The other
    // strategies answer from the remembered list, even an empty one, until ClearCache.
    if (cachedRenderers && memoryStrategy != MemoryStrategy::Dynamic) return *cachedRenderers;
    std::vector<Ref<ModelRenderer>> found;
    if (ladderContainer) found = ladderContainer->getAllBelow<ModelRenderer>();
    if (memoryStrategy != MemoryStrategy::Dynamic) cachedRenderers = found;
    return found;
}

void Ladder::ApplyColors() {
    const auto segments = Segments();
    if (segments.empty() || segmentColors.empty()) return logWarning("Nothing to paint on " + object().name());
    // With 10 parts to a colour and 4 colours, part 25 gives 25 / 10 = 2, the third colour, and
    // part 40 gives 4 % 4 = 0, the first again. Counting starts at 0.
    for (size_t i = 0; i < segments.size(); i++)
        if (segments[i]) segments[i]->setTint(segmentColors[i / size_t(segmentsPerColor) % segmentColors.size()]);
    if (memoryStrategy == MemoryStrategy::AutoClearAfterApply) ClearCache();
}
void Ladder::ResetColors() {
    for (const auto& segment : Segments())
        if (segment) segment->setTint({1, 1, 1, 1});
}

// With AutoClearAfterApply the given list serves for this one painting and is then forgotten.
void Ladder::SetLadderRenderers(const std::vector<Ref<ModelRenderer>>& renderers) {
    cachedRenderers = renderers;
    ApplyColors();
}
// An index outside the list is ignored. The parts keep their paint until colours are next applied.
void Ladder::RemoveColorAt(int index) {
    if (index >= 0 && size_t(index) < segmentColors.size()) segmentColors.erase(segmentColors.begin() + index);
}
void Ladder::SetSegmentsPerColor(int count) {
    // At least 1, because ApplyColors divides by it.
    segmentsPerColor = std::max(1, count);
    ApplyColors();
}

} // namespace Enviroment

DESCRIBE(MRV_Player) { NEEDED(_cameraManager, _gui, _control) }
DESCRIBE(MRV_PlayerControl) {
    NEEDED(_player)
    FIELDS(_lookSensitive, _useMobileControl)
    d.order(-60); // the camera hears of a finger before it turns
}
DESCRIBE(BillboardText) { FIELDS(useMainCamera, targetCamera, lockAxisY) }

void MRV_PlayerControl::onFirstFrame() {
    // Dividing by the screen's density gives inches, so the same stroke turns the view equally far
    // on any screen: 80 dots at 160 per inch are 0.5, which a sensitivity of 6 makes 3.
    _player->GUI()->GoLookArea()->eventDrag.add(
        this, [this](const PointerEvent& drag) { _inputLook = drag.moved / Screen::dotsPerInch(); });
    _player->GUI()->GoLookArea()->eventDragEnd.add(this, [this] { _inputLook = vec2(0); });
}
void MRV_PlayerControl::onAfterFrame() {
    const vec2 keys(Input::axis("HorizontalArrow"), Input::axis("VerticalArrow"));
    // Emptied as it is read: a finger that rests sends no drag, and the last movement would
    // otherwise keep turning the view.
    const vec2 finger = std::exchange(_inputLook, vec2(0));
    _player->CameraManager()->UpdateInput((_useMobileControl ? finger : keys) * _lookSensitive);
}

void BillboardText::onAfterFrame() {
    // A camera that was set comes before the main one. With neither, the sign stays as it is.
    const Ref<Camera> eye = targetCamera ? targetCamera : useMainCamera ? Camera::main() : nullptr;
    if (!eye) return;
    // Dropping the height difference keeps an upright sign from tilting towards an eye above or
    // below it.
    const vec3 away = (object().position() - eye->object().position()) * (lockAxisY ? vec3(1, 0, 1) : vec3(1));
    // With the eye at the same spot, or straight above an upright sign, there is no direction to
    // normalize, so the old rotation stays.
    if (glm::length(away) > 1e-5f) object().setRotation(lookRotation(glm::normalize(away)));
}

namespace RiridAzaDuvu::Character::NPC {

DESCRIBE(NPCBehaviorController) { FIELDS(behaviorUpdateInterval, decisionCooldown) }

void NPCBehaviorController::onFrame() {
    if (gameClock.time - lastBehaviorUpdate < behaviorUpdateInterval) return;
    lastBehaviorUpdate = gameClock.time;
    // The cooldown starts only when Decide has changed something. An idle NPC that stays put is
    // asked again at the next interval, 0.2 seconds later by default, not after the full cooldown.
    if (gameClock.time - lastDecisionTime >= decisionCooldown && Decide()) lastDecisionTime = gameClock.time;
}

bool NPCBehaviorController::Decide() {
    const Ref<NPCStateMachine> npc = get<NPCStateMachine>();
    if (!npc) return false;
    // Both wishes are read before any state changes, so an NPC sent for a walk here can't be sent
    // up the ladder in the same call.
    const bool wantsWalk = npc->CurrentStateType() == NPCStateType::Idle && gameRandom.range(0.f, 1.f) < 0.7f;
    const bool wantsUp = npc->CurrentStateType() == NPCStateType::Wander && npc->CanStartClimbing() &&
                         distance(npc->object().position(), npc->TowerEntrance()) <= npc->ClimbTriggerDistance();
    if (wantsWalk) npc->ChangeState(NPCStateType::Wander);
    if (wantsUp) npc->ChangeState(NPCStateType::Climb);
    return wantsWalk || wantsUp;
}

} // namespace RiridAzaDuvu::Character::NPC
