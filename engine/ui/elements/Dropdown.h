// Shows one word of several. A tap on its button opens the list of all; a press anywhere else closes it again.
#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/SceneEvent.h"

class Template;
class Text;

class Dropdown : public Component {
    COMPONENT(Dropdown, Component)
public:
    SceneEvent _onChange;

    int value() const { return _value; } // the number of the word, from 0
    void setValue(int value);
    void setOptions(std::vector<std::string> options); // the first one is chosen

private:
    void onFirstFrame() override;
    void onFrame() override;
    void onDisable() override { _list->setActive(false); }
    void toggle();

    std::vector<std::string> _options;
    int _value = 0;
    Ref<Text> _label;
    Ref<SceneObject> _list; // the entries stand in it while it is open
    Ref<Template> _entry;   // a button with a text
};
