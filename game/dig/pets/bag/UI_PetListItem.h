// A pet in the bag.
#pragma once
#include "engine/ui/elements/Image.h"
#include "engine/ui/elements/Shape.h"
#include "engine/ui/elements/Text.h"
#include "engine/ui/kit/Decor.h"
#include "game/core/ui/UIButtons.h"

namespace DiggerMode::Pet {

// Made once and then used for different pets in turn, each given by Init.
class UI_PetListItem : public UIButtonBase {
    COMPONENT(UI_PetListItem, UIButtonBase)
public:
    void Init(const std::string& uuid); // a free place for nobody
    // Call it when the pet has changed but the place still holds the same one.
    void Refresh();

private:
    void onCreate() override;
    void Button_OnClick() override;

    Ref<Shape> rarityFrameImage;
    Ref<Dots> rarityDots;
    Ref<Image> petIconImage;
    Ref<Text> statBonusText;
    Ref<SceneObject> craftIcon, growsIndicator, summonedIndicator, selectedIndicator, lockedIndicator;
    // Looked up at each use, so that no pointer to a pet is kept.
    std::string _petUUID;
};

} // namespace DiggerMode::Pet
