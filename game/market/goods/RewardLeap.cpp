/*
 * Lets a picture with its amount leap across the screen while it grows from half its size, stay,
 * and shrink away. The object destroys itself at the end, so each leap needs an instance of its
 * own.
 */
#include "game/market/goods/RewardLeap.h"

#include "engine/tween/TweenSteps.h"
#include "engine/ui/Interface.h"
#include "engine/ui/elements/Image.h"
#include "engine/ui/elements/Text.h"

DESCRIBE(RewardLeap) {
    NEEDED(_thumbnail, _txtAmount)
    FIELDS(_height, _duration, _stay)
}

void RewardLeap::Show(const Sprite& thing, const std::string& text, vec3 from, vec3 to, float size) {
    _thumbnail->setSprite(thing);
    _txtAmount->setText(text);
    object().setPosition(from);
    object().setLocalScale(vec3(size / 2));
    // On a screen 1000 high, 0.16 makes a leap of 160.
    const float height = _height * Interface::screenSize().y;
    Tween leap = sequence();
    leap.append(jumpTo(&object(), to, height, 1, _duration, Space::World).ease(Ease::Linear));
    leap.join(scaleTo(&object(), size, _duration).ease(Ease::OutBack));
    leap.interval(_stay).append(scaleTo(&object(), 0, 0.2f).ease(Ease::InBack));
    leap.unscaled().onComplete([this] { World::destroy(&object()); }).endWith(this);
}
