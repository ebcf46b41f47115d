// A line that the player types.
#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/SceneEvent.h"
#include "engine/ui/pointer/PointerEvent.h"

class Text;

class TextInput : public Component, public PointerClickHandler {
    COMPONENT(TextInput, Component)
public:
    SceneEvent _onSubmit; // the Enter key
    SceneEvent _onChange; // another text, whoever wrote it

    const std::string& text() const { return _text; }
    void setText(std::string text);
    bool focused() const;

private:
    void onPointerClick(const PointerEvent&) override {} // a press alone makes it the selected element
    void onCreate() override { show(); }
    void onFrame() override;
    void show();

    std::string _text;
    std::string _placeholder;
    int _longest = 200; // letters
    Ref<Text> _label;
    bool caret = false;
};
