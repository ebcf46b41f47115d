// Somebody who flies beside the player. A BehaviorTree below decides what he does; this is how he gets there.
#pragma once
#include "engine/behaviour/BehaviorTree.h"
#include "engine/navigation/PathAgent.h"
#include "game/rocket/flight/Headway.h"
#include "game/rocket/flight/ZTL_Character.h"

class PetKind;
class ZTL_ShowRoom_Gacha_Egg;

class ZTL_AI : public Component {
    COMPONENT(ZTL_AI, Component)
public:
    // A frame of the way there. True when he has arrived, or can't come any nearer.
    bool MoveTo(vec3 destination, float stopDistance = 0.3f);
    void Stand() { _way = vec3(0); }
    void Receive(const Ref<PetKind>& pet); // a new one to go along
    Ref<ZTL_Character> Character() const { return _character; }

private:
    void onCreate() override;
    void onEnable() override { all.push_back(this); }
    void onDisable() override { std::erase(all, Ref<ZTL_AI>(this)); }
    void onAfterFrame() override;
    vec3 OutOfOthersRoom() const; // two who want to the same place stand side by side

    inline static std::vector<Ref<ZTL_AI>> all;

    Ref<ZTL_Character> _character;
    Ref<PathAgent> _agent;
    vec3 _way{0};
    Headway _headway;
};

class ZTL_AI_Manager : public Component {
    COMPONENT(ZTL_AI_Manager, Component)
    void onCreate() override;

    Ref<Template> _prototype; // carries a ZTL_AI
    int _count = 5;
};

// ---- what he can do ----

class ZTL_AI_Task : public BehaviorTask {
    COMPONENT(ZTL_AI_Task, BehaviorTask)
protected:
    Ref<ZTL_AI> AI() const { return object().getAbove<ZTL_AI>(); }
};

class ZTL_AI_Task_Condition_Chance : public ZTL_AI_Task {
    COMPONENT(ZTL_AI_Task_Condition_Chance, ZTL_AI_Task)
    TaskStatus OnUpdate() override;
    float _chance = 30; // percent
};

class ZTL_AI_Task_Action_Idle : public ZTL_AI_Task {
    COMPONENT(ZTL_AI_Task_Action_Idle, ZTL_AI_Task)
    void OnStart() override { _left = _idleTime; }
    TaskStatus OnUpdate() override;
    float _idleTime = 2; // seconds
    float _left = 0;
};

// For a while he strolls over the field, or over that of the better rockets.
class ZTL_AI_Task_Action_CollectRocket : public ZTL_AI_Task {
    COMPONENT(ZTL_AI_Task_Action_CollectRocket, ZTL_AI_Task)
    void OnStart() override;
    TaskStatus OnUpdate() override;
    void Wander();

    vec2 _durationRange{20, 60}; // seconds
    float _wanderEverySeconds = 2;
    bool _isVIP = false;
    float _left = 0, _untilNext = 0;
    vec3 _goal{0};
};

// To the runway, up and back; the rest of the time he waits where he landed.
class ZTL_AI_Task_Action_TakeOff : public ZTL_AI_Task {
    COMPONENT(ZTL_AI_Task_Action_TakeOff, ZTL_AI_Task)
    void OnStart() override;
    TaskStatus OnUpdate() override;
    bool _hasFlown = false;
};

// Looks at the sign to the next space.
class ZTL_AI_Task_Action_InteractGate : public ZTL_AI_Task {
    COMPONENT(ZTL_AI_Task_Action_InteractGate, ZTL_AI_Task)
    TaskStatus OnUpdate() override;
};

// Hatches eggs at a stand for a while. Nobody pays for them, and nothing is kept.
class ZTL_AI_Task_Action_Gacha : public ZTL_AI_Task {
    COMPONENT(ZTL_AI_Task_Action_Gacha, ZTL_AI_Task)
    void OnStart() override;
    TaskStatus OnUpdate() override;

    vec2 _durationRange{5, 40}; // seconds
    float _receivePetEachSeconds = 5;
    Ref<ZTL_ShowRoom_Gacha_Egg> _egg;
    float _left = 0, _untilNext = 0;
    bool _isThere = false;
};

// Gets the special pet of this space.
class ZTL_AI_Task_Action_AddPetSpecial : public ZTL_AI_Task {
    COMPONENT(ZTL_AI_Task_Action_AddPetSpecial, ZTL_AI_Task)
    TaskStatus OnUpdate() override;
};
