// Leads whoever doesn't know how to go on: through rockets, and to the runway as soon as they take him higher. All
// other visits come first.
#pragma once
#include "game/market/goods/FirstVisit.h"

class ZTL_RocketSpawner;
class ZTL_Space;

class NextFlight : public FirstVisit {
    COMPONENT(NextFlight, FirstVisit)
public:
    NextFlight() { _returns = true; }

private:
    void onFirstFrame() override;
    void onAfterFrame() override;
    bool IsDue() const override;
    void LookRound(); // in a new space
    void StartAnew(); // after a flight
    void LeadRunner(const ZTL_Space& space) const;
    bool IsReady() const;
    bool IsFollowing() const;
    bool IsOver(const ZTL_RocketSpawner& field); // to lead to this rocket
    float AsideOfOthers(vec3 rocket) const;
    vec3 RocketInSight(const ZTL_RocketSpawner& field) const;

    std::vector<Ref<SceneObject>> _others; // on the field, that he could be led to
    double _before = 0, _rockets = 0;      // that he had when he began to collect, and in the last frame
    float _vain = 0;                       // seconds on the field since the last one
    bool _hasHatched = false;              // since then
};
