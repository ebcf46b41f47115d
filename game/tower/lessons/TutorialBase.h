// One tutorial in the scene. It ends at once when it was done before or is switched off from afar.
#pragma once
#include "engine/scene/Component.h"
#include "game/tower/lessons/DataTutorial.h"

class TutorialBase : public Component {
    COMPONENT(TutorialBase, Component)
public:
    virtual Tutorial_Type Type() const = 0;
    bool IsPassed() const;
    bool IsTutorialAllowed() const { return Game::DataTutorial::IsConditionAllowed(Type()); }
    bool IsCurrent() const { return Game::DataTutorial::IsType(Type()); }
    bool IsHandlable() const { return !IsPassed() && IsCurrent(); }
    int Phase() const { return Game::DataTutorial::Phase(Type()).value(); }
    bool IsPhase(int phase) const { return Phase() == phase; }
    void NextPhase();

protected:
    virtual void Begin() {}              // created, and there is something left to learn: here it starts to listen
    virtual void HandleNextTutorial() {} // its turn has come

private:
    void onCreate() final;
};

// News of tutorials, over the StaticBus.
struct Event_MRV_Tutorial_ButtonJumpOff {}; // the player should jump off his ladder now
struct Event_MRV_Inventory_Focus {};        // he should open his bag
