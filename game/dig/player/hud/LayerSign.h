// Tells the name of each layer that the player comes to.
#pragma once
#include "engine/scene/Component.h"
#include "engine/tween/Tween.h"

class CanvasGroup;
class Text;

namespace DiggerMode::Character::UI {

class LayerSign : public Component {
    COMPONENT(LayerSign, Component)
    void onFirstFrame() override;
    void onDestroy() override { shown.kill(); }
    void Show(const std::string& layer);

    Ref<CanvasGroup> canvasGroup;
    Ref<Text> layerNameText;
    Tween shown;
};

} // namespace DiggerMode::Character::UI
