// The body of a digger: a skin with its face, and what the digger holds and carries on its back.
#pragma once
#include "engine/assets/AssetLoad.h"
#include "game/dig/outfit/DigSkins.h"
#include "game/hub/race/ISkinWearer.h"

namespace DiggerMode::CharacterSkin {

// On each skin's model: where a tool and the jetpack go.
class DigMode_CharacterSkin : public Component {
    COMPONENT(DigMode_CharacterSkin, Component)
public:
    Ref<SceneObject> PickaxeFollower() const { return _pickaxeFollower; }
    Ref<SceneObject> JetPackFollower() const { return _jetPackFollower; }

private:
    Ref<SceneObject> _pickaxeFollower, _jetPackFollower;
};

// Dresses the figure that its Animator moves: the player as chosen in the shop, everybody else by chance.
class DigMode_CharacterSkin_Container : public Component, public ISkinWearer {
    COMPONENT(DigMode_CharacterSkin_Container, Component)
public:
    Event<Ref<DigMode_CharacterSkin_Config>> OnSkinLoaded; // it is on
    void Load(Ref<DigMode_CharacterSkin_Config> config);   // the newest wins, however late it comes; none undresses
    void ReleaseSkin();
    Ref<DigMode_CharacterSkin_Config> CurrentConfig() const { return _config; } // worn, or on its way
    Ref<SceneObject> CurrentSkinInstance() const { return _skin.model(); }
    bool IsLoaded() const { return bool(CurrentSkinInstance()); }
    Ref<SceneObject> PickaxeFollower() const; // of the skin that is worn
    Sprite Avatar() const override { return _config ? _config->Avatar : Sprite(); }

    void SetParentPickaxe(const Ref<SceneObject>& parent) { Hang(_pickaxeContainer, parent, _pickaxePosition); }
    void SetParentJetPack(const Ref<SceneObject>& parent) { Hang(_jetPackContainer, parent, _jetPackPosition); }

private:
    void onCreate() override;
    void onFirstFrame() override;
    void PutOn(Ref<SceneObject> skin);
    static void Hang(const Ref<SceneObject>& thing, const Ref<SceneObject>& parent, vec3 place);

    bool _isPlayer = true;                                 // false: anybody's skin, for bots
    Ref<SceneObject> _root;                                // holds the skin; the own object when not given
    Ref<SceneObject> _pickaxeContainer, _jetPackContainer; // hold what goes from skin to skin; the tool finds its own
    vec3 _pickaxePosition{0}, _jetPackPosition{0};         // metres, where it holds them

    Ref<DigMode_CharacterSkin_Config> _config;
    ModelSlot _skin;
};

} // namespace DiggerMode::CharacterSkin
