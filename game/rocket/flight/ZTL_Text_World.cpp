/*
 * Shows a message with a picture, and hides it when no new one has come for a while. Show() may be
 * called at any time: colour, size and the delay start afresh, but the fade-in runs only if the
 * text wasn't showing. Hide() fades out and then deactivates the object, which onDisable() uses to
 * clear up.
 */
#include "game/rocket/flight/ZTL_Text_World.h"

#include "engine/scene/Template.h"
#include "engine/ui/UiTweens.h"
#include "game/rocket/spaces/Factory_ZTL_Config.h"

DESCRIBE(ZTL_Text_World) {
    NEEDED(_imageThumbnail, _txtMessage, _canvasGroup)
    OPERATIONS(Hide)
}
DESCRIBE(ZTL_Canvas_World) {
    d.ignored("root"); // itself
}

constexpr float fade = 0.3f, stays = 1.5f; // seconds

void ZTL_Text_World::Show(std::string_view msg, const Sprite& thumbnail) {
    _txtMessage->setText(msg);
    _imageThumbnail->setSprite(thumbnail);
    _tweenColor.kill();
    _txtMessage->setColor(Color::hex(0xFFEB04));
    _tweenColor = tween(colorTo(_txtMessage, Color(), fade));
    _tweenSize.kill();
    _txtMessage->object().setLocalScale(vec3(1.5f));
    _tweenSize = tween(scaleTo(&_txtMessage->object(), 1, fade).ease(Ease::OutBack));
    if (!std::exchange(_isShowing, true)) {
        // A text caught while fading out keeps its present alpha and rises from there, without a
        // blink.
        if (!object().activeSelf()) _canvasGroup->setAlpha(0); // else it was just going
        object().setActive(true);
        _seq.kill();
        _seq = tween(fadeTo(_canvasGroup, 1, fade).ease(Ease::OutSine));
    }
    // Shown at 0 and again at 1 second, it begins to fade at 2.5 and is gone at 2.8.
    _delayHide.kill();
    _delayHide = delayedCall(stays, [this] { Hide(); });
    _delayHide.endWith(this);
}

void ZTL_Text_World::Hide() {
    _isShowing = false;
    _delayHide.kill();
    _seq.kill();
    _seq =
        sequence().append(fadeTo(_canvasGroup, 0, fade).ease(Ease::InSine)).call([this] { object().setActive(false); });
    _seq.endWith(this);
}

void ZTL_Text_World::onDisable() {
    // Something else may switch the object off in the middle of a text. Were the flag left set,
    // the next Show() would skip the activation.
    _isShowing = false;
    for (Tween* tween : {&_seq, &_delayHide, &_tweenColor, &_tweenSize}) tween->kill();
}

Ref<ZTL_Text_World> ZTL_Canvas_World::CreateTextWorld() {
    const Ref<Template> text = Factory_ZTL_Config::TextWorld();
    return Root() && text ? World::instantiate(text, Root())->get<ZTL_Text_World>() : nullptr;
}
