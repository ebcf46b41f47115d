#include "game/dig/pets/DigMode_PetContainer.h"

#include "engine/base/Random.h"
#include "engine/physics/CapsuleMover.h"
#include "engine/physics/Physics.h"
#include "engine/render/world/Camera.h"
#include "engine/render/world/EarthCut.h"
#include "game/core/audio/AudioManager.h"
#include "game/dig/pets/PetData.h"
#include "game/dig/player/body/TurnsToEye.h"
#include "game/dig/player/dig/IDigController.h"

namespace DiggerMode::Pet {

ALIASES(DigMode_Pet)
DESCRIBE(DigMode_PetContainer) {
    FIELDS(_sfxPet, _sfxBigPet)
    OPERATIONS(LoadSaved)
    d.field<float>("_petOffset", &Self::_petOffset);
    d.field<vec3>("_petContainerOffset", &Self::_petContainerOffset);
}

// None when nobody has that place, or there is no such place.
static const PetInstanceData* petAt(int index) {
    const CValue<std::string>* place = PetData::GetEquipped(index);
    return place ? PetData::GetSingle(place->value()) : nullptr;
}

bool DigMode_PetContainer::IsPlayer() const { return DiggerCharacter() && DiggerCharacter()->IsPlayer(); }
void DigMode_PetContainer::onFirstFrame() {
    LoadSaved();
    if (!IsPlayer()) return;
    tool = object().getAbove<Character::Movement::IDigController>();
    if (tool) tool->OnGroundBroken.add(this, &Self::DigAlong);
    StaticBus<EventPetEquipped>::Subscribe(
        this, [this](auto& event) { Greet(PetData::GetSingle(event.UUID), event.SlotIndex); });
    StaticBus<EventPetUnequipped>::Subscribe(this, [this](auto& event) { CleanupSlot(event.SlotIndex); });
    StaticBus<EventPetCrafted>::Subscribe(this, [this](auto& event) {
        for (int i = 0; i < MaxPets(); i++)
            if (petAt(i) == event.PetData) Greet(event.PetData, i);
    });
}

// In his hole they stand to his right and left by turns, on the rim that one sees: round him they would crowd before
// his face. Where it is too steep the next one climbs on who stands there. A bomb has a side to itself.
vec3 DigMode_PetContainer::PlaceOf(int number, vec3 wish) const {
    constexpr float besides = 1.2f, next = 0.8f, behind = 0.05f, high = 1.7f, size = 0.3f, sole = 0.1f; // metres
    const Ref<EarthCut> earth = EarthCut::present();
    if (!IsPlayer()) return PetPlaces::PlaceOf(number, wish);
    if (!earth || !earth->isWide()) return BesideHoles(number, IsLookedAt() ? AtHisSide(number) : wish);
    const vec3 right = glm::cross(axisUp, earth->toEye());
    const vec3 over = earth->onCut(object().position()) + axisUp * high - earth->toEye() * behind;
    auto stand = [&](vec3 side, int row) {
        const vec3 aside = side * (besides + next * float(row)), down = -axisUp * (high + besides);
        const vec3 there = over + aside * FreePart(over, aside, size);
        return object().toLocal(there + down * FreePart(there, down, sole) - axisUp * sole);
    };
    if (const std::optional<vec3> bomb = tool ? tool->ComingBlast() : std::nullopt)
        return stand(glm::dot(*bomb - object().position(), right) > 0 ? -right : right, number);
    constexpr int places = 4;
    constexpr float steep = 0.5f, near = 0.7f, tall = 0.8f; // metres over his soles; beside him; of a pet
    int standing = 0;
    for (int i = 0; i < places; i++) {
        const vec3 place = stand(i % 2 ? -right : right, i / 2);
        const bool hidesHim = std::abs(glm::dot(object().directionToWorld(place), right)) < near;
        if (place.y < steep && !hidesHim && standing++ == number) return place;
    }
    if (standing == 0) return stand(number % 2 ? -right : right, 0);
    const vec3 lower = PlaceOf(number - standing, wish);
    const auto pets = object().getAllBelow<PetFollower>();
    if (size_t(number - standing) >= pets.size()) return lower; // nobody is there
    return lower + axisUp * (tall * pets[size_t(number - standing)]->object().localScale().y);
}

bool DigMode_PetContainer::IsLookedAt() const {
    const Ref<Character::TurnsToEye> face = object().getAbove<Character::TurnsToEye>();
    return PetPlaces::IsLookedAt() || (face && face->IsTurned() && Camera::main());
}
// On the lawn they stand there as long as he shows his face: behind him nobody would see them.
vec3 DigMode_PetContainer::AtHisSide(int number) const {
    constexpr float moved = 0.1f; // metres; and about six degrees
    const vec3 here = object().position(), right = Camera::main()->view().rotation * axisRight;
    if (glm::distance(sides.here, here) > moved || glm::distance(sides.right, right) > moved)
        sides = {here, right, FreeSides(here, right)};
    return object().directionToLocal(right * sides.free[std::min(size_t(number), sides.free.size() - 1)]);
}
// Metres to his right, without those where a stall stands; those where one would hide a stall and its prices come
// last. Whoever finds none of them left goes outermost.
std::vector<float> DigMode_PetContainer::FreeSides(vec3 here, vec3 right) {
    constexpr float besides = 1.1f, next = 0.8f, body = 0.35f; // metres
    constexpr int places = 6;
    constexpr float behind = 3, low = 0.9f; // metres
    const vec3 away = glm::cross(axisUp, right) * behind;
    std::vector<float> free, hiding;
    float aside = 0;
    for (int i = 0; i < places; i++) {
        aside = (i % 2 ? -1.f : 1.f) * (besides + next * float(i / 2));
        const vec3 place = here + right * aside;
        if (!Physics::overlapSphere(place, body, Layers::mask({"Default"})).empty()) continue;
        const bool hides(Physics::castSphere(place, low, normalized(away), behind, Layers::mask({"Default"})));
        (hides ? hiding : free).push_back(aside);
    }
    free.insert(free.end(), hiding.begin(), hiding.end());
    free.push_back(aside);
    return free;
}

// On the lawn nobody hovers over the hole at whose rim his digger stands.
vec3 DigMode_PetContainer::BesideHoles(int number, vec3 wish) const {
    constexpr float size = 0.15f, deep = 0.8f; // metres
    const vec3 first = PetPlaces::PlaceOf(number, wish);
    const Ref<CapsuleMover> feet = object().getAbove<CapsuleMover>();
    if (!feet || !feet->grounded()) return first;
    auto isOnGround = [&](vec3 place) {
        return FreePart(object().toWorld(place) + axisUp * (2 * size), -axisUp * deep, size) < 1;
    };
    if (isOnGround(first)) return first;
    for (float degrees : {70, -70, 140, -140})
        if (const vec3 place = PetPlaces::PlaceOf(number, fromEuler(0, degrees, 0) * wish); isOnGround(place))
            return place;
    return first;
}

// As soon as they stand in the new hole. Not always all of them.
void DigMode_PetContainer::DigAlong() {
    for (const Ref<Animator>& pet : object().getAllBelow<Animator>())
        if (effectRandom.range(0, 3)) pet->setTrigger("Digs");
}

void DigMode_PetContainer::ShareJoy() {
    const bool turnOver = joys++ % 2;
    for (int i = 0; i < MaxPets(); i++)
        if (const Ref<PetFollower> pet = At(i)) turnOver ? pet->TurnOver() : pet->Hop();
}

void DigMode_PetContainer::Startle(int time) {
    if (const Ref<PetFollower> pet = At(time % MaxPets())) pet->Hop();
}

void DigMode_PetContainer::LoadSaved() {
    HideAllPets();
    const int count = IsPlayer() ? MaxPets() : gameRandom.range(1, std::max(MaxPets(), 2));
    for (int i = 0; i < count; i++)
        IsPlayer() ? LoadOwnPet(petAt(i), i) : LoadPet(PetFactory::instance().GetRandom(), i);
}
void DigMode_PetContainer::LoadOwnPet(const PetInstanceData* pet, int index) {
    if (pet) LoadPet(pet->Config(), index, Pet_Craft_Info::of(PetFactory::instance().Crafts(), pet->LvCraft).PetScale);
}
static bool isLike(int index, const PetKind& kind) {
    const PetInstanceData* pet = petAt(index);
    return pet && pet->IsSmall(kind);
}
void DigMode_PetContainer::KeepAway(const PetKind& kind) {
    for (int i = 0; i < MaxPets(); i++)
        if (const Ref<PetFollower> pet = At(i); pet && isLike(i, kind)) pet->StayAway();
}
vec3 DigMode_PetContainer::PlaceWith(const PetKind& kind) {
    constexpr float enough = 0.9f; // metres beside the digger
    const Ref<Camera> eye = Camera::main();
    // On the lawn at his right first: he stands left of the picture's middle.
    vec3 wish = eye ? object().directionToLocal(eye->view().rotation * axisRight) * _petOffset : vec3(0);
    vec3 best = object().position();
    float room = -1;
    KeepAway(kind);
    const auto look = [&](int number) {
        const vec3 place = PlaceOf(number, std::exchange(wish, -wish));
        const float aside = glm::length(place * vec3(1, 0, 1));
        if (room < enough && aside > room) best = object().toWorld(place), room = aside;
    };
    int number = 0;
    for (int i = 0; i < MaxPets(); i++) {
        const Ref<PetFollower> follower = At(i);
        if (!follower) continue;
        if (isLike(i, kind)) look(number);
        number++;
    }
    look(number);
    look(number + 1);
    return best;
}
void DigMode_PetContainer::Greet(const PetInstanceData* pet, int index) {
    if (!pet) return;
    LoadOwnPet(pet, index);
    AudioManager::Play(pet->LvCraft > 0 ? _sfxBigPet : _sfxPet, object().position(), false);
}

} // namespace DiggerMode::Pet
