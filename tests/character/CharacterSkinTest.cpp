/*
 * Checks how a body gets its skin, how that skin gets its material, and which skin counts as owned
 * and worn. LoadSkin() returns before the skin is there, so the tests run some frames before they
 * look. The counter told shows how often the body announced a finished skin.
 */
#include "game/character/look/CharacterSkin.h"
#include "engine/render/world/ModelRenderer.h"
#include "engine/scene/World.h"
#include "game/character/look/CharacterRenderer.h"
#include "game/character/look/DataCharacter.h"
#include "game/character/look/FactoryCharacter.h"
#include "tests/hub/HubTest.h"

namespace {

struct CharacterSkinTest : HubTest {
    void SetUp() override {
        HubTest::SetUp();
        body = World::instantiate(Template::fromText("body", "CharacterRenderer: {}"))->get<CharacterRenderer>();
        body->OnSkinLoaded.add([this] { told++; });
    }
    Ref<CharacterRenderer> body;
    int told = 0;
};

TEST_F(CharacterSkinTest, TheLastOfTwoWishesIsWorn) {
    body->LoadSkin(FactoryCharacter::Get("boy"));
    body->LoadSkin(FactoryCharacter::Get("mimi"));
    body->LoadSkin(nullptr);
    run(0.2);
    // Three calls but one announcement: the boy is overtaken by mimi, and null neither cancels
    // that wish nor counts as one.
    EXPECT_EQ(told, 1);
    ASSERT_EQ(body->object().childCount(), 1u);
    EXPECT_EQ(body->Skin()->get<ModelRenderer>()->model(), "people/mimi");
    EXPECT_TRUE(body->Skin()->GetBody(CharacterSkin_BodyType::FootRight));
}

TEST_F(CharacterSkinTest, WhoLeavesMeanwhileLeavesNothingBehind) {
    body->LoadSkin(FactoryCharacter::Get("boy"));
    // Goes while the skin is still on its way; a load that finished regardless would raise told or
    // leave a copy in liveCopies().
    World::destroy(&body->object());
    run(0.2);
    EXPECT_EQ(told, 0);
    EXPECT_EQ(Assets::liveCopies(), 0u);
}

TEST_F(CharacterSkinTest, ItsMaterialComesAndGoes) {
    body->LoadSkin(FactoryCharacter::Get("boy"));
    run(0.2);
    auto renderer = body->Skin()->get<ModelRenderer>();
    Material gold;
    gold.setNumber("_HsvShift", 0);
    body->Skin()->SetHueShift(77); // nothing there that could shift
    EXPECT_FALSE(renderer->sharedMaterial());
    body->Skin()->SetMaterial(&gold);
    body->Skin()->SetHueShift(77);
    // With 77 here and 0 still in gold, the shift must have gone into a copy that belongs to this
    // skin.
    EXPECT_EQ(renderer->sharedMaterial()->number("_HsvShift"), 77);
    EXPECT_EQ(gold.number("_HsvShift"), 0); // others may wear it as well
    body->Skin()->SetMaterial(nullptr);
    EXPECT_FALSE(renderer->sharedMaterial());
}

TEST_F(CharacterSkinTest, RemembersWhatIsOwnedAndWorn) {
    EXPECT_EQ(FactoryCharacter::GetSkinCurrent()->ID, "boy");
    EXPECT_TRUE(FactoryCharacter::Get("boy")->IsUnlocked());
    EXPECT_FALSE(FactoryCharacter::Get("mimi")->IsUnlocked());
    FactoryCharacter::Get("mimi")->Unlock();
    // Unlocking puts the skin on as well.
    EXPECT_EQ(FactoryCharacter::GetSkinCurrent()->ID, "mimi");
    EXPECT_TRUE(FactoryCharacter::Get("mimi")->IsUnlocked());
    Game::DataCharacter::Current().setValue("a skin that was taken out");
    // An ID that no skin has any more falls back to the boy.
    EXPECT_EQ(FactoryCharacter::GetSkinCurrent()->ID, "boy");
}

} // namespace
