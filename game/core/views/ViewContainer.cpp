/*
 * Keeps the stack of views in step with their loading, opening and closing. A push loads an asset,
 * blocks the view on top, opens the new one and appends it to the list. The close events later
 * take a view out of the list, destroy it and reveal what lies beneath. The ViewHelper functions
 * pass their calls on to the scene's container.
 */
#include "game/core/views/ViewContainer.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/ui/Canvas.h"
#include "game/core/views/View.h"

DESCRIBE(ViewContainer) {}

// Static and given a Ref, since the scene may end during the load: the container is tested again
// after the wait.
Task<Ref<UI::View>> ViewContainer::Push(Ref<ViewContainer> container, AssetRef viewAsset) {
    if (std::exchange(container->_isTransiting, true)) co_return nullptr;
    AssetLoad load = Assets::instantiate(viewAsset, &container->object());
    co_await load;
    if (container) container->_isTransiting = false;
    Ref<UI::View> view = load.copy() ? load.copy()->get<UI::View>() : nullptr;
    if (!view) {
        if (load.copy()) logError(format("'{}' is no view", viewAsset.address));
        // No view took the load over, so it is given back here; otherwise the view keeps it in
        // _asset.
        Assets::release(load);
        co_return nullptr;
    }
    view->_asset = load;
    container->Add(view);
    co_return view;
}

void ViewContainer::Add(Ref<UI::View> view) {
    view->object().setActive(false);
    // Must come before the new view joins _views, or the new view would block itself.
    BlockTopView();
    // A view may close below others: only what it covered comes back.
    view->onCloseStart.add(this, [this, view] { std::erase(_views, view); });
    view->onCloseEnd.add(this, [this, view] {
        World::destroy(&view->object());
        RevealTopView();
    });
    view->Open();
    _views.push_back(view);
}

void ViewContainer::onCreate() {
    SingletonComponent::onCreate();
    // One that was made on demand lies nowhere yet.
    if (!object().getAbove<Canvas>()) object().add<Canvas>();
}

void ViewContainer::CloseAllViewsExcept(Ref<UI::View> view) {
    // Goes over a copy, since a close takes its view out of _views.
    std::vector<Ref<UI::View>> views = _views;
    for (size_t i = views.size(); i-- > 0;)
        if (views[i] && views[i] != view) views[i]->Close();
}

Ref<UI::View> ViewContainer::GetTopView() {
    std::erase(_views, nullptr);
    return _views.empty() ? nullptr : _views.back();
}
// Only takes the view off the list; it is neither closed nor destroyed here.
void ViewContainer::PopTopView() {
    if (GetTopView()) _views.pop_back();
}
void ViewContainer::RevealTopView() {
    if (Ref<UI::View> top = GetTopView(); top && top->_isBlocked) top->Reveal();
}
void ViewContainer::BlockTopView() {
    if (Ref<UI::View> top = GetTopView(); top && !top->_isBlocked) top->Block();
}

static Ref<ViewContainer> container() {
    Ref<ViewContainer> container = ViewContainer::Instance();
    if (!container) logError("this scene has no ViewContainer");
    return container;
}

Task<Ref<UI::View>> ViewHelper::PushAsync(AssetRef viewAsset) {
    Ref<ViewContainer> views = container();
    if (!views) co_return nullptr;
    co_return co_await views->PushAsync(std::move(viewAsset));
}

void ViewHelper::CloseAllViewsExcept(Ref<UI::View> view) {
    if (Ref<ViewContainer> views = container()) views->CloseAllViewsExcept(view);
}
