// Ladders that are painted part by part.
#pragma once
#include <optional>

#include "engine/render/world/ModelRenderer.h"

namespace Enviroment {

ENUM(MemoryStrategy, Dynamic, PersistentCache, AutoClearAfterApply) // how long a ladder remembers its parts

// Its parts get a new colour every few ones, so that climbers can read the height.
class Ladder : public Component {
    COMPONENT(Ladder, Component)
public:
    // Given, and not called by the game yet
    int TotalSegments() { return int(Segments().size()); }
    void SetLadderContainer(Ref<SceneObject> container) { ladderContainer = container, ClearCache(); }
    void SetLadderRenderers(const std::vector<Ref<ModelRenderer>>& renderers); // in place of those that stand there
    void AddColor(Color color) { segmentColors.push_back(color); }
    void RemoveColorAt(int index);
    void SetSegmentsPerColor(int count);
    void ClearCache() { cachedRenderers.reset(); }
    void ResetColors(); // as the model has them

private:
    void onFirstFrame() override { ApplyColors(); }
    std::vector<Ref<ModelRenderer>> Segments();
    void ApplyColors();

    std::vector<Color> segmentColors{{1, 1, 1, 1}, {1, 0, 0, 1}, {0, 0, 1, 1}, {0, 1, 0, 1}};
    int segmentsPerColor = 10;
    Ref<SceneObject> ladderContainer; // from the lowest one up
    MemoryStrategy memoryStrategy = MemoryStrategy::AutoClearAfterApply;
    std::optional<std::vector<Ref<ModelRenderer>>> cachedRenderers;
};

} // namespace Enviroment
