// What lies in the ground until a player digs his way to it. It shrinks away when it was taken and is used again.
#pragma once
#include "engine/render/world/EarthCut.h"
#include "game/core/pools/SpawnPool.h"
#include "game/dig/scene/CVK_Character.h"

class UndergroundItemBase : public Component, public CVK_ICharacterCollidable, public SpawnListener {
    COMPONENT(UndergroundItemBase, Component)
public:
    // What it holds, for each round anew. One of another kind is ignored.
    virtual void SetConfig(Ref<Asset> config) = 0;

    void Bury(vec3 place, float tilt) { _place = place, _tilt = tilt; }
    vec3 Place() const { return _place; }
    bool IsTaken() const { return isBeingDestroyed; }
    // While it is to be seen it shows on the cut earth, wherever it lies before or behind that; once it is laid bare,
    // it hangs in the air as far away as its finder. Whoever touches it there has it.
    void ShowOnCut(const EarthCut& earth, vec3 finder, bool isSeen);

protected:
    // The player is there. False: it can't be taken now, and stays.
    virtual bool Collect(CVK_Character& player) = 0;

private:
    void OnTriggerEnterFunc(CVK_Character& character) override;
    void OnSpawn() override;
    void DestroyItem();

    vec3 _place{0};
    float _tilt = 0;         // degrees
    float out = 0, bare = 0; // 0 to 1: how much of it shows, and how far it has come out of the earth
    bool isBeingDestroyed = false;
};
