// What people put on objects while they lay out a scene. In the game these do nothing.
// Given, and not called by the game yet
#pragma once
#include "engine/scene/Component.h"

class BoundsVisualize : public Component {
    COMPONENT(BoundsVisualize, Component)
};
class SpriteSizeChecker : public Component {
    COMPONENT(SpriteSizeChecker, Component)
};
class SpriteRendererFitSize : public Component {
    COMPONENT(SpriteRendererFitSize, Component)
};
class CameraOrthorgraphicDrawView : public Component {
    COMPONENT(CameraOrthorgraphicDrawView, Component)
};
