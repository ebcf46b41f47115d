// Lessons that name themselves in content, and one that shows a place by going there.
#pragma once
#include "engine/scene/Asset.h"
#include "engine/scene/Component.h"
#include "engine/tween/Tween.h"
#include "game/tower/lessons/TutorialBase.h"

class Tutorial_Config : public Asset {
    ASSET(Tutorial_Config, Asset)
public:
    int ID() const { return _ID; }
    Tutorial_Type Type() const { return _type; }

private:
    int _ID = 0;
    Tutorial_Type _type = Tutorial_Type::Climb;
};

// The hatching itself shows it.
class Tutorial_HatchSecondTimes : public TutorialBase {
    COMPONENT(Tutorial_HatchSecondTimes, TutorialBase)
    Tutorial_Type Type() const override { return Tutorial_Type::HatchSecondTimes; }
};

// Takes the eye somewhere, lets it look, and brings it back.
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
