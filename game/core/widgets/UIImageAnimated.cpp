/*
 * Plays frames by a tween that runs a number from 0 to the frame count and hands its whole part to
 * show(), which the derived classes turn into a sprite or a texture. The tween is built on first
 * need, then reused for each restart until it is killed.
 */
#include "game/core/widgets/UIImageAnimated.h"

#include "engine/render/gpu/Texture.h"
#include "engine/ui/elements/Image.h"

DESCRIBE(UIFramesAnimated) {
    FIELDS(_fps, _loopCount, _loopType)
    OPERATIONS(PlayReverse)
}
DESCRIBE(UIImageAnimated) { FIELDS(_frames) }
DESCRIBE(UIRawImageAnimated) {}

void UIFramesAnimated::onCreate() { sequence(); }
void UIFramesAnimated::onDisable() {
    // Drops the listener that PlayReverse() adds, or a later rewind would hide the object once
    // more.
    OnRewind.clear();
    _sequence.pause();
}

Tween UIFramesAnimated::sequence() {
    if (_sequence.active()) return _sequence;
    int count = frameCount();
    float frameTime = 1 / float(std::max(_fps, 1));
    _sequence = ::sequence();
    _sequence.append(numberTo(this, 0, float(count), frameTime * float(count), [this, count](float at) {
                         // The small addition keeps a number such as 1.9999 from showing frame 1
                         // instead of 2. At the very end the number equals the count, so it is
                         // held at the last frame: 3 frames at 30 a second take 0.1 seconds and
                         // end on frame 2.
                         if (count) show(std::clamp(int(at + 1e-3f), 0, count - 1));
                     }).ease(Ease::Linear));
    for (int i = 1; i <= count; i++) _sequence.callAt(frameTime * float(i), [this, i, count] { OnAnimated(i, count); });
    // Incremental is played as Restart, since there are no frames beyond the last to count on to.
    _sequence.loops(_loopCount, _loopType == LoopKind::Incremental ? LoopKind::Restart : _loopType);
    _sequence.keep().endWith(this);
    _sequence.onStart([this] { OnStart(); }).onComplete([this] { OnStop(); }).onRewound([this] { OnRewind(); });
    return _sequence;
}

void UIFramesAnimated::framesChanged() {
    // The tween holds the old count and length, so it can't be kept when the frames change.
    _sequence.kill();
    if (running()) sequence();
}

void UIFramesAnimated::PlayReverse() {
    object().setActive(true);
    OnRewind.add(this, [this] { object().setActive(false); });
    sequence().backwards();
}

void UIImageAnimated::onCreate() {
    _image = object().getBelow<Image>();
    // Comes after the image is found, because the base builds the tween that calls show().
    UIFramesAnimated::onCreate();
}
void UIImageAnimated::show(int frame) {
    if (_image) _image->setSprite(_frames[size_t(frame)]);
}

void UIRawImageAnimated::onCreate() {
    _rawImage = object().getBelow<RawImage>();
    UIFramesAnimated::onCreate();
}
void UIRawImageAnimated::show(int frame) {
    if (_rawImage) _rawImage->setTexture(_frames[size_t(frame)]);
}
void UIRawImageAnimated::SetFrames(std::vector<std::shared_ptr<const Texture>> frames) {
    _frames = std::move(frames);
    framesChanged();
}
