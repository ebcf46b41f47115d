// Where a digger has been. Whoever flies up under a roof is led round it by the way he came.
#pragma once
#include <optional>
#include <vector>

#include "engine/scene/SceneObject.h"

namespace DiggerMode::Character::Movement {

class WayOut {
public:
    void Note(vec3 place); // in each frame
    // The earliest of those places to which nothing stands in his way.
    std::optional<vec3> For(SceneObject& who, LayerMask ground) const;

private:
    std::vector<vec3> _places;
};

} // namespace DiggerMode::Character::Movement
