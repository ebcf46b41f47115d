// What was claimed or won, large, on its way out of its card or slice; a moment after it has landed it is gone.
#pragma once
#include "engine/ui/Sprite.h"

class Image;
class Text;

class RewardLeap : public Component {
    COMPONENT(RewardLeap, Component)
public:
    // From one place on the screen to the other.
    void Show(const Sprite& thing, const std::string& text, vec3 from, vec3 to, float size = 1);

private:
    Ref<Image> _thumbnail;
    Ref<Text> _txtAmount;
    float _height = 0.16f;                 // of the leap, as a part of the screen's
    float _duration = 0.45f, _stay = 0.8f; // seconds
};
