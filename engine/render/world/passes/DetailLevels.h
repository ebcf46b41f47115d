// Chooses how finely each model is drawn, so that nobody can tell it from a round one, within a budget.
#pragma once
#include <array>
#include <span>

#include "engine/render/world/passes/DrawnModel.h"

class DetailLevels {
public:
    // Triangles for what is drawn of models in the next view. To keep to it, levels give way to the next ones sooner.
    void setBudget(int triangles) { budget = triangles; }
    // How much sooner they give way, from 1 on; returns what held before.
    float setLimits(float now) { return std::exchange(limits, now); }

    void choose(std::span<DrawnModel* const> seen); // together
    void choose(DrawnModel& one) const { one.level = levelFor(one, limits); }
    RenderMesh::LevelName drawn(const DrawnModel& one) const { return drawn(one, one.level); } // of those together
    RenderMesh::LevelName ofShadow(const DrawnModel& one, const View& light) const;

private:
    static RenderMesh::LevelName levelFor(const DrawnModel& one, float limits);
    RenderMesh::LevelName drawn(const DrawnModel& one, RenderMesh::LevelName level) const;
    void count(const DrawnModel& one, RenderMesh::LevelName level);
    void keepToBudget(std::span<DrawnModel* const> seen);

    std::vector<std::array<int, RenderMesh::levelCount>> counts; // of what is seen, by mesh
    int budget = 0;                                              // none
    float limits = 1;                                            // grows when there is too much to draw
};
