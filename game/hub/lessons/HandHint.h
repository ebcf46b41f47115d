// Lies in a button and taps it, or in a stick and pushes it, for newcomers who do nothing because they don't know what
// to do. Their first press or push ends it for good. One hand shows at a time: that with the least patience.
//
//   /Chew/Hint: { extends: hub/lessons/hand, HandHint.lesson: chew }
#pragma once
#include "engine/scene/Component.h"

class Button;
class Joystick;
class Popup;

class HandHint : public Component {
    COMPONENT(HandHint, Component)
public:
    void Learned();                  // also when the player has found another way
    void Show() { ShowWhile(true); } // from now on, where its object was switched off until there is something to do
    void ShowWhile(bool isUseful);
    void RemindSoon();                         // there is something new to do with what he has learned
    void CallAtOnce() { _callsAtOnce = true; } // until he follows, and before anything else leads him
    static bool IsAnyPointing();
    static bool IsAnyPointingToIdler(); // not while he is on his way, nor to a stick to follow arrows by

    // Once: until he has learned it; it shows how to do what he is about. AfterArrows: so, too, but elsewhere than they
    // lead him. AsReminder: also later, when he does nothing for long. EachTime: what it shows is new to him each time.
    NESTED_ENUM(Comes, Once, AfterArrows, AsReminder, EachTime)

protected:
    void onFirstFrame() override;
    virtual bool IsTime() const { return true; } // for it, besides all that it waits for anyway
    virtual float Patience() const { return _callsAtOnce ? -1 : _patience; } // seconds without a touch
    bool IsPointing() const { return _hand->active(); }
    bool IsLearned() const;

private:
    void onFrame() override;
    void onDisable() override;
    // Nobody follows two: hands and arrows call in this order, and of two hands the one with less patience.
    enum class Turn { BeforeArrows, WithArrows, AfterArrows };
    Turn ItsTurn() const;
    bool IsNext() const;                                      // nothing else comes first
    bool IsInWindow() const { return _isInWindow || _popup; } // else windows hide it
    void Rest();
    void ScrollHere();
    std::string Key() const { return "Learned_" + _lesson; }

    std::string _lesson; // remembered by this name
    Comes _comes = Comes::Once;
    Ref<SceneObject> _hand;
    float _patience = 3.5f; // seconds without a touch; below 0 it comes at once, whatever else a finger does
    float _forgotten = 7;   // the same for who has learned it, as a reminder
    float _idle = 0;
    Ref<Button> _button; // one of them, or none: then others tell when it is Learned
    Ref<Joystick> _stick;
    bool _isReminder = false; // he has learned it
    bool _callsAtOnce = false;
    bool _isInSight = false; // the list that it lies in has gone there
    Ref<Popup> _popup;
    bool _isInWindow = false; // one that is no Popup; or over all windows
};
