// A bar of tabs, of which one is open.
//
//   TabSystem: {
//       transition: /Window
//       tabs: [{ tabButtonComponent: /Pets, tabContent: /Window/Pets }, { tabButtonComponent: /Eggs, … }]
//   }
#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/SceneEvent.h"

class Rect;

namespace Jorrin::JorrinFramework::UI {

class TabButtonBase;
class TabTransitionBase;

struct TabDataNew {
    RECORD(TabDataNew)
    Ref<TabButtonBase> TabButton() const { return tabButtonComponent; }
    Ref<Rect> TabContent() const { return tabContent; }
    SceneEvent onTabSelected; // its content is shown; for the first tab it may come twice

private:
    Ref<TabButtonBase> tabButtonComponent;
    Ref<Rect> tabContent;
};

class TabSystem : public Component {
    COMPONENT(TabSystem, Component)
public:
    void SwitchToTab(int tabIndex); // none of that number: nothing changes
    void OpenAt(int tabIndex);      // at once, as its window opens
    int GetTabCount() const { return int(tabs.size()); }
    bool IsValidTabIndex(int index) const { return index >= 0 && index < GetTabCount(); }

    // Given, and not called by the game yet
    void NextTab() { Step(1); } // and from the last one to the first
    void PreviousTab() { Step(-1); }

private:
    void onFirstFrame() override;
    void Step(int by);

    std::vector<TabDataNew> tabs;
    int defaultActiveTabIndex = 0;
    Ref<TabTransitionBase> transition;
    SceneEventWith<int> onTabChanged; // as soon as another one is chosen, and for the first
    int _currentActiveTabIndex = -1;  // none before the first frame
};

} // namespace Jorrin::JorrinFramework::UI
