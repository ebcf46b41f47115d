/*
 * Paints the segments of a ladder in bands of colour that repeat upwards. Segments finds the
 * renderers and, unless the strategy is Dynamic, remembers them; ApplyColors paints them and may
 * then forget them again.
 */
#include "game/tower/place/Ladder.h"

#include "engine/base/Log.h"

namespace Enviroment {

DESCRIBE(Ladder) {
    FIELDS(segmentColors, segmentsPerColor, ladderContainer, memoryStrategy)
    OPERATIONS(RemoveColorAt, SetSegmentsPerColor, ClearCache, ResetColors)
    d.within("segmentsPerColor", 1, 1'000'000);
}

std::vector<Ref<ModelRenderer>> Ladder::Segments() {
    if (cachedRenderers && memoryStrategy != MemoryStrategy::Dynamic) return *cachedRenderers;
    std::vector<Ref<ModelRenderer>> found;
    if (ladderContainer) found = ladderContainer->getAllBelow<ModelRenderer>();
    if (memoryStrategy != MemoryStrategy::Dynamic) cachedRenderers = found;
    return found;
}

void Ladder::ApplyColors() {
    const auto segments = Segments();
    // Without colours the remainder below would divide by zero.
    if (segments.empty() || segmentColors.empty()) return logWarning("Nothing to paint on " + object().name());
    // With 10 segments to each of 4 colours, segment 25 gets colour 2 and segment 40 starts again
    // at colour 0.
    for (size_t i = 0; i < segments.size(); i++)
        if (segments[i]) segments[i]->setTint(segmentColors[i / size_t(segmentsPerColor) % segmentColors.size()]);
    if (memoryStrategy == MemoryStrategy::AutoClearAfterApply) ClearCache();
}
void Ladder::ResetColors() {
    for (const auto& segment : Segments())
        if (segment) segment->setTint({1, 1, 1, 1});
}

void Ladder::SetLadderRenderers(const std::vector<Ref<ModelRenderer>>& renderers) {
    cachedRenderers = renderers;
    ApplyColors();
}
void Ladder::RemoveColorAt(int index) {
    // An index out of range is ignored. Nothing is repainted here; that waits for the next
    // ApplyColors.
    if (index >= 0 && size_t(index) < segmentColors.size()) segmentColors.erase(segmentColors.begin() + index);
}
void Ladder::SetSegmentsPerColor(int count) {
    // At least 1, because ApplyColors divides by it.
    segmentsPerColor = std::max(1, count);
    ApplyColors();
}

} // namespace Enviroment
