#include "game/dig/bots/Burrows.h"

#include "engine/animation/Animator.h"
#include "engine/base/Clock.h"
#include "engine/render/world/Camera.h"
#include "engine/render/world/EarthCut.h"
#include "engine/render/world/ModelRenderer.h"
#include "engine/scene/World.h"
#include "game/dig/bots/Dwellers.h"
#include "game/dig/buried/FindsOnCut.h"
#include "game/dig/player/dig/IDigController.h"
#include "game/hub/moments/Moment.h"
#include "game/hub/race/ISkinWearer.h"
#include "game/market/pets/PetPlaces.h"

namespace DiggerMode::NPC {

DESCRIBE(Burrows) {
    FIELDS(_heights, _edges)
    d.order(4); // after the earth was cut, and others have their hollows
}

constexpr float seen = 4.8f, gone = 6; // metres above or below the player
constexpr float unseen = 5.5f;         // metres above or below the player, and nobody is in the picture any more
constexpr float digs = 9;              // metres a second, to keep up with him
constexpr float middle = 0.9f;         // metres above the soles
constexpr double visit = 12;           // seconds; then others come

bool Burrows::IsInPicture(vec3 place, float cut) const {
    const Ref<Camera> eye = Camera::main();
    if (!eye) return true;
    const View view = eye->view();
    const float across = view.toScreen(place).x / view.pixels.x;
    return across > _edges.x - cut && across < 1 - _edges.y + cut;
}

// The cut turns with the eye: pets that only followed him would stay behind in the earth.
void IBurrower::Show(SceneObject& body, vec3 soles, quat rotation) {
    const vec3 way = soles - body.position();
    if (const Ref<PetPlaces> pets = body.get<PetPlaces>()) pets->Carry(way * vec3(1, 0, 1));
    body.setPose(soles, rotation);
    body.setLocalScale(vec3(size));
}
void IBurrower::Settle(const SceneObject& body, bool isIn) {
    if (const Ref<PetPlaces> pets = body.get<PetPlaces>()) pets->Gather();
    for (const Ref<ModelRenderer>& part : body.getAllBelow<ModelRenderer>(true)) part->setGivesWay(!isIn);
}

void Burrows::onFirstFrame() {
    player = World::findByTag("Player");
    finds = World::find<FindsOnCut>();
    dwellers = World::find<Dwellers>();
    tool = player ? player->get<Character::Movement::IDigController>() : nullptr;
    if (tool) tool->OnDigPerformed.add(this, &Self::Feel);
}

void Burrows::Feel(vec3 hole) {
    // The eye goes after each hole: who came at once would be out of the picture before he has looked round.
    constexpr double settles = 1.2; // seconds
    constexpr float near = 2.2f;    // metres from the hole to the middle of a burrow
    calmFrom = gameClock.time + settles;
    const Ref<EarthCut> earth = EarthCut::present();
    for (Burrow& one : burrows)
        if (earth && glm::distance(earth->strewnAt(hole), one.place + vec2(0, middle)) < tool->HoleRadius() + near)
            one.shaken = gameClock.time;
}

float Burrows::HeightOf(const IBurrower& one) const {
    const float height = player->position().y;
    return glm::clamp(one.Soles(), height + _heights.x, height + _heights.y);
}

void Burrows::Fill(Burrow& burrow) {
    const Ref<IBurrower> who = std::exchange(burrow.who, nullptr);
    if (!who) return;
    Gesture(who, false, false);
    who->Disappear();
}
void Burrows::FillAll() {
    for (Burrow& burrow : burrows) Fill(burrow);
}

void Burrows::Gesture(const Ref<IBurrower>& who, bool cheers, bool digs) {
    const auto figure = refCast<Component>(who)->object().getBelow<Animator>();
    if (!figure) return;
    figure->setBool("IsCheering", cheers);
    figure->setBool("IsDigging", digs);
}

void Burrows::onAfterFrame() {
    Ref<EarthCut> earth = EarthCut::present();
    if (!player || !earth || !earth->isWide()) return FillAll();
    for (Burrow& burrow : burrows) {
        // A moment's eye sees more than the player's will.
        if (!burrow.who && gameClock.time >= std::max(burrow.freeAt, calmFrom) && !Moment::isOn())
            Begin(*earth, burrow);
        if (!burrow.who) continue;
        constexpr double pause = 5; // seconds for those who live there
        constexpr float tail = 8;   // metres of his way above him, until the earth has closed over it
        const bool goes = burrow.leaves || !Stays(*earth, burrow);
        // Who is above him goes back up: his way down would lie behind the stick or the buttons.
        const float height = player->position().y;
        const bool goesUp = burrow.place.y > height && earth->depthOf(height + unseen) > 0;
        burrow.goal = !goes ? HeightOf(*burrow.who) : height + (goesUp ? unseen : -unseen - tail);
        const bool hasRoom = Dig(*earth, burrow);
        burrow.leaves = goes || !hasRoom;
        if (!goes || (goesUp ? burrow.place.y < burrow.goal : burrow.place.y > burrow.goal)) {
            Show(*earth, burrow);
            continue;
        }
        Fill(burrow);
        burrow.freeAt = gameClock.time + pause;
    }
}

constexpr float radius = 1.3f; // metres

bool Burrows::HasClaimed(float along, float room) const {
    return std::ranges::any_of(
        burrows, [&](const Burrow& one) { return one.who && std::abs(one.place.x - along) < radius + room; });
}

std::optional<float> Burrows::RoomAt(const EarthCut& earth, float side, float height) const {
    constexpr float nearest = 2.6f, step = 0.2f, wall = 0.9f, toOther = 1.4f; // metres
    constexpr float toFind = 2.9f;                                            // to the coins beside it
    constexpr float farthest = 5.8f;
    const float hero = earth.strewnAt(player->position()).x;
    for (float aside = nearest; aside < farthest; aside += step) {
        const vec2 place(hero + side * aside, height + middle);
        if (finds && finds->HasClaimed(earth.placeOf(place), toFind)) continue;
        if (dwellers && dwellers->HasClaimed(place.x, radius)) continue;
        if (earth.toBurrow(earth.placeOf(place)) < toOther) continue;
        if (earth.toHole(earth.placeOf(place)) == 1 && earth.toHole(earth.placeOf(place - vec2(side * wall, 0))) > 0.6f)
            return place.x;
    }
    return {};
}

void Burrows::Begin(const EarthCut& earth, Burrow& burrow) {
    std::vector<Ref<IBurrower>> all = object().getAllBelow<IBurrower>();
    // The player would seem to live next door to himself.
    std::erase_if(all, [his = ISkinWearer::FaceOf(*player)](const Ref<IBurrower>& one) {
        return his && ISkinWearer::FaceOf(refCast<Component>(one)->object()) == his;
    });
    effectRandom.shuffle(all);
    std::ranges::stable_sort(all, std::greater(), [&](const Ref<IBurrower>& one) {
        return std::ranges::find(met, one) - met.begin(); // behind them all: whom he hasn't met yet
    });
    for (const Ref<IBurrower>& one : all) {
        if (std::abs(one->Soles() - player->position().y) > seen || std::ranges::count(burrows, one, &Burrow::who))
            continue;
        const float height = HeightOf(*one);
        if (earth.depthOf(height + unseen) < 0) continue; // he would fall out of the sky
        const std::optional<float> along = RoomAt(earth, burrow.side, height);
        if (!along || !IsInPicture(earth.placeOf({*along, height}), 0)) continue;
        burrow.who = one;
        burrow.leavesAt = gameClock.time + visit;
        std::erase(met, one);
        met.insert(met.begin(), one);
        burrow.place = {*along, height + unseen};
        burrow.goal = height;
        burrow.leaves = false;
        return;
    }
}

// He keeps beside the hole as he digs on, and gives way where it grows.
bool Burrows::Stays(const EarthCut& earth, const Burrow& burrow) const {
    if (gameClock.time > burrow.leavesAt || std::abs(burrow.who->Soles() - player->position().y) > gone) return false;
    constexpr float cut = 0.03f; // part of the picture's width: in two
    // In great moments nothing stands along the edges, and the eye soon comes back.
    return Moment::isOn() || IsInPicture(earth.placeOf({burrow.place.x, burrow.goal}), cut);
}

bool Burrows::Dig(const EarthCut& earth, Burrow& burrow) const {
    constexpr float givesWay = 4, ahead = 2; // metres a second; metres that he sees what lies in his way
    const float dt = gameClock.deltaTime, next = moveTowards(burrow.place.y, burrow.goal, digs * dt);
    const float before = next + std::copysign(ahead, burrow.goal - next);
    const std::optional<float> room = RoomAt(earth, burrow.side, burrow.leaves ? before : burrow.goal);
    const float along = room.value_or(burrow.place.x);
    const bool isOpen = (along - burrow.place.x) * burrow.side > 0;
    const float dug = std::abs(next - burrow.place.y); // so far he digs aside, too: round what lies in his way
    burrow.place = {moveTowards(burrow.place.x, along, std::max(dug, isOpen ? givesWay * dt : 0)), next};
    if (finds) finds->KeepFree(earth.placeOf({burrow.place.x, burrow.goal + middle}));
    return room.has_value();
}

void Burrows::Show(EarthCut& earth, const Burrow& burrow) const {
    constexpr float before = 0.2f, jumps = 0.4f, high = 0.5f, laughs = 1.6f; // metres; seconds
    const vec3 home = earth.placeOf(burrow.place);
    const float since = float(gameClock.time - burrow.shaken);
    const float jump = since < jumps ? high * std::sin(pi * since / jumps) : 0;
    earth.burrow(home + axisUp * middle);
    burrow.who->Appear(home + axisUp * jump + earth.toEye() * before, lookRotation(earth.toEye()));
    // Who sees the player's joy shares it.
    const Ref<Animator> hero = player->getBelow<Animator>();
    const bool cheers = since < laughs || (hero && hero->getBool("IsCheering"));
    Gesture(burrow.who, cheers, burrow.place.y > burrow.goal);
}

} // namespace DiggerMode::NPC
