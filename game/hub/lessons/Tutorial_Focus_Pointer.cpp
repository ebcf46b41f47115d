/*
 * Darkens the screen round one lit place and keeps words, a picture and a hand beside it until the
 * player reacts. Focus stores its options in the one shared instance, and Construct sets up what
 * stays fixed and starts the opening. From then on onAfterFrame does the work: it ends a lesson
 * whose target has gone, hides it while something covers it, and places box and hand anew from the
 * options and _opening. The endings meet in Stop, which posts the end event before it tells the
 * caller.
 */
#include "game/hub/lessons/Tutorial_Focus_Pointer.h"

#include "engine/base/Clock.h"
#include "engine/base/StaticBus.h"
#include "engine/input/Input.h"
#include "engine/render/world/Camera.h"
#include "engine/ui/Groups.h"
#include "engine/ui/Rect.h"
#include "engine/ui/UiTweens.h"
#include "engine/ui/elements/Button.h"
#include "engine/ui/elements/Shape.h"
#include "engine/ui/elements/Text.h"
#include "game/core/popups/Popup.h"
#include "game/core/popups/PopupManager.h"
#include "game/core/ui/UINotificationText.h"
#include "game/core/widgets/Backdrop.h"
#include "game/hub/moments/Moment.h"
#include "game/hub/overlay/UI_Overlay.h"
#include "game/hub/shared/FactoryPrototype.h"

DESCRIBE(Tutorial_Focus_Pointer) {
    NEEDED(_focusTransform, _dark, _btnBlockTargetClick, _btnCloses, _textMessage, _messageBox, _picture, _hand)
    FIELDS(_offsetValue, _duration, _ease)
    OPERATIONS(SetBlockTargetActive, SetCloseOnClick, SetBlockTargetInteractable, SetButtonsInteractable,
               OnAnyButtonClicked)
    d.also("_messageText", "_textMessage");
    d.ignored("buttonLeft", "buttonRight", "buttonTop", "buttonDown"); // the dark round the hole is one
}
ALIASES(Tutorial_Focus_Message)

void Tutorial_Focus_Pointer::Focus(TutorialFocusOptions options) {
    Ref<SceneObject> root = UI_Overlay::FocusRoot();
    // Without a root nothing is shown, and onCompleted isn't called either.
    if (!root) return;
    if (!_INS) _INS = World::instantiate(FactoryPrototype::TutorialFocusPointer(), root)->get<Tutorial_Focus_Pointer>();
    if (!_INS) return;
    _INS->_options = std::move(options);
    _INS->Construct();
}
void Tutorial_Focus_Pointer::StopFocus(bool isCompleted) {
    if (IsFocusing()) _INS->Stop(isCompleted);
}

void Tutorial_Focus_Pointer::onCreate() {
    _btnBlockTargetClick->_onClick.add(this, &Self::OnAnyButtonClicked);
    for (const Ref<Button>& button : _btnCloses) button->_onClick.add(this, &Self::OnAnyButtonClicked);
}

void Tutorial_Focus_Pointer::Construct() {
    _isFocusing = true;
    _seen = 0;
    // Cleared here once, so that the later tests for an empty message needn't ask for showMessage
    // too.
    if (!_options.showMessage) _options.message.clear();
    ShowMessage();
    // A window is dark all round already, and shows what its button is for; drawn lessons catch the eye by themselves.
    const bool isInWindow = _options.uiTarget && _options.uiTarget->object().getAbove<Popup>();
    _dark->setAlpha(_options.isTip ? 0 : isInWindow ? 0.12f : !_options.picture.empty() ? 0.4f : 1);
    // Round a tip these buttons are off and touches reach the game, so GoesOn has to watch for the
    // touch that ends it.
    for (const Ref<Button>& button : _btnCloses) button->object().setActive(!_options.isTip);
    SetBlockTargetActive(_options.dismissOnClickFocusBox);
    object().setActive(true);
    Open();
    // Places everything at once instead of a frame later; it may already end the lesson if the
    // target isn't active.
    onAfterFrame();
}

void Tutorial_Focus_Pointer::ShowMessage() {
    _messageBox->object().setActive(!_options.message.empty());
    _textMessage->setText(_options.message);
    while (_picture->object().childCount()) World::destroyNow(_picture->object().child(0));
    const bool isDrawn = !_options.picture.empty();
    if (isDrawn) World::instantiate(Template::load(_options.picture.address), &_picture->object());
    // The box changes its height only when the picture comes or goes. With a picture 200 high, a
    // box of 300 grows to 500, stays so for a second drawn lesson, and shrinks back to 300 for one
    // without. So the old active state must be read before it is set below.
    if (isDrawn != _picture->object().activeSelf()) {
        const vec2 room(0, isDrawn ? _picture->size().y : -_picture->size().y);
        _messageBox->setSizeDelta(_messageBox->sizeDelta() + room);
    }
    _picture->object().setActive(isDrawn);
}

void Tutorial_Focus_Pointer::Open() {
    SetButtonsInteractable(false); // nobody ends it by a touch that was meant for something else
    _tween.kill();
    _opening = 1;
    _tween = tween(numberTo(this, 1, 0, _duration, [this](float part) { _opening = part; }).ease(_ease));
    _tween.unscaled().endWith(this).onComplete([this] {
        SetBlockTargetInteractable(true);
        SetCloseOnClick(_options.dismissOnClickOutside);
        // This goes out whenever the opening has run to its end, so again after a popup had
        // covered the lesson.
        StaticBus<Event_MRV_Tutorial_Focus_Start>::Post();
    });
}

void Tutorial_Focus_Pointer::SetBlockTargetActive(bool active) { _btnBlockTargetClick->object().setActive(active); }
void Tutorial_Focus_Pointer::SetBlockTargetInteractable(bool can) { _btnBlockTargetClick->setInteractable(can); }
void Tutorial_Focus_Pointer::SetCloseOnClick(bool closes) {
    for (const Ref<Button>& button : _btnCloses) button->setInteractable(closes);
}
void Tutorial_Focus_Pointer::SetButtonsInteractable(bool can) {
    SetBlockTargetInteractable(can);
    SetCloseOnClick(can);
}

void Tutorial_Focus_Pointer::Stop(bool isCompleted) {
    _isFocusing = false;
    // An opening that is still under way must not switch the buttons on, or post its start, after
    // the end.
    _tween.kill();
    object().setActive(false);
    StaticBus<Event_MRV_Tutorial_Focus_End>::Post();
    // Taken out of the options and called last, as it may itself call Focus, which overwrites them
    // and shows the object again.
    auto completed = std::exchange(_options.onCompleted, {});
    if (isCompleted && completed) completed();
}

void Tutorial_Focus_Pointer::onDestroy() {
    // A lesson that goes down with its scene counts as done; after onQuit has stopped it,
    // _isFocusing is false and nothing is told.
    if (_isFocusing) Stop(true);
}

void Tutorial_Focus_Pointer::onAfterFrame() {
    if (!_isFocusing) return;
    // Where the target has gone, a dark screen would only stand in the way.
    if (_options.focusType == FocusType::ScreenTarget && !(_options.uiTarget && _options.uiTarget->object().active()))
        return Stop(false);
    // Not while it still opens, or the touch that brought it up could end it.
    if (_options.isTip && _options.dismissOnClickOutside && !_tween.active() && GoesOn()) return Stop(true);
    // Both would keep the player from all that the other wants of him.
    _isBusy = (_isBusy || (_tween.active() && !_options.isTip)) && Input::isBusy();
    // The busy flag can rise only during the opening, and falls once the input rests. Who runs as
    // it opens sees nothing until he lets go; who starts to run after it has opened doesn't hide
    // it.
    const bool isCovered = _isBusy || IsCovered();
    Ref<CanvasGroup> group = ownCanvasGroup(object());
    group->setAlpha(isCovered ? 0 : std::pow(1 - _opening, 3.f)); // its frame cuts through nothing on the way
    group->setBlocksTouches(!isCovered);
    // True only in the frame in which the cover goes: then it closes in on its target afresh.
    if (std::exchange(_isWaiting, isCovered) && !isCovered) Open();
    const Box lit = Lit();
    _focusTransform->setAnchoredPosition(lit.center());
    // With an _offsetValue of 100 it begins 200 wider and higher than the lit place, is 100 larger
    // at half way, and fits at 0.
    _focusTransform->setSizeDelta(lit.size() + vec2(2 * _opening * _offsetValue));
    // Who does nothing for a while sees that a touch is all it waits for.
    constexpr float patience = 0.8f; // seconds
    _seen = isCovered ? 0 : _seen + gameClock.unscaledDeltaTime;
    _hand->object().setActive(_options.showHand || (_seen > patience && !_options.isTip));
    if (!_options.message.empty()) {
        PlaceMessage(lit);
        if (!isCovered) UINotificationText::Hide(); // one voice at a time
    }
    // After PlaceMessage, since the corner it may tap is reckoned from where the box now stands.
    PlaceHand(lit);
}

// Where any touch goes on, it taps a corner below the words, and leaves free what they are about: the one that is
// further from the screen's edge.
void Tutorial_Focus_Pointer::PlaceHand(const Box& lit) {
    // The cosine swings this between 0 and 24 down, and up to 9.6 to the right, about once in 0.9
    // seconds.
    const vec2 away = vec2(0.4f, -1) * float(12 - 12 * std::cos(gameClock.unscaledTime * 7)); // it taps
    const vec2 words = _messageBox->anchoredPosition();
    // A box 400 by 200 whose middle is at x = 100 lies to the right, so the hand goes to its left:
    // 172 left of the middle and 72 below it.
    const vec2 corner = words + _messageBox->size() * vec2(words.x > 0 ? -0.43f : 0.43f, -0.36f);
    _hand->setAnchoredPosition((IsOnlyRead() ? corner : lit.center()) + _options.handOffset + away);
}
bool Tutorial_Focus_Pointer::IsOnlyRead() const {
    return !_options.message.empty() && _options.dismissOnClickOutside && !_options.showHand;
}

// Who walks by keys touches nothing.
bool Tutorial_Focus_Pointer::GoesOn() const {
    constexpr float read = 4; // seconds
    if (_seen > read && Input::steering() != vec2(0)) return true;
    // Only a touch that begins now counts, not a finger held since before; one on the lit place is
    // left to the target.
    return std::ranges::any_of(Input::touches(), [this](const Touch& touch) {
        return touch.began && !_focusTransform->contains(touch.position);
    });
}
bool Tutorial_Focus_Pointer::IsCovered() const {
    if (Moment::isOn() || (_options.isTip && UINotificationText::IsShown())) return true;
    const Ref<Popup> top = PopupManager::Top();
    // The topmost popup doesn't cover a lesson about something inside it.
    return top && !(_options.uiTarget && _options.uiTarget->object().isBelow(top->object()));
}

vec2 Tutorial_Focus_Pointer::WorldToCanvasPosition(const Rect& canvas, vec3 point) {
    const Ref<Camera> camera = Camera::main();
    return camera ? canvas.toLocal(vec2(camera->toScreen(point))) : vec2(0);
}

// Needs a living uiTarget for ScreenTarget, which onAfterFrame has checked before. The target's
// corners go by way of the screen into this plane's own measure, as it may lie on another canvas.
// An extendSize of 20 adds 10 on each side.
Box Tutorial_Focus_Pointer::Lit() const {
    const Ref<Rect> plane = object().get<Rect>();
    vec2 center(_options.point), size(0);
    if (_options.focusType == FocusType::ScreenTarget) {
        const Box target = _options.uiTarget->box();
        const vec2 low = plane->toLocal(_options.uiTarget->toScreen(target.min));
        const vec2 high = plane->toLocal(_options.uiTarget->toScreen(target.max));
        center = (low + high) * 0.5f;
        size = glm::abs(high - low);
    } else if (_options.focusType == FocusType::World)
        center = WorldToCanvasPosition(*plane, _options.point);
    center += _options.offsetPosition;
    size += _options.extendSize;
    return Box::around(center, size);
}

void Tutorial_Focus_Pointer::PlaceMessage(const Box& lit) {
    constexpr float gap = 26, hand = 160; // the lit place has a rim; the hand comes from below, maybe later
    const Box screen = object().get<Rect>()->box();
    const float scale = _options.isTip ? 0.75f : 1; // as he does other things beside it
    _messageBox->object().setLocalScale(vec3(scale));
    // From middle to middle: a lit place 100 high and a box 200 high give 50 + 100 + 26 = 176.
    const vec2 half = _messageBox->size() * scale * 0.5f, reach = lit.size() * 0.5f + half + gap;
    vec2 side(0);
    switch (_options.anchor) {
    case MessageAnchor::Top: side.y = 1; break;
    case MessageAnchor::Bottom: side.y = -1; break;
    case MessageAnchor::Left: side.x = -1; break;
    case MessageAnchor::Right: side.x = 1; break;
    }
    // How far the box's middle may be from the screen's; a box larger than the screen gets 0 and
    // stays centred.
    const vec2 room = glm::max(vec2(0), screen.size() * 0.5f - half - gap);
    auto place = [&](vec2 side) {
        return lit.center() + side * (reach + (side.y < 0 && !_options.isTip ? hand : 0)) + _options.messageOffset;
    };
    auto inside = [&](vec2 place) { return glm::clamp(place, -room, room); };
    // Only the axis of the chosen side is tested, so a target near the left edge doesn't turn a
    // box from top to bottom.
    const vec2 wanted = place(side) * glm::abs(side);
    // On a screen 1000 high that box may go up to 374. Over a place at 300 it would need 476, so
    // it goes below, to 300 - 176 - 160 = -36.
    if (inside(wanted) != wanted) side = -side;
    _messageBox->setAnchoredPosition(inside(place(side)));
}

// Both ways to dismiss are on and showHand is off, so IsOnlyRead holds for any message that isn't
// empty.
static TutorialFocusOptions words(std::string_view message, std::function<void()> onFocusCompleted, vec2 extendSize) {
    return {
        .message = std::string(message),
        .extendSize = extendSize,
        .showMessage = true,
        .dismissOnClickFocusBox = true,
        .dismissOnClickOutside = true,
        .onCompleted = std::move(onFocusCompleted),
    };
}
void Tutorial_Focus_Pointer::Focus(Ref<Rect> target, std::string_view message, std::function<void()> onFocusCompleted,
                                   float extendX, float extendY, MessageAnchor anchor) {
    TutorialFocusOptions options = words(message, std::move(onFocusCompleted), {extendX, extendY});
    options.focusType = FocusType::ScreenTarget;
    options.anchor = anchor;
    options.uiTarget = std::move(target);
    Focus(std::move(options));
}
void Tutorial_Focus_Pointer::Focus(FocusType focusType, vec3 point, vec2 focusSize, std::string_view message,
                                   std::function<void()> onFocusCompleted, float extendX, float extendY) {
    // A point has no size of its own, so both sizes together make the lit place.
    TutorialFocusOptions options = words(message, std::move(onFocusCompleted), focusSize + vec2(extendX, extendY));
    options.focusType = focusType;
    options.point = point;
    Focus(std::move(options));
}
