/*
 * Loads a skin onto a figure and moves the pickaxe and jetpack over to it. Load starts the model,
 * and PutOn does the rest once it has arrived. Before a skin is cleared, both things go back to
 * the container's own object, so that they outlive it.
 */
#include "game/dig/outfit/DigCharacterSkin.h"

#include "engine/animation/Animator.h"
#include "engine/base/Log.h"
#include "game/dig/outfit/HeldModel.h"

namespace DiggerMode::CharacterSkin {

DESCRIBE(DigMode_CharacterSkin) {
    NEEDED(_pickaxeFollower, _jetPackFollower)
    d.ignored("root"); // itself
}
DESCRIBE(DigMode_CharacterSkin_Container) {
    FIELDS(_isPlayer, _root, _pickaxeContainer, _jetPackContainer, _pickaxePosition, _jetPackPosition)
    OPERATIONS(ReleaseSkin)
}

void DigMode_CharacterSkin_Container::onCreate() {
    const Ref<HeldModel> tool = object().getBelow<HeldModel>(true);
    if (!_pickaxeContainer && tool) _pickaxeContainer = &tool->object();
}

void DigMode_CharacterSkin_Container::onFirstFrame() {
    // Added before the first Load, so that no finished model is missed.
    _skin.onLoaded.add(this, &Self::PutOn);
    Load(_isPlayer ? Factory_DigMode_CharacterSkin::GetCurrent() : Factory_DigMode_CharacterSkin::GetRandom());
    // Bots don't listen, so they keep the skin they drew by chance.
    if (_isPlayer)
        StaticBus<Event_DigMode_CharacterSkin_Updated>::Subscribe(this, [this](auto& event) { Load(event.Config); });
}

void DigMode_CharacterSkin_Container::Load(Ref<DigMode_CharacterSkin_Config> config) {
    if (!config || config->AssetReference.empty()) return ReleaseSkin();
    // Set before the model is asked for, because PutOn announces _config as the skin that is on.
    _config = config;
    _skin.show(config->AssetReference, _root ? _root : &object());
}
void DigMode_CharacterSkin_Container::ReleaseSkin() {
    SetParentPickaxe(&object()); // or they would go with it
    SetParentJetPack(&object());
    _skin.clear();
    _config = nullptr;
}

Ref<SceneObject> DigMode_CharacterSkin_Container::PickaxeFollower() const {
    return IsLoaded() ? CurrentSkinInstance()->get<DigMode_CharacterSkin>()->PickaxeFollower() : nullptr;
}

// Position and rotation are set anew under each parent, so nothing of the pose under the last skin
// is left. The scale is not touched.
void DigMode_CharacterSkin_Container::Hang(const Ref<SceneObject>& thing, const Ref<SceneObject>& parent, vec3 place) {
    if (!thing) return;
    thing->setParent(parent, false);
    thing->setLocalPosition(place);
    thing->setLocalRotation(noRotation);
}

void DigMode_CharacterSkin_Container::PutOn(Ref<SceneObject> skin) {
    // Listeners are called before the pickaxe and jetpack have moved over.
    OnSkinLoaded(_config);
    OnAvatarChanged();
    const auto points = skin->get<DigMode_CharacterSkin>();
    if (!points) logError(skin->name() + " has no DigMode_CharacterSkin: nobody can hold anything in it");
    // A skin without follower points still goes on; the things then hang on the container's own
    // object.
    SetParentPickaxe(points ? points->PickaxeFollower() : &object());
    SetParentJetPack(points ? points->JetPackFollower() : &object());
    // The model below the Animator has been exchanged, so it must look up again what it moves.
    get<Animator>()->rebind();
}

} // namespace DiggerMode::CharacterSkin
