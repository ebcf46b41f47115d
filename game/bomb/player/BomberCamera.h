// Shows who throws bombs, where they burst, and the holes that they leave: over the lawn it stands back for them, and
// in the earth it stands off by the size of his bombs.
#pragma once
#include "game/dig/player/DiggerCamera.h"

namespace DiggerMode::Character::Movement {
class IDigController;
}

namespace BombMode::Character {

class BomberCamera : public DiggerMode::Character::DiggerCamera {
    COMPONENT(BomberCamera, DiggerMode::Character::DiggerCamera)
private:
    void onFirstFrame() override;
    void onFrame() override;
    Shot overLawn(float dt) override;
    Shot inEarth(float dt) override;
    bool looksDown() const override;
    bool staysOverLawn() const override;
    void keepToField();
    bool seesBlast() const;
    std::optional<float> toHole(float size) const;
    vec3 right() const; // as the eye sees the cut

    Ref<DiggerMode::Character::Movement::IDigController> thrower;
    vec3 hole{INFINITY};   // where his last bomb lies, or has burst
    vec3 crater{INFINITY}; // where the last one has burst
    float throws = 0;      // seconds that he still may throw his next one
    Glide beside, behind;  // metres that it is too far from him to be seen: to his right, and in his back
    bool isDown = false;   // his bomb in the hole before him
    vec3 before{0};        // where he was a frame ago
    Glide turned;          // in the earth: metres that it looks to the right of him
};

} // namespace BombMode::Character
