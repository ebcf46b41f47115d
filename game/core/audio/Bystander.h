// Somebody who plays along beside the player: he is heard softly, and only while he is one of the nearest three.
#pragma once
#include "engine/scene/Component.h"

class Bystander : public Component {
    COMPONENT(Bystander, Component)
public:
    // Of anybody, or of a part of him: 1 for who is no bystander, 0 for one who isn't heard at all.
    static float LoudnessOf(const SceneObject& somebody);

private:
    void onEnable() override;
    void onDisable() override;
    float Distance() const; // from the ears
};
