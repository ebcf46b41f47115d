// The toast: a short message that comes, stays a moment and goes, over everything else.
//
//   UINotificationText::Push("Not enough gems!");
#pragma once
#include "engine/base/Dictionary.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Sprite.h"
#include "game/core/components/CachedComponent.h"

class CanvasGroup;
class Image;
class Rect;
class Text;

class UINotificationText : public CachedComponent {
    COMPONENT(UINotificationText, CachedComponent)
public:
    // Takes the place of the message before it. While the game is paused it waits, unseen.
    static void Push(std::string_view text);
    static void PushAtFoot(std::string_view text); // the same, below what is to be seen just now
    // For several at once: comes when the one before it could be read.
    static void PushNext(std::string_view text);
    static bool IsShown();            // or some are still to come
    static void Hide();               // at once, as something says more
    static void Postpone();           // in every frame in which something else is to be read; then it comes
    static void SetSeen(bool isSeen); // its time goes on
    void Show(std::string_view text);

private:
    static void Push(std::string_view text, bool atFoot);
    void onCreate() override;
    void onFrame() override;
    void onDestroy() override { _sequence.kill(); }
    void InitSequence();
    void ShowNext();

    Ref<Text> _txtMain;
    Ref<Image> _icon;
    Dictionary<std::string, Sprite> _icons; // by a word of the message, in small letters; the first that fits
    float _fadeInDuration = 0.35f;          // all times in seconds
    float _scaleDuration = 0.25f;
    Ease _scaleEase = Ease::Linear;
    vec2 _anchorY{0.7f, 0.75f};           // from where to where it rises, as parts of the screen's height
    std::optional<vec2> _anchorYAtPopups; // the same while a popup is open
    float _moveDuration = 0.4f;
    Ease _moveEase = Ease::Linear;
    float _fadeOutDelay = 0.5f;
    float _fadeOutDuration = 0.9f;

    std::vector<std::string> _next; // in order
    Tween _sequence;
    bool _belongsAtFoot = false, _isAtFoot = false, _isPostponed = false;
    Ref<Rect> _target; // its first child, which moves
    Ref<CanvasGroup> _canvasGroup;
};
