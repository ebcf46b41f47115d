/*
 * Exchanges the contents of two tabs at once, by fading, by growing or by sliding. The animated
 * kinds stop what still runs on both contents, then send the old one out while the new one comes
 * in. The old content is switched off as its own tween ends, and the end of the new one's tween
 * reports the selection through Shown. ActivateTabContent and DeactivateTabContent set a content
 * without a tween, for a window that opens with its tab in place.
 */
#include "game/toolkit/ui/TabTransitions.h"

#include "engine/ui/Groups.h"
#include "engine/ui/Rect.h"
#include "engine/ui/UiTweens.h"
#include "game/core/widgets/Backdrop.h"

namespace Jorrin::JorrinFramework::UI {

DESCRIBE(TabTransitionBase) { FIELDS(animationDuration, animationEase) }
DESCRIBE(InstantTabTransition) {}
DESCRIBE(FadeTabTransition) {}
DESCRIBE(ScaleTabTransition) { FIELDS(scaleDownMultiplier) }
DESCRIBE(SlidingTabTransition) { NEEDED(canvasRectTransform) }

// Only for a tab that has a content, as it reaches through it without a check.
static SceneObject& contentOf(const TabDataNew& tab) { return tab.TabContent()->object(); }

void TabTransitionBase::StopTabContentAnimations(const TabDataNew* tab) {
    if (!tab || !tab->TabContent()) return;
    // Slides run on the rect, growing on the object and fades on the group, so all three are
    // stopped. Otherwise, on a quick way back to a tab, the end of its old way out would switch
    // off the content just opened.
    Tween::killAll(tab->TabContent());
    Tween::killAll(&contentOf(*tab));
    if (Ref<CanvasGroup> group = contentOf(*tab).get<CanvasGroup>()) Tween::killAll(group);
}

void TabTransitionBase::SwitchTabInstantly(const TabDataNew* fromTab, const TabDataNew& toTab, Callback onComplete) {
    StopTabContentAnimations(fromTab);
    StopTabContentAnimations(&toTab);
    ActivateTabContent(toTab);
    if (fromTab) DeactivateTabContent(*fromTab);
    if (onComplete) onComplete();
}

TabTransitionBase::Callback TabTransitionBase::Shown(const TabDataNew& tab, Callback onComplete) {
    // Event and callback are captured by value, because the tween ends long after the reference to
    // the tab was passed in.
    return [shown = tab.onTabSelected, onComplete] {
        shown();
        if (onComplete) onComplete();
    };
}

// ---- at once ----

void InstantTabTransition::PlayTabTransitionAnimation(const TabDataNew* fromTab, const TabDataNew& toTab, int, int,
                                                      Callback onComplete) {
    SwitchTabInstantly(fromTab, toTab, std::move(onComplete));
}
void InstantTabTransition::ActivateTabContent(const TabDataNew& tab) { contentOf(tab).setActive(true); }
void InstantTabTransition::DeactivateTabContent(const TabDataNew& tab) { contentOf(tab).setActive(false); }

// ---- fading ----

void FadeTabTransition::PlayTabTransitionAnimation(const TabDataNew* fromTab, const TabDataNew& toTab, int, int,
                                                   Callback onComplete) {
    StopTabContentAnimations(fromTab);
    StopTabContentAnimations(&toTab);
    if (fromTab) {
        Ref<CanvasGroup> old = ownCanvasGroup(contentOf(*fromTab));
        // A content whose fade in was stopped halfway jumps to full alpha here, so the way out
        // looks the same each time.
        old->setAlpha(1);
        tween(fadeTo(old, 0, animationDuration).ease(animationEase)).unscaled().onComplete([old] {
            old->object().setActive(false);
        });
    }
    contentOf(toTab).setActive(true);
    Ref<CanvasGroup> group = ownCanvasGroup(contentOf(toTab));
    group->setAlpha(0);
    tween(fadeTo(group, 1, animationDuration).ease(animationEase)).unscaled().onComplete(Shown(toTab, onComplete));
}
void FadeTabTransition::ActivateTabContent(const TabDataNew& tab) {
    contentOf(tab).setActive(true);
    // A content that has faded out was left at 0, so switching it on would not be enough to make
    // it visible.
    ownCanvasGroup(contentOf(tab))->setAlpha(1);
    tab.onTabSelected();
}
void FadeTabTransition::DeactivateTabContent(const TabDataNew& tab) {
    contentOf(tab).setActive(false);
    ownCanvasGroup(contentOf(tab))->setAlpha(0);
}

// ---- growing ----

void ScaleTabTransition::PlayTabTransitionAnimation(const TabDataNew* fromTab, const TabDataNew& toTab, int, int,
                                                    Callback onComplete) {
    StopTabContentAnimations(fromTab);
    StopTabContentAnimations(&toTab);
    if (fromTab) {
        Ref<SceneObject> old = &contentOf(*fromTab);
        tween(scaleTo(old, scaleDownMultiplier, animationDuration).ease(Ease::InQuad)).unscaled().onComplete([old] {
            old->setActive(false);
            // Back to full size once it is switched off, when the jump cannot be seen.
            old->setLocalScale(vec3(1));
        });
    }
    Ref<SceneObject> content = &contentOf(toTab);
    content->setActive(true);
    // Starts from nothing; OutBack carries it a little beyond 1 before it settles there.
    content->setLocalScale(vec3(0));
    tween(scaleTo(content, 1, animationDuration).ease(Ease::OutBack)).unscaled().onComplete(Shown(toTab, onComplete));
}
void ScaleTabTransition::ActivateTabContent(const TabDataNew& tab) {
    contentOf(tab).setActive(true);
    contentOf(tab).setLocalScale(vec3(1));
    tab.onTabSelected();
}
void ScaleTabTransition::DeactivateTabContent(const TabDataNew& tab) {
    contentOf(tab).setActive(false);
    // Neither way in depends on this size: the animated one starts from 0, and ActivateTabContent
    // sets 1.
    contentOf(tab).setLocalScale(vec3(scaleDownMultiplier));
}

// ---- sliding ----

void SlidingTabTransition::PlayTabTransitionAnimation(const TabDataNew* fromTab, const TabDataNew& toTab, int fromIndex,
                                                      int toIndex, Callback onComplete) {
    StopTabContentAnimations(fromTab);
    StopTabContentAnimations(&toTab);
    // On a canvas 1080 wide, going from tab 0 to tab 2 gives 1080: the new content starts there
    // and moves to 0 while the old one leaves for -1080. Going back turns both signs round. With
    // no tab before, fromIndex is -1, which counts as going forward.
    const float way = canvasRectTransform->size().x * (fromIndex < toIndex ? 1.f : -1.f);
    auto slide = [&](Ref<Rect> content, float to) {
        return tween(anchoredAxisTo(content, Axis::X, to, animationDuration).ease(animationEase)).unscaled();
    };
    if (Ref<Rect> content = toTab.TabContent()) {
        content->object().setActive(true);
        content->setAnchoredX(way);
        slide(content, 0).onComplete(Shown(toTab, onComplete));
    }
    if (!fromTab || !fromTab->TabContent()) {
        // With neither an old content nor a new one there is no tween whose end could call
        // onComplete, so it is called here.
        if (!toTab.TabContent() && onComplete) onComplete();
        return;
    }
    Ref<Rect> old = fromTab->TabContent();
    // Once switched off, the old content returns to the place it had as this slide was set up, and
    // does not stay beyond the edge.
    slide(old, -way).onComplete([old, place = old->anchoredPosition()] {
        old->object().setActive(false);
        old->setAnchoredPosition(place);
    });
}
void SlidingTabTransition::ActivateTabContent(const TabDataNew& tab) {
    contentOf(tab).setActive(true);
    // A slide that was stopped on its way may have left the content beside the middle.
    tab.TabContent()->setAnchoredX(0);
    tab.onTabSelected();
}
void SlidingTabTransition::DeactivateTabContent(const TabDataNew& tab) { contentOf(tab).setActive(false); }

} // namespace Jorrin::JorrinFramework::UI
