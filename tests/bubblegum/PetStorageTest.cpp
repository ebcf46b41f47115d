/*
 * Drives the window of the pet collection through its real template and reads back what it shows.
 * Pets enter the inventory through the player's data, the window is opened, and the tests then
 * compare the pictures in its cells and its labels. Sorting, searching, equipping the best and the
 * detail pane are covered, each change being followed by a short run before the window is read.
 */
#include "game/bubblegum/pets/PetStorageItemUI.h"
#include "game/bubblegum/pets/PetStorageItemUIManager.h"
#include "game/toolkit/ui/PopupAnimator.h"
#include "tests/bubblegum/GumTest.h"

using namespace Game::Pelodrin::Pets::Storage;

namespace {
struct PetStorageTest : GumTest {
    void SetUp() override {
        GumTest::SetUp();
        player = &open("/Screen: { Canvas: {}, /Windows: { extends: gum/ui/windows } }\n");
        body = scene->find("Screen/Windows/Pets/Body");
    }
    void own(const std::string& pet, int copies = 1) { player->AddToInventory(item("gum/pets/" + pet), copies); }
    // The animator sits on the window, one above body. A test gives out the pets before this call
    // and reads the cells after it.
    void show() {
        body->parent()->get<Jorrin::JorrinFramework::UI::PopupAnimator>()->Show(false);
        run(0.2);
    }
    // The pictures of the cells, in their order.
    std::string cells(const char* container) {
        // Each name is followed by a space, the last one too, so the expected texts end with one.
        std::string names;
        for (const auto& cell : body->find(container)->getAllBelow<PetStorageItemUIUpdater>())
            names += cell->object().find("Icon")->get<Image>()->sprite().name + " ";
        return names;
    }
    std::string text(const char* path) { return body->find(path)->get<Text>()->text(); }

    Ref<PlayerDataManager> player;
    Ref<SceneObject> body;
};
} // namespace

// Three copies make the cat level 2, the others have one copy each. Sorting by level lets the cat
// pass the dog, but the panda stays in front of both with its single copy.
TEST_F(PetStorageTest, TheRarestComeFirstWhateverTheOrder) {
    own("sprinkle/sticky_cat", 3), own("sprinkle/giggly_dog"), own("sprinkle/bubble_panda");
    show();
    EXPECT_EQ(cells("Grid/Cards"), "bubble_panda giggly_dog sticky_cat ");
    body->find("Sort")->get<Dropdown>()->setValue(2); // by level
    run(0.05);
    EXPECT_EQ(cells("Grid/Cards"), "bubble_panda sticky_cat giggly_dog ");
    // Capitals on purpose: the search has to find sticky_cat whatever the case.
    body->find("Search")->get<TextInput>()->setText("CAT");
    run(0.05);
    EXPECT_EQ(cells("Grid/Cards"), "sticky_cat ");
}

TEST_F(PetStorageTest, TheBestFiveComeAlong) {
    for (const char* pet : {"sprinkle/sticky_cat", "sprinkle/giggly_dog", "sprinkle/sprinkle_chick",
                            "sprinkle/cheery_bunny", "sprinkle/bubble_panda", "lolly/lollipop_unicorn"})
        own(pet);
    // With the one from the loop he has five: three went into level 2 and two count towards the
    // next.
    own("sprinkle/giggly_dog", 4); // level 2, 2 of 3 on the way
    EXPECT_TRUE(player->IsPetWaiting());
    show();
    EXPECT_EQ(text("Favourite/Name"), "Lollipop Unicorn");
    body->get<PetStorageItemUIManager>()->EquipBestPets();
    run(0.05);
    EXPECT_FALSE(player->IsPetWaiting()) << "the sixth is no rarer than the others";
    EXPECT_EQ(text("Count/Number"), "5/5 Equipped");
    // Only the beginning is compared; the order of the last two places is left open.
    EXPECT_EQ(cells("Along").find("lollipop_unicorn bubble_panda giggly_dog "), 0u);
    // Six kinds less the five that come along leave one in the grid.
    ASSERT_EQ(body->find("Grid/Cards")->getAllBelow<PetStorageItemUIUpdater>().size(), 1u);

    auto press = [&](Ref<SceneObject> button) { button->get<Button>()->_onClick(), run(0.05); };
    auto choose = [&](Ref<SceneObject> cell) {
        cell->get<PetStorageItemUIUpdater>()->selectButton->onClick();
        run(0.05);
    };
    // The pet left over is chosen while all five places are taken.
    choose(body->find("Grid/Cards")->child(0));
    Ref<Button> equip = body->find("Detail/Equip")->get<Button>();
    EXPECT_FALSE(equip->interactable()); // there is no room
    // The third cell is the dog, as the order above has shown.
    choose(body->find("Along")->child(2));
    EXPECT_EQ(text("Detail/Level"), "Level 2");
    EXPECT_EQ(text("Detail/Progress/Label"), "2/3 pets");
    EXPECT_EQ(text("Detail/Equip/Face/Label"), "Unequip");
    // The same button equips and unequips. Taking the dog out frees a place, so a pet is waiting
    // again, and the dog stays selected with the label turned round.
    press(&equip->object());
    EXPECT_EQ(text("Count/Number"), "4/5 Equipped");
    EXPECT_TRUE(player->IsPetWaiting());
    EXPECT_EQ(text("Detail/Equip/Face/Label"), "Equip");
}
