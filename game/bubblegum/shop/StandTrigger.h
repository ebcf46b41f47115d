// Before a stand: its window opens for whoever steps up and stops, for as long as he stays, but never over another one.
// Who left the game in it and comes back finds it closed.
#pragma once
#include "engine/physics/Collider.h"
#include "engine/task/Task.h"

namespace Game::Pelodrin::Shop {

class StandTrigger : public Component, public TriggerListener {
    COMPONENT(StandTrigger, Component)
protected:
    virtual void Open() = 0;
    virtual void Close() = 0;

private:
    void onTriggerEnter(Ref<Collider> other) override;
    void onTriggerExit(Ref<Collider> other) override;
    void onDisable() override {
        if (!object().active()) Leave(); // it was switched off; no window closes when the scene ends
    }
    Task<> OpenOverNothing(Ref<RigidBody> player);
    void Leave();

    std::string playerTag = "Player";
    bool _playerInRange = false, _isOpen = false;
};

} // namespace Game::Pelodrin::Shop
