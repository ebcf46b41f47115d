// A place in the bag, with its pet.
#pragma once
#include "engine/tween/Tween.h"
#include "engine/ui/elements/Image.h"
#include "engine/ui/elements/Shape.h"
#include "engine/ui/elements/Text.h"
#include "engine/ui/kit/Decor.h"
#include "engine/ui/pointer/PointerEvent.h"
#include "game/core/ui/UIButtons.h"

class BagKeeper;

class PetBagCard : public UIButtonBase, public PointerDownHandler, public PointerUpHandler, public PointerExitHandler {
    COMPONENT(PetBagCard, UIButtonBase)
public:
    void Show(const BagKeeper& pets, const std::string& uuid); // an empty place for nobody
    const std::string& UUID() const { return _petUUID; }
    void SetSelected(bool isSelected) { _goSelected->setActive(isSelected); }
    void SetMarked(bool isDeleteMode, bool isMarked); // marked ones stand out

    Event<> Clicked, Held;

private:
    void Button_OnClick() override { Clicked(); }
    void onPointerDown(const PointerEvent&) override;
    void onPointerUp(const PointerEvent&) override { _holdTween.kill(); }
    void onPointerExit(const PointerEvent&) override { _holdTween.kill(); }

    Ref<Shape> _imgBox;
    Ref<Dots> _rarityDots;
    Ref<Image> _petIcon, _craftIcon;
    Ref<Text> _txtCoinFactor;
    Ref<SceneObject> _goEquipped, _goSelected, _goDeleteMark, _goLocked;

    std::string _petUUID;
    Tween _holdTween;
};
