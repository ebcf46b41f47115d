// A field on which rockets lie. It fills when somebody comes there, and each one that is taken grows back.
#pragma once
#include "game/rocket/flight/ZTL_Rocket.h"

class ZTL_RocketSpawner : public Component {
    COMPONENT(ZTL_RocketSpawner, Component)
public:
    // A row of them besides the others: one for each kind that is named.
    void LayRow(vec3 from, vec3 to, const std::vector<int>& kinds);
    vec3 RandomNearEdge() const;               // to wander about there
    Ref<ZTL_Rocket> Nearest(vec3 place) const; // none while it is empty
    Ref<ZTL_Rocket> Any() const;

private:
    void onFirstFrame() override;
    void onFrame() override;
    const RocketField& Field() const;
    void SpawnRocket();
    void SpawnRocket(int kind, vec3 place); // in its own space

    vec2 _size{44, 44}; // metres
    bool _isVIP = false;

    std::vector<Ref<ZTL_Rocket>> _onGround;
    float _age = 0; // seconds
};
