/*
 * Covers the screen with a logo and a background and uncovers it again. Show flies the logo in and
 * then closes the background; Hide opens the background, flies the logo out and fades the whole
 * group last. Both build their steps in the same _sequence and kill what ran in it before, so only
 * one of them moves the logo at a time.
 */
#include "game/toolkit/ui/SceneTransition.h"

#include "engine/ui/Groups.h"
#include "engine/ui/Rect.h"
#include "engine/ui/UiTweens.h"

namespace Jorrin::JorrinFramework::UI {

DESCRIBE(SceneTransition) {
    NEEDED(transitionScreen, backgroundColor, logo)
    FIELDS(showDuration, showPosition, showScale, showRotation, showEaseType, showEase, showEaseCurve)
    FIELDS(hideDuration, hidePosition, hideScale, hideRotation, hideEaseType, hideEase, hideEaseCurve)
    FIELDS(onShowAnimationStart, onShowAnimationComplete, onHideAnimationStart, onHideAnimationComplete)
    OPERATIONS(Show, Hide)
}

static constexpr float backgroundTime = 0.5f, screenTime = 0.25f; // seconds that they take to fade

void SceneTransition::onFirstFrame() {
    transitionScreen->setAlpha(0);
    transitionScreen->object().setActive(false);
    // The logo waits where Hide would leave it, so the first Show flies it in from there.
    logo->setAnchoredPosition(hidePosition);
    logo->object().setLocalScale(vec3(hideScale));
    logo->object().setLocalEuler({0, 0, hideRotation});
}

// Adds the logo's flight to what is placed so far.
static void fly(Tween& sequence, Ref<Rect> logo, vec2 position, float scale, float degrees, float duration,
                const std::function<TweenStep(TweenStep)>& eased) {
    Ref<SceneObject> object = &logo->object();
    // The move is appended and the other two join it, so all three run side by side and take one
    // duration, not three.
    sequence.append(eased(anchoredTo(logo, position, duration)))
        .join(eased(scaleTo(object, scale, duration)))
        .join(eased(rotateTo(object, {0, 0, degrees}, duration, TurnKind::Full)));
}

void SceneTransition::Show() {
    onShowAnimationStart();
    _sequence.kill();
    transitionScreen->object().setActive(true);
    // The last Hide faded the whole group to 0, so it is made solid again; only the background
    // starts clear, and the scene stays visible during the flight.
    transitionScreen->setAlpha(1);
    backgroundColor->setAlpha(0);
    _sequence = sequence().unscaled();
    fly(_sequence, logo, showPosition, showScale, showRotation, showDuration, [this](TweenStep step) {
        return showEaseType == EaseType::CustomCurve ? std::move(step).ease(showEaseCurve)
                                                     : std::move(step).ease(showEase);
    });
    // Appended after the flight: with a showDuration of 1 the screen is covered, and the event
    // comes, after 1.5 seconds.
    _sequence.append(fadeTo(backgroundColor, 1, backgroundTime)).onComplete([this] { onShowAnimationComplete(); });
}

void SceneTransition::Hide() {
    onHideAnimationStart();
    _sequence.kill();
    // Nothing is reset here, so a Hide that interrupts a Show goes on from the alpha and the place
    // reached so far.
    _sequence = sequence().unscaled().append(fadeTo(backgroundColor, 0, backgroundTime));
    fly(_sequence, logo, hidePosition, hideScale, hideRotation, hideDuration, [this](TweenStep step) {
        return hideEaseType == EaseType::CustomCurve ? std::move(step).ease(hideEaseCurve)
                                                     : std::move(step).ease(hideEase);
    });
    _sequence.append(fadeTo(transitionScreen, 0, screenTime)).onComplete([this] {
        // The screen is switched off before the event, so listeners find it already gone.
        transitionScreen->object().setActive(false);
        onHideAnimationComplete();
    });
}

} // namespace Jorrin::JorrinFramework::UI
