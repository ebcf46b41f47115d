/*
 * Works out scales, texture coordinates and pivot shifts for pictures cut from a shared texture.
 * The pointer form of GetUVs divides by the texture size, the form with four edges calls it and
 * then applies the flips, and the form with four corners builds on those edges. FixPosByPivot
 * takes its shift from NormalizedPivot.
 */
#include "game/core/extensions/ExtensionsSprite.h"

vec3 ExtensionsSprite::GetScale(const SpriteAsset& sprite, float desireWidth, float desireHeight, bool preserveAspect) {
    const vec2 scale(desireWidth / GetWidth(sprite), desireHeight / GetHeight(sprite));
    // Keeping the shape gives both axes the larger factor: a 2 by 1 picture asked for 4 by 4 gets
    // max(2, 4) = 4 and ends up 8 by 4.
    return preserveAspect ? vec3(vec2(std::max(scale.x, scale.y)), 1) : vec3(scale, 1);
}

void ExtensionsSprite::GetUVs(const SpriteAsset* sprite, vec2& uv0, vec2& uvSize) {
    if (!sprite) return;
    uv0 = (sprite->textureRect.min + sprite->textureRectOffset) / sprite->textureSize;
    uvSize = sprite->textureRect.size() / sprite->textureSize;
}
void ExtensionsSprite::GetUVs(const SpriteAsset& sprite, float& uvLeft, float& uvTop, float& uvRight, float& uvBottom,
                              bool flipX, bool flipY) {
    vec2 corner(0), size(0);
    // With no texture size the division is skipped, and all four edges come out as 0.
    if (sprite.textureSize != vec2(0)) GetUVs(&sprite, corner, size);
    uvLeft = corner.x, uvRight = corner.x + size.x;
    uvBottom = corner.y, uvTop = corner.y + size.y;
    if (flipX) std::swap(uvLeft, uvRight);
    if (flipY) std::swap(uvTop, uvBottom);
}
void ExtensionsSprite::GetUVs(const SpriteAsset& sprite, vec2& uv0, vec2& uv1, vec2& uv2, vec2& uv3) {
    float left, top, right, bottom;
    GetUVs(sprite, left, top, right, bottom, false, false);
    uv0 = {left, bottom}, uv1 = {left, top}, uv2 = {right, bottom}, uv3 = {right, top};
}

vec2 ExtensionsSprite::NormalizedPivot(const SpriteAsset& sprite) {
    // The bounds are measured from the pivot, so a picture 2 wide with its centre at 1 gives 0.5 -
    // 1 / 2 = 0, the left edge.
    return vec2(0.5f) - vec2(sprite.bounds.center()) / vec2(sprite.bounds.size());
}
void ExtensionsSprite::FixPosByPivot(const SpriteAsset& sprite, float& left, float& top, float& right, float& bottom,
                                     bool flipX, bool flipY) {
    // This is the centre's distance from the pivot as a share of the size. For that same picture,
    // edges at -1 and 1 move by 2 * 0.5 = 1 to 0 and 2; a flip moves them the other way.
    const vec2 off = vec2(0.5f) - NormalizedPivot(sprite);
    const float x = (right - left) * (flipX ? -off.x : off.x), y = (top - bottom) * (flipY ? -off.y : off.y);
    left += x, right += x, top += y, bottom += y;
}
