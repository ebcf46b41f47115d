/*
 * Puts fingers on buttons and checks what they set off, and when: through an overlay, on a switch
 * that makes sounds, and in an offer whose refusal appears late. Touches are given as points on
 * the screen, and handlers added by the tests write down or count what reaches them.
 */
#include "engine/ui/elements/Button.h"
#include "game/core/audio/AudioConfig.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/audio/AudioScript.h"
#include "game/core/popups/Popup.h"
#include "game/core/popups/PopupManager.h"
#include "game/core/widgets/UIPointerEvents.h"
#include "game/hub/ads/AdsExtras.h"
#include "game/hub/scenes/UI_PassThroughPointer.h"
#include "tests/ui/UiTest.h"

namespace {
using ButtonsTest = UiTest;

TEST_F(ButtonsTest, TouchesGoThroughAnOverlay) {
    show(R"(
        /Left: { Rect: { anchor: Left, size: 400 }, TouchArea: {}, Button: {} }
        /Right: { Rect: { anchor: Right, size: 400 }, TouchArea: {}, Button: {} }
        /Overlay: { Rect: { anchor: Fill, size: 0 }, TouchArea: {}, UI_PassThroughPointer: {}, /Part: { TouchArea: {} } }
    )");
    std::string clicked;
    for (const char* name : {"Left", "Right"})
        screen->find(name)->get<Button>()->_onClick.add([&clicked, name] { clicked += name[0]; });
    // Left takes the first 400 of the width and Right the last 400, so the third point meets
    // nothing but the overlay.
    vec2 left(100, 540), right(1820, 540), nothing(960, 100);
    tap(left);
    tap(right);
    tap(nothing);
    EXPECT_EQ(clicked, "LR");
    for (const char* name : {"Left", "Right"})
        screen->find(name)->add<UIPointerClick>()->eventUp.add([&] { clicked += '.'; });
    // The finger goes from Left to Right before it is lifted. Each side adds a dot, but no letter,
    // because a click has to begin and end on the same button.
    touch(left);
    touch(right);
    touch(right, false);
    EXPECT_EQ(clicked, "LR.."); // released somewhere else: both hear of it, and that is no click
    touch(left);
    Input::releaseAll();
    frame();
    EXPECT_EQ(clicked, "LR..."); // it lets go, and that is no click
}

TEST_F(ButtonsTest, FingersHearAtOnceWhichWayASwitchGoes) {
    SceneObject::create("AudioManager")->add<AudioManager>();
    show("/Switch: { extends: ui/toggle }");
    auto heard = [](const std::string& sound) {
        return std::ranges::any_of(World::findAll<AudioScript>(), [&](const Ref<AudioScript>& player) {
            return player->config() && player->config()->clip()->name() == "sounds/" + sound;
        });
    };
    const vec2 middle = Interface::screenSize() * 0.5f;
    touch(middle);
    // Heard while the finger is still down. The switch is on, so this touch will turn it off, and
    // the sound already says so.
    EXPECT_TRUE(heard("toggle_off") && !heard("toggle_on"));
    touch(middle, false);
    // With this hidden the switch stands at off, and the next touch leads to on. The earlier sound
    // isn't ruled out below, since its player may still be there.
    screen->find("Switch/On")->setActive(false);
    touch(middle);
    EXPECT_TRUE(heard("toggle_on"));
}

TEST_F(ButtonsTest, TheWayOutOfAnOfferComesLater) {
    show("/Popups: { Rect: { anchor: Fill, size: 0 }, PopupRootSetter: {} }");
    Ref<Popup> popup = PopupManager::Create(Template::fromText("offer", R"(
        Popup: { openDuration: 0.2 }
        /No: { TouchArea: {}, Button: {}, UIButtonNoThank: {} }
    )"));
    Ref<SceneObject> no = popup->find("No");
    int refused = 0;
    no->get<UIButtonNoThank>()->ActionOnClick.add([&] { refused++; });
    // 65 steps make 0.65 seconds: the popup needs only 0.2 to open, yet the button can't be seen.
    // After 1 second in all it has its full size.
    for (int i = 0; i < 65; i++) frame(0.01);
    EXPECT_EQ(no->localScale().x, 0);
    for (int i = 0; i < 35; i++) frame(0.01);
    EXPECT_EQ(no->localScale().x, 1);
    // Of two quick taps only the first may refuse; by the end the popup has closed as well.
    tap(Interface::screenSize() * 0.5f);
    tap(Interface::screenSize() * 0.5f);
    for (int i = 0; i < 30; i++) frame(0.01);
    EXPECT_EQ(refused, 1);
    EXPECT_EQ(PopupManager::Count(), 0);
}
} // namespace
