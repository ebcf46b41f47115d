/*
 * Shows a character's death and brings it back. At death the skin is hidden, a tumbling copy or an
 * effect takes its place, and an event on the bus asks for a revival after the respawn delay. The
 * reviving half hears it, waits, posts a revive event and answers that one by calling the
 * character's Revive. The two halves share no state: they meet through bus events and the
 * character's own events.
 */
#include "game/character/life/CharacterDeath.h"

#include "engine/base/Random.h"
#include "engine/base/StaticBus.h"
#include "engine/scene/Template.h"
#include "game/character/life/CharacterRagdoll.h"
#include "game/character/look/CharacterRenderer.h"
#include "game/character/look/CharacterSkin.h"
#include "game/character/look/FactoryCharacter.h"
#include "game/core/audio/AudioManager.h"

DESCRIBE(CharacterDeath) {
    FIELDS(_sfxDeaths, _vfx)
    d.ignored("isRespawnable"); // whoever revives him decides that
}
DESCRIBE(CharacterRevive) { FIELDS(_sfxRevives) }

// ---- death ----

void CharacterDeath::onCreate() {
    Character()->EventDeath.add(this, &Self::OnDeath);
    Character()->EventRevive.add(this, &Self::OnRevive);
}

void CharacterDeath::OnDeath() {
    const Ref<CharacterBase> character = Character();
    if (auto skin = character->Renderer()->Skin()) {
        _objSkin = &skin->object();
        if (_objSkin->getBelow<CharacterRagdoll>()) {
            // Copied before the skin is hidden below. Only the copy explodes, so the original is
            // still whole for the next life.
            _objRagdoll = World::copy(_objSkin, _objSkin->parent());
            _objRagdoll->getBelow<CharacterRagdoll>()->Explode();
        }
        _objSkin->setActive(false);
    }
    if (!_objRagdoll && _vfx) World::instantiate(_vfx, object().position() + axisUp, object().rotation());
    if (!_sfxDeaths.empty()) AudioManager::Play(effectRandom.pick(_sfxDeaths), object().position(), false);
    StaticBus<Event_Character_Death>::Post({character});
    StaticBus<Event_Character_ReviveSubscribe>::Post({character, FactoryCharacter::RespawnAwaitDuration()});
}

void CharacterDeath::OnRevive() {
    // The field is emptied as the copy goes, so the next death decides anew between ragdoll and
    // effect.
    World::destroy(std::exchange(_objRagdoll, {}));
    if (_objSkin) _objSkin->setActive(true);
}

// ---- and back ----

void CharacterRevive::onCreate() {
    // Taken once, at creation: each timed revival leads back here, however far the character has
    // come since.
    _start = Pose::of(Character()->object());
    Character()->EventRevive.add(this, &Self::PlaySound);
    StaticBus<Event_Character_ReviveSubscribe>::Subscribe(this, &Self::Await);
    StaticBus<Event_Character_Revive>::Subscribe(this, &Self::OnRevive);
    StaticBus<Event_Character_ReviveDestination>::Subscribe(this, [this](Event_Character_ReviveDestination& event) {
        // Here the event has to name its character; a missing one doesn't stand for the player as
        // it does in OnRevive.
        if (event.Character == Character()) ReviveAt(event.Destination, lookRotation(event.Direction));
    });
}

void CharacterRevive::Await(Event_Character_ReviveSubscribe& event) {
    if (event.Character != Character()) return;
    // A second request starts the wait again: 2.25 seconds asked for at 0 and again at 1 end at
    // 3.25.
    _tweenAwait.kill();
    _tweenAwait = delayedCall(event.AwaitDuration, [character = event.Character, start = _start] {
        StaticBus<Event_Character_Revive>::Post({character, start.position, start.rotation});
    });
}

void CharacterRevive::OnRevive(Event_Character_Revive& event) {
    const Ref<CharacterBase> character = Character();
    // Without a character the event means the player, and the others ignore it.
    if (event.Character ? event.Character == character : character->IsPlayer())
        ReviveAt(event.Position, event.Rotation);
}

void CharacterRevive::ReviveAt(vec3 position, quat rotation) {
    const Ref<CharacterBase> character = Character();
    // Whoever is revived early must not be sent back to the start when the old delay runs out.
    _tweenAwait.kill();
    StaticBus<Event_Character_PreRevive>::Post({character});
    character->Revive(position, rotation);
    StaticBus<Event_Character_PostRevive>::Post({character});
}
void CharacterRevive::PlaySound() {
    if (Character()->IsPlayer() && !_sfxRevives.empty())
        AudioManager::Play(effectRandom.pick(_sfxRevives), object().position(), false);
}
