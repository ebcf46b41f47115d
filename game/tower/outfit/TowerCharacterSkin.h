// The body of a climber: a skin with its face, and the wings on its back.
#pragma once
#include "game/hub/race/ISkinWearer.h"
#include "game/tower/outfit/TowerSkins.h"

namespace RiridAzaDuvu {

// On each skin's model: where the wings go.
class MRV_CharacterSkin : public Component {
    COMPONENT(MRV_CharacterSkin, Component)
public:
    Ref<SceneObject> WingFollower() const { return _wingFollower; }

private:
    Ref<SceneObject> _wingFollower;
};

// Dresses the figure that its Animator moves: the player as chosen in the shop, everybody else by chance.
class CharacterSkin_Container : public Component, public ISkinWearer {
    COMPONENT(CharacterSkin_Container, Component)
public:
    Event<Ref<MRV_CharacterSkin_Config>> OnSkinLoaded;    // it is on
    void Load(const Ref<MRV_CharacterSkin_Config>& skin); // the newest wins, however late it comes; none undresses
    void ReleaseSkin();
    void SetParentWing(const Ref<SceneObject>& parent);
    Sprite Avatar() const override { return _config ? _config->Avatar : Sprite(); }

private:
    void onFirstFrame() override;
    void PutOn(Ref<SceneObject> skin);

    Ref<SceneObject> _root;          // holds the skin; the own object when not given
    Ref<SceneObject> _wingContainer; // goes from skin to skin
    vec3 _wingPosition{0};           // metres, from where it holds the wings

    Ref<MRV_CharacterSkin_Config> _config; // worn, or on its way
    ModelSlot _skin;
};

} // namespace RiridAzaDuvu
