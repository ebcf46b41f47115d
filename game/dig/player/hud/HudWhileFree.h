// On the controls: they are away while the player is shown riding home, as he can do nothing then.
#pragma once
#include "game/core/widgets/ShownWhenUseful.h"

namespace DiggerMode::Character {
class RideHome;

namespace UI {

class HudWhileFree : public ShownWhenUseful {
    COMPONENT(HudWhileFree, ShownWhenUseful)
    void onFirstFrame() override;
    bool IsUseful() const override;

    Ref<RideHome> _ride;
};

} // namespace UI
} // namespace DiggerMode::Character
