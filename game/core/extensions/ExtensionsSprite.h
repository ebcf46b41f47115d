// Sizes and corners of pictures that share a texture.
// Given, and not called by the game yet
#pragma once
#include "engine/base/Plane.h"

// Where one lies in its texture, and how large it is beside its pivot.
struct SpriteAsset {
    vec2 textureSize{0}; // pixels; 0 for none
    Box textureRect;     // pixels, y upwards
    vec2 textureRectOffset{0};
    Bounds bounds; // metres, from the pivot
};

namespace ExtensionsSprite {
inline float GetWidth(const SpriteAsset& sprite) { return sprite.bounds.size().x; }
inline float GetHeight(const SpriteAsset& sprite) { return sprite.bounds.size().y; }
inline float GetFixedHeight(const SpriteAsset& sprite, float width) {
    return width / GetWidth(sprite) * GetHeight(sprite);
}
inline float GetFixedWidth(const SpriteAsset& sprite, float height) {
    return height / GetHeight(sprite) * GetWidth(sprite);
}
// What brings it to that size; one that keeps its shape covers all of it.
vec3 GetScale(const SpriteAsset& sprite, float desireWidth, float desireHeight, bool preserveAspect);
inline vec3 GetScale(const SpriteAsset& sprite, vec2 desireSize, bool preserveAspect) {
    return GetScale(sprite, desireSize.x, desireSize.y, preserveAspect);
}

// Parts of the texture, from its lower left.
void GetUVs(const SpriteAsset* sprite, vec2& uv0, vec2& uvSize); // none changes nothing
void GetUVs(const SpriteAsset& sprite, float& uvLeft, float& uvTop, float& uvRight, float& uvBottom, bool flipX,
            bool flipY);
void GetUVs(const SpriteAsset& sprite, vec2& uv0, vec2& uv1, vec2& uv2, vec2& uv3); // upwards, then those on the right

vec2 NormalizedPivot(const SpriteAsset& sprite); // 0 at the left and at the bottom, 1 at the other end
// Moves the edges of a drawn picture, as if its pivot were in the middle, to where the pivot is.
void FixPosByPivot(const SpriteAsset& sprite, float& left, float& top, float& right, float& bottom, bool flipX,
                   bool flipY);
} // namespace ExtensionsSprite
