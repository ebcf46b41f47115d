// Tells the name of each layer that the player comes to, and shows its picture.
#pragma once
#include "engine/scene/Component.h"
#include "engine/tween/Tween.h"

class CanvasGroup;
class Image;
class Text;
struct DigMode_GroundLayer;

namespace DiggerMode::Character {
class LayerSense;

namespace UI {

class LayerSign : public Component {
    COMPONENT(LayerSign, Component)
    void onFirstFrame() override;
    void onDestroy() override { shown.kill(); }
    void onFrame() override;
    void Show(const std::string& layer);

    Ref<CanvasGroup> canvasGroup;
    Ref<Text> layerNameText;
    Ref<Image> layerPicture; // gone where the layer has none
    Ref<LayerSense> layers;
    const DigMode_GroundLayer* told = nullptr; // goes with the layer
    Tween shown;
};

} // namespace UI
} // namespace DiggerMode::Character
