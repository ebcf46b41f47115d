// The root of everybody who climbs: the player, or one of those who climb beside him.
#pragma once
#include "game/hub/walking/Touching.h"

ENUM(Tessar_Character_Type, Npc, Player)

class CapsuleMover;
class MRV_Wing_Container;

namespace RiridAzaDuvu::Character {
namespace Movement {
class AutoClimbController;
class CharacterMotor;
class ClimbController;
class CoinRewardCalculator;
class HeightTracker;
class PlayerMovement;
} // namespace Movement
namespace NPC {
class NPCInputProvider;
}
} // namespace RiridAzaDuvu::Character

class TessarCharacter : public Component, public Touching<TessarCharacter> {
    COMPONENT(TessarCharacter, Component)
public:
    // What he is made of; empty where he has none.
    Ref<CapsuleMover> Controller() const;
    Ref<RiridAzaDuvu::Character::Movement::CharacterMotor> Motor() const;
    Ref<RiridAzaDuvu::Character::Movement::AutoClimbController> AutoClimb() const;
    Ref<RiridAzaDuvu::Character::Movement::HeightTracker> HeightTracker() const;
    Ref<RiridAzaDuvu::Character::Movement::PlayerMovement> PlayerMovement() const;
    Ref<RiridAzaDuvu::Character::Movement::CoinRewardCalculator> CoinRewardCaculator() const;
    Ref<MRV_Wing_Container> WingContainer() const; // stands beside its class, in a room above this one

    bool IsPlayer() const { return _type == Tessar_Character_Type::Player; }
    bool IsClimbing() const; // pushes the stick up or down, or is moved automatically
    bool IsAutoClimbing() const;
    bool IsStableOnGround() const; // who has no feet to stand on counts as standing
    // How much a jump from here is felt: 0 at the foot, 1 from where nobody tells heights apart any more.
    float CaculateClimbHeightNormalize(float multiple) const;

    // Given, and not called by the game yet
    Ref<RiridAzaDuvu::Character::NPC::NPCInputProvider> NpcInputProvider() const; // as well

private:
    void onCreate() override;
    void onFirstFrame() override;
    void TellClimbs(); // of the player, to MRV_Static

    Tessar_Character_Type _type = Tessar_Character_Type::Npc;

    float _climbHeight = 0;      // displayed metres, at which the player has let go
    double _climbCoinReward = 0; // and what that was worth
};
using ITessarCharacterCollision = Touchable<TessarCharacter>;

// A part of a climber, on his object or below.
class TessarCharacter_Component : public Component {
    COMPONENT(TessarCharacter_Component, Component)
public:
    Ref<::TessarCharacter> TessarCharacter() const { return object().getAbove<::TessarCharacter>(); }
};

class Trigger_Detector : public PlayerDetector<TessarCharacter> {
    COMPONENT(Trigger_Detector, Component)
};
