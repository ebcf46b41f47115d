// Small helpers that keep elements in their place.
// Given, and not called by the game yet
#pragma once
#include "game/core/components/CachedComponent.h"

class Layout;
class RawImage;
class ScrollView;

// Puts the children in place once, and costs nothing after that.
class UILayoutOptimize : public Component {
    COMPONENT(UILayoutOptimize, Component)
public:
    void HandleOptimize();

private:
    void onEnable() override { HandleOptimize(); }
    void onDisable() override;
    Task<> optimize();

    int _waitForFrameCount = 1;
    Ref<Layout> _layoutGroup;
    TaskHandle _routine;
};

// A list begins at its start again whenever it is shown.
class UIScrollViewRestore : public Component {
    COMPONENT(UIScrollViewRestore, Component)
public:
    void Restore();

private:
    void onEnable() override { Restore(); }

    Ref<ScrollView> _scrollRect; // the one here or below
};

// A pattern that runs on and on.
class UIRawImageScroller : public Component {
    COMPONENT(UIRawImageScroller, Component)
    void onFrame() override;

    Ref<RawImage> _image;
    float _x = 0, _y = 0; // whole pictures a second, to the right and up
};

// Keeps its element in the part of the screen that no camera or round corner takes, in one direction or both.
class UISafeArea : public CachedComponent {
    COMPONENT(UISafeArea, CachedComponent)
public:
    void Refresh();

private:
    void onEnable() override { Refresh(); }
    void onFrame() override;

    bool _conformX = true, _conformY = true;
    bool _refreshOnUpdate = false; // for screens that turn
    vec4 _lastInsets{0};
    vec2 _lastScreen{0};
};

// Turns its back to the camera, so that texts can be read.
class UILookAtCamera : public Component {
    COMPONENT(UILookAtCamera, Component)
    void onFirstFrame() override;
    void onFrame() override;
    Ref<SceneObject> _trans; // the camera
};
