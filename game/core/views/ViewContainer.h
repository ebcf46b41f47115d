// The views of a scene, one over the other. Each scene holds one container, below a canvas.
//
//   Ref<UI::View> view = co_await ViewHelper::PushAsync(_gameplayView);
#pragma once
#include "game/core/components/SingletonComponent.h"

namespace UI {
class View;
}

class ViewContainer : public SingletonComponent<ViewContainer> {
    COMPONENT(ViewContainer, SingletonComponent<ViewContainer>)
public:
    // Lays a new view over the others, and gives it when its opening begins. None while another one is being loaded,
    // when there is no such view, or when the scene ends first.
    Task<Ref<UI::View>> PushAsync(AssetRef viewAsset) { return Push(this, std::move(viewAsset)); }
    void CloseAllViewsExcept(Ref<UI::View> view);
    Ref<UI::View> GetTopView();
    void RevealTopView(); // if it was covered
    void BlockTopView();

    // Given, and not called by the game yet
    void PopTopView();

protected:
    void onCreate() override;
    bool keepAcrossScenes() const override { return false; }

private:
    static Task<Ref<UI::View>> Push(Ref<ViewContainer> container, AssetRef viewAsset);
    void Add(Ref<UI::View> view);

    std::vector<Ref<UI::View>> _views; // from the bottom up
    bool _isTransiting = false;        // one is being loaded
};

// The container of the present scene; without one there is a logged error and no view.
namespace ViewHelper {
Task<Ref<UI::View>> PushAsync(AssetRef viewAsset);
void CloseAllViewsExcept(Ref<UI::View> view);
} // namespace ViewHelper
