// A short text with a picture beside somebody in the world: it shines up, stays for a moment and fades.
#pragma once
#include "engine/tween/Tween.h"
#include "engine/ui/Groups.h"
#include "engine/ui/elements/Image.h"
#include "engine/ui/elements/Text.h"
#include "game/core/components/SingletonComponent.h"

class ZTL_Text_World : public Component {
    COMPONENT(ZTL_Text_World, Component)
public:
    void Show(std::string_view msg, const Sprite& thumbnail); // again: it stays longer
    void Hide();

private:
    void onDisable() override;

    Ref<Image> _imageThumbnail;
    Ref<Text> _txtMessage;
    Ref<CanvasGroup> _canvasGroup;
    Tween _seq, _delayHide, _tweenColor, _tweenSize;
    bool _isShowing = false;
};

// Where such texts are.
class ZTL_Canvas_World : public SingletonComponent<ZTL_Canvas_World> {
    COMPONENT(ZTL_Canvas_World, SingletonComponent<ZTL_Canvas_World>)
public:
    static Ref<SceneObject> Root() { return hasInstance() ? &Instance()->object() : nullptr; }
    static Ref<ZTL_Text_World> CreateTextWorld(); // none where there is no place for it

private:
    bool keepAcrossScenes() const override { return false; }
};
