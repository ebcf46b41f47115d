/*
 * Feeds touches, text and keys to small screens and checks who hears of them. Listener and Pulled
 * append a word to the shared story for each event, so a test can compare a whole sequence, with
 * its order, as one string. took() hands that string over and empties it, which has to happen
 * before the next part of a test is judged. Other tests ask the elements themselves or UiProbe,
 * which tells whether a tap on an element would arrive and, if not, why.
 */
#include "engine/scene/Application.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Groups.h"
#include "engine/ui/Rect.h"
#include "engine/ui/UiProbe.h"
#include "engine/ui/elements/Button.h"
#include "engine/ui/elements/Joystick.h"
#include "engine/ui/elements/Text.h"
#include "engine/ui/elements/TextInput.h"
#include "tests/ui/UiTest.h"

namespace {
std::string story;

class Listener : public Component,
                 public PointerDownHandler,
                 public PointerUpHandler,
                 public PointerClickHandler,
                 public PointerEnterHandler,
                 public PointerExitHandler {
    COMPONENT(Listener, Component)
    void onPointerEnter(const PointerEvent&) override { story += "enter "; }
    void onPointerExit(const PointerEvent&) override { story += "exit "; }
    void onPointerDown(const PointerEvent&) override { story += "down "; }
    // A press ends here either way; cancelled tells a touch that was taken away from a finger that
    // was lifted.
    void onPointerUp(const PointerEvent& event) override { story += event.cancelled ? "cancelled " : "up "; }
    void onPointerClick(const PointerEvent&) override { story += "click "; }
};
DESCRIBE(Listener) {}

class Pulled : public Component, public DragHandler {
    COMPONENT(Pulled, Component)
    void onDragBegin(const PointerEvent&) override { story += "begin "; }
    void onDrag(const PointerEvent& event) override { story += format("{0:0},{1:0} ", event.moved.x, event.moved.y); }
    void onDragEnd(const PointerEvent&) override { story += "end "; }
};
DESCRIBE(Pulled) {}

std::string took() { return std::exchange(story, {}); }
const vec2 middle{960, 540};
} // namespace

TEST_F(UiTest, TheTopmostElementGetsTheTouch) {
    show("/Below: { Rect: { size: 300 }, Shape: {}, Listener: {}, /Label: { Image: { sprite: coin } } }\n"
         "/Above: { active: false, Rect: { size: 100 }, Shape: {} }");
    touch(middle);
    // The finger lies on Label, which listens to nothing itself, so its parent gets the events.
    EXPECT_EQ(took(), "enter down ");
    touch(middle + vec2(90, 0)); // no one here is dragged, so it is still a click
    touch(middle + vec2(90, 0), false);
    EXPECT_EQ(took(), "up click exit ");
    // 200 is beyond the half width of 150: the finger leaves, and lifting it there is no click.
    touch(middle), touch(middle + vec2(200, 0)), touch(middle + vec2(200, 0), false);
    EXPECT_EQ(took(), "enter down exit up ");
    Ref<SceneObject> above = screen->find("Above");
    above->setActive(true);
    frame();
    tap(middle);
    EXPECT_EQ(took(), "");
    above->setLocalScale(vec3(0)); // shrunk to nothing, it covers nothing
    frame();
    tap(middle);
    EXPECT_EQ(took(), "enter down up click exit ");
}

TEST_F(UiTest, APressEndsWhenItsHolderIsHiddenDisabledOrPaused) {
    const char* content = "/Held: { Rect: { size: 300 }, Shape: {}, Button: {}, Listener: {} }";
    // Each of these takes the held button away in another manner, and the listener has to hear of
    // it as cancelled.
    std::function<void(SceneObject&)> ways[] = {
        [](SceneObject& held) { held.setActive(false); },
        [](SceneObject& held) { held.get<Button>()->setInteractable(false); },
        [](SceneObject& held) { held.add<CanvasGroup>()->setInteractable(false); },
        [](SceneObject& held) { World::destroyNow(held.get<Button>()), held.get<Listener>()->setEnabled(false); },
        [](SceneObject&) { Input::releaseAll(); },
    };
    for (auto& way : ways) {
        show(content);
        touch(middle);
        took();
        way(*screen->find("Held"));
        frame(), frame();
        touch(middle, false);
        EXPECT_NE(took().find("cancelled"), std::string::npos) << &way - ways;
        EXPECT_EQ(story.find("click"), std::string::npos);
        World::destroyNow(screen);
        // Drops what the destroyed screen may still have told, so that the next round starts
        // empty.
        took();
    }
}

TEST_F(UiTest, AFingerWhoseTouchWasCancelledHasToBeLifted) {
    show("/Held: { Rect: { size: 300 }, Shape: {}, Listener: {} }");
    touch(middle);
    Input::releaseAll();
    frame();
    took();
    // The finger still rests on the glass, but neither moving nor lifting it may begin a new
    // press.
    Input::feedMove(1, middle + vec2(5, 0));
    frame();
    touch(middle, false);
    EXPECT_EQ(took(), "");
    tap(middle);
    EXPECT_EQ(took(), "enter down up click exit ");
}

TEST_F(UiTest, AButtonThatMovesAwayUnderTheFingerIsTapped) {
    show("/Close: { Rect: { size: 100 }, Shape: {}, Listener: {} }\n"
         "/Window: { active: false, Rect: { size: [1900, 900] }, Shape: {} }");
    // The finger rests while Close moves 300 and 200 away. Lifting it still counts as a click on
    // Close, unless Window has come to cover it.
    for (bool isCovered : {false, true}) {
        touch(middle + vec2(30, 20));
        screen->find("Close")->get<Rect>()->setAnchoredPosition({300, 200});
        screen->find("Window")->setActive(isCovered);
        frame();
        touch(middle + vec2(30, 20), false);
        EXPECT_EQ(took().find("click") == std::string::npos, isCovered);
        screen->find("Close")->get<Rect>()->setAnchoredPosition(vec2(0));
        frame();
    }
}

TEST_F(UiTest, TwoFingersOnOneButtonAreOneClick) {
    show("/Buy: { extends: ui/button }");
    int clicks = 0;
    screen->find("Buy")->get<Button>()->_onClick.add([&] { clicks++; });
    for (bool down : {true, false}) {
        // Both fingers land in one frame and lift in the next, so the two lifts are handled
        // together and must still give a single click.
        for (int finger : {1, 2}) Input::feedTouch(finger, middle, down);
        frame();
    }
    EXPECT_EQ(clicks, 1);
}

TEST_F(UiTest, NobodyClicksWhatHasJustBeenCovered) {
    show("/Left: { extends: ui/button, Rect.at: [-400, 0] }, /Right: { extends: ui/button, Rect.at: [400, 0] }\n"
         "/Window: { active: false, Rect: { size: [1900, 900] }, Shape: {} }");
    int clicks = 0;
    for (const char* name : {"Left", "Right"})
        screen->find(name)->get<Button>()->_onClick.add([&] { clicks++, screen->find("Window")->setActive(true); });
    // Both buttons are let go in the same frame. The first click opens Window, so for the second
    // one it has to count what lies on top now, not what lay there when the frame began.
    for (bool down : {true, false}) {
        for (int finger : {1, 2}) Input::feedTouch(finger, middle + vec2(finger == 1 ? -400 : 400, 0), down);
        frame();
    }
    EXPECT_EQ(clicks, 1);
}

TEST_F(UiTest, ASecondTapNeverHitsWhatHasTakenThePlaceOfAButton) {
    show("/Price: { extends: ui/button }, /Go: { extends: ui/button, active: false }\n"
         "/Beside: { extends: ui/button, active: false, Rect.at: [600, 0] }");
    std::string pressed;
    // name is copied into the handler, because the loop variable is gone by the time of a tap.
    for (const char* name : {"Price", "Go", "Beside"})
        screen->find(name)->get<Button>()->_onClick.add([&, name] {
            pressed += name;
            screen->find("Price")->setActive(false);
            for (const char* next : {"Go", "Beside"}) screen->find(next)->setActive(true);
        });
    // The first tap hides Price and puts Go in the same place; the second comes too soon after it
    // to be meant for Go. Half a second later a tap there counts.
    tap(middle), tap(middle);
    EXPECT_EQ(pressed, "Price");
    tap(middle + vec2(600, 0)); // who aims at something else means it
    EXPECT_EQ(pressed, "PriceBeside");
    run(0.5), tap(middle);
    EXPECT_EQ(pressed, "PriceBesideGo");
}

TEST_F(UiTest, GroupsHoldForTheCanvasesInThem) {
    show("/Group: { CanvasGroup: { alpha: 0.5 }, /Inner: { Canvas: { order: 5 }, Rect: { at: [100, 0], size: 200 }\n"
         "    /Buy: { extends: ui/button } } }\n"
         "/Front: { Rect: { size: 900 }, Shape: {} }");
    Ref<SceneObject> group = screen->find("Group"), inner = group->find("Inner"), buy = inner->find("Buy");
    UiProbe::Answer answer = UiProbe::reach(buy);
    EXPECT_EQ(answer.reach, UiProbe::Reach::Fine); // over what only its own canvas lies below
    EXPECT_EQ(answer.pixel, middle + vec2(100, 0));
    // The alpha of 0.5 comes from Group, outside of the inner canvas, and reaches its items all
    // the same.
    EXPECT_EQ(inner->get<Canvas>()->items()[0].spot.alpha, 0.5f);
    group->get<CanvasGroup>()->setBlocksTouches(false);
    frame();
    // Touches now pass through Buy and land on Front, so Buy counts as covered.
    EXPECT_EQ(UiProbe::reach(buy).reach, UiProbe::Reach::Covered);
}

TEST_F(UiTest, ADragTakesTheTouchFromTheButtonInIt) {
    show("/List: { Rect: { size: 600 }, Shape: {}, Pulled: {}, /Line: { Rect: { size: 300 }, Shape: {}, Listener: {} } "
         "}");
    // 9 pixels are still a press, 20 are a drag. The listener loses its touch before the drag
    // begins, the first step counts the full 20 from the press, and the next one only what was
    // added: (5, 10).
    touch(middle), touch(middle + vec2(0, 9));
    EXPECT_EQ(took(), "enter down ");
    touch(middle + vec2(0, 20)), touch(middle + vec2(5, 30)), touch(middle + vec2(5, 30), false);
    EXPECT_EQ(took(), "cancelled begin 0,20 5,10 end exit ");
}

TEST_F(UiTest, ButtonsCallTheirListenersUnlessDisabled) {
    show("/Buy: { extends: ui/button, Button.onClick: /Fox.setActive(true) }\n/Fox: { active: false, Rect: { size: 10 "
         "} }");
    Ref<Button> button = screen->find("Buy")->get<Button>();
    Ref<SceneObject> fox = screen->find("Fox");
    button->setInteractable(false);
    tap(middle);
    EXPECT_FALSE(fox->active());
    button->setInteractable(true);
    // At 40 high the button ends 20 from the middle, but it takes touches a little beyond that: 45
    // still hits, 50 doesn't.
    button->get<Rect>()->setSizeDelta({300, 40});
    frame();
    tap(middle + vec2(0, 50)); // beside it even for a thumb
    EXPECT_FALSE(fox->active());
    float labelHeight = UiProbe::reach(screen->find("Buy/Face/Label")).pixel.y;
    touch(middle + vec2(0, 45));
    EXPECT_EQ(button->state(), ButtonState::Pressed);
    for (int i = 0; i < 100; i++) frame(); // after however long a hold
    // Its label sinks with it.
    EXPECT_LT(UiProbe::reach(screen->find("Buy/Face/Label")).pixel.y, labelHeight - 5);
    touch(middle, false);
    EXPECT_TRUE(fox->active());
    EXPECT_EQ(button->state(), ButtonState::Selected);
}

TEST_F(UiTest, ProbeTellsWhyATapWouldFail) {
    show("/Buy: { extends: ui/button, /Face/Label.Text.text: \"Buy <color=#FF0000>now</color>\" }\n"
         "/Far: { extends: ui/button, Rect: { anchor: TopLeft, at: [-2000, 0] } }\n"
         "/Words: { Rect: { at: [0, 400], size: 50 }, Text: { text: Hello } }\n"
         "/Dim: { active: false, extends: ui/dim }");
    Ref<SceneObject> buy = screen->find("Buy");
    auto reach = [&](const char* name) { return UiProbe::reach(screen->find(name)).text(); };
    // The search sees the words without their colour tags.
    EXPECT_EQ(UiProbe::findText("Buy now"), buy->find("Face/Label"));
    EXPECT_EQ(reach("Buy/Face/Label"), "/screen/Buy/Face/Label can be tapped");
    EXPECT_EQ(UiProbe::reach(buy).pixel, middle);
    EXPECT_EQ(reach("Far"), "/screen/Far lies outside of the screen or of its list");
    EXPECT_EQ(reach("Words"), "/screen/Words doesn't react to taps");
    EXPECT_EQ(reach("Nothing"), "there is no such element");
    EXPECT_EQ(reach("Dim"), "/screen/Dim is hidden, because /screen/Dim is switched off");
    buy->get<Button>()->setInteractable(false);
    EXPECT_EQ(reach("Buy"), "/screen/Buy is disabled");
    // Buy is still disabled here, and yet the cover is the reason that gets named.
    screen->find("Dim")->setActive(true);
    frame();
    EXPECT_EQ(reach("Buy"), "/screen/Buy is covered by /screen/Dim");
}

TEST_F(UiTest, TheStickFollowsItsFingerAndLetsGo) {
    show("/Stick: { extends: ui/joystick, Rect: { anchor: Center, at: 0 } }");
    Ref<Joystick> stick = screen->find("Stick")->get<Joystick>();
    std::string dragged;
    stick->draggingChanged.add([&](bool dragging) { dragged += dragging ? "on " : "off "; });
    // 45 pixels give 0.5, so the stick is at its full at 90; 700 is cut to length 1.
    touch(middle), touch(middle + vec2(45, 0));
    EXPECT_EQ(stick->direction(), vec2(0.5f, 0));
    touch(middle + vec2(0, 700));
    EXPECT_EQ(stick->direction(), vec2(0, 1));
    stick->reset();
    frame();
    EXPECT_EQ(stick->direction(), vec2(0));
    // reset has already reported the end, so lifting the finger adds no second off.
    touch(middle, false);
    EXPECT_EQ(dragged, "on off ");
}

TEST_F(UiTest, TheNewestFingerHasTheStick) {
    show("/Stick: { extends: ui/joystick, Rect: { anchor: Center, at: 0 } }");
    Ref<Joystick> stick = screen->find("Stick")->get<Joystick>();
    touch(middle + vec2(45, 0));
    // The second finger takes the stick over, and its press alone sets the direction, measured
    // from the middle of the stick; what the first one does afterwards doesn't count.
    touch(middle - vec2(45, 0), true, 2);
    touch(middle + vec2(0, 45));
    EXPECT_EQ(stick->direction(), vec2(-0.5f, 0));
    touch(middle, false, 2);
    touch(middle + vec2(45, 0));
    EXPECT_EQ(stick->direction(), vec2(0)) << "the older one doesn't come back";
    touch(middle, false);
    touch(middle + vec2(45, 0));
    EXPECT_EQ(stick->direction(), vec2(0.5f, 0));

    // After reset the finger that is still down has no effect until takeUp gives it the stick
    // again, and takeUp finds nothing once that finger is lifted.
    stick->reset();
    touch(middle + vec2(45, 0));
    EXPECT_EQ(stick->direction(), vec2(0)) << "under a finger, too";
    stick->takeUp();
    touch(middle + vec2(45, 0));
    EXPECT_EQ(stick->direction(), vec2(0.5f, 0));
    stick->reset();
    touch(middle, false);
    stick->takeUp();
    EXPECT_FALSE(stick->dragging()) << "it was lifted meanwhile";
}

TEST_F(UiTest, AThumbThatStaysWhileTheStickIsHiddenGoesOn) {
    show("/Stick: { extends: ui/joystick, Rect: { anchor: Center, at: 0 } }");
    const Ref<Joystick> stick = screen->find("Stick")->get<Joystick>();
    const vec2 ahead = middle + vec2(0, 700);
    const auto hide = [&](bool isHidden) {
        screen->find("Stick")->setActive(!isHidden);
        frame();
    };
    touch(middle), touch(ahead);
    hide(true);
    EXPECT_EQ(stick->direction(), vec2(0));
    // The thumb stayed on the screen, so the stick has its direction back without a new touch or
    // move.
    hide(false);
    EXPECT_EQ(stick->direction(), vec2(0, 1));
    touch(ahead, false), frame();
    EXPECT_EQ(stick->direction(), vec2(0));

    touch(middle), touch(ahead);
    hide(true);
    // Lifted and set down again while the stick is hidden: a touch that didn't begin on the stick
    // can't steer it, even in the same place.
    touch(ahead, false), touch(ahead);
    hide(false);
    EXPECT_EQ(stick->direction(), vec2(0)) << "it was lifted, and touches something else";
}

TEST_F(UiTest, LinesAreTypedIntoTheFieldThatWasTouched) {
    show("/Name: { Rect: { size: [300, 60] }, Shape: {}, TextInput: { placeholder: \"Your name\", longest: 4, label: "
         "/Name/Text,\n"
         "    onSubmit: /Done.setActive(true) }, /Text: { Text: {} } }\n"
         "/Done: { active: false }");
    Ref<TextInput> input = screen->find("Name")->get<TextInput>();
    Ref<Text> label = screen->find("Name/Text")->get<Text>();
    EXPECT_EQ(label->text(), "Your name");
    Input::feedText("x");
    frame();
    EXPECT_EQ(input->text(), ""); // nobody asked for it
    tap(middle);
    // Five letters for a field of four, so the last is dropped. The limit counts letters and not
    // bytes, as the e with two dots takes two bytes in UTF-8, and the second Backspace below
    // likewise removes it whole.
    Input::feedText("Zo\u00ebys");
    frame();
    EXPECT_EQ(input->text(), "Zo\u00eby");
    for (Key key : {Key::Backspace, Key::Backspace, Key::Enter}) {
        Input::feedKey(key, true);
        frame();
        Input::feedKey(key, false);
        frame();
    }
    EXPECT_EQ(input->text(), "Zo");
    EXPECT_TRUE(screen->find("Done")->active());
}
