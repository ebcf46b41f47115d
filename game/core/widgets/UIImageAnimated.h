// Pictures that change from frame to frame, from the first one whenever they are enabled.
// Given, and not called by the game yet
#pragma once
#include "engine/ui/Sprite.h"
#include "game/core/components/CachedComponent.h"
#include "game/core/widgets/TweenPlacing.h"

class Image;
class RawImage;
class Texture;

class UIFramesAnimated : public UICachedComponent {
    COMPONENT(UIFramesAnimated, UICachedComponent)
public:
    Event<> OnStart, OnStop;
    Event<int, int> OnAnimated; // a frame is over: its number, from 1, and how many there are
    Event<> OnRewind;           // backwards to the first frame; listeners last until it is disabled

    Tween sequence();
    void PlayReverse(); // and hides it in the end

protected:
    void onCreate() override;
    void onEnable() override { sequence().restart(); }
    void onDisable() override;
    void onDestroy() override { _sequence.kill(); }
    virtual int frameCount() const { return 0; }
    virtual void show(int frame) {}
    void framesChanged(); // begins anew

private:
    int _fps = 30;
    int _loopCount = 0; // -1: for ever
    LoopKind _loopType = LoopKind::Restart;
    Tween _sequence;
};

class UIImageAnimated : public UIFramesAnimated {
    COMPONENT(UIImageAnimated, UIFramesAnimated)
    void onCreate() override;
    int frameCount() const override { return int(_frames.size()); }
    void show(int frame) override;

    std::vector<Sprite> _frames;
    Ref<Image> _image; // the first one here or below
};

class UIRawImageAnimated : public UIFramesAnimated {
    COMPONENT(UIRawImageAnimated, UIFramesAnimated)
public:
    void SetFrames(std::vector<std::shared_ptr<const Texture>> frames);

private:
    void onCreate() override;
    int frameCount() const override { return int(_frames.size()); }
    void show(int frame) override;

    std::vector<std::shared_ptr<const Texture>> _frames;
    Ref<RawImage> _rawImage;
};
