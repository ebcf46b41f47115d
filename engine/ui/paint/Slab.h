// The body that nearly everything in the interface has: a white rim, a jelly face on a darker lip, a gloss and shadows.
#pragma once
#include "engine/ui/paint/Painter.h"

struct Shadow {
    Color color = Color::hex(0x35206B, 0);
    float drop = 0, blur = 0;
};

struct Slab {
    Color top, bottom;
    float gradientEnd = 1; // the part of the face's height after which `bottom` holds
    vec4 corners{0};       // of the outer edge, clockwise from the top left; never more than half the height
    float rim = 0;
    Color rimColor;
    float lip = 0; // what stays visible of the lower edge
    Color lipColor;
    float gloss = 0, glossEnd = 0; // white at its top and at its foot; none when both are 0
    Shadow hard, soft;
};

// `pressed` from 0 to 1 sinks the face into the lip.
void drawSlab(Painter& painter, const Box& box, const Slab& slab, float pressed = 0);
