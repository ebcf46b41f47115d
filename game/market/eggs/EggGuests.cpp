/*
 * Brings pets before the hatching camera or into an egg, and keeps their loads in one list,
 * through which they are found and released again. Pets may arrive later than they are called, so
 * what needs a finished copy waits for it or skips it.
 */
#include "game/market/eggs/EggGuests.h"

#include "engine/tween/TweenSteps.h"
#include "game/market/eggs/HatchCamera.h"

PetFamily EggGuests::Place(vec3 feet, float size, PetGame game) const {
    return {.stage = &HatchCamera::GetCamera()->object(),
            .layer = layer,
            .feet = feet,
            .facing = 180,
            .size = size,
            .game = game};
}

// Reads the count of hatched eggs without raising it, so watching doesn't use up a game of the
// newcomers.
void EggGuests::Watch(const std::vector<AssetRef>& pets, float distance) {
    PetFamily watchers = Place({0, -1.68f, distance}, 1.3f, GameRoundEgg(_hatched));
    watchers.beside = 1.5f;
    watchers.turn = 45;
    _guests = watchers.Call(pets);
}

// Ears and feet come through the shell early: the player guesses who it is.
void EggGuests::PeekOut(const AssetRef& pet, const Ref<SceneObject>& egg) {
    const AssetLoad load = _guests.emplace_back(Assets::instantiate(pet, egg));
    // The layer is copied, as this may run after the call has returned.
    load.onDone([load, layer = layer] {
        constexpr float early = 2.15f, bursts = 4.25f, pops = 0.3f;       // seconds
        constexpr vec3 hidden{0.4f, 0.6f, 0.4f}, slim{0.8f, 1.75f, 0.5f}; // as wide as the shell
        const Ref<SceneObject> pet = load.copy();
        if (!pet) return;
        pet->setLayerBelow(layer);
        pet->setLocalPosition({0, -0.72f, 0});
        pet->setLocalScale(hidden);
        // The second growth starts at 2.15 + 0.3 + 1.8 = 4.25 seconds, when the shell bursts.
        sequence()
            .interval(early)
            .append(scaleTo(pet, slim, pops).ease(Ease::OutBack))
            .interval(bursts - early - pops)
            .append(scaleTo(pet, 1.35f, pops).ease(Ease::OutBack))
            .endWith(pet.get());
    });
}

// The count rises even when nobody comes to meet the newcomer.
std::optional<PetGame> EggGuests::Meet(const AssetRef& newcomer, int others, vec3 feet, float size) {
    const PetGame game = GameRoundNewcomer(_hatched++);
    _guests = Place(feet, size, game).Call(newcomer, others);
    return _guests.empty() ? std::nullopt : std::optional(game);
}

std::vector<Ref<SceneObject>> EggGuests::All() const {
    std::vector<Ref<SceneObject>> all;
    for (const AssetLoad& guest : _guests)
        if (const Ref<SceneObject> one = guest.copy()) all.push_back(one);
    return all;
}

// The list is emptied before the releases, so a second call finds nothing to release.
void EggGuests::Leave() {
    for (const AssetLoad& guest : std::exchange(_guests, {})) Assets::release(guest);
}
