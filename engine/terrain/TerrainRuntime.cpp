/*
 * Applies edits to the field at once or a frame later, and notes which chunks no longer match it.
 * Their meshes are made when surface() is called, so several edits share one update. Both field
 * and skin exist only from onCreate on.
 */
#include "engine/terrain/TerrainRuntime.h"

#include "engine/base/Clock.h"

DESCRIBE(GroundLayer) { FIELDS(ground, thickness) }
DESCRIBE(GroundSlab) { FIELDS(center, size, form, ground, turn, hollow) }
DESCRIBE(TerrainGround) { FIELDS(size, open, depth, hills, seed, layers, slabs, bare, showsLayers) }
DESCRIBE(TerrainRuntime) {
    FIELDS(_ground)
    d.order(-1000); // whoever looks for it when created finds it whole
}

TerrainRuntime::TerrainRuntime() = default;
TerrainRuntime::~TerrainRuntime() = default;

void TerrainRuntime::onCreate() {
    // The field comes first, as the skin meshes and lights all of it while being made.
    ground = std::make_shared<TerrainField>(_ground, object().position());
    skin = std::make_unique<TerrainSurface>(*ground);
}

void TerrainRuntime::modify(const TerrainEdit& edit) {
    if (edit.action == TerrainAction::Reset) waiting.clear();
    apply(edit);
}

void TerrainRuntime::modifyBuffered(const TerrainEdit& edit) {
    // Drops what waits, then waits itself: dig, reset, dig leaves reset and dig.
    if (edit.action == TerrainAction::Reset) waiting.clear();
    waiting.push_back({edit, gameClock.frame});
}

void TerrainRuntime::onFrame() {
    // Those asked for in this frame, and by listeners just now, have their turn in the next one.
    auto first = std::ranges::find_if(waiting, [](const Waiting& w) { return w.frame >= gameClock.frame; });
    // Copied out before any is applied, since listeners may add to or clear the waiting list
    // meanwhile. In frame 11 those of frame 10 go, those of 11 stay.
    const std::vector<Waiting> due(waiting.begin(), first);
    waiting.erase(waiting.begin(), first);
    for (const Waiting& one : due) apply(one.edit);
    skin->spreadLight();
}

GroundKind TerrainRuntime::bare(int texture) const {
    const auto& kinds = _ground.bare;
    // Numbers out of range take the nearest end: 9 becomes 6 here, or 2 in a list of three.
    if (kinds.empty()) return GroundKind(glm::clamp(texture, 0, groundKinds - 1));
    return kinds[size_t(glm::clamp(texture, 0, int(kinds.size()) - 1))];
}

const TerrainSurface& TerrainRuntime::surface() const {
    // Both are emptied as they are handed over, so the next call does nothing until another edit.
    if (!outdated.empty()) skin->update(std::exchange(outdated, {}), std::exchange(outdatedBox, {}));
    return *skin;
}

void TerrainRuntime::apply(const TerrainEdit& edit) {
    if (!ground) return;
    ChunkSet dirty;
    const bool resets = edit.action == TerrainAction::Reset;
    const int shown = _ground.showsLayers ? TerrainField::asItWas : int(bare(edit.texture));
    const bool changed = resets ? ground->reset(edit.position, edit.size, dirty)
                                : ground->dig(edit.position, edit.size, shown, edit.opacity, dirty);
    // A reset frees whoever is enclosed, even where nothing was dug.
    if (!changed && !(resets && edit.size > 0 && std::isfinite(glm::length(edit.position) + edit.size))) return;
    const Bounds edited{edit.position - edit.size - 1.5f, edit.position + edit.size + 1.5f};
    if (changed) outdatedBox.add(edited);
    // Several edits may touch the same chunk before anyone looks; it is still listed once.
    for (const ivec3& chunk : dirty)
        if (std::ranges::find(outdated, chunk) == outdated.end()) outdated.push_back(chunk);
    // Comes last, so that a listener who asks for the surface gets the edit in it.
    modified(edit, edited);
}
