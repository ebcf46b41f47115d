#include "engine/render/world/passes/DetailLevels.h"

using enum RenderMesh::LevelName;

static constexpr float coarseBelow = 150, farBelow = 72; // pixels along the longest side
static constexpr float mostStray = 3;                    // pixels by which an outline may stray ...
static constexpr float unseenStray = 1.3f;               // ... in what is larger than that ...
static constexpr float mostShadowStray = 7;              // ... and texels of the shadow map
static constexpr int drawCost = 1300;                    // triangles that are worth a draw less
static constexpr float step = 1.12f, widestLimits = 2.2f;

// The farthest level whose outline nobody can tell from a round one. A model stays with its last one for a while, or
// it would flicker between two.
RenderMesh::LevelName DetailLevels::levelFor(const DrawnModel& one, float limits) {
    for (auto [level, below] : {std::pair(Far, farBelow), {Coarse, coarseBelow}}) {
        if (!one.mesh->has(level)) continue;
        const float limit = limits * (one.level >= level ? step : 1 / step);
        const bool isSmall = one.mesh->longest * one.metre < below * limit;
        if (one.mesh->level(level).stray() * one.metre <= (isSmall ? mostStray : unseenStray) * limit) return level;
    }
    return Fine;
}

void DetailLevels::choose(std::span<DrawnModel* const> seen) {
    if (budget > 0) keepToBudget(seen);
    counts.clear();
    for (DrawnModel* one : seen) {
        choose(*one);
        count(*one, one->level);
    }
}

void DetailLevels::count(const DrawnModel& one, RenderMesh::LevelName level) {
    const size_t number = size_t(one.mesh->number);
    if (number >= counts.size()) counts.resize(number + 1);
    counts[number][level]++;
}

void DetailLevels::keepToBudget(std::span<DrawnModel* const> seen) {
    static std::vector<RenderMesh::LevelName> levels;
    auto triangles = [&](float limits) {
        levels.clear();
        counts.clear();
        for (const DrawnModel* one : seen) count(*one, levels.emplace_back(levelFor(*one, limits)));
        int sum = 0;
        for (size_t i = 0; i < seen.size(); i++) sum += seen[i]->mesh->level(drawn(*seen[i], levels[i])).triangles();
        return sum;
    };
    if (limits > 1 && triangles(limits / step) < budget * 0.95f) limits = std::max(limits / step, 1.0f);
    while (limits < widestLimits && triangles(limits) > budget) limits = std::min(limits * step, widestLimits);
    budget = 0;
}

// Few of a coarser level are drawn along with those of a finer one.
RenderMesh::LevelName DetailLevels::drawn(const DrawnModel& one, RenderMesh::LevelName level) const {
    const auto& alike = counts[size_t(one.mesh->number)];
    for (auto finer : {Fine, Coarse}) {
        if (finer >= level || !alike[finer]) continue;
        const int more = one.mesh->level(finer).triangles() - one.mesh->level(level).triangles();
        if (alike[level] * more <= drawCost) return finer;
    }
    return level;
}

RenderMesh::LevelName DetailLevels::ofShadow(const DrawnModel& one, const View& light) const {
    const float metre = light.pixelsOf(one.scale, one.center);
    const float unseen = std::max(mostShadowStray * limits / metre, one.mesh->level(Fine).stray());
    for (auto level : {Shade, Far, Coarse})
        if (one.mesh->has(level) && one.mesh->level(level).stray() <= unseen) return level;
    return Fine;
}
