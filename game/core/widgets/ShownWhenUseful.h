// A part of the screen that is away as long as the player has no use for it.
#pragma once
#include "engine/scene/Component.h"

class CanvasGroup;

class ShownWhenUseful : public Component {
    COMPONENT(ShownWhenUseful, Component)
protected:
    virtual bool IsUseful() const = 0;
    void onFirstFrame() override { FadeBy(1); }
    void onFrame() override;

private:
    void FadeBy(float part);

    Ref<CanvasGroup> _group;
};
