// Takes the eye somewhere, lets it look, and brings it back.
#pragma once
#include "engine/scene/Component.h"
#include "engine/tween/Tween.h"

class CameraTutorial : public Component {
    COMPONENT(CameraTutorial, Component)
public:
    Tween Play(Ref<SceneObject> target) { return Play(target->position(), target->euler()); }
    Tween Play(vec3 position, vec3 rotation); // degrees
    // There it stays.
    Tween PlayEnd() { return PlayEnd(_endCamPosition->position(), _endCamPosition->euler()); }
    Tween PlayEnd(vec3 position, vec3 rotation);

private:
    void Hide(bool hidden);

    Ref<SceneObject> _camera;
    Ref<SceneObject> _objDeactiveWhenPlay;
    Ref<SceneObject> _endCamPosition;
    float _inDuration = 2, _stopDuration = 1, _outDuration = 1; // seconds
    Ease _inEase = Ease::OutSine, _outEase = Ease::OutSine;
    Tween _sequence;
};
