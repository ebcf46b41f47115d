/*
 * Keeps the number of the open tab and changes buttons, contents and listeners along with it.
 * OpenAt does so at once, while SwitchToTab, where clicks and Step end, animates the buttons and
 * leaves the contents to the transition. Both do nothing for a wrong number or for the tab that is
 * already open.
 */
#include "game/toolkit/ui/TabSystem.h"

#include "engine/ui/Rect.h"
#include "engine/ui/elements/Button.h"
#include "game/toolkit/ui/TabButtons.h"
#include "game/toolkit/ui/TabTransitions.h"

namespace Jorrin::JorrinFramework::UI {

DESCRIBE(TabDataNew) { FIELDS(tabButtonComponent, tabContent, onTabSelected) }
DESCRIBE(TabSystem) {
    NEEDED(tabs, transition)
    FIELDS(defaultActiveTabIndex, onTabChanged)
    OPERATIONS(SwitchToTab, NextTab, PreviousTab, GetTabCount)
}

void TabSystem::onFirstFrame() {
    for (int i = 0; i < int(tabs.size()); i++)
        if (tabs[i].TabButton()) tabs[i].TabButton()->button->_onClick.add(this, [this, i] { SwitchToTab(i); });
    OpenAt(defaultActiveTabIndex);
}

void TabSystem::OpenAt(int tabIndex) {
    if (!IsValidTabIndex(tabIndex) || tabIndex == _currentActiveTabIndex) return;
    const TabDataNew& open = tabs[tabIndex];
    // Goes through all tabs, not only the last open one, since before the first opening any
    // content may be active.
    for (const TabDataNew& tab : tabs)
        &tab == &open ? transition->ActivateTabContent(tab) : transition->DeactivateTabContent(tab);
    open.onTabSelected();
    if (IsValidTabIndex(_currentActiveTabIndex)) tabs[_currentActiveTabIndex].TabButton()->InstantlyDeselect();
    open.TabButton()->InstantlySelect();
    _currentActiveTabIndex = tabIndex;
    onTabChanged(tabIndex);
}

void TabSystem::SwitchToTab(int tabIndex) {
    if (!IsValidTabIndex(tabIndex) || tabIndex == _currentActiveTabIndex) return;
    // The number changes before anything is animated, so a further switch during the transition
    // starts from the new tab.
    const int previous = std::exchange(_currentActiveTabIndex, tabIndex);
    const TabDataNew* from = IsValidTabIndex(previous) ? &tabs[previous] : nullptr;
    if (from) from->TabButton()->AnimateDeselection();
    tabs[tabIndex].TabButton()->AnimateSelection();
    transition->PlayTabTransitionAnimation(from, tabs[tabIndex], previous, tabIndex);
    onTabChanged(tabIndex);
}

void TabSystem::Step(int by) {
    // The added count keeps the sum from going below 0: of three tabs, one step back from 0 gives
    // (0 + 3 - 1) % 3 = 2. Without tabs nothing is divided.
    if (const int count = GetTabCount()) SwitchToTab((_currentActiveTabIndex + count + by) % count);
}

} // namespace Jorrin::JorrinFramework::UI
