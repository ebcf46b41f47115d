// Plays the moments of its scene, one after the other. Its template holds what they have in common: light, words, and a
// canvas that everything below it gives way to.
#pragma once
#include <deque>

#include "game/hub/moments/MomentFigure.h"
#include "game/hub/moments/MomentTouch.h"
#include "game/hub/moments/NextMoment.h"

class Canvas;
class MomentLight;
class Text;

class MomentStage : public Component {
    COMPONENT(MomentStage, Component)
public:
    void Add(Ref<MomentKit> kit, MomentOptions options);
    void Say(const std::string& moment, const std::string& words);
    void End(const std::string& moment);
    bool IsBusy() const { return _kit || !_waiting.empty(); }
    bool IsLifting() const { return _kit && _figure.lifts(); }
    bool IsWatched() const { return _kit && !_isLeft; }
    bool HoldsEye() const { return !_waiting.empty() || (_kit && !IsComingBack()); }
    bool IsEyeAway() const; // from the player, who has called it back or has been left for something else

private:
    void onAfterFrame() override;
    void onDestroy() override;
    void Begin(NextMoment next);
    bool IsComingBack() const;
    bool IsOver() const;
    bool IsCutShort() const;
    void End();
    bool IsCalledBack() const;
    void Feel(float dt);
    void QuietScreen();
    void PlayImpacts(float before) const;
    void MoveEye(float dt);
    void ShowWords() const;
    float AtHisFeet(const Camera& eye) const;
    void ShowLight() const;
    void ShowThing();
    float Thrown() const;
    void Turn(float dt);
    float Heading() const;
    void Slow(bool isSlow);
    vec3 Middle() const;

    Ref<Canvas> _canvas;
    Ref<SceneObject> _cover; // keeps fingers from windows that nobody has seen yet
    Ref<Text> _words;
    Ref<MomentLight> _light;
    Ref<SceneObject> _held;

    std::deque<NextMoment> _waiting;
    Ref<MomentKit> _kit; // none between them
    MomentOptions _options;
    float _time = 0; // seconds
    float _said = 0; // at which its words have changed
    MomentFigure _figure;
    MomentEye _eye;
    float _way = 0;                           // of the eye: 0 to 1
    float _rest = 1;                          // how much is seen of the rest of the screen
    float _spoken = 0;                        // how much is seen of the words
    bool _isTouched = false, _isLeft = false; // the player wants his screen back; and his eye
    MomentTouch _touch;
    Ref<Popup> _window; // that he knows
};
