// Puts wings on a climber's back: the player's own ones, or any that fit the world for everybody else. They beat while
// he climbs, and while the player is celebrated.
#pragma once
#include "game/tower/outfit/Wings.h"

class TessarCharacter;

// On each model of wings.
class MRV_Wing : public Component {
    COMPONENT(MRV_Wing, Component)
public:
    void SetBeating(bool beats, float folded); // from 0 to 1
};

class MRV_Wing_Container : public Component {
    COMPONENT(MRV_Wing_Container, Component)
public:
    void Load(const Ref<MRV_Wing_Config>& wings); // the newest win, however late they come; none takes them off
    void ReleaseWing();
    Ref<MRV_Wing_Config> Config() const { return _config; } // worn, or on their way
    Event<Ref<MRV_Wing_Config>> OnWingLoaded;

private:
    void onFirstFrame() override;
    void onFrame() override;
    void PutOn();

    Ref<SceneObject> _root; // holds the wings; the own object when not given
    Ref<TessarCharacter> _character;
    Ref<MRV_Wing_Config> _config;
    ModelSlot _wings;
    float _spread = 0, _folded = 0; // from 0 to 1: while they are shown off; on a ladder
};
