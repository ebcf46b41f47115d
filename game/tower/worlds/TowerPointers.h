// Places that newcomers are led to. Each stands once in a scene, or not at all.
#pragma once
#include "game/core/components/SingletonComponent.h"
#include "game/market/eggs/EggStall.h"

// The foot of the ladder.
class Ladder_Pointer : public SingletonComponent<Ladder_Pointer> {
    COMPONENT(Ladder_Pointer, SingletonComponent<Ladder_Pointer>)
public:
    static Ref<SceneObject> Pointer() { return hasInstance() ? Instance()->_pointer : nullptr; }

private:
    bool keepAcrossScenes() const override { return false; }
    Ref<SceneObject> _pointer;
};

// The way to other towers.
class MRV_Teleport_Pointer : public SingletonComponent<MRV_Teleport_Pointer> {
    COMPONENT(MRV_Teleport_Pointer, SingletonComponent<MRV_Teleport_Pointer>)
public:
    static Ref<SceneObject> Pointer() { return hasInstance() ? Instance()->_pointer : nullptr; }

private:
    bool keepAcrossScenes() const override { return false; }
    Ref<SceneObject> _pointer;
};

// The cheapest egg of the tower, which newcomers hatch.
class First_Egg_Pointer : public SingletonComponent<First_Egg_Pointer> {
    COMPONENT(First_Egg_Pointer, SingletonComponent<First_Egg_Pointer>)
public:
    static Ref<SceneObject> Pointer() { return hasInstance() ? Instance()->_stall->Pointer() : nullptr; }
    static double Price() { return hasInstance() ? Instance()->_stall->Machine()->CostConverted() : INFINITY; }

private:
    bool keepAcrossScenes() const override { return false; }
    Ref<EggStall> _stall;
};
