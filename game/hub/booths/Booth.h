// A little theatre in the yard, on which somebody plays his minigame in miniature. Its animators know the triggers
// "Act" and "Cheer"; what is heard and flies about is told by their clips, through Burst.
#pragma once
#include "engine/scene/Component.h"

class Lamp;

class Booth : public Component {
    COMPONENT(Booth, Component)
public:
    void Act();   // his whole piece
    void Press(); // under a finger it gives way, and its keeper cheers
    // Of a minigame that is still to come the curtain is down.
    void SetOpen(bool isOpen);
    void SetLamp(float light);
    vec3 Stage() const; // the middle of what is to be seen

    void Burst(const std::string& impact); // at the place of what is played with

private:
    void Tell(std::string_view trigger);

    Ref<SceneObject> _stage, _curtain;
    Ref<SceneObject> _prop; // what the keeper plays with
    Ref<Lamp> _lamp;
};
