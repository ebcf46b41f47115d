// The rockets on a flyer's back: the more he has collected, the more of them he carries.
#pragma once
#include "game/rocket/flight/ZTL_Character.h"

struct BackRocket {
    RECORD(BackRocket)
    Ref<SceneObject> rocket;
    double from = 0; // carried by who has collected so many
};

class BackRockets : public ZTL_CharacterComponent {
    COMPONENT(BackRockets, ZTL_CharacterComponent)
    void onFrame() override;

    std::vector<BackRocket> _rockets;
};
