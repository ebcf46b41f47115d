/*
 * Moves one pet of the yard by a mood and a countdown: it rests, walks to a goal, asks, plays or
 * leaps. Others give it work through GoTo, Ask, Chase and Stroke, while onFrame carries it out and
 * falls back to Rest when the time is over. A leap goes before everything else until it lands, and
 * ends in Rest as well. Places are vec2 of local x and z, where a smaller z is nearer to the eye.
 */
#include "game/hub/yard/YardPet.h"

#include "engine/animation/Animator.h"
#include "engine/base/Clock.h"
#include "engine/base/Ease.h"
#include "engine/base/Random.h"
#include "engine/render/world/ModelRenderer.h"
#include "game/core/impact/Impact.h"
#include "game/hub/yard/YardPets.h"

DESCRIBE(YardPet) {
    NEEDED(_heart, _figure)
    FIELDS(_speed, _rest)
}

static constexpr float toTheEye = 180; // degrees

void YardPet::onFirstFrame() {
    // Walk and Landing ask it for the row's line without a test, so a pet has to stand below a
    // YardPets.
    others = object().getAbove<YardPets>();
    left = effectRandom.range(0.2f, _rest.y);
}

void YardPet::Wear(const std::string& model) { get<ModelRenderer>()->setModel(model); }
const std::string& YardPet::Model() const { return get<ModelRenderer>()->model(); }

vec2 YardPet::Place() const { return {object().localPosition().x, object().localPosition().z}; }

// A goal within half a metre isn't walked to; a free pet hops instead, so that it still answers.
void YardPet::GoTo(vec2 place, float wantedHurry) {
    constexpr float worthIt = 0.5f; // metres
    goal = place;
    hurry = wantedHurry;
    walks = glm::distance(place, Place()) > worthIt;
    if (!walks && IsFree()) Hop(0);
}

// Place, goal and start of a leap get the same change, so a walk or leap under way goes on
// unbroken. With nearer 1 and together 0.5, (2, 3) becomes (1, 2).
void YardPet::Shift(float nearer, float together) {
    const auto shifted = [=](vec2 place) { return vec2(place.x * together, place.y - nearer); };
    const vec2 place = shifted(Place());
    object().setLocalPosition({place.x, object().localPosition().y, place.y});
    goal = shifted(goal);
    leapFrom = shifted(leapFrom);
}

void YardPet::Ask(vec2 place, float seconds) {
    mood = Mood::Asks;
    left = seconds;
    GoTo(place);
}

// Both get the same mood and time, but only this one has somebody to follow; the other goes on to
// its own goal.
void YardPet::Chase(const Ref<YardPet>& other, float seconds) {
    mood = other->mood = Mood::Plays;
    left = other->left = seconds;
    chased = other;
}

void YardPet::Hop(int wantedTurns) {
    // Has to come first: it ends a chase or walk and hides the heart, but also sets the mood to
    // Free, which the next line replaces.
    Rest();
    mood = Mood::Leaps;
    leap = 0;
    leapFrom = Place();
    turns = wantedTurns;
    sideways = 0;
}

void YardPet::Stroke() {
    if (mood == Mood::Leaps) return;
    // Strokes give 0, 1, 2 and again 0 turns. One that comes during a leap is neither counted nor
    // answered.
    Hop(strokes++ % 3);
    Impact::play("stroke", object().position() + vec3(0, 0.9f, -0.3f), {.figure = &object()});
}

void YardPet::Rest() {
    constexpr float nap = 25, naps = 0.15f; // seconds, and how often
    mood = Mood::Free;
    chased = nullptr;
    walks = false;
    // About one rest in seven is a nap of 25 seconds, the others last as long as _rest allows.
    left = effectRandom.range(0.0f, 1.0f) < naps ? nap : effectRandom.range(_rest);
    _heart->setActive(false);
}

void YardPet::onFrame() {
    const float dt = gameClock.deltaTime;
    if (mood == Mood::Leaps) return Leap(dt);
    if (chased) {
        constexpr float behind = 1.1f; // metres, until the other stops
        const vec2 way = chased->Goal() - chased->Place();
        // Aims behind the other, against its way. With 2.2 metres left to its goal the factor is
        // 0.5, which makes 1.1 metres; with 0.4 left the factor is 1 and the gap 0.4, so it closes
        // as the other arrives. The maximum also avoids a division by 0.
        GoTo(chased->Place() - way * (behind / std::max(glm::length(way), behind)), 2.1f);
        // GoTo stops for goals closer than half a metre, but a chase has to go on.
        walks = true;
        if (!chased->walks && glm::distance(Place(), chased->Place()) < 0.85f) { // got it
            // The other one first: the own Hop clears chased through Rest.
            chased->Hop(0);
            return Hop(0);
        }
    }
    if (walks) Walk(dt);
    // A walk doesn't use up the time, so the seconds of Ask count from the arrival. Play is timed
    // even while running.
    if (!walks || mood == Mood::Plays) left -= dt;
    if (mood == Mood::Asks) _heart->setActive(!walks);
    if (!walks)
        object().setLocalRotation(
            rotateTowards(object().localRotation(), fromEuler(mood == Mood::Asks ? -10 : 0, toTheEye, 0), 200 * dt));
    _figure->setFloat("Speed", walks ? hurry : 0);
    if (left <= 0 && !IsFree()) Rest();
}

// Past the others on the side of the eye, where he is seen.
void YardPet::Walk(float dt) {
    constexpr float before = 0.5f, turn = 0.9f; // metres: before the others, and from his goal
    const float lane = others->Line() - before;
    const vec2 place = Place(), whole = goal - place;
    const float step = _speed * hurry * dt;
    // Stops within one step of the goal and so doesn't run past it. As equality counts, a way of
    // length 0 doesn't reach normalize below.
    if (glm::length(whole) <= step) {
        walks = false;
        if (IsFree()) Rest();
        return;
    }
    // Further than 0.9 metres to the side, it aims 0.9 metres along x and at the lane in front of
    // the row, or at the goal's depth if that is nearer still. With the row at 2, it starts from
    // there with (0.9, -0.5), follows the lane at 1.5, and turns straight to the goal for the last
    // piece.
    const vec2 aside(std::copysign(turn, whole.x), std::min(lane, goal.y) - place.y);
    const vec2 way = glm::normalize(std::abs(whole.x) > turn ? aside : whole);
    const vec3 ahead(way.x, 0, way.y);
    object().setLocalRotation(rotateTowards(object().localRotation(), lookRotation(ahead), 420 * dt));
    object().setLocalPosition(object().localPosition() + ahead * step);
}

// In a leap the landing is moved, as Leap sets the place anew in each frame. Otherwise it gives
// way softly, by a tenth of the distance a frame at 60 frames a second, and by no more than all of
// it after a long one.
void YardPet::MakeWay(float aside) {
    if (mood == Mood::Leaps) {
        sideways += aside;
        return;
    }
    const float step = aside * std::min(6 * gameClock.deltaTime, 1.0f);
    object().setLocalPosition(object().localPosition() + axisRight * step);
}

// Whatever the depth it leapt from, it comes down on the row's line. It is worked out anew in each
// frame, so a row that moves or a push from MakeWay still counts in the air.
vec2 YardPet::Landing() const { return {leapFrom.x + sideways, others->Line()}; }
float YardPet::Rests() const { return mood == Mood::Leaps ? Landing().x : Place().x; }

void YardPet::Leap(float dt) {
    constexpr float seconds = 0.62f, height = 0.36f, nearer = 1; // metres; its face stays below the buttons
    leap += dt;
    const float way = std::min(leap / seconds, 1.0f);
    // A parabola: 0 at both ends, 1 in the middle, 0.75 after a quarter of the time. It lifts the
    // pet and brings it nearer to the eye alike.
    const float up = 4 * way * (1 - way);
    const vec2 place = glm::mix(leapFrom, Landing(), ease(Ease::OutCubic, way));
    object().setLocalPosition({place.x, height * up, place.y - nearer * up});
    // Whole turns only, so it lands with its face to the eye again.
    object().setLocalEuler({0, toTheEye + 360 * float(turns) * way, 0});
    if (way < 1) return;
    Impact::play("pet_lands", object().position(), {.figure = &object()});
    Rest();
}
