// The rockets on a flyer's back: the more he has collected, the more of them he carries. In the air they burn, and go
// out one after the other just before he begins to fall.
#pragma once
#include "game/rocket/flight/ZTL_Character.h"

struct BackRocket {
    RECORD(BackRocket)
    Ref<SceneObject> rocket, flame;
    double from = 0; // carried by who has collected so many
};

class BackRockets : public ZTL_CharacterComponent {
    COMPONENT(BackRockets, ZTL_CharacterComponent)
    void onFrame() override;

    std::vector<BackRocket> _rockets; // the first one goes out last
    float _silence = 0.5f;            // seconds at the top in which none burns
    float _oneByOne = 0.3f;           // seconds from one that goes out to the next
    Ref<SceneObject> _smoke;
};
