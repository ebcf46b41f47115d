/*
 * Keeps what the shader reads of a model in step with its look and its place. apply() takes over
 * the look and standAt() the place; they share the bits of record.where, and each leaves alone
 * what the other wrote there. recordFor() and inSight() then hand out copies for drawing and for
 * the sight of the hero.
 */
#include "engine/render/world/passes/DrawnModel.h"

#include "engine/render/world/passes/SightLine.h"

// Bits of Record::where; travelling and wind follow.
static constexpr uint32_t paletteRow = 0x7fff, sunken = 0x8000, posed = 0x10000;

bool DrawnModel::isPosed() const { return record.where & posed; }

void DrawnModel::apply(const ModelLook& look) {
    std::ranges::copy(look.palettes, palettes);
    // Travels takes 8 bits from 17 on, wind the 7 above. The row isn't masked, so it has to stay
    // below 0x8000 or it would spill into the flags.
    record.where = (record.where & posed) | uint32_t(look.palettes[0]) | (look.sunken ? sunken : 0) |
                   uint32_t(clamp01(look.travels) * 255 + 0.5f) << 17 | uint32_t(clamp01(look.wind) * 127 + 0.5f) << 25;
    record.hue = look.hue;
    record.glow = look.glow;
    record.opacity = look.opacity;
    record.fog = look.fog;
    record.tint = packed(look.tint);
    record.light = packed(look.light);
    // No bit at all keeps what is hidden or fully clear out of every layer.
    layer = look.shown && look.opacity > 0 ? 1u << look.layer : 0;
    travels = clamp01(look.travels);
    heroPart = look.heroPart;
    givesWay = look.givesWay && look.heroPart == HeroPart::None;
    castsShadow = look.castsShadow && look.travels <= 0 && look.opacity >= 1;
}

// Needs the mesh, whose box gives centre and radius. A box of 2 by 2 by 1 at scale 2 gets a radius
// of 3, or 3.9 when posed.
void DrawnModel::standAt(const mat4& where, bool isPosed) {
    record.where = isPosed ? record.where | posed : record.where & ~posed;
    place = where;
    center = vec3(place * vec4(mesh->bounds.center(), 1));
    scale = std::max({glm::length(vec3(place[0])), glm::length(vec3(place[1])), glm::length(vec3(place[2]))});
    radius = glm::length(mesh->bounds.size()) * 0.5f * scale;
    if (isPosed) radius *= 1.3f; // limbs reach out
}

DrawnModel::Record DrawnModel::recordFor(const RenderMesh::Level& level, float left) const {
    Record own = record;
    own.where = (own.where & ~paletteRow) | uint32_t(palettes[level.palette]);
    own.opacity *= left;
    return own;
}

SightThing DrawnModel::inSight() const {
    return {.box = mesh->bounds,
            .body = mesh->body,
            .place = place,
            .center = center,
            .radius = radius,
            .isPosed = isPosed(),
            .isPassing = kind == JointTexture::Once,
            .isPlant = record.where >> 25 != 0,
            .isGoing = wanted < 1,
            .givesWay = givesWay};
}
