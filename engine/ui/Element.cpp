/*
 * Describes the fields of graphics and limits a painter to part of a shape.
 */
#include "engine/ui/Element.h"

#include "engine/ui/paint/Painter.h"

DESCRIBE(Influence) {}
DESCRIBE(Graphic) {
    FIELDS(_color, _touchable)
    OPERATIONS(color, alpha, touchable, redraw)
}

void showPart(Painter& painter, Fill fill, float part, const Box& box, float overhang, float turn) {
    Box shown = box.grown(overhang);
    if (fill == Fill::Pie) painter.showPiece(turn, part);
    // Measured without the overhang: 0.5 of a box from 0 to 100 ends at 50.
    if (fill == Fill::Across) shown.max.x = box.min.x + box.size().x * part;
    if (fill == Fill::Up) shown.max.y = box.min.y + box.size().y * part;
    if (fill == Fill::Across || fill == Fill::Up) painter.showOnly(shown);
}
