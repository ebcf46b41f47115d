// An egg alive in the window that sells it: somebody in it rocks it now and then, and answers whoever knocks.
#pragma once
#include "engine/scene/Component.h"
#include "engine/tween/Tween.h"
#include "engine/ui/pointer/PointerEvent.h"

class LivePicture;
class ModelRenderer;

class LivingEgg : public Component, public PointerClickHandler {
    COMPONENT(LivingEgg, Component)
public:
    void Show(const std::string& model);

private:
    void onCreate() override;
    void onEnable() override { Rock(); }
    void onDisable() override { _rocking.kill(); }
    void onPointerClick(const PointerEvent&) override;
    void Rock();

    Ref<LivePicture> _picture;
    std::string _model; // until another one is shown
    Ref<ModelRenderer> _egg;
    Tween _rocking;
};
