// The rockets on a flyer's back: the more he has collected, the more of them he carries. Each that he picks up snaps
// into its place there.
#pragma once
#include "engine/tween/Tween.h"
#include "game/rocket/flight/ZTL_Character.h"

struct BackRocket {
    RECORD(BackRocket)
    Ref<SceneObject> rocket;
    double from = 0; // carried by who has collected so many
    vec3 seat{0};
    Tween snap;
};

class BackRockets : public ZTL_CharacterComponent {
    COMPONENT(BackRockets, ZTL_CharacterComponent)
    void onCreate() override;
    void onFrame() override;
    static void Catch(BackRocket& one);

    std::vector<BackRocket> _rockets; // those carried from fewer on first
    double _had = 1e300;              // in the last frame
    size_t _caught = 0;
};
