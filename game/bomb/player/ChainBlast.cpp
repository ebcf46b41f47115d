/*
 * Answers an opened store with a timed run of hollows in the cut earth and one last effect.
 * OnStoreOpened calls Begin, which notes where the hole lies on the cut and sets time to 0. From
 * then on onAfterFrame moves time on, has Open draw each pocket anew for that frame, and plays the
 * finale. Once time reaches lasts, the frame work is skipped until another store opens.
 */
#include "game/bomb/player/ChainBlast.h"

#include "engine/base/Clock.h"
#include "engine/base/Ease.h"
#include "engine/render/world/EarthCut.h"
#include "engine/scene/World.h"
#include "game/bomb/player/BombController.h"
#include "game/core/impact/Impact.h"
#include "game/dig/bots/Dwellers.h"
#include "game/dig/player/ReturnToSurfaceController.h"

namespace BombMode::Character {

static constexpr float first = 0.2f, pause = 0.22f; // seconds from the bomb to the first pocket, and to the next one

DESCRIBE(ChainBlast) {
    OPERATIONS(IsOn)
    d.order(3); // after the earth was cut
}

void ChainBlast::onFirstFrame() {
    dwellers = World::find<DiggerMode::NPC::Dwellers>();
    thrower = World::findByTag<Movement::BombController>("Player");
    if (!thrower || !dwellers) return;
    for (const Ref<DiggerMode::NPC::Dweller>& one : dwellers->object().getAllBelow<DiggerMode::NPC::Dweller>(true))
        if (one->IsStore()) Impact::expect("pockets/" + one->Kind());
    dwellers->OnStoreOpened.add(this, &Self::Begin);
    thrower->get<DiggerMode::Character::Management::ReturnToSurfaceController>()->OnReturnedToSurface.add(
        this, [this] { chains = 0; });
}

void ChainBlast::Begin(const DiggerMode::NPC::Dweller& store, vec3 blast) {
    const Ref<EarthCut> earth = EarthCut::present();
    time = 0;
    kind = store.Kind();
    chains++;
    hole = earth->radiusOn(blast, thrower->HoleRadius());
    middle = earth->strewnAt(blast);
    // Mirrors the angles in Open, so that the first pocket opens on the store's side.
    side = store.Home().x < middle.x ? -1.f : 1.f;
}

void ChainBlast::onAfterFrame() {
    if (!IsOn()) return;
    // With four angles this is 0.2 + 4 * 0.22 = 1.08 seconds, one pause after the last pocket
    // starts.
    constexpr float finale = first + pause * angles.size();
    constexpr float behind = 1.6f; // metres, or it would hide him
    const Ref<EarthCut> earth = EarthCut::present();
    // Without a wide cut there is nothing to draw on: the run ends here, and a finale still to
    // come is dropped.
    if (!earth || !earth->isWide()) return void(time = lasts);
    const float before = std::exchange(time, time + gameClock.deltaTime);
    for (size_t pocket = 0; pocket < angles.size(); pocket++) Open(*earth, pocket, before);
    // True just in the frame in which time steps over the finale, so it plays once at whatever
    // frame rate.
    if (before < finale && time >= finale)
        Impact::play("dwellers/" + kind, earth->point() - earth->toEye() * behind, {.size = Grown()});
}

// The last one on his way down fills the picture.
float ChainBlast::Grown() const {
    constexpr float more = 0.2f, most = 1.8f; // each time
    // The first store gives 1, the second 1.2, and from the fifth on it stays at 1.8.
    return std::min(1 + more * float(chains - 1), most);
}

void ChainBlast::Open(EarthCut& earth, size_t pocket, float before) {
    constexpr float opens = 0.12f, stays = 0.7f, closes = 0.4f; // seconds
    constexpr float smallest = 0.9f, grows = 0.12f;             // metres; each is larger than the one before it
    constexpr float ring = 0.35f;                               // metres; smaller pockets look like rings
    const float size = std::sqrt(thrower->HoleRadius() / thrower->plainBomb) * std::sqrt(Grown());
    const float start = first + pause * float(pocket), angle = glm::radians(angles[pocket]);
    if (time < start) return;
    const vec2 way = vec2(side * std::cos(angle), std::sin(angle));
    const vec3 place = earth.placeOf(middle + way * (hole + 0.35f * size));
    const float room = (smallest + grows * float(pocket)) * size;
    // OutBack overshoots, so a pocket is briefly wider than room. The last one starts at 0.86 and
    // has closed by 1.96 seconds, before lasts ends the run.
    const float open = ease(Ease::OutBack, clamp01((time - start) / opens)) *
                       (1 - glm::smoothstep(stays, stays + closes, time - start));
    if (room * open > ring) earth.hollow(place, room * open);
    if (before < start) Impact::play("pockets/" + kind, place + earth.toEye() * 0.5f, {.size = room});
}

} // namespace BombMode::Character
