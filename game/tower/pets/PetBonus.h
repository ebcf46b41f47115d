// Where a climb has ended, the pets that went along hop one after the other. Each says what it multiplies, and the
// coins grow with it.
#pragma once
#include "engine/scene/Component.h"

class Template;

class PetBonus : public Component {
    COMPONENT(PetBonus, Component)
    void onCreate() override;
    void Begin();
    void Tell(int place, const std::string& factor, double coins) const; // who has this place; with him it is so many

    Ref<Template> _sign; // over his head
};
