// Somebody who flies beside the player. A BehaviorTree below decides what he does; this is how he gets there.
#pragma once
#include "engine/behaviour/BehaviorTree.h"
#include "engine/navigation/PathAgent.h"
#include "game/rocket/flight/Headway.h"
#include "game/rocket/flight/ZTL_Character.h"
#include "game/rocket/flight/ZTL_CharacterKC.h"

class PetKind;
class ZTL_AI_Movement;
class ZTL_CharacterConfig;
class ZTL_Pet_Special_Showroom;
class ZTL_ShowRoom_Gacha_Egg;

class ZTL_AI : public CachedComponent {
    COMPONENT(ZTL_AI, CachedComponent)
public:
    Ref<ZTL_Character> Character() const { return get<ZTL_Character>(); }
    Ref<ZTL_AI_Movement> Movement() const { return get<ZTL_AI_Movement>(); }
    Ref<::BehaviorTree> BehaviorTree() const { return object().getBelow<::BehaviorTree>(); }
    ZTL_CharacterKCInputAI& Input() { return _input; }

    void RestartBehavior() { BehaviorTree()->Restart(); } // with what he likes best
    void Receive(const Ref<PetKind>& pet);                // a new one to go along

    // What his tasks have in mind.
    Ref<SceneObject> TargetTrans;
    Ref<ZTL_ShowRoom_Gacha_Egg> Egg;
    Ref<ZTL_Pet_Special_Showroom> SpecialPet;
    vec3 MovePoint{0};

private:
    void onCreate() override;
    void onEnable() override { all.push_back(this); }
    void onDisable() override { std::erase(all, Ref<ZTL_AI>(this)); }
    void onAfterFrame() override;
    vec3 OutOfOthersRoom() const; // two who want to the same place stand side by side

    inline static std::vector<Ref<ZTL_AI>> all;
    ZTL_CharacterKCInputAI _input;
};

// Something that he is made of.
class ZTL_AI_Component : public CachedComponent {
    COMPONENT(ZTL_AI_Component, CachedComponent)
public:
    Ref<ZTL_AI> AI() const { return get<ZTL_AI>(); }
};

class ZTL_AI_Movement : public ZTL_AI_Component {
    COMPONENT(ZTL_AI_Movement, ZTL_AI_Component)
public:
    // A frame of the way there, round what stands in it or straight on. True when he has arrived, or can't come any
    // nearer.
    bool MoveTo(vec3 destination, float stopDistance = 0, bool useNavigation = true);

    // Given, and not called by the game yet
    bool MoveToGoal() { return MoveTo(PositionGoal(), -1, false); }
    vec3 PositionGoal() const { return AI()->TargetTrans ? AI()->TargetTrans->position() : AI()->MovePoint; }

private:
    float _turnSpeed = 120; // radians a second
    Headway _headway;
};

// Dresses him: as one of the presets, or else as anybody.
class ZTL_AI_Renderer : public ZTL_AI_Component {
    COMPONENT(ZTL_AI_Renderer, ZTL_AI_Component)
    void onFirstFrame() override;
    std::vector<Ref<ZTL_CharacterConfig>> _skinPresets;
};

class ZTL_AI_Manager : public Component {
    COMPONENT(ZTL_AI_Manager, Component)
public:
    static void Restart(ZTL_AI& ai); // at the start of the present space

private:
    void onCreate() override;

    Ref<Template> _prototype; // carries a ZTL_AI
    int _count = 5;
};
