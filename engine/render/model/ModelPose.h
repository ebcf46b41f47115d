// Where a figure's joints are at this moment: clips, blended; loose parts on springs; blinking.
#pragma once
#include <memory>
#include <span>
#include <string_view>
#include <vector>

#include "engine/render/model/ModelClips.h"
#include "engine/render/model/ModelMesh.h"

class ModelPose {
public:
    struct Playing {
        int clip;                // from find()
        double time;             // seconds since its start
        float weight = 1;        // only the ratio between the weights counts, for each joint
        uint64_t joints = ~0ull; // the joints that it moves, a bit for each by number
    };

    ModelPose() = default;
    explicit ModelPose(std::shared_ptr<const ModelMesh> mesh, std::shared_ptr<const ModelClips> clips = {});

    int find(std::string_view clip) const; // -1: none, which plays as the rest pose
    float seconds(int clip) const;         // 0 for none
    bool loops(int clip) const;            // otherwise it stays at its end

    // Works out the joints; `world` is where the figure stands, for parts that lag behind it.
    void update(std::span<const Playing> playing, float dt, const mat4& world);

    // One matrix a joint: takes the mesh's vertices from the rest pose to this one, in the model's space.
    std::span<const mat4> matrices() const { return skinning; }
    int joint(std::string_view name) const; // -1: none
    // The joint's own frame in the model, for what it holds.
    mat4 frame(int joint) const;

private:
    struct Rest {
        mat4 own;     // the joint in its parent
        mat4 toJoint; // from the model
        vec3 tip{0};  // middle of the joint's triangles, seen from the joint
        bool loose = false;
    };
    struct Spring {
        vec3 angle{0}, speed{0}; // degrees, in the parent's axes
        vec3 place{0}, motion{0};
        quat parent = noRotation;
        bool known = false; // place and parent hold the last frame's
    };
    struct Bound {
        int joint; // -1: this figure has none of that name
        const ModelClips::Track* track;
        vec3 turns; // whole ones until its end, in degrees: its later half doesn't count them, so nothing unwinds them
    };
    struct Change {
        vec3 turn{0}, move{0}, size{0}; // size: what is added to 1
        float total = 0;                // of the weights
    };
    void blend(std::span<const Playing> playing, std::span<Change> changes) const; // by joint
    void blink(std::span<Change> changes, float dt);
    void sway(size_t joint, const mat4& parentInWorld, float dt);

    std::shared_ptr<const ModelMesh> mesh;
    std::shared_ptr<const ModelClips> clips;
    std::vector<std::vector<Bound>> tracks; // of each clip
    std::vector<Rest> rest;
    std::vector<Spring> springs;
    std::vector<mat4> frames, skinning;
    int eyes = -1;
    float toBlink = 2; // seconds
    uint32_t chance = 1;
};
