// Plays the moments of its scene, one after the other. Its template holds what they have in common: light, words, and a
// canvas that everything below it gives way to.
#pragma once
#include <deque>

#include "game/hub/moments/Moment.h"
#include "game/hub/moments/MomentEye.h"
#include "game/hub/moments/MomentFigure.h"
#include "game/hub/moments/MomentTouch.h"

class Canvas;
class MomentLight;
class Popup;
class Text;

class MomentKit : public Asset {
    ASSET(MomentKit, Asset)
private:
    friend class MomentStage;
    float _seconds = 2;
    float _stands = 0;     // seconds that it waits for him to come to rest; who runs on is celebrated as he runs
    bool _halts = false;   // lets go of the stick until it is over, and minds no short taps at first
    bool _atStall = false; // the thumb that brought him there may still be down, and doesn't steer
    bool _quiet = true;    // the rest of the screen fades, but the wallets that rewards fly to
    float _slow = 0;       // seconds at the beginning in which the world goes at a third of its pace
    MomentEye::Place _eye;
    std::string _gesture = "IsCheering"; // switched on in the player's animator
    bool _cheersAside = false;           // also when the eye goes round another place
    float _aside = 0;                    // degrees that he looks past the eye, for what is before his face
    float _back = 0;                     // seconds in which he shows what he wears there, before he turns round
    AssetRef _holds;                     // lifted over his head, at one size whatever it is
    int _throws = 0;                     // so often he throws it up, and spins round below it
    float _throwsFrom = 0.55f;           // seconds: when he begins to; until then one sees his face
    std::string _words;
    bool _isLow = false;                 // they lie at his feet, so that nothing hides what he lifts
    int _wordsAt = 240, _wordsAside = 0; // units from the top, and to the right of the middle
    int _wordsFrom = 250;                // milliseconds
    Color _light{1, 1, 1, 0};            // behind him
    Color _shade{0, 0, 0, 0};            // behind that light, for what is white itself
    std::map<int, std::string> _impacts; // by milliseconds
};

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
    struct Waiting {
        Ref<MomentKit> kit;
        MomentOptions options;
        Ref<Popup> window;        // that the player was reading
        float stood = 0, ran = 0; // seconds
        bool RunsOn() const { return ran > kit->_stands; }
        bool BeginsThere() const { return kit->_eye.there <= 0; }
        bool GoesOn() const { return BeginsThere() || kit->_eye.distance <= 0; } // from the one before it
    };

    void onAfterFrame() override;
    void onDestroy() override;
    bool IsCalm(Waiting& next, float dt);
    void Begin(Waiting next);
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

    std::deque<Waiting> _waiting;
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
