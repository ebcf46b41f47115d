// Before the counter of a stand, whose window is open for as long as the player stays here.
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
    Task<> Receive(Ref<SceneObject> player, int visit);
    void Leave();

    std::string playerTag = "Player";
    bool _playerInRange = false, _isOpen = false;
    int _visit = 0;
};

} // namespace Game::Pelodrin::Shop
