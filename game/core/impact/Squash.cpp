/*
 * Scales a figure by a cosine that dies away. hit sets the values and enables the component;
 * onAfterFrame first takes back its last scale, then lays a new one on whatever stands there, and
 * disables itself once less than 0.02 is left.
 */
#include "game/core/impact/Squash.h"

#include "engine/base/Clock.h"

DESCRIBE(Squash) {}

void Squash::hit(SceneObject& figure, float share, float pace, float fade) {
    Ref<Squash> squash = figure.get<Squash>();
    if (!squash) squash = figure.add<Squash>();
    squash->share = share;
    squash->pace = pace;
    squash->fade = std::max(fade, 1e-3f);
    squash->time = 0;
    squash->setEnabled(true);
}

void Squash::restore() {
    if (given == object().localScale()) object().setLocalScale(own);
    given = vec3(0);
}

void Squash::onAfterFrame() {
    restore(); // somebody else may have scaled the figure meanwhile: that holds
    const float left = std::exp(-time / fade);
    if (left < 0.02f) return setEnabled(false);
    // The volume stays the same: a share of 0.2 gives at time 0 a height of 0.8 and a width of
    // about 1.118, and 0.8 * 1.118 * 1.118 is 1.
    const float height = 1 - share * left * std::cos(2 * glm::pi<float>() * pace * time), width = 1 / std::sqrt(height);
    own = object().localScale();
    given = own * vec3(width, height, width);
    object().setLocalScale(given);
    time += gameClock.unscaledDeltaTime; // a button of a paused game too
}
