// The way from the island where the player is to the next one, for a height bar: its two ends, how high he has been
// between them, and how high his balloon would carry him now.
#pragma once
#include "game/bubblegum/character/CharacterManager.h"
#include "game/bubblegum/items/ItemSO.h"

class Image;

namespace Game::Pelodrin::HeightTracker {

class Ascent : public Component {
    COMPONENT(Ascent, Component)
    void onFirstFrame() override { _highest.assign(grounds.size(), -INFINITY); }
    void onFrame() override;
    void ShowWay(size_t from) const;
    void ShowReach() const;

    std::vector<Ref<SceneObject>> grounds;   // from below
    std::vector<Ref<Items::ItemSO>> islands; // on them
    Ref<PhysicsCharacterController::CharacterManager> jumper;
    Ref<SceneObject> start, goal, record, reach; // moved to these heights
    Ref<Image> startPicture, goalPicture;
    Ref<SceneObject> enough; // seen while his balloon carries him all the way

    std::vector<float> _highest; // metres of the world, on the way from each island
};

} // namespace Game::Pelodrin::HeightTracker
