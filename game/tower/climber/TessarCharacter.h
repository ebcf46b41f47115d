// The root of everybody who climbs: the player, or one of those who climb beside him.
#pragma once
#include "game/hub/walking/Touching.h"

ENUM(Tessar_Character_Type, Npc, Player)

class TessarCharacter : public Component, public Touching<TessarCharacter> {
    COMPONENT(TessarCharacter, Component)
public:
    bool IsPlayer() const { return _type == Tessar_Character_Type::Player; }
    // Moves along a ladder, by his own hands or automatically; doesn't just hang there.
    bool IsClimbing() const;
    bool IsStableOnGround() const; // who has no feet to stand on counts as standing
    // How much a jump from here is felt: 0 at the foot, 1 from where nobody tells heights apart any more.
    float CaculateClimbHeightNormalize(float multiple) const;

private:
    void onCreate() override;
    void onFirstFrame() override;
    void TellClimbs(); // of the player, to MRV_Static

    Tessar_Character_Type _type = Tessar_Character_Type::Npc;

    float _climbHeight = 0;      // displayed metres, at which the player has let go
    double _climbCoinReward = 0; // and what that was worth
};
using ITessarCharacterCollision = Touchable<TessarCharacter>;

class Trigger_Detector : public PlayerDetector<TessarCharacter> {
    COMPONENT(Trigger_Detector, Component)
};
