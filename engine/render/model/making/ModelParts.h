// All shapes of a model as solids, and what they know of each other: who melts with whom, who hides and shades whom.
#pragma once
#include <vector>

#include "engine/render/model/making/ModelPlan.h"
#include "engine/render/model/making/Solid.h"

struct ModelPart {
    const ModelShape* shape;
    Solid solid;
    size_t group; // parts that melt together share a number

    // Where a shape that sticks was laid onto the skin.
    bool laid = false;
    vec3 laidAt{0};
    glm::mat3 laidTurn{1};

    bool hides() const { return !shape->stick && shape->surface.opacity >= 1; }
};

class ModelParts {
public:
    ModelParts(const ModelPlan& plan, float quality);
    ModelParts(const ModelParts&) = delete; // the parts point into it

    std::vector<ModelPart> all;
    float size = 1; // metres, of the longest side of the whole model

    struct Group {
        std::vector<const ModelPart*> members;
        float softness = 0; // how wide the passage between them is
    };
    const Group& group(const ModelPart& part) const { return groups[part.group]; }
    // To the smooth union of a group.
    float distance(const Group& group, vec3 p) const;

    // Out of whatever a distance function describes.
    template<class Distance> vec3 slope(const Distance& distance, vec3 p, float step = 0) const {
        step = std::max(step, 0.001f * std::clamp(size, 0.3f, 10.0f));
        vec3 result(0);
        for (vec3 way : {vec3(1, -1, -1), vec3(-1, -1, 1), vec3(-1, 1, -1), vec3(1, 1, 1)})
            result += way * distance(p + way * step);
        return normalized(result / step);
    }

    // Whether a triangle of this part lies deep in another one.
    bool isBuried(const ModelPart& part, vec3 a, vec3 b, vec3 c) const;
    // How open the sky is over a point of its skin: 1 in the open, less between neighbours.
    float openness(const ModelPart& part, vec3 at, vec3 normal) const;

private:
    std::vector<ModelShape> shapes; // the plan's, with sides to suit the quality
    std::vector<Group> groups;
    bool standing = true; // on the ground, which gives shade too
};
