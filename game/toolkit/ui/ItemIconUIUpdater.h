// The picture of an item with how many there are of it.
#pragma once
#include "engine/scene/Component.h"

class Image;
class Text;

namespace Jorrin::JorrinFramework {

class ItemIconUIUpdater : public Component {
    COMPONENT(ItemIconUIUpdater, Component)
public:
    void UpdateUI(const Sprite& sprite, int count); // no number below 1
    void UpdateUI(const Sprite& sprite, const std::string& count);

private:
    Ref<Image> icon;
    Ref<Text> countText;
    bool showCountWhenZero = false; // keeps its room in a row
};

} // namespace Jorrin::JorrinFramework
