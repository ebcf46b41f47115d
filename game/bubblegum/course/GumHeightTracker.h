// A bar that shows between which of its marks the player is.
#pragma once
#include "engine/scene/Component.h"

class Rect;
class Text;

namespace Game::Pelodrin::HeightTracker {

class HeightTracker : public Component {
    COMPONENT(HeightTracker, Component)
    void onFrame() override;
    void Place(Rect& icon, const SceneObject& who) const;

    Ref<Rect> background, playerIcon;
    std::vector<Ref<Rect>> heightIndicators;                 // on the bar, one for ...
    std::vector<Ref<SceneObject>> heightIndicatorTransforms; // ... each of these, the lowest first and the highest last
    Ref<SceneObject> playerTransform;
    Ref<Text> playerHeight; // in metres of the world, if it is to be read
    bool upright = false;
};

} // namespace Game::Pelodrin::HeightTracker
