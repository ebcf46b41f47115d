#include "game/bubblegum/chewing/PoppingBalloon.h"

#include "engine/animation/Animator.h"
#include "engine/base/Clock.h"
#include "engine/base/Ease.h"
#include "engine/render/world/Camera.h"
#include "engine/render/world/ModelRenderer.h"
#include "engine/render/world/ParticleEffect.h"
#include "game/bubblegum/chewing/BubbleSellingGameLogic.h"
#include "game/core/audio/AudioConfig.h"
#include "game/core/impact/Impact.h"
#include "game/hub/lessons/Tutorial_Arrow_Manager.h"

namespace Game::Pelodrin::Selling {

DESCRIBE(PoppingBalloon) {
    NEEDED(hero, figure, carried, carriedEars, balloon, gum, ears, shreds, coins, fillings, guests)
    FIELDS(tones, escapesEvery, onBurst, onOver)
    OPERATIONS(Pop)
    d.order(13); // after the balloon at his mouth has found its place
}

void PoppingBalloon::onFirstFrame() {
    for (const auto& model : balloon->getAllBelow<ModelRenderer>(true)) model->setHeroPart(HeroPart::Thing);
    Impact::expect("balloon_pop");
    Impact::expect("balloon_escapes");
    Impact::expect("balloon_little");
    for (const std::string& filling : fillings) Impact::expect(filling);
}

// Whoever chews beside a gum machine sells twice a second: that stays a little thing, of which many make a great one.
void PoppingBalloon::Pop(int64_t bubbles) {
    constexpr float little = 0.25f; // share of his room
    const bool isLittle = PlayerData::PlayerDataManager::Instance()->ShareOf(bubbles) < little;
    if (isLittle || !carried->childCount()) {
        onBurst(bubbles);
        onOver();
        return Collect(bubbles);
    }
    if (_bubbles > 0) Burst();
    _collected = 0;
    Dress(carriedEars->model());
    TearOff(bubbles, *carried);
}

void PoppingBalloon::Dress(const std::string& guest) {
    gum->setModel(carried->child(0)->child(0)->get<ModelRenderer>()->model());
    ears->setModel(guest);
    ears->setTint(PlayerData::PlayerDataManager::Instance()->CurrentChewingGum()->Juice());
    balloon->setActive(true);
}

void PoppingBalloon::TearOff(int64_t bubbles, const SceneObject& from) {
    constexpr float least = 2.8f, widest = 8; // metres
    const float coins = float(bubbles * BubbleSellingGameLogic::CoinsPerBubble());
    _bubbles = bubbles;
    _width = std::clamp(2.13f * std::pow(coins, 0.12f), least, widest);
    _carriedWidth = from.scale().y;
    _from = from.position() - hero->object().position();
    _tornOffAt = gameClock.time;
    _swollenAt = _burstAt = _tornOffAt + 0.4 + 0.05 * double(_width);
}

constexpr int many = 10; // sales
// What he sells on end fills one over his head, with somebody else in it each time.
void PoppingBalloon::Collect(int64_t bubbles) {
    if (_bubbles > 0 || !carried->childCount() || !hero->GetGrounded()) return;
    if (_collected == 0) {
        _sales = 0;
        balloon->setLocalScale(vec3(0));
        Dress(guests[_bursts % guests.size()]);
    }
    _collected += bubbles;
    _soldAt = gameClock.time;
    if (++_sales == many) TearOff(std::exchange(_collected, 0), *balloon);
}

// From his middle to where the picture is free, from wherever he is seen: over him, for a large one to the right and
// behind him, for a small one to the left and before the gum machine.
static vec3 freePlace(const View& view, float radius) {
    constexpr float overHead = 1.2f, toSoles = 1; // metres from his middle
    const vec3 free = glm::mix(vec3(-0.5f, 0.8f, 0), vec3(0.7f, 0.75f, 1.3f), glm::smoothstep(1.4f, 2.2f, radius));
    const vec3 goal = view.rotation * (axisUp * overHead + free * radius);
    return {goal.x, std::max(goal.y, radius - toSoles), goal.z};
}

// Upright in the picture, also for who looks down at it.
static quat facing(const View& view, vec3 place) {
    return lookRotation(normalized(view.position - place), view.rotation * axisUp);
}

// It grows with each sale, and shrinks away from who doesn't go on.
void PoppingBalloon::Grow() {
    constexpr double patience = 2.5; // seconds
    constexpr float more = 0.22f;    // metres for each sale after the first
    const Ref<Camera> eye = Camera::main();
    if (!eye) return;
    const bool goesOn = gameClock.time < _soldAt + patience;
    const float width = balloon->localScale().y;
    const float grown = damp(width, goesOn ? more * float(_sales - 1) : 0, _growing, 0.12f, gameClock.deltaTime);
    balloon->setLocalScale(vec3(grown));
    const View view = eye->view();
    const vec3 aside = view.rotation * vec3(0.4f + 0.55f * grown, 0, 0); // numbers fly up on the left
    balloon->setPosition(hero->object().position() + freePlace(view, grown / 2) + aside);
    balloon->setRotation(facing(view, balloon->position()));
    if (_sales > many / 2) Tutorial_Arrow_Manager::SetSeen(false); // they begin below it
    if (goesOn || grown > 0.05f) return;
    _collected = 0;
    balloon->setActive(false);
}

void PoppingBalloon::onAfterFrame() {
    if (gameClock.time >= _rainsUntil) coins->stop();
    Cheer();
    if (_collected > 0) Grow();
    PopLittleOnes();
    if (_bubbles == 0) return;
    Swell();
    if (_burstAt == _swollenAt && gameClock.time >= _swollenAt && Escapes()) LetGo();
    if (_burstAt > _swollenAt) Whirl();
    if (gameClock.time >= _burstAt) Burst();
}

void PoppingBalloon::Swell() {
    constexpr float breath = 0.7f; // share of its time
    const Ref<Camera> eye = Camera::main();
    if (!eye) return;
    const View view = eye->view();
    const float t = clamp01(float((gameClock.time - _tornOffAt) / (_swollenAt - _tornOffAt)));
    const vec3 goal = freePlace(view, _width / 2);
    const float inhaled = 0.08f * glm::smoothstep(breath, 1.f, t);
    balloon->setPosition(hero->object().position() + glm::mix(_from, goal, ease(Ease::OutCubic, t)));
    const float grown = ease(Ease::InOutSine, clamp01(t / breath));
    const float rocked = _bursts % 2 ? 24 * std::sin(4 * glm::pi<float>() * grown) : 0; // every other one wriggles
    balloon->setRotation(facing(view, balloon->position()) * angleAxis(rocked, axisForward));
    balloon->setLocalScale(vec3(lerp(_carriedWidth, _width, grown) * (1 - inhaled)));
}

// Who flies would lose sight of what flies about.
Ref<SceneObject> PoppingBalloon::Rider() const { return hero->GetGrounded() ? nullptr : figure; }

void PoppingBalloon::LetGo() {
    const Ref<SceneObject> rider = Rider();
    const double flight = rider ? 0.9 : 1.6; // seconds: who dives looks down soon
    _burstAt = _rainsUntil = _swollenAt + flight;
    Impact::play("balloon_escapes", balloon->position());
    coins->setCarrier(rider);
    coins->object().setLocalScale(vec3(0.6f));
    coins->play();
}

// Nobody has tied it: it whizzes to and fro across the picture, gets small, loses coins, and comes back.
void PoppingBalloon::Whirl() {
    const Ref<Camera> eye = Camera::main();
    if (!eye) return;
    const float t = clamp01(float((gameClock.time - _swollenAt) / (_burstAt - _swollenAt)));
    const float round = t * 2 * glm::pi<float>();
    const vec3 aside = vec3(3.6f, 1.3f, 1.5f) * vec3(std::sin(1.5f * round), std::sin(2.5f * round), std::sin(round));
    balloon->setPosition(balloon->position() + eye->view().rotation * aside);
    balloon->setRotation(balloon->rotation() * angleAxis(50 * std::sin(7 * round), axisForward));
    balloon->setLocalScale(balloon->localScale() * lerp(1, 0.35f, t));
    coins->object().setPosition(balloon->position());
}

// Towards the eye. Who goes on has other things to do. No arrow lies over it.
void PoppingBalloon::Cheer() {
    const bool isFeast = gameClock.time < _cheersUntil;
    if (std::exchange(_isFeast, isFeast) && !isFeast) onOver();
    if (isFeast || _bubbles > 0) Tutorial_Arrow_Manager::SetSeen(false);
    const bool cheers = isFeast && hero->GetGrounded() && !hero->IsRunning();
    if (cheers) hero->ShowFace();
    if (std::exchange(_isCheering, cheers) != cheers) figure->get<Animator>()->setBool("IsCheering", cheers);
}

void PoppingBalloon::Burst() {
    const Ref<SceneObject> rider = Rider();
    const vec3 place = balloon->position();
    for (const Ref<ParticleEffect>& bits : {shreds, coins}) {
        bits->object().setPose(place, balloon->rotation());
        bits->setCarrier(rider);
        bits->play();
    }
    shreds->setTint(PlayerData::PlayerDataManager::Instance()->CurrentChewingGum()->Juice());
    shreds->object().setLocalScale(vec3(_width));
    coins->object().setLocalScale(vec3(0.6f + _width / 4));
    _cheersUntil = gameClock.time + 1.4;
    _rainsUntil = gameClock.time + std::max(0.12 * std::log(double(_bubbles) / 4.5), 0.3);
    balloon->setActive(false);
    constexpr double hasOne = 150; // coins, and twice as many for each other one
    const auto coinsInIt = double(_bubbles * BubbleSellingGameLogic::CoinsPerBubble());
    _littleOnes = std::min(size_t(std::max(std::log2(coinsInIt / hasOne) + 1, 0.0)), tones.size());
    _poppedOnes = 0;
    _burstAt = gameClock.time;
    _from = place - hero->object().position();
    Impact::play("balloon_pop", place, {.strength = _width, .loudness = 0.4f + 0.1f * _width});
    Impact::play(fillings[_bursts++ % fillings.size()], place, {.figure = rider, .rides = true, .size = _width});
    onBurst(std::exchange(_bubbles, 0));
}

// Round where it was, each a tone higher.
void PoppingBalloon::PopLittleOnes() {
    constexpr double first = 0.35, each = 0.17; // seconds
    const Ref<Camera> eye = Camera::main();
    if (!eye || _poppedOnes == _littleOnes || gameClock.time < _burstAt + first + each * double(_poppedOnes)) return;
    const float turn = 2.4f * float(_poppedOnes); // radians: never near the one before
    const vec3 aside = 0.45f * _width * vec3(std::cos(turn), 0.6f * std::sin(turn), 0);
    const vec3 place = hero->object().position() + _from + eye->view().rotation * aside;
    Impact::play("balloon_little", place,
                 {.tint = PlayerData::PlayerDataManager::Instance()->CurrentChewingGum()->Juice(),
                  .figure = Rider(),
                  .rides = true,
                  .size = 0.4f * _width,
                  .sound = tones[_poppedOnes]});
    _poppedOnes++;
}

} // namespace Game::Pelodrin::Selling
