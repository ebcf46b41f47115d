// How deep a bot is below the place where he began. Nothing gets harder for him down there.
#pragma once
#include "game/dig/player/dig/DepthTracker.h"

namespace DiggerMode::NPC {

class NPCDepthTracker : public Character::Movement::DepthTracker {
    COMPONENT(NPCDepthTracker, DepthTracker)
public:
    NPCDepthTracker() { enableDepthScaling = false; }
    float StartDepth() const override { return 0; }
    void SetIsDigging(bool digs);
    void UpdateDepth(vec3 position) override;
    void ResetDepth() override { OnDepthChanged(currentDepth = 0); }
    void ResetDigStatus() override;
    void SetSurfacePosition(vec3 position) { startDepth = position.y; }
    void SetDepthScalingEnabled(bool) override {}
    std::string GetDepthScalingDisplayText() const override { return "No scaling for NPC"; }

    // Given, and not called by the game yet
    void ResetMaxDepth() { OnMaxDepthChanged(maxDepth = 0); }
    void ForceSetDepth(float depth); // whatever his place is, until he moves
    void ForceSetMaxDepth(float depth) { OnMaxDepthChanged(maxDepth = std::max(0.f, depth)); }

private:
    void onCreate() override { SetSurfacePosition(object().position()); }
};

} // namespace DiggerMode::NPC
