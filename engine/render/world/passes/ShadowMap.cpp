#include "engine/render/world/passes/ShadowMap.h"

#include "engine/render/gpu/Draw.h"

namespace {
constexpr float above = 600, below = 200; // metres towards the sun and away from it: islands high up throw shadows too
}

ShadowMap::ShadowMap(int size, float radius) : depths({size, size}, Texture::Depth), target(depths) {
    view.orthographicSize = radius;
    view.pixels = vec2(float(size));
    view.near = 0;
    view.far = above + below;
}

void ShadowMap::aim(vec3 toSun, vec3 middle) {
    view.rotation = lookRotation(-toSun);
    // The map moves in whole texels, or edges would crawl while the eye moves.
    vec3 seen = glm::floor(glm::conjugate(view.rotation) * middle / texel()) * texel();
    view.position = view.rotation * (seen - vec3(0, 0, above));
}

void ShadowMap::begin(const FrameBlock& frame, Buffer& block, bool fresh) {
    FrameBlock own = frame;
    own.toClip = view.matrix();
    own.eye = vec4(view.position, frame.eye.w);
    block.upload(&own, sizeof own);
    block.bind();
    target.bind();
    if (fresh) clearPicture(false, true);
    setFaces(Faces::Front);
    setDepth(true, true);
    setLift(-2);
}

mat4 ShadowMap::seenFrom(vec3 eye) const {
    mat4 toPicture(0.5f); // from -1..1 to 0..1
    toPicture[3] = {0.5f, 0.5f, 0.5f, 1};
    mat4 fromEye(1);
    fromEye[3] = vec4(eye - view.position, 1);
    return toPicture * view.matrix() * fromEye;
}
