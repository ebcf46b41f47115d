// How the content of one tab makes way for that of another.
#pragma once
#include "game/toolkit/ui/TabSystem.h"

namespace Jorrin::JorrinFramework::UI {

class TabTransitionBase : public Component {
    COMPONENT(TabTransitionBase, Component)
public:
    using Callback = std::function<void()>; // or none

    // None is left when no tab was open.
    virtual void PlayTabTransitionAnimation(const TabDataNew* fromTab, const TabDataNew& toTab, int fromIndex,
                                            int toIndex, Callback onComplete = {}) = 0;
    void SwitchTabInstantly(const TabDataNew* fromTab, const TabDataNew& toTab, Callback onComplete = {});
    // At once.
    virtual void ActivateTabContent(const TabDataNew& tab) = 0;
    virtual void DeactivateTabContent(const TabDataNew& tab) = 0;

    // Given, and not called by the game yet
    float AnimationDuration() const { return animationDuration; }

protected:
    static void StopTabContentAnimations(const TabDataNew* tab);
    static Callback Shown(const TabDataNew& tab, Callback onComplete); // tells it, when its content is there

    float animationDuration = 0.3f; // seconds
    Ease animationEase = Ease::OutQuart;
};

// Tells nobody that a tab's content is shown.
class InstantTabTransition : public TabTransitionBase {
    COMPONENT(InstantTabTransition, TabTransitionBase)
    void PlayTabTransitionAnimation(const TabDataNew* fromTab, const TabDataNew& toTab, int fromIndex, int toIndex,
                                    Callback onComplete) override;
    void ActivateTabContent(const TabDataNew& tab) override;
    void DeactivateTabContent(const TabDataNew& tab) override;
};

class FadeTabTransition : public TabTransitionBase {
    COMPONENT(FadeTabTransition, TabTransitionBase)
    void PlayTabTransitionAnimation(const TabDataNew* fromTab, const TabDataNew& toTab, int fromIndex, int toIndex,
                                    Callback onComplete) override;
    void ActivateTabContent(const TabDataNew& tab) override;
    void DeactivateTabContent(const TabDataNew& tab) override;
};

// The old one shrinks a little, the new one grows from nothing.
class ScaleTabTransition : public TabTransitionBase {
    COMPONENT(ScaleTabTransition, TabTransitionBase)
    void PlayTabTransitionAnimation(const TabDataNew* fromTab, const TabDataNew& toTab, int fromIndex, int toIndex,
                                    Callback onComplete) override;
    void ActivateTabContent(const TabDataNew& tab) override;
    void DeactivateTabContent(const TabDataNew& tab) override;
    float scaleDownMultiplier = 0.8f;
};

// One pushes the other out of its canvas, in the order of their tabs.
class SlidingTabTransition : public TabTransitionBase {
    COMPONENT(SlidingTabTransition, TabTransitionBase)
    void PlayTabTransitionAnimation(const TabDataNew* fromTab, const TabDataNew& toTab, int fromIndex, int toIndex,
                                    Callback onComplete) override;
    void ActivateTabContent(const TabDataNew& tab) override;
    void DeactivateTabContent(const TabDataNew& tab) override;
    Ref<Rect> canvasRectTransform;
};

} // namespace Jorrin::JorrinFramework::UI
