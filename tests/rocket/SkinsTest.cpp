/*
 * Checks that wearing a skin and owning it go together, and that the confirm dialog calls back
 * only after it has closed.
 */
#include "engine/ui/elements/Button.h"
#include "game/core/popups/Popup.h"
#include "game/core/popups/PopupManager.h"
#include "game/rocket/outfit/ZTL_Character_Skin_Confirm.h"
#include "tests/hub/HubTest.h"

using Game::Data_ZTL_Character;
using RocketSkinsTest = HubTest;

static Ref<ZTL_CharacterConfig> skin(const std::string& ID) { return Factory_ZTL_Character::Get(ID); }

TEST_F(RocketSkinsTest, WhoWearsASkinOwnsIt) {
    EXPECT_TRUE(skin("skin_1")->IsCurrent() && !skin("skin_1")->CanUnlock());
    EXPECT_TRUE(skin("skin_4")->CanUnlock());
    skin("skin_4")->Equip();
    EXPECT_TRUE(skin("skin_4")->IsEquipped() && skin("skin_4")->IsUnlocked());
    // The skin is locked while it is worn, so ResetCurrent() has to fall back to skin_1.
    skin("skin_4")->Lock();
    Data_ZTL_Character::ResetCurrent();
    EXPECT_TRUE(skin("skin_1")->IsEquipped() && skin("skin_4")->CanUnlock());
}

TEST_F(RocketSkinsTest, AnAnswerFollowsWhenItsDialogHasGone) {
    for (const char* button : {"Yes", "No"}) {
        // Declared outside the dialog's callbacks, which hold it by reference and write to it
        // during a later run().
        std::string answer;
        Confirm_CharacterSkin_Info info;
        info.SkinConfig = skin("skin_4");
        info.OnConfirm = [&] { answer = "Yes"; };
        info.OnRefuse = [&] { answer = "No"; };
        const Ref<Popup> popup = PopupManager::Create(
            Template::fromText("confirm", "extends: market/offer_dialog\nZTL_Character_Skin_Confirm: {}"));
        popup->get<ZTL_Character_Skin_Confirm>()->Construct(info);
        run(0.5);
        // The click alone must leave the answer empty; it arrives within the next half second.
        popup->object().find(button)->get<Button>()->_onClick();
        EXPECT_EQ(answer, "");
        run(0.5);
        EXPECT_EQ(answer, button);
    }
}
