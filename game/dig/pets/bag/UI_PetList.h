// All pets of the player: those that go along, then the others, each with the best first. However much changes in a
// frame, the list follows once; the first one is chosen then.
#pragma once
#include "engine/ui/elements/Text.h"
#include "engine/ui/layout/ScrollView.h"

class Button;
class Template;

namespace DiggerMode::Pet {

class UI_PetListItem;
struct PetInstanceData;

class UI_PetList : public Component {
    COMPONENT(UI_PetList, Component)
public:
    void InitializeList();
    void UpdateTexts();
    void SelectPet(PetInstanceData* pet); // maybe nobody

private:
    void onCreate() override;
    void onFrame() override;
    void OnDeleteClicked();

    Ref<ScrollView> scrollRect;
    Ref<Text> equippedText, slotCountText;
    Ref<Template> itemPrototype; // carries a UI_PetListItem
    Ref<Button> equipBestButton, deleteButton;
    Ref<SceneObject> emptyText; // in place of pets

    std::vector<Ref<UI_PetListItem>> _items; // as they lie in the list
    std::string _selectedUUID, _grownUUID;   // the latter has just become big
    bool isOld = true;
};

} // namespace DiggerMode::Pet
