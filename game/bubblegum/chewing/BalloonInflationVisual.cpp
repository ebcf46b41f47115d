#include "game/bubblegum/chewing/BalloonInflationVisual.h"

#include "engine/base/Clock.h"
#include "engine/physics/Physics.h"
#include "engine/render/world/Camera.h"
#include "game/hub/moments/Moment.h"

namespace Game::Pelodrin::Chewing {

DESCRIBE(BalloonInflationVisual) {
    NEEDED(balloonParent)
    FIELDS(greeting, baseScale, maxScale, scalePerBubble, diminishingFactor, scaleAnimationDuration, smoothTransitions)
    OPERATIONS(UpdateBalloonInflation)
    d.order(11);               // after the eye and whoever turns him to it
    d.ignored("debugBalloon"); // lines in the log
}

void BalloonInflationVisual::onFirstFrame() {
    _ownScale = object().localScale();
    balloonParent->setActive(false);
    balloonParent->setLocalScale(vec3(0));
    if (auto data = PlayerData::PlayerDataManager::Instance())
        data->OnChewingGumChanged.add(this, &BalloonInflationVisual::ChangeBalloonModel);
}

void BalloonInflationVisual::UpdateBalloonInflation(int64_t totalBubbleCount) {
    const bool wasHidden = !balloonParent->activeSelf();
    balloonParent->setActive(totalBubbleCount > 0);
    if (totalBubbleCount <= 0) return; // it keeps its size: so large is its burst
    if (greeting) greeting->setActive(false);
    if (wasHidden) balloonParent->setLocalScale(vec3(0));
    _targetScale = vec3(ScaleFor(totalBubbleCount));
    if (!smoothTransitions) return balloonParent->setLocalScale(_targetScale);
    _scaleAnimationStartTime = gameClock.time;
    _scaleAnimationStartValue = balloonParent->localScale();
}

void BalloonInflationVisual::onFrame() {
    if (balloonParent->localScale() == _targetScale) return;
    float t = clamp01(float(gameClock.time - _scaleAnimationStartTime) / scaleAnimationDuration);
    balloonParent->setLocalScale(t >= 1 ? _targetScale : glm::mix(_scaleAnimationStartValue, _targetScale, t));
}

// Where it grows to: a large one lies beside his face, not before it, and rests on the ground, however he nods.
static vec3 wayOut(float radius, float heavy, vec3 ahead, vec3 toEye) {
    constexpr float overGround = 0.9f; // metres, from his mouth
    ahead.y *= 1 - heavy;
    ahead = normalized(ahead - toEye * (std::max(dot(ahead, toEye), 0.f) * heavy));
    return radius < overGround ? ahead : normalized(ahead + axisUp * (1.4f * (1 - overGround / radius)));
}

// Metres that a balloon has to rise there to lie on a trampoline, which would stick through it.
static float overTrampoline(vec3 place, float radius) {
    constexpr float above = 1.5f; // metres, over any mat
    const CastHit mat =
        Physics::castSphere(place + axisUp * above, radius, -axisUp, above, Layers::mask({"Trampoline"}));
    return mat ? above - mat.distance : 0;
}

// It is seen from everywhere. Seen from behind he carries it over his head; a large one over his left shoulder, as the
// eye looks past him on the right, to where he runs. Who looks at the eye is seen over a small one: a large one would
// be all that is seen of him. In a great moment his whole face is: he holds it up, or has something else in his hands.
void BalloonInflationVisual::onAfterFrame() {
    constexpr float hair = 0.74f, fromAbove = 0.9f; // metres from his mouth to its top; more for who looks down at him
    constexpr float mostHeldUp = 0.8f;              // metres wide
    const bool isLifting = Moment::isLifting();
    const float small = isLifting ? 0 : 0.3f;                              // share
    const float begins = isLifting ? -0.2f : 0.6f, whole = begins + 0.35f; // how straight he looks at the eye
    Ref<Camera> eye = Camera::main();
    if (!eye || !balloonParent->activeSelf()) return;
    const View view = eye->view();
    vec3 ahead = object().rotation() * axisForward;
    const vec3 toEye = normalized(view.position - object().position());
    constexpr float lags = 0.16f; // seconds, or it would flicker as he somersaults
    _straight.to(dot(toEye, ahead), lags, gameClock.deltaTime);
    _heldUp = moveTowards(_heldUp, Moment::isOn() && !isLifting ? 1 : 0, gameClock.deltaTime / 0.3f);
    const float atMouth = lerp(1, small, clamp01((_straight - begins) / (whole - begins)));
    const float inHands = std::min(mostHeldUp / std::max(_ownScale.y * balloonParent->localScale().y, 0.01f), 1.f);
    object().setLocalScale(_ownScale * lerp(atMouth, inHands, _heldUp));

    const float radius = balloonParent->scale().y / 2;
    constexpr float light = 0.3f, large = 0.8f; // metres
    const float heavy = clamp01((radius - light) / (large - light)) * (1 - _heldUp);
    ahead = wayOut(radius, heavy, ahead, toEye);
    const float behind = std::max(clamp01(-_straight * 1.6f - 0.2f), _heldUp);
    constexpr float aside = 1.3f; // metres for each metre up
    const vec3 up = view.rotation * axisUp, over = view.rotation * normalized(vec3(-aside * heavy, 1, 0));
    balloonParent->setRotation(lookRotation(normalized(glm::mix(ahead, over, behind)), glm::mix(up, -ahead, behind)));
    const float away = lerp(0.07f, 0.3f, heavy); // of its radius
    const float overHead = hair + fromAbove * std::max(-(view.rotation * axisForward).y, 0.f);
    const vec3 place = object().position() + ahead * (away * radius) + over * (behind * overHead);
    constexpr float soft = 0.15f; // seconds
    _rise.to(overTrampoline(place, radius), soft, gameClock.deltaTime);
    balloonParent->setPosition(place + axisUp * _rise.now);
}

void BalloonInflationVisual::ChangeBalloonModel(Ref<ChewingGumSO> gum) {
    if (!gum) return;
    if (balloonParent->childCount()) World::destroy(balloonParent->child(0));
    World::instantiate(gum->BalloonPrototype(), balloonParent);
}

} // namespace Game::Pelodrin::Chewing
