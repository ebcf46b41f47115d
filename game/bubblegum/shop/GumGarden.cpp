/*
 * Plants one flower for each gum in the folder along both sides of a way, and keeps it at a size
 * that tells what the player has. Unlocked gums and savings are read anew in each frame that isn't
 * held up, so no purchase event is needed: Grow moves the sizes towards their targets, and Ring
 * sounds the owned flowers. The sorting on the first frame must come before the planting, since a
 * flower's number gives its place, its tone and its turn to be next.
 */
#include "game/bubblegum/shop/GumGarden.h"

#include "engine/base/Clock.h"
#include "engine/render/world/ModelRenderer.h"
#include "engine/scene/World.h"
#include "game/bubblegum/player/PlayerDataManager.h"
#include "game/core/audio/AudioConfig.h"
#include "game/core/impact/Impact.h"
#include "game/hub/moments/Moment.h"
#include "game/toolkit/ui/GumPopupManager.h"

namespace Game::Pelodrin::Shop {

using PlayerData::PlayerDataManager;

DESCRIBE(GumGarden) {
    NEEDED(gums, flower, tones)
    FIELDS(aside, every)
}

void GumGarden::onFirstFrame() {
    Impact::expect("flower");
    Impact::expect("gum_flower");
    _hero = World::findByTag("Player");
    for (const Ref<Asset>& asset : Asset::loadAll(gums))
        _flowers.push_back({.gum = refCast<Chewing::ChewingGumSO>(asset)});
    std::ranges::sort(_flowers, {}, [](const Flower& flower) { return flower.gum->BubblesPerChew(); });
    // Even numbers stand on the negative side, odd ones on the positive, two to a row: number 5
    // gets x 3.1 and z 2 * 1.7 = 3.4.
    for (size_t i = 0; i < _flowers.size(); i++) {
        Flower& planted = _flowers[i];
        planted.object = World::instantiate(flower, &object());
        planted.object->setLocalPosition({i % 2 ? aside : -aside, 0, float(i / 2) * every});
        planted.object->setLocalScale(vec3(0));
        planted.object->find("Head")->get<ModelRenderer>()->setTint(planted.gum->Juice());
    }
}

void GumGarden::onFrame() {
    constexpr float inSight = 40, bud = 0.25f, ripe = 0.75f; // metres; sizes
    const Ref<PlayerDataManager> player = PlayerDataManager::Instance();
    if (Moment::isOn() || Jorrin::JorrinFramework::UI::PopupManager::IsAnyOpen()) return; // he should see it
    if (!_hero || !player || !player->CurrentChewingGum() ||
        glm::distance(_hero->position(), object().position()) > inSight)
        return;
    // With only gums 0 and 2 unlocked this stops at 3, so gum 1 gets no bud. With the strongest
    // unlocked it equals the count, and nothing is a bud.
    size_t next = _flowers.size(); // after the strongest that he has
    while (next > 0 && !player->IsChewingGumUnlocked(_flowers[next - 1].gum)) next--;
    for (size_t i = 0; i < _flowers.size(); i++) {
        const bool isHis = player->IsChewingGumUnlocked(_flowers[i].gum);
        Grow(_flowers[i], isHis       ? 1
                          : i == next ? lerp(bud, ripe, float(player->SavedFor(_flowers[i].gum->Price())))
                                      : 0);
        if (isHis) Ring(i, _hero->position());
    }
}

// A bud opens before his eyes. What he has from earlier stands there at once.
void GumGarden::Grow(Flower& flower, float size) const {
    constexpr float pace = 0.4f; // of its size, each second
    if (flower.size == size) return;
    const bool wasBud = flower.size > 0;
    // From 0.75 to 1 a bud needs 0.25 / 0.4 = 0.625 seconds.
    flower.size = wasBud ? moveTowards(flower.size, size, pace * float(gameClock.deltaTime)) : size;
    flower.object->setLocalScale(vec3(flower.size));
    if (wasBud && flower.size == 1) Impact::play("flower", flower.object->toWorld(axisUp));
}

void GumGarden::Ring(size_t number, vec3 hero) {
    constexpr float reach = 0.8f; // metres
    Flower& flower = _flowers[number];
    const bool touches = glm::distance(hero, flower.object->toWorld(axisUp)) < reach;
    // The exchange stores the new state and yields the old one, so a flower rings on entering its
    // reach and not again until he has left it.
    if (std::exchange(flower.isTouched, touches) || !touches) return;
    Impact::play("gum_flower", flower.object->toWorld(axisUp),
                 {.figure = flower.object, .sound = tones[number % tones.size()]});
}

} // namespace Game::Pelodrin::Shop
