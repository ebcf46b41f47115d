/*
 * Draws a slab from back to front as plain shapes: the soft shadow, the hard one, then a single
 * rimmed box or a lip with the face over it, and last the gloss, so the order of the calls makes
 * the picture.
 */
#include "engine/ui/paint/Slab.h"

namespace {
void drawShadow(Painter& painter, const Box& box, const vec4& corners, const Shadow& shadow) {
    if (shadow.color.a <= 0) return;
    ShapeStyle style{shadow.color, shadow.color, 1, corners};
    style.blur = std::max(shadow.blur, 0.6f); // a hard one too leaves out what its owner covers
    style.drop = shadow.drop;
    painter.shape(box.moved({0, -shadow.drop}), style);
}
} // namespace

void drawSlab(Painter& painter, const Box& box, const Slab& slab, float pressed) {
    // Larger radii would make neighbouring corners overlap; a box of 80 by 30 allows 15.
    vec4 corners = glm::min(slab.corners, vec4(std::min(box.size().x, box.size().y) * 0.5f));
    // A sunken face throws a smaller shadow.
    Shadow soft = slab.soft;
    soft.drop = glm::mix(soft.drop, std::min(soft.drop, 3.0f), pressed);
    soft.blur = glm::mix(soft.blur, std::min(soft.blur, 8.0f), pressed);
    drawShadow(painter, box, corners, soft);
    drawShadow(painter, box, corners, slab.hard);

    Box face = box.grown(-slab.rim);
    vec4 inner = glm::max(corners - slab.rim, vec4(0));
    ShapeStyle fill{slab.top, slab.bottom, slab.gradientEnd, corners, slab.rim, slab.rimColor};
    if (slab.lip > 0) {
        ShapeStyle base = fill;
        base.top = base.bottom = slab.lipColor;
        painter.shape(box, base);
        // Three units of the lip stay in sight: with a lip of 10, a full press lowers both edges
        // of the face by 7, so its height doesn't change. A lip of 3 or less doesn't sink.
        float sunk = pressed * std::max(0.0f, slab.lip - 3);
        face = {{face.min.x, face.min.y + slab.lip - sunk}, {face.max.x, face.max.y - sunk}};
        fill.corners = inner;
        fill.rim = 0;
        painter.shape(face, fill);
    } else {
        painter.shape(box, fill);
    }
    if (slab.gloss <= 0) return;
    float height = face.size().y, inset = 0.42f * inner.x;
    painter.shape({{face.min.x + inset, face.max.y - 5 - height * 0.4f}, {face.max.x - inset, face.max.y - 5}},
                  ShapeStyle::gradient(Color(1, 1, 1, slab.gloss), Color(1, 1, 1, slab.glossEnd), 0.7f * inner.x));
}
