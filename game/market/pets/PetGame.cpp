/*
 * Builds the endless motions of pets that play round somebody in the middle. Play picks the round
 * by game and number, repeats it and ends it with the pet, while Lead gives the one in the middle
 * his part in Ninepins. Pets reach their places at different times, so Headers and Ninepins take
 * the time already gone, since, off their first delay and thereby keep a common beat.
 */
#include "game/market/pets/PetGame.h"

#include "engine/tween/TweenSteps.h"
#include "game/core/impact/Impact.h"

constexpr float rocks = 0.7f, firstRock = 0.6f;             // seconds, from one time that an egg rocks to the next
constexpr float falls = 1.2f, hops = 0.4f, eachFall = 2.7f; // seconds until they fall over; of his hop; between two

// Time 4 among three games gives 4 % 3 = 1, the second of them.
static PetGame turnOf(std::span<const PetGame> games, int time) { return games[size_t(time) % games.size()]; }
PetGame GameRoundEgg(int time) {
    static constexpr PetGame games[] = {PetGame::Cheer, PetGame::Headers, PetGame::Somersaults};
    return turnOf(games, time);
}
PetGame GameRoundNewcomer(int time) {
    static constexpr PetGame games[] = {PetGame::Ninepins, PetGame::Chase, PetGame::Cheer};
    return turnOf(games, time);
}

// Head over heels, round its belly.
static TweenStep leap(const Ref<SceneObject>& pet, vec3 to, float height, vec3 turn, float duration) {
    // The start is read when the step begins, not when it is built, because an earlier step may
    // have moved the pet. The belly follows the arc, highest at t = 0.5 with 4 * height * 0.25 =
    // height, and the pet's position is worked back from it through the turned offset.
    TweenStep step;
    step.duration = duration;
    step.target = pet;
    step.begin = [=]() -> std::function<void(float)> {
        const vec3 belly = axisUp * (0.42f * pet->localScale().y);
        const vec3 from = pet->localPosition() + pet->localRotation() * belly;
        return [=, upright = pet->localRotation()](float t) {
            const quat turned = fromEuler(turn * t) * upright;
            pet->setLocalRotation(turned);
            pet->setLocalPosition(glm::mix(from, to + belly, t) + axisUp * (4 * height * t * (1 - t)) - turned * belly);
        };
    };
    return std::move(step).ease(Ease::Linear);
}

// To and fro behind the middle, who stays in sight with his name; the other one is always on the other side.
static TweenStep runRound(const PetPlayer& player, float duration) {
    // At -90 the sine is -1 and the cosine 0, which is the pet's own place on the left. So a round
    // begins and ends where it stands, without a jump between loops.
    const float begins = player.place.x < player.middle.x ? -90 : 90; // degrees from behind him
    const vec3 middle(player.middle.x, player.place.y, player.place.z);
    const vec3 radius(std::abs(player.place.x - middle.x), 0, 0.25f * player.size);
    const auto run = [pet = player.pet, middle, radius](float angle) {
        // Eight hops in a full circle, with the feet down at the start and at the end.
        const float a = glm::radians(angle), hop = 0.12f * std::abs(std::sin(4 * a));
        pet->setLocalPosition(middle + vec3(radius.x * std::sin(a), hop, radius.z * std::cos(a)));
        // Looks along the derivative of the position by the angle, so it faces the way it runs.
        pet->setLocalRotation(lookRotation({radius.x * std::cos(a), 0, -radius.z * std::sin(a)}));
    };
    return numberTo(player.pet, begins, begins + 360, duration, run).ease(Ease::Linear);
}

static float sideOf(const PetPlayer& player) { return player.place.x < player.middle.x ? -1 : 1; }

// ---- one round of each game ----

static Tween cheer(const PetPlayer& player) {
    return sequence().append(jumpTo(player.pet, player.place, 0.15f * player.size, 2, 0.7f));
}
static Tween headers(const PetPlayer& player) {
    // A round lasts two rocks, 1.4 seconds, so two pets can take turns. Counted from the call,
    // number 1 reaches the egg after 0.6 + 0.7 = 1.3 seconds and number 0 after 2.0.
    constexpr float there = 0.2f, back = 0.3f; // seconds
    const vec3 egg = glm::mix(player.middle, player.place, 0.45f) + axisUp * (0.85f * player.size);
    return sequence()
        .append(moveTo(player.pet, egg, there).ease(Ease::OutQuad))
        .append(moveTo(player.pet, player.place, back).ease(Ease::InQuad))
        .interval(2 * rocks - there - back)
        .delay(firstRock + rocks * float(2 - player.number) - there - player.since);
}
static Tween somersaults(const PetPlayer& player) {
    // Leap and rest take one rock each and number 1 waits one rock longer, so they go up by turns.
    return sequence()
        .append(leap(player.pet, player.place, 0.9f * player.size, {360, 0, 0}, rocks))
        .interval(rocks)
        .delay(rocks * float(player.number));
}
static Tween ninepins(const PetPlayer& player) {
    // Tips outwards, away from the middle. The second leap turns back by the same angle; otherwise
    // the pet would lean further with each round.
    const float side = sideOf(player), turn = 80 * side;
    const vec3 lies = player.place + axisRight * (0.12f * side * player.size);
    Tween round = sequence()
                      .append(leap(player.pet, lies, 0.08f * player.size, {0, 0, -turn}, 0.18f))
                      .interval(0.7f + 0.1f * float(player.number))
                      .append(leap(player.pet, player.place, 0.2f * player.size, {0, 0, turn}, 0.3f));
    // Filled up to 2.7 seconds, whatever the number, to stay in step with Lead: number 3 is busy
    // for 0.18 + 1.0 + 0.3 = 1.48 and rests for 1.22. The outer pair falls 0.05 seconds after the
    // inner one.
    return round.interval(eachFall - round.length()).delay(falls - player.since + 0.05f * float(player.number / 2));
}

static Tween roundOf(PetGame game, const PetPlayer& player) {
    if (game == PetGame::Ninepins) return ninepins(player);
    if (player.number >= 2) return cheer(player); // the others are for two
    switch (game) {
    case PetGame::Headers: return headers(player);
    case PetGame::Somersaults: return somersaults(player);
    case PetGame::Chase: return sequence().append(runRound(player, 1.9f));
    default: return cheer(player);
    }
}
void PetPlayer::Play(PetGame game) const { roundOf(game, *this).loops(-1).endWith(pet); }

// Other games get an empty tween. The hop ends 1.2 seconds after the call, just as the first pets
// fall, and 0.4 + 2.3 gives the same 2.7 second round. It lands where the star stands when this is
// called, so the star must be in place by then.
Tween PetPlayer::Lead(PetGame game, const Ref<SceneObject>& star, float since) {
    if (game != PetGame::Ninepins) return {};
    return sequence()
        .append(jumpTo(star, star->localPosition(), 0.25f, 1, hops))
        .call([star] { Impact::play("ninepins", star->position(), {.figure = star}); })
        .interval(eachFall - hops)
        .delay(falls - hops - since)
        .loops(-1)
        .endWith(star);
}
