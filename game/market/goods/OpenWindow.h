// Windows of which one is open at most, asked for by their class:
//
//   if (!openWindow<PickaxeShop>()) ...
//   closeWindow<PickaxeShop>();
#pragma once
#include "engine/scene/World.h"
#include "game/hub/shared/PopupPart.h"

template<class Window> Ref<Window> openWindow() { // none as soon as it closes
    const Ref<Window> window = World::running<Window>();
    return window && !window->IsClosing() ? window : nullptr;
}
template<class Window> void closeWindow() {
    if (const Ref<Window> window = openWindow<Window>()) window->CloseForGood();
}
