#include "game/bubblegum/chewing/ChewingVisual.h"

#include "engine/animation/Animator.h"
#include "engine/base/Clock.h"
#include "engine/render/world/Camera.h"
#include "engine/scene/World.h"
#include "game/bubblegum/chewing/BubbleSellingGameLogic.h"
#include "game/bubblegum/player/NextSteps.h"
#include "game/core/impact/Impact.h"
#include "game/core/impact/Squash.h"
#include "game/core/ui/UINotificationText.h"
#include "game/hub/lessons/Tutorial_Arrow_Manager.h"

namespace Game::Pelodrin::Chewing {

DESCRIBE(ChewingVisual) {
    NEEDED(hero, figure, balloonParent)
    FIELDS(onRoomLeft, onStanding)
    OPERATIONS(ShowChew, ShowLanding, ShowFull, ShowRefused)
    d.order(13); // after arrows are shown
}

static bool isFull() { return PlayerData::PlayerDataManager::Instance()->IsStorageFull(); }

// An arrow to what he doesn't see lies on that side of him: also one that calls him back.
static bool isLedToRight(vec3 place) {
    const Ref<SceneObject> goal = Tutorial_Arrow_Manager::Goal();
    const Ref<Camera> eye = Camera::main();
    if (!goal || !eye) return false;
    constexpr float back = 150; // degrees
    const float turn = shortestAngle(yawOf(eye->view().rotation * axisForward), yawOf(goal->position() - place));
    return turn > 0 || turn < -back;
}

void ChewingVisual::ShowChew() {
    if (isLedToRight(object().position())) hero->ShowFaceFromRight(); // his balloon belongs on the left
    if (Ref<Animator> face = figure->get<Animator>()) face->setTrigger("Chews");
    const Color juice = PlayerData::PlayerDataManager::Instance()->CurrentChewingGum()->Juice();
    const float full = PlayerData::PlayerDataManager::Instance()->FullShare();
    // The fuller it is, the harder he works.
    Impact::play("chew", object().position(),
                 {.tint = juice, .figure = figure, .strength = 1 + 2 * full, .size = 1.2f + 1.6f * full});
    constexpr float tight = 0.85f; // share from where it trembles
    if (full < tight || full == 1)
        Wobble(-0.24f, 3.5f);
    else if (balloonParent->childCount()) {
        const Ref<SceneObject> balloon = balloonParent->child(0);
        Impact::play("stretch", balloon->child(0)->position(), {.figure = balloon, .size = balloonParent->scale().y});
    }
    // So long no arrow lies over who looks out of his balloon, nor while the eye goes back behind him.
    constexpr double proud = 0.9, back = 2.4; // seconds
    if (!Selling::BubbleSellingGameLogic::IsPlayerAtAny()) _admiredUntil = gameClock.time + (isFull() ? proud : back);
    if (isFull()) SayFull(); // at once: a finger that stays on the button isn't told again
}

void ChewingVisual::ShowLanding() { Wobble(0.34f, 3); }

void ChewingVisual::ShowFull() {
    Impact::play("full", object().position());
    Wobble(0.12f, 8);
    SayFull();
}

void ChewingVisual::ShowRefused() {
    if (!isFull()) onRoomLeft();
    _bouncesAt = object().position().y;
    _lastLed = -INFINITY; // he has tried
}

// In words, and by arrows for who doesn't read them.
void ChewingVisual::SayFull() {
    UINotificationText::Push("Full! Pop them!");
    _isTold = true;
    LeadToMachine();
}

void ChewingVisual::LeadToMachine() {
    constexpr float clear = 3, there = 3; // metres: nearer arrows would show through his balloon
    _machine = NextMachine();
    if (_machine && glm::distance(_machine->position(), figure->position()) > there + 1)
        Tutorial_Arrow_Manager::PointTo(
            {.Start = figure, .End = _machine, .OffsetStart = clear, .ReachedThreshold = there});
}

Ref<SceneObject> ChewingVisual::NextMachine() const {
    Ref<SceneObject> next;
    const auto distanceOf = [this](const SceneObject& goal) {
        return glm::distance(goal.position(), object().position());
    };
    for (const auto& machine : World::findAll<Selling::BubbleSellingGameLogic>())
        if (IsNear(machine->object()) && (!next || distanceOf(*machine->Goal()) < distanceOf(*next)))
            next = machine->Goal();
    return next;
}

// On the same island; the rings over them are for who jumps.
bool ChewingVisual::IsNear(const SceneObject& machine) const {
    constexpr float low = 5; // metres over its island
    const vec3 place = object().position();
    const vec3 way = machine.position() - vec3(place.x, _bouncesAt.value_or(place.y), place.z);
    return machine.localPosition().y < low && std::abs(way.y) < 5 && glm::length(way) < 40;
}

void ChewingVisual::onAfterFrame() {
    if (gameClock.time >= _admiredUntil) return;
    Tutorial_Arrow_Manager::SetSeen(false);
    if (isFull() && UINotificationText::IsShown()) UINotificationText::Postpone(); // his last bubbles still fly there
}

void ChewingVisual::onFrame() {
    constexpr double patience = 3; // seconds: then he doesn't know after all
    if (_bouncesAt && hero->GetGrounded()) {
        _bouncesAt.reset();
        onStanding();
    }
    if (!isFull()) {
        _lastLed = gameClock.time;
        if (std::exchange(_isTold, false)) UINotificationText::Hide(); // something else may have kept it back so long
    }
    const bool goesToShop = _bouncesAt && NextSteps::Storage(); // which leads him itself
    if (gameClock.time > _lastLed + patience && !goesToShop && !Tutorial_Arrow_Manager::IsPointing()) {
        _lastLed = gameClock.time;
        LeadToMachine();
    }
    if (!_machine || (isFull() && IsNear(*_machine))) return;
    Tutorial_Arrow_Manager::StopLeadingTo(_machine);
    _machine = nullptr;
}

// The balloon, not what holds it: that grows meanwhile. A large one wobbles as many metres as one a metre high.
void ChewingVisual::Wobble(float share, float pace) const {
    share /= std::max(balloonParent->scale().y, 1.0f);
    if (balloonParent->childCount()) Squash::hit(*balloonParent->child(0), share, pace, 0.3f);
}

} // namespace Game::Pelodrin::Chewing
