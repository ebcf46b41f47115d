// A few words over somebody's head.
#pragma once
#include "engine/tween/Tween.h"
#include "engine/ui/elements/Text.h"

class SpeechBubble : public Component {
    COMPONENT(SpeechBubble, Component)
public:
    void Say(const std::string& words);

private:
    void onCreate() override { object().setActive(false); }

    Ref<Text> _words;
    float _seconds = 3; // that they are seen
    Tween life;
};
