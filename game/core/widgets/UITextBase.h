// Components that write into the text on their object.
#pragma once
#include "engine/ui/elements/Text.h"
#include "game/core/components/AppCallback.h"
#include "game/core/components/CachedComponent.h"

class CanvasGroup;

class UITextBase : public Component {
    COMPONENT(UITextBase, Component)
public:
    Ref<Text> text() const { return _text; }

protected:
    void onCreate() override { _text = get<Text>(); }

private:
    Ref<Text> _text;
};

class UITextBaseComponent : public ComponentBase {
    COMPONENT(UITextBaseComponent, ComponentBase)
public:
    Ref<Text> text();

protected:
    void onCreate() override { text(); }

private:
    Ref<Text> _text;
};

// A text that lives for a while and moves meanwhile.
class UI_TextBase_Floating : public UICachedComponent {
    COMPONENT(UI_TextBase_Floating, UICachedComponent)
public:
    virtual float liveTime() const { return 0; } // seconds
    virtual Ref<CanvasGroup> canvasGroup();      // on its object or above

protected:
    void onCreate() override;
    Ref<Text> _text; // on its object or below
    Ref<CanvasGroup> _canvasGroup;
};
