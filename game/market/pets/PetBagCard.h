// A place in the bag, with its pet.
#pragma once
#include "engine/tween/Tween.h"
#include "engine/ui/pointer/PointerEvent.h"
#include "game/core/ui/UIButtons.h"

class Dots;
class Image;
class Shape;
class Text;
struct PetSlot;

// One card serves whichever place it was last shown, and may be given another at each refresh.
// Pointer handlers time the hold, while the button base brings the click.
class PetBagCard : public UIButtonBase, public PointerDownHandler, public PointerUpHandler, public PointerExitHandler {
    COMPONENT(PetBagCard, UIButtonBase)
public:
    void Show(PetSlot& slot);
    // Not before Show: until then there is no place to return.
    PetSlot& Data() const { return *_data; } // its place

    // Told after a press of half a second on a pet, not on a free place.
    Event<> Held;

private:
    void onCreate() override;
    void Button_OnClick() override;
    void UpdateSelected();
    void UpdateMark(); // marked ones stand out
    void onPointerDown(const PointerEvent&) override;
    void onPointerUp(const PointerEvent&) override { _holdTween.kill(); }
    // A finger that slides off the card ends the hold as well.
    void onPointerExit(const PointerEvent&) override { _holdTween.kill(); }

    Ref<Shape> _imgBox;
    Ref<Dots> _rarityDots;
    Ref<Image> _petIcon, _craftIcon;
    Ref<Text> _txtCoinFactor;
    Ref<SceneObject> _goEquipped, _goSelected, _goDeleteMark, _goLocked, _goGrows;

    PetSlot* _data = nullptr; // lives as long as the game
    Tween _holdTween;
};
