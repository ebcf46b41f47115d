// The banner that greets the player on a new island.
#pragma once
#include "engine/scene/SceneEvent.h"
#include "engine/task/Task.h"
#include "engine/tween/Tween.h"
#include "engine/ui/elements/Text.h"
#include "game/bubblegum/items/ItemSO.h"

namespace Game::Pelodrin::Island {

class IslandUnlockerUIUpdater : public Component {
    COMPONENT(IslandUnlockerUIUpdater, Component)
public:
    void Show(Ref<Items::ItemSO> island);
    void Hide(); // at once, when something else comes

private:
    void onFirstFrame() override; // newcomers see the islands above them first
    void onFrame() override;
    void onDestroy() override { _growing.kill(); }
    Task<> Stay(Ref<Items::ItemSO> island);

    Ref<Text> islandNameText;
    Ref<SceneObject> islandTextContainer;
    Ref<Items::ItemSO> home; // where everybody begins
    SceneEvent onShow;
    bool _isReady = false; // nobody is greeted where he already was when the scene began
    Tween _growing;        // or shrinking
    TaskHandle _staying;
};

} // namespace Game::Pelodrin::Island
