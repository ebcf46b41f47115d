/*
 * Keeps a character's pets in a row beside him on the ground and at a set offset in the air. On
 * the first frame it loads the saved pets and then follows the news of equipped and removed ones.
 * From there onFrame() moves the whole container, for the player only: ChooseSide() settles the
 * side, _seenAt holds the offset as the eye sees it, and that is turned into a local position.
 */
#include "game/rocket/pets/ZTL_PetContainer.h"

#include "engine/base/Clock.h"
#include "engine/render/world/Camera.h"
#include "engine/render/world/Trail.h"
#include "game/hub/moments/Moment.h"
#include "game/rocket/flight/ZTL_CharacterKC.h"

DESCRIBE(ZTL_PetContainer) {
    FIELDS(_airOffset)
    OPERATIONS(DisposeAll)
    d.field<vec3>("_containerOffset", &Self::_petContainerOffset);
}
DESCRIBE(ZTL_Pet) { FIELDS(_orbitStartHeight) }
DESCRIBE(ZTL_Vfx_Pet_Trail) {}

ZTL_PetContainer::ZTL_PetContainer() { _petContainerOffset = {0, 1, -2}; }
ZTL_Pet::ZTL_Pet() {
    _followDamping = 4;
    _orbitRadius = 3;
    _orbitSpeed = 0.2f;
    _orbitHeightOffset = 0;
}

Ref<ZTL_PetContainer> ZTL_Character::PetContainer() const { return object().getBelow<ZTL_PetContainer>(); }

bool ZTL_PetContainer::IsPlayer() const {
    const Ref<ZTL_Character> owner = object().getAbove<ZTL_Character>();
    return owner && owner->IsPlayer();
}
bool ZTL_PetContainer::Is(const Ref<ZTL_Character>& owner) const {
    return owner ? owner == object().getAbove<ZTL_Character>() : IsPlayer();
}
// All on one side of him: none of them hides him.
std::vector<vec3> ZTL_PetContainer::Formation(int count) const {
    std::vector<vec3> row;
    // The row is centred on zero: three pets stand at -1, 0 and 1 times the offset, two at -0.5
    // and 0.5.
    for (int i = 0; i < count; i++) row.emplace_back((float(i) - float(count - 1) / 2) * _petOffset, 0, 0);
    return row;
}
void ZTL_PetContainer::onFirstFrame() {
    LoadSaved();
    StaticBus<Event_ZTL_Pet_Equipped_ByConfig>::Subscribe(this, [this](auto& event) {
        if (Is(event.Character)) LoadPet(event.Config, event.Index);
    });
    StaticBus<Event_ZTL_Pet_Unequipped>::Subscribe(this, [this](auto& event) {
        if (Is(event.Character)) CleanupSlot(event.Slot);
    });
    // The handlers below do not ask whose news it is, so only the player's container may listen.
    if (!IsPlayer()) return;
    StaticBus<Event_ZTL_Pet_Equipped>::Subscribe(this, [this](auto& event) { LoadOwnPet(event.SlotIndex); });
    StaticBus<Event_ZTL_Character_Somersault>::Subscribe(this, [this](auto&) {
        for (int i = 0; i < PetCount(); i++)
            if (const Ref<PetFollower> pet = At(i)) pet->TurnOver();
    });
}

// Who has stopped has them where the picture has more room: on his other side they would be behind the buttons.
void ZTL_PetContainer::ChooseSide(const SceneObject& eye) {
    constexpr float still = 0.5f, settles = 0.6f, beside = 0.4f; // metres a second; seconds; metres from the middle
    const ZTL_Character& owner = *object().getAbove<ZTL_Character>();
    const bool rests = !owner.IsFlightInProgress() && glm::length(owner.Motor()->baseVelocity) < still;
    // Every move, flight or moment starts the count again, so a short stop does not send the pets
    // across.
    _rested = rests && !Moment::isOn() ? _rested + gameClock.deltaTime : 0;
    const float right = glm::dot(owner.object().position() - eye.position(), eye.right());
    // Standing 1 metre right of the picture's middle gives -1, his left. Within 0.4 metres of the
    // middle the old side stays, so that they do not swing to and fro.
    if (_rested > settles && std::abs(right) > beside) _side = right > 0 ? -1 : 1;
}

// Wherever he turns, they stay on the same side of him as the eye sees it: between the two they would hide him.
void ZTL_PetContainer::onFrame() {
    const Ref<Camera> eye = Camera::main();
    if (!IsPlayer() || !eye) return;
    constexpr float pace = 5; // metres a second
    const bool isAway = object().getAbove<ZTL_Character>()->IsTakenOff();
    const vec3 middle = object().directionToLocal(Middle() - object().position());
    ChooseSide(eye->object());
    // In the air the offset glides to its goal at 5 metres a second; on the ground it is set at
    // once, mirrored for the left side.
    _seenAt = isAway ? moveTowards(_seenAt, _airOffset, pace * gameClock.deltaTime) : middle * vec3(_side, 1, 1);
    // Only the eye's yaw counts: looking up or down does not lift or sink the pets.
    const vec3 there = angleAxis(yawOf(eye->object().forward()), axisUp) * _seenAt;
    const bool poses = !isAway && Moment::isOn(); // round him
    // The position is that of the container, not of the pets' middle, so the way between the two
    // has to come off.
    object().setLocalPosition(poses ? vec3(0) : object().directionToLocal(there) - middle);
}

// Others are high by height alone. The player is not while he stands firmly, so on a platform 12
// metres up his pets still walk.
bool ZTL_Pet::IsHigh(const SceneObject& place) const {
    const Ref<ZTL_Character> owner = place.getAbove<ZTL_Character>();
    return owner && owner->object().position().y >= _orbitStartHeight &&
           !(owner->IsPlayer() && owner->Controller()->IsStableOnGround());
}

void ZTL_Vfx_Pet_Trail::onFirstFrame() { get<Trail>()->setWidthMultiplier(object().scale().x * 0.5f); }
