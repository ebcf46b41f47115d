/*
 * Plays the pet bonus after a climb. Begin takes the reward apart again: it shows the coins
 * without pets, then plans one Tell for each pet found, with a sum that grows. Nothing is paid
 * here, since the reward already contains the factor of the pets.
 */
#include "game/tower/pets/PetBonus.h"

#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "engine/tween/TweenSteps.h"
#include "engine/ui/elements/Text.h"
#include "game/core/impact/Impact.h"
#include "game/core/numbers/UtilsNumber.h"
#include "game/hub/moments/Moment.h"
#include "game/tower/climber/CharacterMotor.h"
#include "game/tower/climber/CoinRewardCalculator.h"
#include "game/tower/pets/MRV_PetContainer.h"
#include "game/tower/worlds/MRV_Static.h"

using namespace RiridAzaDuvu::Character::Movement;
using Game::Pet::DataPet;

DESCRIBE(PetBonus) { NEEDED(_sign) }

void PetBonus::onCreate() {
    Impact::expect("pet_bonus");
    // A landing without a climb before it starts nothing.
    get<CharacterMotor>()->OnLanded.add(this, [this](bool hasJustClimbed) {
        if (hasJustClimbed) Begin();
    });
}

static void say(double coins) {
    for (const char* moment : {"landing", "landing_record", "great_landing"})
        Moment::say(moment, "+" + UtilsNumber::Format(coins));
}

void PetBonus::Begin() {
    constexpr float first = 0.34f, each = 0.17f; // seconds: by then they have caught up with him
    const DataPet& pets = DataPet::instance();
    const double all = MRV_Static::CoinFactor.value(), earned = get<CoinRewardCalculator>()->CurrentReward();
    // Without pets or coins there is nothing to tell.
    if (pets.EquippedCount() == 0 || earned <= 0) return;
    Tween telling = sequence();
    double factor = 0;
    int told = 0;
    for (int place = 0; place < pets.Catalogue().MaxEquipStack(); place++) {
        const OwnedPet* pet = pets.GetSingle(pets.EquippedAt(place));
        if (!pet) continue;
        // The factors add up and don't multiply one another. With 600 coins earned, a total factor
        // of 6 and pets worth 1, 2 and 3, the sums are 100, 300 and 600.
        factor += pets.WorthOf(*pet);
        const std::string own = refCast<EggPet>(pets.KindOf(pet->UUID))->CoinFactorWithCraft(pet->LvCraft);
        // Only pets that are found raise told, so an empty place leaves no pause. The first three
        // speak at 0.34, 0.51 and 0.68 seconds. The sum is captured by value, as factor goes on
        // growing in the loop.
        telling.callAt(first + each * float(told++),
                       [this, place, own, coins = earned * factor / all] { Tell(place, own, coins); });
    }
    telling.callAt(0.1f, [alone = earned / all] { say(alone); }).endWith(this);
}

void PetBonus::Tell(int place, const std::string& factor, double coins) const {
    constexpr float over = 0.5f, grows = 0.2f, stays = 0.85f; // metres; seconds
    const Ref<PetFollower> pet = get<MRV_PetContainer>()->At(place);
    // The place is looked up only when its turn comes, and the pet may have left it by then.
    if (!pet) return;
    pet->Hop();
    const vec3 head = pet->Body().center() + axisUp * (pet->Body().size().y / 2 + over);
    Impact::play("pet_bonus", head);
    say(coins);

    const Ref<SceneObject> sign = World::instantiate(_sign, head, noRotation);
    sign->getBelow<Text>()->setText(factor);
    sign->setLocalScale(vec3(0));
    Tween life = sequence();
    life.append(scaleTo(sign, 1, grows).ease(Ease::OutBack));
    // Starts to shrink at 0.65 seconds and is gone at 0.85, just when the sign is destroyed.
    life.insert(stays - grows, scaleTo(sign, 0, grows).ease(Ease::InBack));
    life.callAt(stays, [sign] { World::destroy(sign); }).endWith(sign);
}
