// Whoever walks in a world tells what he touches: that object, or the nearest above it that answers to his kind.
//
//   class TessarCharacter : public Component, public Touching<TessarCharacter> { ... };
//   class EggStand : public Component, public Touchable<TessarCharacter> {
//       void OnTriggerEnterFunc(TessarCharacter& character) override;
//   };
#pragma once
#include "engine/physics/Collider.h"
#include "engine/scene/SceneEvent.h"

template<class Character> class Touchable {
public:
    virtual ~Touchable() = default;
    virtual void OnTriggerEnterFunc(Character& character) {}
    virtual void OnTriggerExitFunc(Character& character) {}
};

template<class Character> class Touching : public TriggerListener {
    void onTriggerEnter(Ref<Collider> other) override {
        if (auto touched = other->object().getAbove<Touchable<Character>>()) touched->OnTriggerEnterFunc(self());
    }
    void onTriggerExit(Ref<Collider> other) override {
        if (auto touched = other->object().getAbove<Touchable<Character>>()) touched->OnTriggerExitFunc(self());
    }
    Character& self() { return static_cast<Character&>(*this); }
};

// Lets content react to the player's coming and going.
template<class Character> class PlayerDetector : public Component, public Touchable<Character> {
protected:
    SceneEvent _onEnter, _onExit;

private:
    void OnTriggerEnterFunc(Character& character) override {
        if (character.IsPlayer()) _onEnter();
    }
    void OnTriggerExitFunc(Character& character) override {
        if (character.IsPlayer()) _onExit();
    }
};
