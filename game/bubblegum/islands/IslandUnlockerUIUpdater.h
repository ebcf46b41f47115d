// The banner that greets the player on a new island.
#pragma once
#include "engine/tween/Tween.h"
#include "engine/ui/elements/Text.h"
#include "game/bubblegum/items/ItemSO.h"

namespace Game::Pelodrin::Island {

class IslandUnlockerUIUpdater : public Component {
    COMPONENT(IslandUnlockerUIUpdater, Component)
public:
    void Show(Ref<Items::ItemSO> island);

private:
    void onFirstFrame() override { Hide(); } // nobody is greeted where he already was
    void onDestroy() override { _sequence.kill(); }
    void Hide();

    Ref<Text> islandNameText;
    Ref<SceneObject> islandTextContainer;
    Tween _sequence;
};

} // namespace Game::Pelodrin::Island
