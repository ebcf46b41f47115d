// Who digs, walks and throws in a world, and the things that answer to being touched by them.
#pragma once
#include "engine/physics/Collider.h"
#include "engine/scene/SceneEvent.h"

ENUM(CharacterType, Npc, Player)

class CVK_Character;

class CVK_ICharacterCollidable {
public:
    virtual ~CVK_ICharacterCollidable() = default;
    virtual void OnTriggerEnterFunc(CVK_Character& character) {}
    virtual void OnTriggerExitFunc(CVK_Character& character) {}
};

// Tells what it touches, or the nearest above that cares.
class CVK_Character : public Component, public TriggerListener {
    COMPONENT(CVK_Character, Component)
public:
    bool IsPlayer() const { return _type == CharacterType::Player; }
    // Whether an object belongs to the player: to no other character, here or above.
    static bool IsPlayer(const SceneObject& object) {
        Ref<CVK_Character> character = object.getAbove<CVK_Character>();
        return !character || character->IsPlayer();
    }

private:
    void onTriggerEnter(Ref<Collider> other) override;
    void onTriggerExit(Ref<Collider> other) override;

    CharacterType _type = CharacterType::Npc;
};

// Lets content react to the player's coming and going.
class CVK_Trigger_Detector : public Component, public CVK_ICharacterCollidable {
    COMPONENT(CVK_Trigger_Detector, Component)
    void OnTriggerEnterFunc(CVK_Character& character) override;
    void OnTriggerExitFunc(CVK_Character& character) override;

    SceneEvent _onEnter, _onExit;
};
