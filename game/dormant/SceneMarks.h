// What people put on objects while they lay out a scene. In the game these do nothing.
#pragma once
#include "game/dormant/CCollect.h"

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
class StatSystemSaveData : public Component {
    COMPONENT(StatSystemSaveData, Component)
};
// Where the items of a swarm appear.
class CCollectPreview : public Component {
    COMPONENT(CCollectPreview, Component)
    Ref<CCollectConfig> _config;
    Color _colorStart{0, 1, 0}, _colorEnd{1, 0, 0};
};
