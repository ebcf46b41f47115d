// A field on which rockets lie. It fills when somebody comes there, and each one that is taken grows back.
#pragma once
#include "engine/task/Task.h"
#include "game/rocket/flight/ZTL_Rocket.h"

class ZTL_RocketSpawner : public CachedComponent {
    COMPONENT(ZTL_RocketSpawner, CachedComponent)
public:
    Task<> Initialize(Ref<ZTL_SpaceConfig> space); // fills it as soon as that space is seen
    void SpawnRocket(int type);                    // a kind, from 1 on
    Task<> SpawnPendingAsync();                    // those that are still to come, one a frame
    int StableCount() const;                       // lie there once it is full; -1 before it is used
    virtual vec3 RandomNearEdge() const;           // to wander about there
    int CountAlong(vec3 from, vec3 to) const;      // that somebody collects who runs there
    virtual bool IsVIP() const { return false; }   // of the better rockets

    // Given, and not called by the game yet
    float SpawnRadius() const { return _spawnRadius; }

protected:
    virtual int RandomRocket() const;
    virtual int StartCount() const;
    virtual float WantedCount() const;
    virtual void ResetPlaces() const; // of its own kind of field only, or new rockets would lie in others
    virtual vec3 NextPlace() const;   // in its own space
    virtual quat Turned() const { return noRotation; }
    const ZTL_SpaceConfig& Space() const { return *_space; }

private:
    void onCreate() override;
    void onEnable() override;
    void onDisable() override { _isSpawning = false; }
    void Refill(); // as many more as lack

    float _spawnRadius = 50; // metres, a side of it

    Ref<ZTL_SpaceConfig> _space;
    std::vector<Ref<ZTL_Rocket>> _spawnedRockets;
    std::deque<int> _pendingSpawns; // their kinds
    bool _isSpawning = false;
};

// That of the better rockets.
class ZTL_RocketSpawner_Box : public ZTL_RocketSpawner {
    COMPONENT(ZTL_RocketSpawner_Box, ZTL_RocketSpawner)
public:
    vec3 RandomNearEdgeInBox() const;
    bool IsVIP() const override { return true; }

private:
    vec3 RandomNearEdge() const override { return RandomNearEdgeInBox(); }
    int RandomRocket() const override;
    int StartCount() const override;
    float WantedCount() const override;
    void ResetPlaces() const override;
    vec3 NextPlace() const override;
    quat Turned() const override { return fromEuler(_rotateOffset.x, _rotateOffset.y, _rotateOffset.z); }

    vec3 _spawnBoxSize{100, 0, 100}; // metres
    vec3 _rotateOffset{0, -90, 0};   // degrees
    bool _spawnInCenterY = true;     // all of them at its own height
};
