/*
 * Dresses a figure in two steps: Load notes the wanted skin and asks the slot for its model, and
 * PutOn finishes the work when that model has come. The wings' container moves from model to
 * model, and is taken back before a skin is cleared.
 */
#include "game/tower/outfit/TowerCharacterSkin.h"

#include "engine/animation/Animator.h"
#include "game/tower/climber/ClimbController.h"
#include "game/tower/climber/TessarCharacter.h"

namespace RiridAzaDuvu {

DESCRIBE(MRV_CharacterSkin) {
    NEEDED(_wingFollower)
    d.ignored("root"); // itself
}
DESCRIBE(CharacterSkin_Container) {
    NEEDED(_wingContainer)
    FIELDS(_root, _wingPosition)
    OPERATIONS(ReleaseSkin)
    d.ignored("character"); // the one beside it
}

void CharacterSkin_Container::onFirstFrame() {
    Ref<TessarCharacter> character = object().getAbove<TessarCharacter>();
    if (!character) return;
    // Listens before the first Load, so that no model can arrive unheard.
    _skin.onLoaded.add(this, &Self::PutOn);
    Load(character->IsPlayer() ? Factory_MRV_CharacterSkin::GetCurrent() : Factory_MRV_CharacterSkin::GetRandom());
    StaticBus<Event_CharacterSkin_Updated>::Subscribe(this, [this, character](Event_CharacterSkin_Updated& event) {
        // An event without a character means the player, so the bots' containers pass it over.
        if (event.Character ? event.Character == character : character->IsPlayer()) Load(event.Config);
    });
}

void CharacterSkin_Container::Load(const Ref<MRV_CharacterSkin_Config>& skin) {
    if (!skin) return ReleaseSkin();
    // The skin is noted at once, before its model is there; asking again for the same one loads
    // nothing.
    if (skin != std::exchange(_config, skin)) _skin.show(skin->AssetReference, _root ? _root : &object());
}
void CharacterSkin_Container::SetParentWing(const Ref<SceneObject>& parent) {
    _wingContainer->setParent(parent, false);
    // The position counts from the new parent, so it is set again after each move.
    _wingContainer->setLocalPosition(_wingPosition);
}
void CharacterSkin_Container::ReleaseSkin() {
    SetParentWing(&object()); // or it would go with it
    _skin.clear();
    _config = nullptr;
}

void CharacterSkin_Container::PutOn(Ref<SceneObject> skin) {
    SetParentWing(skin->get<MRV_CharacterSkin>()->WingFollower());
    // The figure below the Animator is a new one, and its bones have to be bound again.
    get<Animator>()->rebind();
    // Not everyone who wears a skin has a ladder controller above him.
    if (auto ladder = object().getAbove<Character::Movement::ClimbController>())
        ladder->SetSkinEnergy(_config->EnergyConverted());
    OnSkinLoaded(_config);
    OnAvatarChanged();
}

} // namespace RiridAzaDuvu
