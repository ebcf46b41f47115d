// All windows of the gum minigame stand below it. It puts each open one over the others, with a dimmed background that
// keeps touches from what lies behind.
#pragma once
#include "game/toolkit/extensions/Singleton.h"
#include "game/toolkit/ui/PopupAnimator.h"

class Graphic;
class Template;

namespace Jorrin::JorrinFramework::UI {

class PopupManager : public Singleton<PopupManager> {
    COMPONENT(PopupManager, Singleton<PopupManager>)
public:
    static bool IsAnyOpen(); // or a dialog of the whole game; those that close count no more

private:
    static constexpr float BACKGROUND_FADE_DURATION = 0.3f; // seconds

    void onFirstFrame() override;
    void Open(Ref<PopupAnimator> popup);
    void HideBackground(Ref<PopupAnimator> popup);
    void FinishClose(Ref<PopupAnimator> popup);
    void ShowTop(); // and nothing of those below it

    Ref<Template> blackBackgroundPrototype;
    Dictionary<Ref<PopupAnimator>, Ref<Graphic>> _popupDict; // the open ones, from the bottom up
};

} // namespace Jorrin::JorrinFramework::UI
