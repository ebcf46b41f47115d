// What lies in the ground until a player digs his way to it. It shrinks away when it was taken and is used again.
#pragma once
#include "engine/render/world/EarthCut.h"
#include "engine/tween/Tween.h"
#include "game/core/pools/SpawnPool.h"
#include "game/dig/scene/CVK_Character.h"

class IUndergroundItem {
public:
    virtual ~IUndergroundItem() = default;
    virtual const std::string& ItemID() const = 0;
    virtual vec3 Position() const = 0;
    virtual bool IsActive() const = 0; // it answers to being touched
    virtual void OnPlayerEnter(Ref<SceneObject> player) = 0;
    virtual void OnPlayerExit(Ref<SceneObject> player) = 0;
    virtual void Activate() = 0;
    virtual void Deactivate() = 0; // it stays to be seen
    virtual void DestroyItem() = 0;
};

class ICollectibleItem {
public:
    virtual ~ICollectibleItem() = default;
    virtual void Collect(Ref<SceneObject> collector) = 0;
    virtual double GetRewardAmount() const = 0;
    virtual void PlayCollectionEffect(vec3 position) = 0;
};

class IInteractableItem {
public:
    virtual ~IInteractableItem() = default;
    virtual float InteractionDuration() const = 0; // seconds
    virtual void ShowInteractionUI() = 0;
    virtual void HideInteractionUI() = 0;
};

class UndergroundItemBase : public Component,
                            public IUndergroundItem,
                            public CVK_ICharacterCollidable,
                            public SpawnListener {
    COMPONENT(UndergroundItemBase, Component)
public:
    Event<Ref<SceneObject>> OnPlayerEntered, OnPlayerExited;

    const std::string& ItemID() const override { return itemID; }
    vec3 Position() const override { return object().position(); }
    bool IsActive() const override { return isActive; }
    void OnPlayerEnter(Ref<SceneObject> player) override {}
    void OnPlayerExit(Ref<SceneObject> player) override {}
    void Activate() override;
    void Deactivate() override { isActive = false; }
    void DestroyItem() override;
    virtual void ResetItemState(); // as good as new

    // What it holds, for each round anew. One of another kind is ignored.
    virtual void SetConfig(Ref<Asset> config) = 0;

    void Bury(vec3 place, float tilt) { _place = place, _tilt = tilt, isBuried = true; }
    vec3 Place() const { return _place; }
    // On the cut. There it keeps its place among all else that is seen in the earth, however the eye turns.
    vec3 SeenAt(const EarthCut& earth) const { return IsShown() ? earth.placeOf(_spot) : earth.onCut(_place); }
    float Deep() const; // 0 right under the lawn, 1 at the bottom
    bool IsTaken() const { return isBeingDestroyed || !isBuried; }
    // While it is to be seen it shows on the cut earth, wherever it lies before or behind that. Once it is dug out, it
    // hangs in the air as far away as its finder, and comes to him. Whoever touches it has it, once he has seen it.
    void ShowOnCut(const EarthCut& earth, vec3 finder, bool isSeen);
    bool IsShown() const { return out > 0; }
    void DigOut() { isDugOut = true; }
    bool IsDugOut() const { return isDugOut; }
    bool IsComing() const; // to its finder, or shows itself over his head

protected:
    void onCreate() override { Initialize(); }
    virtual void Initialize();
    bool IsBeingDestroyed() const { return isBeingDestroyed; }
    virtual void Appear() {}           // on the cut, maybe not for the first time
    virtual void Parade(Tween& end) {} // what it does before it shrinks away

private:
    void OnTriggerEnterFunc(CVK_Character& character) override;
    void OnTriggerExitFunc(CVK_Character& character) override;
    void OnDespawn() override;

    std::string itemID; // one of its own when nobody gives it any
    bool isActive = true;
    bool isPlayerNearby = false, isBeingDestroyed = false;

    vec3 _place{0};
    vec2 _spot{0};           // metres along the cut, and the height
    float _tilt = 0;         // degrees
    float out = 0, bare = 0; // 0 to 1: how much of it shows, and how far it has come out of the earth
    bool isBuried = false, isDugOut = false;
    float free = 0, seen = 0; // seconds out of the earth, and in the picture
};
