// At the root of each skin's model: what moves it, where things are fastened to it, and how it is coloured.
#pragma once
#include "engine/animation/Animator.h"
#include "engine/render/world/Material.h"
#include "game/core/components/CachedComponent.h"

class Character_SkinConfig;
class ModelRenderer;
struct Sprite;

ENUM(CharacterSkin_BodyType, HandLeft, HandRight, FootLeft, FootRight)

// A place on the body; a JointAnchor keeps it there.
class CharacterSkin_Body : public Component {
    COMPONENT(CharacterSkin_Body, Component)
public:
    CharacterSkin_BodyType Type() const { return _type; }

private:
    CharacterSkin_BodyType _type = CharacterSkin_BodyType::HandLeft;
};

class CharacterSkin : public CachedComponent {
    COMPONENT(CharacterSkin, CachedComponent)
public:
    void Init(bool isPlayer); // others cast no shadow
    void TurnOffShadow();

    Ref<::Animator> Animator() const { return _animator; }

    Ref<SceneObject> Back() const { return _back ? _back : &object(); } // for what it carries there

    // Given, and not called by the game yet
    std::vector<Ref<CharacterSkin_Body>> Bodies() const;
    Ref<CharacterSkin_Body> GetBody(CharacterSkin_BodyType type) const; // none when it has no such place
    Sprite GetAvatar() const;                 // its face; none where the model doesn't say which skin it is
    void RestoreTransform();                  // as large as it was made
    void SetMaterial(Ref<Material> material); // over the whole figure; without one it looks again as it came
    void SetHueShift(float degrees);          // of materials that know "_HsvShift"
    template<class T> Ref<T> GetComponentCached() const { return get<T>(); }
    template<class T> Ref<T> GetComponentInChildrenCached() const { return object().getBelow<T>(); }

private:
    void onCreate() override;

    Ref<SceneObject> _back;
    Ref<Character_SkinConfig> _config;

    Ref<::Animator> _animator;
    std::vector<Ref<ModelRenderer>> _renderers;
    std::vector<Ref<Material>> _materials; // which each of them came with
};
