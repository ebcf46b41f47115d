// Dresses a character. While a new skin loads, the last one stays on.
#pragma once
#include "engine/assets/AssetLoad.h"
#include "game/character/base/CharacterComponent.h"

class CharacterSkin;
class Character_SkinConfig;

// Puts a skin on somebody. Without a character the player is meant.
struct Event_Character_SkinUpdate {
    Ref<CharacterBase> Character;
    Ref<Character_SkinConfig> Config;
};

class CharacterRenderer : public CharacterComponent {
    COMPONENT(CharacterRenderer, CharacterComponent)
public:
    Event<Ref<CharacterSkin>> OnSkinLoaded;

    // The newest wish wins; no skin at all changes nothing.
    void LoadSkin(Ref<Character_SkinConfig> config);
    Ref<CharacterSkin> Skin() const { return _skin; } // none before the first one has come

private:
    void onCreate() override;
    void PutOn(Ref<SceneObject> model);

    Ref<SceneObject> _root;     // what wears it; the own object when not given
    Ref<SceneObject> _backpack; // goes from skin to skin

    Ref<CharacterSkin> _skin;
    ModelSlot _model;
};
