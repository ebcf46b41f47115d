/*
 * Shows short messages one at a time on a single toast, made on first use and used again while it
 * exists. Push replaces the present message and PushNext queues behind it; both lead to Show,
 * which sets text and icon and builds a new tween sequence. That sequence brings the toast in,
 * holds it, takes the next message from the queue or fades out.
 */
#include "game/core/ui/UINotificationText.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Groups.h"
#include "engine/ui/UiTweens.h"
#include "engine/ui/elements/Image.h"
#include "engine/ui/elements/Text.h"
#include "game/core/extensions/ExtensionsSceneObject.h"
#include "game/core/popups/PopupManager.h"
#include "game/core/runtime/CFactory.h"
#include "game/core/widgets/Backdrop.h"

DESCRIBE(UINotificationText) {
    NEEDED(_txtMain, _icon)
    FIELDS(_icons, _fadeInDuration, _scaleDuration, _scaleEase, _anchorY, _anchorYAtPopups, _moveDuration, _moveEase,
           _fadeOutDelay, _fadeOutDuration)
}

static Ref<UINotificationText> toast; // goes with the scene that it was shown in

bool UINotificationText::IsShown() { return toast && toast->_sequence.active(); }

void UINotificationText::PushNext(std::string_view text) {
    if (IsShown())
        toast->_next.emplace_back(text);
    else
        Push(text);
}

void UINotificationText::Push(std::string_view text) { Push(text, false); }
void UINotificationText::PushAtFoot(std::string_view text) { Push(text, true); }

void UINotificationText::Push(std::string_view text, bool atFoot) {
    Ref<SceneObject> root = PopupManager::root();
    if (!toast) {
        const Ref<Template> original = CFactory::UINotificationText();
        if (!original) return logError("there is no toast to show: " + std::string(text));
        Ref<SceneObject> copy = ExtensionsSceneObject::Create(original, root);
        if (!copy) return; // a window that closes with its scene has nobody to tell
        toast = copy->get<::UINotificationText>();
    }

    SceneObject& object = toast->object();
    object.setParent(root, false);
    // The largest possible index puts it last among its siblings, and so over them.
    object.setSiblingIndex(~size_t(0));
    object.setActive(true);
    toast->_belongsAtFoot = atFoot;
    toast->Show(text);
}

void UINotificationText::Hide() {
    if (!toast) return;
    toast->_sequence.kill();
    // Push leaves the waiting messages in the queue; only here are they thrown away.
    toast->_next.clear();
    toast->object().setActive(false);
}

void UINotificationText::Postpone() {
    if (!toast) return;
    toast->_sequence.rewind();
    toast->_isPostponed = true;
}

void UINotificationText::SetSeen(bool isSeen) {
    if (toast) toast->get<Canvas>()->setEnabled(isSeen);
}

void UINotificationText::onCreate() {
    _canvasGroup = ownCanvasGroup(object());
    if (object().childCount()) _target = object().child(0)->get<Rect>();
}

void UINotificationText::onFrame() {
    // The flag holds for one frame: without a new Postpone the next frame plays the message, from
    // its beginning.
    if (!std::exchange(_isPostponed, false)) _sequence.play();
    // InitSequence sets _isAtFoot while a popup is open, so this restarts the message once and not
    // in every frame.
    if (!_isAtFoot && PopupManager::IsAnyOpen()) InitSequence(); // or it would lie over the window's title
}

void UINotificationText::Show(std::string_view text) {
    _txtMain->setText(text);
    for (auto& [word, sprite] : _icons)
        if (lower(text).find(word) != std::string::npos) {
            _icon->setSprite(sprite);
            break;
        }
    InitSequence();
}

void UINotificationText::InitSequence() {
    _sequence.kill();
    float height = get<Rect>()->size().y;
    _isAtFoot = _belongsAtFoot || PopupManager::IsAnyOpen();
    const vec2 anchors = _isAtFoot ? _anchorYAtPopups.value_or(_anchorY) : _anchorY;
    // With a height of 1000, anchors of 0.7 and 0.75 give 200 and 250: it starts 200 above the
    // middle and rises by 50.
    vec2 way = height * (anchors - 0.5f); // from the middle
    _target->setAnchoredY(way.x);
    _target->object().setLocalScale(vec3(0));
    _canvasGroup->setAlpha(0);

    // With the default times the longest joined tween takes 0.4 seconds and the delay 0.5, so a
    // waiting message comes after 0.9. It replaces this sequence before the fade; with none
    // waiting, the toast is gone after 1.8.
    _sequence = sequence();
    _sequence.join(scaleTo(&_target->object(), 1, _scaleDuration).ease(_scaleEase))
        .join(fadeTo(_canvasGroup, 1, _fadeInDuration))
        .join(anchoredAxisTo(_target, Axis::Y, way.y, _moveDuration).ease(_moveEase))
        .interval(_fadeOutDelay)
        .call([this] { ShowNext(); })
        .append(fadeTo(_canvasGroup, 0, _fadeOutDuration))
        .call([this] { _next.empty() ? object().setActive(false) : ShowNext(); }); // one may have come meanwhile
}

void UINotificationText::ShowNext() {
    if (_next.empty()) return;
    // Moved into a local first: Show gets only a view of the text, which must outlive the erase.
    const std::string text = std::move(_next.front());
    _next.erase(_next.begin());
    Show(text);
}
