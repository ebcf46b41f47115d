// What a line of a model file says of its shapes: where they stand, their form and their surface.
#pragma once
#include <functional>

#include "engine/render/model/making/ModelShape.h"
#include "engine/render/model/making/WordLine.h"

struct ShapeLine {
    static constexpr float tiny = 0.001f, huge = 10000; // metres
    struct Colors {
        int foot, top;
    };

    std::function<int(WordLine&)> takeColor; // reads a colour, and gives its number in the model

    ModelShape shape;
    vec3 at{0}, turn{0}, step{0}, stepTurn{0};
    int copies = 1;
    bool bothSides = false;
    float radius = 0.1f, topRadius = -1, height = 0.2f; // of the short forms
    std::vector<Colors> colors;                         // the copies take turns

    void read(WordLine& line);
    // Short forms: a profile of two points, or a path of two.
    ShapeLine pillar(bool pointed) &&;
    bool hasPoints(WordLine& line) const; // as many as its kind needs; else the line is told
};
