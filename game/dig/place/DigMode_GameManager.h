// Runs the scene of a world: makes its minigame the current one and sees to it that the player is in the right world,
// lays the interface over it, and travels on.
#pragma once
#include "game/core/views/View.h"
#include "game/dig/worlds/DigMode_World_Selection.h"
#include "game/hub/scenes/Event_GUI_SetActive.h"

class DigMode_GameManager : public Component {
    COMPONENT(DigMode_GameManager, Component)
    void onCreate() override;
    void onFirstFrame() override { LoadView().forget(); }
    void onAfterFrame() override; // a new day may begin while the player digs
    Task<> LoadView();            // one at a time
    void OnSetActive(Event_GUI_SetActive& event);
    void OnTeleport(Event_DigMode_Teleport& event);

    MinigameType _minigameType = MinigameType::Cavrosk; // digging or bombing

    Ref<SceneObject> _controls; // there from the start, and hidden with the view
    Ref<UI::View> _viewGUI;
    bool _isLoadingView = false;
};
