/*
 * Grows a bubble with the given words, holds it, shrinks it and switches the object off.
 */
#include "game/tower/bots/SpeechBubble.h"

#include "engine/tween/TweenSteps.h"

DESCRIBE(SpeechBubble) {
    NEEDED(_words)
    FIELDS(_seconds)
}

void SpeechBubble::Say(const std::string& words) {
    _words->setText(words);
    object().setActive(true);
    const Ref<SceneObject> bubble = _words->object().parent();
    bubble->setLocalScale(vec3(0));
    // Stops an earlier bubble's run, whose end would otherwise hide the new words.
    life.kill();
    life = sequence();
    life.append(scaleTo(bubble, 1, 0.25f).ease(Ease::OutBack));
    life.insert(_seconds, scaleTo(bubble, 0, 0.15f).ease(Ease::InBack));
    life.endWith(this).onComplete([this] { object().setActive(false); });
}
