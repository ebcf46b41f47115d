#include "game/market/pets/PetGame.h"

#include "engine/tween/TweenSteps.h"
#include "game/core/impact/Impact.h"

constexpr float rocks = 0.7f, firstRock = 0.6f;             // seconds, from one time that an egg rocks to the next
constexpr float falls = 1.2f, hops = 0.4f, eachFall = 2.7f; // seconds until they fall over; of his hop; between two

static PetGame turnOf(std::span<const PetGame> games, int time) { return games[size_t(time) % games.size()]; }
PetGame GameRoundEgg(int time) {
    static constexpr PetGame games[] = {PetGame::Cheer, PetGame::Headers, PetGame::Somersaults};
    return turnOf(games, time);
}
PetGame GameRoundNewcomer(int time) {
    static constexpr PetGame games[] = {PetGame::Ninepins, PetGame::Leapfrog, PetGame::Chase, PetGame::Cheer};
    return turnOf(games, time);
}

// Head over heels, round its belly.
static TweenStep leap(const Ref<SceneObject>& pet, vec3 to, float height, vec3 turn, float duration) {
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

// Once round the middle, through its place.
static TweenStep runRound(const PetPlayer& player, float duration) {
    const vec3 reach = (player.place - player.middle) * std::sqrt(2.f);
    const float begins = reach.x < 0 ? -45 : 45; // degrees from behind him
    const vec3 radius = glm::abs(reach);
    const auto run = [pet = player.pet, middle = player.middle, radius, size = player.size](float angle) {
        const float a = glm::radians(angle), hop = 0.12f * std::abs(std::sin(4 * a));
        const float below = 0.3f * size * std::max(-std::cos(a), 0.f); // in front his face stays free
        pet->setLocalPosition(middle + vec3(radius.x * std::sin(a), hop - below, radius.z * std::cos(a)));
        pet->setLocalRotation(lookRotation({radius.x * std::cos(a), 0, -radius.z * std::sin(a)}));
    };
    return numberTo(player.pet, begins, begins + 360, duration, run).ease(Ease::Linear);
}

void PetPlayer::Play(PetGame game) const {
    const bool isBeside = number < 2;
    const float side = place.x < middle.x ? -1 : 1;
    Tween round = sequence();
    if (game == PetGame::Headers && isBeside) {
        constexpr float there = 0.2f, back = 0.3f;
        const vec3 egg = glm::mix(middle, place, 0.45f) + axisUp * (0.85f * size);
        round.append(moveTo(pet, egg, there).ease(Ease::OutQuad)).append(moveTo(pet, place, back).ease(Ease::InQuad));
        round.interval(2 * rocks - there - back).delay(firstRock + rocks * float(2 - number) - there - since);
    } else if (game == PetGame::Somersaults && isBeside) {
        round.append(leap(pet, place, 0.9f * size, {360, 0, 0}, rocks)).interval(rocks);
        round.delay(rocks * float(number));
    } else if (game == PetGame::Leapfrog && isBeside) {
        const vec3 across{2 * middle.x - place.x, place.y, place.z};
        round.append(leap(pet, across, 0.95f * size, {0, 0, 360 * side}, 0.65f)).interval(0.8f);
        round.append(leap(pet, place, 0.95f * size, {0, 0, -360 * side}, 0.65f)).interval(0.8f);
        round.delay(0.3f * float(number));
    } else if (game == PetGame::Chase && isBeside) {
        round.append(runRound(*this, 1.9f));
    } else if (game == PetGame::Ninepins) {
        const vec3 lies = place + vec3(0.12f * side * size, 0, 0);
        round.append(leap(pet, lies, 0.08f * size, {0, 0, -80 * side}, 0.18f)).interval(0.7f + 0.1f * float(number));
        round.append(leap(pet, place, 0.2f * size, {0, 0, 80 * side}, 0.3f));
        round.interval(eachFall - round.length()).delay(falls - since + 0.05f * float(number / 2));
    } else {
        round.append(jumpTo(pet, place, 0.15f * size, 2, 0.7f));
    }
    round.loops(-1).endWith(pet);
}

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
