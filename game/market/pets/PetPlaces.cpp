/*
 * Keeps the pets of one character in a formation around it. LoadPet fills a place, which becomes
 * active once the model has arrived; then, as after each clearing, UpdatePetPositions deals
 * positions to the active places in the order of their indices. It stores a wish for each and one
 * common room, on which the work after each frame rests. Without a wall mask that work only poses
 * the pets while the player is looked at; with one it computes each active place anew against
 * walls and the camera.
 */
#include "game/market/pets/PetPlaces.h"

#include "engine/base/Format.h"
#include "engine/physics/Physics.h"
#include "engine/render/world/Camera.h"
#include "engine/render/world/ModelRenderer.h"
#include "game/hub/moments/Moment.h"
#include "game/hub/shared/GameConstants.h"
#include "game/market/pets/PetFollower.h"
#include "game/market/pets/PetKind.h"

DESCRIBE(PetPlaces) {
    FIELDS(_walls)
    OPERATIONS(UpdatePetPositions, HideAllPets, SetupPetContainer, CreatePetSlots, CleanupSlot)
    d.ignored("petContainer", "container", "pets"); // places are made as pets come
}

void PetPlaces::SetupPetContainer() {
    if (_pets.empty()) CreatePetSlots();
}
// Adds places without looking for earlier ones; SetupPetContainer is what keeps them from being
// made twice.
void PetPlaces::CreatePetSlots() {
    for (int i = 0; i < MaxPets(); i++) {
        Place& place = _pets.emplace_back();
        place.object = SceneObject::create(format("PetSlot_{0}", i), &object());
        place.object->setActive(false);
    }
}
void PetPlaces::LoadPet(Ref<PetKind> config, int index, float scale) {
    SetupPetContainer();
    if (index < 0 || index >= int(_pets.size()) || !config || config->AssetReference.empty()) return;
    CleanupSlot(index);
    Place& place = _pets[size_t(index)];
    place.size = scale;
    // A handler left from an earlier pet would run for the new model with the old kind and scale.
    place.model.onLoaded = {};
    // Added before show(), so it is there however soon the model arrives. The reference to the
    // place stays good meanwhile, because a deque doesn't move its elements when others are added
    // at its end.
    place.model.onLoaded.add(this, [=, this, &place](Ref<SceneObject> pet) {
        // Active before the positions are dealt, since only active places are counted and get one.
        place.object->setActive(true);
        UpdatePetPositions();
        pet->setLocalPosition(vec3(0));
        pet->setLocalRotation(noRotation);
        pet->setLocalScale(vec3(scale));
        if (!IsPlayer()) // those of others are many
            for (const Ref<ModelRenderer>& model : pet->getAllBelow<ModelRenderer>()) model->setCastsShadow(false);
        Ref<PetFollower> follower = pet->get<PetFollower>();
        follower->SetLayer(GameConstants::LayerPet());
        follower->Initialize(config, this, index);
        follower->SetFollowTarget(place.object);
    });
    place.model.show(config->AssetReference, place.object);
}

void PetPlaces::HideAllPets() {
    for (int i = 0; i < int(_pets.size()); i++) CleanupSlot(i);
}
void PetPlaces::CleanupSlot(int index) {
    if (index < 0 || index >= int(_pets.size())) return;
    _pets[size_t(index)].model.clear();
    // Inactive first, so that the update below closes the gap among those who stay.
    _pets[size_t(index)].object->setActive(false);
    UpdatePetPositions();
}

void PetPlaces::Gather() {
    for (const Ref<PetFollower>& pet : object().getAllBelow<PetFollower>()) pet->Rejoin();
}

void PetPlaces::Carry(vec3 way) {
    for (const Ref<PetFollower>& pet : object().getAllBelow<PetFollower>()) pet->Carry(way);
}

Ref<PetFollower> PetPlaces::At(int index) const {
    return index >= 0 && index < int(_pets.size()) ? _pets[size_t(index)].object->getBelow<PetFollower>() : nullptr;
}
// A pet whose model is still loading isn't counted, as its place is inactive until then.
int PetPlaces::PetCount() const {
    return int(std::ranges::count_if(_pets, [](const Place& place) { return place.object->activeSelf(); }));
}

// Two stand left and right, each at 0.7 of the offset: 1.05 metres for 1.5. Otherwise a full turn
// is shared out evenly: three stand at 180, 300 and 60 degrees, four at 0, 90, 180 and 270.
std::vector<vec3> PetPlaces::Formation(int count) const {
    if (count == 2) return {{-0.7f * _petOffset, 0, 0}, {0.7f * _petOffset, 0, 0}};
    const float first = count < 4 ? 180 : 0; // behind the character, or before it
    std::vector<vec3> ring;
    for (int i = 0; i < count; i++)
        ring.push_back(fromEuler({0, first + 360.0f * float(i) / float(count), 0}) * axisForward * _petOffset);
    return ring;
}

// Big pets stand further aside: behind their character they would hide him.
void PetPlaces::UpdatePetPositions() {
    const std::vector<vec3> formation = Formation(PetCount());
    // The biggest active pet decides for all: size 2 gives 1.75, and small ones never draw the
    // formation together. Only x grows, which is sideways.
    room.x = 1;
    for (Place& place : _pets)
        if (place.object->activeSelf()) room.x = std::max(room.x, lerp(1.f, place.size, 0.75f));
    size_t next = 0;
    for (Place& place : _pets)
        if (place.object->activeSelf())
            place.object->setLocalPosition((_petContainerOffset + (place.wish = formation[next++])) * room);
}

void PetPlaces::onAfterFrame() {
    if (!_walls.bits) return Pose();
    const quat ahead = Ahead();
    // Counts active places alone, in the order in which the formation was dealt, so number and
    // wish belong together.
    int number = 0;
    for (const Place& place : _pets) {
        if (!place.object->activeSelf()) continue;
        place.object->setLocalPosition(PlaceOf(number++, place.wish));
        place.object->setRotation(ahead);
    }
}

// A wall met after 1 metre of a way of 4 gives 0.25.
float PetPlaces::FreePart(vec3 from, vec3 way, float size) const {
    const float length = glm::length(way);
    const CastHit wall = Physics::castSphere(from, size, way, length, _walls, &object());
    return wall ? wall.distance / length : 1;
}

bool PetPlaces::IsLookedAt() const { return IsPlayer() && Camera::main() && Moment::isOn(); }
// Only the yaw is taken, so a camera higher up doesn't tilt the pets.
quat PetPlaces::Ahead() const {
    if (!IsLookedAt()) return object().rotation();
    return fromEuler(0, yawOf(Camera::main()->view().position - object().position()), 0);
}

// Who is portrayed has them at his sides: their places behind him lie between him and the eye.
void PetPlaces::Pose() {
    // The last frame's answer is kept for one more round after posing ends: that frame puts the
    // places back into their formation and turns them with the character; later ones leave them
    // alone.
    const bool poses = IsLookedAt(), posed = std::exchange(isPosing, poses);
    if (!poses && !posed) return;
    if (!poses) UpdatePetPositions();
    const vec3 here = object().position();
    const quat ahead = Ahead();
    for (const Place& place : _pets) {
        // Set in the world and turned by the look towards the eye, not by the character's own
        // rotation. The container offset is left out, so they stand around the character itself.
        if (poses) place.object->setPosition(here + ahead * (place.wish * room));
        place.object->setRotation(ahead);
    }
}

// Nearer to the character where there is a wall, in a narrow shaft over its head, and higher where the ground rises.
vec3 PetPlaces::OutOfWalls(vec3 wish) const {
    constexpr float size = 0.4f, besides = 0.9f, over = 1.7f; // metres
    // Goes as much of the way as is free. The sphere starts higher by its radius, so that it
    // doesn't begin in the ground.
    auto go = [&](vec3& place, vec3 way) {
        place += way * FreePart(object().toWorld(place + axisUp * size), object().directionToWorld(way), size);
    };
    vec3 place(0);
    go(place, wish * room);
    // If walls leave 0.45 of the 0.9 metres, half is lacking, and the pet rises by up to 0.85
    // metres.
    if (float lack = 1 - glm::length(place) / besides; lack > 0) go(place, axisUp * over * lack);
    // A zero offset is skipped, because FreePart divides by the length of the way.
    if (_petContainerOffset != vec3(0)) go(place, _petContainerOffset * room);
    return place;
}

// Who is pushed between the character and the eye goes behind him instead, and looks out there.
vec3 PetPlaces::NotBefore(vec3 place) const {
    constexpr float besides = 0.75f, behind = 0.5f; // metres
    const Ref<Camera> eye = Camera::main();
    if (!eye) return place;
    const vec3 flat(1, 0, 1), toEye = (eye->view().position - object().position()) * flat;
    const vec3 way = object().directionToLocal(normalized(toEye));
    // How far the pet stands towards the eye; negative when it is behind the character already.
    const float before = glm::dot(place, way);
    const bool hides = before > 0 && glm::length((place - way * before) * flat) < besides;
    // A pet 1 metre before the character is moved by 1.5, to half a metre behind it; its distance
    // to the side stays.
    return hides ? place - way * (before + behind) : place;
}
