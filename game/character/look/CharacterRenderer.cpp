/*
 * Loads skins for a character and keeps the one worn. LoadSkin gives the model to a slot, and once
 * it has loaded, PutOn sets it up and moves the backpack over.
 */
#include "game/character/look/CharacterRenderer.h"

#include "engine/base/StaticBus.h"
#include "game/character/look/CharacterSkin.h"
#include "game/character/look/FactoryCharacter.h"

DESCRIBE(CharacterRenderer) {
    FIELDS(_root, _backpack)
    OPERATIONS(LoadSkin)
}

Ref<CharacterRenderer> CharacterBase::Renderer() const { return object().getBelow<CharacterRenderer>(); }

void CharacterRenderer::onCreate() {
    _model.onLoaded.add(this, &Self::PutOn);
    StaticBus<Event_Character_SkinUpdate>::Subscribe(this, [this](Event_Character_SkinUpdate& event) {
        const Ref<CharacterBase> character = Character();
        if (event.Character ? event.Character == character : character && character->IsPlayer()) LoadSkin(event.Config);
    });
}

void CharacterRenderer::LoadSkin(Ref<Character_SkinConfig> config) {
    if (config) _model.show(config->Template, _root ? _root : &object());
}

void CharacterRenderer::PutOn(Ref<SceneObject> model) {
    _skin = model->get<CharacterSkin>();
    if (!_skin) return;
    // Whoever has a character counts as the player here; only a figure without one loses its
    // shadow.
    _skin->Init(bool(Character()));
    model->setLocalPosition(vec3(0));
    model->setLocalRotation(noRotation);
    if (_backpack) _backpack->setParent(_skin->Back(), false);
    // Comes last, so that listeners such as CharacterAnimator::PutOn already find the new skin in
    // Skin().
    OnSkinLoaded(_skin);
}
