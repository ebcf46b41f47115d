// Drawn pieces of the interface that are more than one shape.
#pragma once
#include "engine/ui/Element.h"
#include "engine/ui/ThemeNames.h"

// Striped cloth over a window, in the candy of what it lies on; an odd number of stripes with half-round feet.
class Awning : public Graphic {
    COMPONENT(Awning, Graphic)
public:
    Awning() { _touchable = false; }
    void draw(Painter& painter, const Spot& spot) override;
    float overhang() const override { return _underside; }

private:
    float _stripe = 86; // about this wide
    float _underside = 7;
    Color _cloth, _clothFoot, _clothLip;
};

// A row of dots that counts something up to a handful.
class Dots : public Graphic {
    COMPONENT(Dots, Graphic)
public:
    Dots() { _touchable = false; }
    int count() const { return _count; }
    void setCount(int count) { change(_count, count); }
    void draw(Painter& painter, const Spot& spot) override;

private:
    int _count = 1;
    float _gap = 5; // each is as wide as the element is high
};

// Bars of light through the middle, fading towards their ends.
class Rays : public Graphic {
    COMPONENT(Rays, Graphic)
public:
    Rays() { _touchable = false; }
    void draw(Painter& painter, const Spot& spot) override;
    float overhang() const override { return _length * 0.5f; }

private:
    int _count = 9;
    float _width = 150, _length = 2600;
};

// It sags between its hooks.
class Cord : public Graphic {
    COMPONENT(Cord, Graphic)
public:
    Cord() { _touchable = false; }
    vec2 point(const Box& box, float x) const; // of it, so far from the left
    void draw(Painter& painter, const Spot& spot) override;

private:
    int _bows = 2;
    float _sag = 36;
};

// Coloured bulbs that glow on the object's cord.
class StringLights : public Graphic {
    COMPONENT(StringLights, Graphic)
public:
    StringLights() { _touchable = false; }
    void draw(Painter& painter, const Spot& spot) override;
    float overhang() const override { return 60; }

private:
    int _bulbs = 18;
    std::vector<CandyName> _candies;
};

// A word whose letters each have a colour and a tilt of their own, on one common outline.
class ToyLetters : public Graphic {
    COMPONENT(ToyLetters, Graphic)
public:
    ToyLetters() { _touchable = false; }
    void draw(Painter& painter, const Spot& spot) override;
    float overhang() const override { return _size * 0.3f; }

private:
    void pass(Painter& painter, const Spot& spot, float outline, float drop, const Color* color);

    std::string _text;
    float _size = 236;
    std::vector<CandyName> _candies;
    std::vector<vec2> _tilts; // for each letter: degrees, and how much lower at a size of 180
    Color _outer, _inner;     // the two outlines
};
