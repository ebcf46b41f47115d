/*
 * Builds decorations from simple painter shapes, placed from the element's box at each drawing.
 * Upwards is positive, so undersides and lips lie at lower y. StringLights hangs its bulbs on the
 * Cord of the same object by asking that for its curve, and ToyLetters paints its word in three
 * layers, back to front. Candies give the shades, either the one that the element lies on or named
 * ones taken in turn.
 */
#include "engine/ui/kit/Decor.h"

#include "engine/base/Clock.h"
#include "engine/ui/Palette.h"
#include "engine/ui/paint/Painter.h"

DESCRIBE(Awning) { FIELDS(_stripe, _underside, _cloth, _clothFoot, _clothLip) }
DESCRIBE(Dots) {
    FIELDS(_count, _gap)
    OPERATIONS(count)
}
DESCRIBE(Rays) { FIELDS(_count, _width, _length) }
DESCRIBE(Cord) { FIELDS(_bows, _sag) }
DESCRIBE(StringLights) { FIELDS(_bulbs, _candies) }
DESCRIBE(ToyLetters) { FIELDS(_text, _size, _candies, _tilts, _outer, _inner) }

void Awning::draw(Painter& painter, const Spot& spot) {
    if (!spot.candy) return;
    float width = spot.box.size().x;
    // Rounds to the nearest number of stripes and makes an even one odd, so that both ends are in
    // candy. A width of 500 with stripes of 86 gives 5.8, so 6, so 7 stripes of about 71.4. The
    // foot's radius is half a stripe, or less where the box is too low for it.
    int stripes = std::max(1, int(std::lround(width / std::max(1.0f, _stripe))));
    stripes += stripes % 2 == 0;
    float stripe = width / float(stripes), foot = std::min(stripe * 0.5f, spot.box.size().y);
    for (int i = 0; i < stripes; i++) {
        Box box{{spot.box.min.x + stripe * float(i), spot.box.min.y},
                {spot.box.min.x + stripe * float(i + 1), spot.box.max.y}};
        bool candy = i % 2 == 0;
        vec4 corners{0, 0, foot, foot};
        ShapeStyle below = ShapeStyle::flat(candy ? spot.candy->lip : _clothLip);
        below.corners = corners;
        // The darker shape comes first and reaches lower by _underside; the face then covers the
        // rest of it.
        painter.shape({{box.min.x, box.min.y - _underside}, box.max}, below);
        ShapeStyle face = candy ? ShapeStyle::gradient(spot.candy->light, spot.candy->base, 0, 0.78f)
                                : ShapeStyle::gradient(_cloth, _clothFoot);
        face.corners = corners;
        painter.shape(box, face);
    }
    painter.shape({{spot.box.min.x, spot.box.max.y - 33}, spot.box.max},
                  ShapeStyle::gradient(Color(1, 1, 1, 0.45f), Color(1, 1, 1, 0)));
}

void Dots::draw(Painter& painter, const Spot& spot) {
    float size = spot.box.size().y, step = size + _gap;
    // The middle of the first dot: half of the way between the first and the last one, left of the
    // centre.
    vec2 start = spot.box.center() - vec2(step * float(_count - 1) * 0.5f, 0);
    for (int i = 0; i < std::min(_count, 20); i++) {
        Box dot = Box::around(start + vec2(step * float(i), 0), vec2(size));
        if (spot.candy) painter.shape(dot.moved({0, -2}), ShapeStyle::flat(spot.candy->lip, size));
        painter.shape(dot, ShapeStyle::flat(color(), size));
    }
}

// Each bar is two halves that start at the middle and point opposite ways. With a _count of 9 that
// makes 18 halves, 20 degrees apart. The pose keeps its axes but gets the box's centre as its
// origin, so a half can be given from y = 0 outwards.
void Rays::draw(Painter& painter, const Spot& spot) {
    vec2 middle = spot.pose.point(spot.box.center());
    Color full = color();
    for (int i = 0; i < std::min(_count, 60) * 2; i++) {
        Affine turned =
            Affine{spot.pose.x, spot.pose.y, middle} * Affine::turned(vec2(0), 180.0f * float(i) / float(_count));
        painter.setPose(turned);
        painter.shape({{-_width * 0.5f, 0}, {_width * 0.5f, _length * 0.5f}},
                      ShapeStyle::gradient(full.withAlpha(0), full));
    }
}

// Each bow is a parabola: along runs from -1 at one hook to 1 at the next, and the cord hangs by
// the full _sag where it is 0. With two bows on a width of 400, x = 50 gives -0.5 and so 0.75 of
// the sag, 27 units of 36.
vec2 Cord::point(const Box& box, float x) const {
    float bow = box.size().x / float(std::max(1, _bows)), along = std::fmod(x, bow) / bow * 2 - 1;
    return {box.min.x + x, box.max.y - _sag * (1 - along * along)};
}
void Cord::draw(Painter& painter, const Spot& spot) {
    for (float x = 6; x < spot.box.size().x; x += 14)
        painter.shape(Box::around(point(spot.box, x), vec2(5)), ShapeStyle::flat(color(), 3));
}

void StringLights::draw(Painter& painter, const Spot& spot) {
    // The glow follows the clock, so each drawing asks for the next.
    redraw();
    Ref<Cord> cord = get<Cord>();
    if (_candies.empty() || !cord) return;
    const float width = spot.box.size().x;
    for (int i = 0; i < std::min(_bulbs, 200); i++) {
        const Candy* candy = Palette::candy(_candies[size_t(i) % _candies.size()].name);
        if (!candy) continue;
        // The 0.3 moves the bulbs in from the left end: 18 of them on 900 units hang at 15, 65 and
        // so on up to 865, with their centres 12 below the cord.
        Box bulb =
            Box::around(cord->point(spot.box, (float(i) + 0.3f) * width / float(_bulbs)) - vec2(0, 12), {22, 28});
        // Each in its own rhythm.
        const float pace = 0.9f + 0.7f * float(i * 7 % 5) / 5,
                    glow = float(std::sin(gameClock.unscaledTime * pace * 2 + i * 2.4));
        ShapeStyle light = ShapeStyle::flat(candy->light.withAlpha(0.6f + 0.35f * glow), 14);
        light.blur = 17 + 4 * glow;
        painter.shape(bulb, light);
        ShapeStyle glass = ShapeStyle::gradient(candy->light, candy->base, 9);
        glass.rim = 3;
        painter.shape(bulb, glass);
    }
}

// The widest outline goes first, the narrower one over it, and the letters in their candies last.
// A null colour stands for the candy's own.
void ToyLetters::draw(Painter& painter, const Spot& spot) {
    pass(painter, spot, 0.135f, 0.07f, &_outer);
    pass(painter, spot, 0.095f, 0, &_inner);
    pass(painter, spot, 0, 0.028f, nullptr);
}

// One layer of the whole word, so that no letter's outline covers its neighbour.
void ToyLetters::pass(Painter& painter, const Spot& spot, float outline, float drop, const Color* color) {
    TextStyle style{Face::Display, _size};
    constexpr float closer = 0.013f; // than usual, as a part of the size
    constexpr float plenty = 1e5f;
    style.spacing = -closer * _size;
    // A box this large sets no limit to the word, so that it keeps its _size.
    TextLayout word = layoutText(_text, style, Box::around(spot.box.center(), vec2(plenty)));
    for (size_t i = 0; i < word.letters.size(); i++) {
        // A copy with a single letter, so that each can be painted in a pose of its own.
        TextLayout one = word;
        one.letters = {word.letters[i]};
        vec2 tilt = _tilts.empty() ? vec2(0) : _tilts[i % _tilts.size()];
        // The advance is a part of the size, and so is the 0.7 taken as the letter's height.
        // Moving the pen back by this middle puts the letter around the origin, where the pose
        // turns it.
        vec2 middle = one.letters[0].pen + vec2(one.letters[0].glyph->advance, 0.7f) * 0.5f * _size;
        one.letters[0].pen -= middle;
        // The lowering grows with the size: a tilt.y of 9 at a size of 236 makes 11.8 units.
        Affine turned = Affine::turned(middle - vec2(0, tilt.y * _size / 180), -tilt.x);
        painter.setPose(spot.pose * turned);

        const Candy* candy = _candies.empty() ? nullptr : Palette::candy(_candies[i % _candies.size()].name);
        TextStyle layer = style;
        layer.outline = std::max(outline * _size, 0.01f);
        layer.drop = drop * _size;
        layer.outlineColor = color ? *color : candy ? candy->lip : Color();
        one.letters[0].color = color ? *color : candy ? candy->base : Color();
        painter.text(one, layer);
    }
}
