// What lies in the ground until a player digs his way to it. It shrinks away when it was taken and is used again.
#pragma once
#include "game/core/pools/SpawnPool.h"
#include "game/dig/scene/CVK_Character.h"

class UndergroundItemBase : public Component, public CVK_ICharacterCollidable, public SpawnListener {
    COMPONENT(UndergroundItemBase, Component)
public:
    // What it holds, for each round anew. One of another kind is ignored.
    virtual void SetConfig(Ref<Asset> config) = 0;

protected:
    // The player is there. False: it can't be taken now, and stays.
    virtual bool Collect(CVK_Character& player) = 0;

private:
    void OnTriggerEnterFunc(CVK_Character& character) override;
    void OnSpawn() override;
    void DestroyItem();

    bool isBeingDestroyed = false;
};
