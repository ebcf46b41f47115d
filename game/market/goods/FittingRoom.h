// Somebody alive in a shop tries the chosen good: it hangs on him, or he wears it from head to foot. Now and then, and
// whenever a finger asks him, he shows what one does with it.
#pragma once
#include "engine/assets/AssetLoad.h"
#include "engine/ui/pointer/PointerEvent.h"

class Animator;
class Good;
class GoodsList;
class LivePicture;

class FittingRoom : public Component, public PointerClickHandler {
    COMPONENT(FittingRoom, Component)
public:
    void Show(const Good& chosen);

private:
    void onCreate() override;
    void onFrame() override;
    void onPointerClick(const PointerEvent&) override { Try(); }
    void Try();

    Ref<LivePicture> _picture;
    Ref<Template> _customer;
    Ref<GoodsList> _skins;   // he wears the player's
    std::string _trial;      // a state of his animations
    Ref<SceneObject> _still; // the picture of who wears the good, until he is there

    Ref<Animator> _figure;
    Ref<SceneObject> _hand; // what he tries hangs there; without one he wears it
    ModelSlot _held;
    std::string _good;  // its ID
    std::string _model; // that is wanted
    float _toTry = 0;   // seconds
};
