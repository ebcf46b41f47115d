/*
 * Lets the residents of a tower greet the player as he climbs past their balconies. onFrame works
 * out from his height and speed which balcony comes next; Await has its resident hold out a hand,
 * and Greet follows when he passes. If he reaches out too, Greet goes on to Celebrate, where every
 * third great clap makes everybody cheer.
 */
#include "game/tower/place/Neighbours.h"

#include "engine/animation/Animator.h"
#include "engine/base/Clock.h"
#include "engine/render/world/Camera.h"
#include "engine/tween/Tween.h"
#include "game/core/impact/Impact.h"
#include "game/tower/climber/Antics.h"
#include "game/tower/climber/ClimbController.h"
#include "game/tower/climber/TessarCharacter.h"
#include "game/tower/place/OpenPalm.h"
#include "game/tower/worlds/MRV_Static.h"

using RiridAzaDuvu::Character::Antics;
using RiridAzaDuvu::Character::Movement::ClimbController;

DESCRIBE(Neighbours) { NEEDED(_palm, _greetings, _feasts) }

void Neighbours::onFirstFrame() {
    Residents::onFirstFrame();
    for (const char* impact : {"clap", "great_clap", "all_cheer"}) Impact::expect(impact);
    for (const auto& impacts : {_greetings, _feasts})
        for (const std::string& impact : impacts) Impact::expect(impact);
    for (Event<>* great : {&MRV_Static::OnGreatHeight, &MRV_Static::OnGreatLanding}) great->add(this, &Self::CheerAll);
}

void Neighbours::onFrame() {
    constexpr float ahead = 9;                    // metres: no two of them wait at a time
    constexpr float early = 1.6f, meets = 0.1f;   // seconds before he passes
    constexpr float pause = 1.2f, slowest = 0.1f; // seconds, for who climbs fast; metres a second
    Residents::onFrame();
    if (!MRV_Static::TessarPlayer) return;
    const Ref<ClimbController> ladder = MRV_Static::TessarPlayer->get<ClimbController>();
    const float height = HeroHeight(), speed = std::max(slowest, ladder->ClimbSpeed());
    // Looks 0.1 seconds ahead: at 5 metres a second a balcony counts as passed half a metre early.
    const int reached = FirstAbove(height + meets * speed);
    // Updated in every frame with a player, even when there is no time to greet, so a balcony
    // passed during the pause isn't greeted late.
    const bool isThere = std::exchange(next, reached) < reached;
    const bool hasTime = ladder->IsActivelyClimbing() && gameClock.time - lastGreeting >= pause;
    // At 3 metres a second a hand is offered from 4.8 metres away; at 10 the limit of 9 metres
    // applies.
    const bool isNear = FirstAbove(height + std::min(early * speed, ahead)) > reached;
    Await(hasTime && isNear && WhoLivesAt(reached)->active() ? reached : -1);
    // By now reached is the balcony above him, so the one he has just passed is one less.
    if (hasTime && isThere) Greet(reached - 1);
}

void Neighbours::Await(int balcony) {
    // Called in each frame, but the trigger and the palm must start only once for each balcony; -1
    // means that nobody waits.
    if (std::exchange(awaiting, balcony) == balcony) return;
    if (balcony < 0) return _palm->Close();
    const Ref<SceneObject> who = WhoLivesAt(balcony);
    const vec3 there = who->position(), here = MRV_Static::TessarPlayer->object().position();
    const bool isLeft = there.x < here.x;
    who->get<Animator>()->setTrigger(isLeft ? "OffersLeft" : "OffersRight");
    constexpr float overEars = 2.7f; // metres: his own hand stays free
    _palm->Offer(there + axisUp * overEars, isLeft);
}

void Neighbours::CheerAll() {
    for (const Ref<SceneObject>& who : object().children()) {
        if (!who->active()) continue;
        who->get<Animator>()->setTrigger("Greets");
        Impact::play("all_cheer", who->position() + axisUp * 1.6f, {.figure = who});
    }
}

// Right where hands meet, the ladder would hide it.
static vec3 nearEye(vec3 place) {
    constexpr float before = 1.3f; // metres
    const Ref<Camera> eye = Camera::main();
    // Moves the effect 1.3 metres towards the camera; without a camera it stays where it is.
    return eye ? place + normalized(eye->object().position() - place) * before : place;
}

void Neighbours::Greet(int balcony) {
    constexpr float jokesPause = 4; // seconds, for who climbs fast
    const Ref<SceneObject> who = WhoLivesAt(balcony);
    if (!who->active()) return;
    lastGreeting = gameClock.time;
    const Ref<Antics> player = MRV_Static::TessarPlayer->get<Antics>();
    const vec3 there = who->position(), here = player->object().position();
    const bool isLeft = there.x < here.x, isGreat = player->ReachesOut(isLeft);
    constexpr float holds = 0.35f; // seconds in which the hand is still out, for his to meet it
    delayedCall(holds, [who] {
        // Tested again, since 0.35 seconds have gone by since the clap.
        if (who) who->get<Animator>()->setTrigger("Greets");
    }).endWith(this);
    // Only the spoken greeting is limited here, while the clap below still comes. The counter
    // moves on only when one is played, so none is left out of the round; the list must not be
    // empty, as its size is the divisor.
    if (gameClock.time - lastJoke > jokesPause) {
        lastJoke = gameClock.time;
        Impact::play(_greetings[jokes++ % _greetings.size()], there + axisUp * 1.6f, {.figure = who});
    }
    player->Clap(isLeft);
    const vec3 hands = nearEye(mix(there, here, 0.5f) + axisUp * 1.3f);
    if (isGreat)
        Celebrate(who, hands);
    else
        Impact::play("clap", hands);
}

void Neighbours::Celebrate(Ref<SceneObject> who, vec3 hands) {
    constexpr size_t feast = 3; // great claps
    // Counts 0, 1, 2 and starts again, so the claps grow from 1.6 to 2.0 to 2.4 before the feast.
    const size_t inRow = greatClaps++ % feast;
    Impact::play("great_clap", hands, {.size = 1.6f + 0.4f * float(inRow)});
    if (inRow + 1 < feast) return;
    CheerAll();
    // The counter has already gone up, so the third great clap gives 3 / 3 = 1 and the sixth gives
    // 2: with three feasts their order is 1, 2, 0.
    Impact::play(_feasts[greatClaps / feast % _feasts.size()], who->position() + axisUp * 1.6f, {.figure = who});
}
