// Lets models give way to the sight of the hero, and come back softly.
#pragma once
#include <span>

#include "engine/render/world/passes/DrawnModel.h"

class GivingWay {
public:
    void look(const View& view, std::span<DrawnModel* const> seen);
    float leftOf(const DrawnModel& one) const { return one.seenIn == picture ? one.left : 1; } // in that picture

private:
    float decide(DrawnModel& one, float left) const;
    static bool belongsTo(const DrawnModel& one, const DrawnModel& gone);

    double time = 0; // at the last picture with a hero
    int picture = 0; // its number
};
