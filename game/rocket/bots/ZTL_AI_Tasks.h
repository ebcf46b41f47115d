// What those can do who fly beside the player. Conditions choose a goal, actions go there and do something; content
// lays them out in lines. Nobody pays for anything, and nothing is kept.
#pragma once
#include "game/rocket/bots/ZTL_AI.h"

class ZTL_RocketSpawner;

class ZTL_AI_Task_Action : public BehaviorTask {
    COMPONENT(ZTL_AI_Task_Action, BehaviorTask)
protected:
    Ref<ZTL_AI> AI() const { return object().getAbove<ZTL_AI>(); }
    TaskStatus MoveTo(vec3 destination, float stopDistance, bool useNavigation) const {
        const bool isThere = AI()->Movement()->MoveTo(destination, stopDistance, useNavigation);
        return isThere ? TaskStatus::Success : TaskStatus::Running;
    }
};

// Done in a moment.
class ZTL_AI_Task_Condition : public BehaviorTask {
    COMPONENT(ZTL_AI_Task_Condition, BehaviorTask)
protected:
    Ref<ZTL_AI> AI() const { return object().getAbove<ZTL_AI>(); }
    virtual bool Holds() = 0;
    bool Choose(const Ref<SceneObject>& target) { // as his goal, if it is there
        AI()->TargetTrans = target;
        return bool(target);
    }

private:
    TaskStatus OnUpdate() override { return Holds() ? TaskStatus::Success : TaskStatus::Failure; }
};

class ZTL_AI_Task_Condition_Chance : public ZTL_AI_Task_Condition {
    COMPONENT(ZTL_AI_Task_Condition_Chance, ZTL_AI_Task_Condition)
    bool Holds() override;
    float _chance = 0; // percent
};

// ---- rockets ----

class ZTL_AI_Task_Condition_CollectRocket : public ZTL_AI_Task_Condition {
    COMPONENT(ZTL_AI_Task_Condition_CollectRocket, ZTL_AI_Task_Condition)
    bool Holds() override;
};
class ZTL_AI_Task_Condition_CollectRocketVIP : public ZTL_AI_Task_Condition {
    COMPONENT(ZTL_AI_Task_Condition_CollectRocketVIP, ZTL_AI_Task_Condition)
    bool Holds() override;
    float _chance = 30; // percent
};
// Somewhere round his goal, so that not all stand in one place.
class ZTL_AI_Task_Action_MoveToRocketArea : public ZTL_AI_Task_Action {
    COMPONENT(ZTL_AI_Task_Action_MoveToRocketArea, ZTL_AI_Task_Action)
protected:
    void OnStart() override;
    TaskStatus OnUpdate() override;
    float _radius = 0.5f; // metres
    vec3 _point{0};
};
class ZTL_AI_Task_Action_MoveToRocketVIP : public ZTL_AI_Task_Action_MoveToRocketArea {
    COMPONENT(ZTL_AI_Task_Action_MoveToRocketVIP, ZTL_AI_Task_Action_MoveToRocketArea)
public:
    ZTL_AI_Task_Action_MoveToRocketVIP() { _radius = 0.2f; }
};
// For a while he strolls over the field ...
class ZTL_AI_Task_Action_CollectRocket : public ZTL_AI_Task_Action {
    COMPONENT(ZTL_AI_Task_Action_CollectRocket, ZTL_AI_Task_Action)
protected:
    virtual Ref<ZTL_RocketSpawner> Field() const;
    virtual float Near() const { return 0.3f; } // metres

private:
    void OnStart() override;
    TaskStatus OnUpdate() override;
    void Wander();

    vec2 _durationRange{20, 60}; // seconds
    float _wandeEverySeconds = 2;
    float _left = 0, _untilNext = 0;
};
// ... or over that of the better rockets, and then out again.
class ZTL_AI_Task_Action_CollectRocketVIP : public ZTL_AI_Task_Action_CollectRocket {
    COMPONENT(ZTL_AI_Task_Action_CollectRocketVIP, ZTL_AI_Task_Action_CollectRocket)
    Ref<ZTL_RocketSpawner> Field() const override;
    float Near() const override { return 0.5f; }
};
class ZTL_AI_Task_Action_GetOutVIPArea : public ZTL_AI_Task_Action {
    COMPONENT(ZTL_AI_Task_Action_GetOutVIPArea, ZTL_AI_Task_Action)
    TaskStatus OnUpdate() override;
};

// ---- flying ----

class ZTL_AI_Task_Condition_TakeOff : public ZTL_AI_Task_Condition {
    COMPONENT(ZTL_AI_Task_Condition_TakeOff, ZTL_AI_Task_Condition)
    bool Holds() override;
};
// To the runway, up and back, again and again.
class ZTL_AI_Task_Action_TakeOff : public ZTL_AI_Task_Action {
    COMPONENT(ZTL_AI_Task_Action_TakeOff, ZTL_AI_Task_Action)
    void OnStart() override;
    TaskStatus OnUpdate() override;

    vec2 _durationRange{10, 60}; // seconds
    float _left = 0;
};

// ---- pets ----

class ZTL_AI_Task_Condition_OpenEgg : public ZTL_AI_Task_Condition {
    COMPONENT(ZTL_AI_Task_Condition_OpenEgg, ZTL_AI_Task_Condition)
    bool Holds() override;
};
class ZTL_AI_Task_Action_MoveToEgg : public ZTL_AI_Task_Action {
    COMPONENT(ZTL_AI_Task_Action_MoveToEgg, ZTL_AI_Task_Action)
    TaskStatus OnUpdate() override;
};
class ZTL_AI_Task_Action_Gacha : public ZTL_AI_Task_Action {
    COMPONENT(ZTL_AI_Task_Action_Gacha, ZTL_AI_Task_Action)
    void OnStart() override;
    TaskStatus OnUpdate() override;

    vec2 _durationRange{5, 40}; // seconds
    float _receivePetEachSeconds = 5;
    float _left = 0, _untilNext = 0;
};
class ZTL_AI_Task_Condition_BuyPetSpecial : public ZTL_AI_Task_Condition {
    COMPONENT(ZTL_AI_Task_Condition_BuyPetSpecial, ZTL_AI_Task_Condition)
    bool Holds() override;
};
class ZTL_AI_Task_Action_BuyPetSpecial : public ZTL_AI_Task_Action { // goes there
    COMPONENT(ZTL_AI_Task_Action_BuyPetSpecial, ZTL_AI_Task_Action)
    TaskStatus OnUpdate() override;
};
class ZTL_AI_Task_Action_AddPetSpecial : public ZTL_AI_Task_Action {
    COMPONENT(ZTL_AI_Task_Action_AddPetSpecial, ZTL_AI_Task_Action)
    TaskStatus OnUpdate() override;
};

// ---- other spaces ----

class ZTL_AI_Task_Condition_InteractGate : public ZTL_AI_Task_Condition {
    COMPONENT(ZTL_AI_Task_Condition_InteractGate, ZTL_AI_Task_Condition)
    bool Holds() override;
};
class ZTL_AI_Task_Action_InteractGate : public ZTL_AI_Task_Action_MoveToRocketArea { // right up to the sign
    COMPONENT(ZTL_AI_Task_Action_InteractGate, ZTL_AI_Task_Action_MoveToRocketArea)
public:
    ZTL_AI_Task_Action_InteractGate() { _radius = 0.3f; }

private:
    TaskStatus OnUpdate() override;
};
// The player has gone to another one: he comes along.
class ZTL_AI_Task_Condition_IsNeedRestart : public ZTL_AI_Task_Condition {
    COMPONENT(ZTL_AI_Task_Condition_IsNeedRestart, ZTL_AI_Task_Condition)
    void onCreate() override;
    bool Holds() override { return std::exchange(_isNeedRestart, false); }
    bool _isNeedRestart = false;
};
class ZTL_AI_Task_Action_Restart : public ZTL_AI_Task_Action {
    COMPONENT(ZTL_AI_Task_Action_Restart, ZTL_AI_Task_Action)
    TaskStatus OnUpdate() override;
};

// ---- anything ----

class ZTL_AI_Task_Action_Chase : public ZTL_AI_Task_Action { // to the point that he has in mind
    COMPONENT(ZTL_AI_Task_Action_Chase, ZTL_AI_Task_Action)
    TaskStatus OnUpdate() override { return MoveTo(AI()->MovePoint, -1, false); }
};
class ZTL_AI_Task_Action_Idle : public ZTL_AI_Task_Action {
    COMPONENT(ZTL_AI_Task_Action_Idle, ZTL_AI_Task_Action)
    void OnStart() override { _left = idleTime; }
    TaskStatus OnUpdate() override;
    float idleTime = 2; // seconds
    float _left = 0;
};
