// Puts wings on a climber's back: the player's own ones, or any that fit the world for everybody else. They beat while
// he climbs.
#pragma once
#include "game/tower/outfit/Wings.h"

class TessarCharacter;

class MRV_Wing_Container : public Component {
    COMPONENT(MRV_Wing_Container, Component)
    void onFirstFrame() override;
    void onFrame() override;
    void Load(const Ref<MRV_Wing_Config>& wings);
    void PutOn();

    Ref<TessarCharacter> _character;
    Ref<MRV_Wing_Config> _config; // worn, or on their way
    ModelSlot _wings;
};
