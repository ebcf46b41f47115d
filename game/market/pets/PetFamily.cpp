/*
 * Loads up to four pets onto a stage and, as each arrives, puts it below its place, lets it rise
 * and then starts its game; its number decides side, row and wait.
 */
#include "game/market/pets/PetFamily.h"

#include "engine/tween/TweenSteps.h"

std::vector<AssetLoad> PetFamily::Call(const std::vector<AssetRef>& pets) const {
    std::vector<AssetLoad> all;
    for (int i = 0; i < std::min(int(pets.size()), most); i++) {
        all.push_back(Assets::instantiate(pets[size_t(i)], stage));
        // Works on a copy of the family, since a load may finish after the one that was asked has
        // gone.
        all.back().onDone([family = *this, load = all.back(), i] {
            if (Ref<SceneObject> one = family.stage ? load.copy() : nullptr) family.Greet(*one, i);
        });
    }
    return all;
}

// Two on each side, the outer ones further back.
void PetFamily::Greet(SceneObject& one, int number) const {
    constexpr float further = 0.77f, back = 0.47f, below = 2.1f; // metres, at size 1
    constexpr float rise = 0.35f;                                // seconds
    // Number 3 gets side -1 and row 1: at size 1 it stands 0.83 + 0.77 = 1.6 metres out and 0.94
    // back, and sets off after 0.47 seconds.
    const float side = number % 2 ? -1 : 1, row = float(number / 2), wait = 0.2f + 0.09f * float(number);
    const quat ahead = fromEuler(0, facing, 0);
    const vec3 place = feet + ahead * vec3(side * (beside + further * row), 0, -back * (row + 1)) * size;
    one.setLayerBelow(layer);
    one.setLocalScale(vec3(size * 0.7f));
    one.setLocalRotation(ahead * fromEuler(0, -side * turn, 0));
    one.setLocalPosition(place - axisUp * ((below + back * row) * size));
    sequence()
        .interval(wait)
        .append(moveTo(&one, place, rise).ease(Ease::OutBack))
        .call([player = PetPlayer{&one, number, place, feet, size, wait + rise}, game = game] { player.Play(game); })
        .endWith(&one);
}
