// What a tab's button does while its tab is open.
#pragma once
#include "engine/scene/Component.h"
#include "engine/tween/Tween.h"

class Button;
class CanvasGroup;
class Image;
class Rect;

namespace Jorrin::JorrinFramework::UI {

class TabButtonBase : public Component {
    COMPONENT(TabButtonBase, Component)
public:
    Ref<Button> button;

    void AnimateSelection() { Show(true, true); }
    void AnimateDeselection() { Show(false, true); }
    void InstantlySelect() { Show(true, false); }
    void InstantlyDeselect() { Show(false, false); }

protected:
    virtual void Show(bool selected, bool animate) = 0;
};

// Shows something only while it is selected, such as a frame.
class TabButtonShowObject : public TabButtonBase {
    COMPONENT(TabButtonShowObject, TabButtonBase)
    void Show(bool selected, bool animate) override { selectedObject->setActive(selected); }
    Ref<SceneObject> selectedObject;
};

class TabButtonChangeSprite : public TabButtonBase {
    COMPONENT(TabButtonChangeSprite, TabButtonBase)
    void Show(bool selected, bool animate) override;

    Sprite selectedSprite;
    Ref<Image> buttonImage;
    std::optional<Sprite> _originalSprite; // known from the first selection on
};

// Its icon grows. Only the instant forms change how clear the background is.
class TabButtonScale : public TabButtonBase {
    COMPONENT(TabButtonScale, TabButtonBase)
    void Show(bool selected, bool animate) override;

    Ref<CanvasGroup> buttonBackground;
    Ref<Rect> buttonIconRect;
    float animationDuration = 0.3f; // seconds
};

// Its icon grows and rises.
class TabButtonSlide : public TabButtonBase {
    COMPONENT(TabButtonSlide, TabButtonBase)
    void Show(bool selected, bool animate) override;

    Ref<Rect> buttonIconRect;
    float buttonScaleMultiplier = 1.3f, buttonYOffset = 50;
    float animationDuration = 0.3f; // seconds
    Ease scaleEase = Ease::OutQuart, moveYEase = Ease::OutBack;
};

} // namespace Jorrin::JorrinFramework::UI
