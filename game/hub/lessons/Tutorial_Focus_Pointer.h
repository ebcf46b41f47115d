// Shows newcomers one thing: the screen gets dark but for that place, and a hand or some words say what to do there.
//
//   Tutorial_Focus_Pointer::Focus({.focusType = FocusType::ScreenTarget, .uiTarget = _buy, .showHand = true});
//   Tutorial_Focus_Message::Focus(_bar, "Collect cups to unlock new worlds.", ...);
#pragma once
#include "engine/base/Plane.h"
#include "engine/scene/AssetRef.h"
#include "engine/scene/Component.h"
#include "engine/tween/Tween.h"

class Button;
class Rect;
class Shape;
class Text;

enum class FocusType { Screen, World, ScreenTarget };  // a point on the overlay, one in the world, or an element
enum class MessageAnchor { Top, Bottom, Left, Right }; // of the lit place; where there is no room, the other side

struct TutorialFocusOptions {
    FocusType focusType = FocusType::Screen;
    vec3 point{0};
    Ref<Rect> uiTarget;
    std::string message;
    AssetRef picture;   // over the words, for who can't read them
    vec2 extendSize{0}; // how much larger than its target the lit place is; its whole size at a point
    vec2 offsetPosition{0}, messageOffset{0};
    MessageAnchor anchor = MessageAnchor::Top;
    bool showMessage = false; // when there is one
    bool showHand = false;
    vec2 handOffset{0};
    bool dismissOnClickFocusBox = false; // the touch ends it; otherwise it goes on to the target
    bool dismissOnClickOutside = false;
    bool isTip = false;                // all round it stays bright, and can be used
    std::function<void()> onCompleted; // the player has done it
};

// News over the StaticBus: the screen lies round its target, or no longer.
struct Event_MRV_Tutorial_Focus_Start {};
struct Event_MRV_Tutorial_Focus_End {};

class Tutorial_Focus_Pointer : public Component {
    COMPONENT(Tutorial_Focus_Pointer, Component)
public:
    // A new one takes the place of the one that is shown, which is then never completed.
    static void Focus(TutorialFocusOptions options);
    // Words about an element, or a place. A touch anywhere ends it.
    static void Focus(Ref<Rect> target, std::string_view message, std::function<void()> onFocusCompleted,
                      float extendX = 0, float extendY = 0, MessageAnchor anchor = MessageAnchor::Top);
    static void StopFocus(bool isCompleted);
    static bool IsFocusing() { return _INS && _INS->_isFocusing; }
    static bool IsCalling() {
        return IsFocusing() && (!_INS->_options.isTip || _INS->_options.showHand);
    } // not a mere tip
    // All round it, so that nobody could see where he runs.
    static bool IsDark() { return IsFocusing() && !_INS->_options.isTip && !_INS->_isWaiting; }

    void SetBlockTargetActive(bool active);    // a touch of the lit place ends it; otherwise it goes on to the target
    void SetBlockTargetInteractable(bool can); // from now on
    void SetCloseOnClick(bool closes);         // the same all round it
    void SetButtonsInteractable(bool can);     // both
    void OnAnyButtonClicked() { Stop(true); }
    static vec2 WorldToCanvasPosition(const Rect& canvas, vec3 point); // as the player's eye sees it

    // Given, and not called by the game yet
    static void Focus(FocusType focusType, vec3 point, vec2 focusSize, std::string_view message,
                      std::function<void()> onFocusCompleted, float extendX = 0, float extendY = 0); // about a place

private:
    void onCreate() override;
    void onAfterFrame() override;
    void onQuit() override { StopFocus(false); } // the next start shows it again
    void onDestroy() override;
    void Construct();
    void Open(); // onto its target
    void Stop(bool isCompleted);
    void ShowMessage();
    bool GoesOn() const;    // past a tip
    bool IsCovered() const; // by a popup or a great moment; a tip by a toast, too
    Box Lit() const;        // the lit place on the overlay
    void PlaceMessage(const Box& lit);
    void PlaceHand(const Box& lit);
    bool IsOnlyRead() const; // words that any touch ends

    inline static Ref<Tutorial_Focus_Pointer> _INS; // made on first use in each scene

    Ref<Rect> _focusTransform; // the lit place
    Ref<Shape> _dark;          // all round it
    Ref<Button> _btnBlockTargetClick;
    std::vector<Ref<Button>> _btnCloses; // all round it
    Ref<Text> _textMessage;
    Ref<Rect> _messageBox;
    Ref<Rect> _picture; // in the box; holds the one that is shown
    Ref<Rect> _hand;
    float _offsetValue = 100; // how much larger it begins, on each side
    float _duration = 0.3f;   // seconds until it lies round its target
    Ease _ease = Ease::OutSine;

    TutorialFocusOptions _options;
    bool _isFocusing = false, _isWaiting = false;
    bool _isBusy = false; // he still runs, or holds a button: in the dark he would go on, and be helpless
    float _opening = 0;   // from 1 to 0
    float _seen = 0;      // seconds
    Tween _tween;
};

using Tutorial_Focus_Message = Tutorial_Focus_Pointer; // for its words
