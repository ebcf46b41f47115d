// Sets of layers, as platforms and sensors compare them, and whether somebody has come to his goal.
// Given, and not called by the game yet
#pragma once
#include "engine/navigation/PathAgent.h"
#include "engine/scene/Layers.h"

namespace Jorrin::JorrinFramework::ExtensionMethods {

inline namespace CollisionLayerExtensions {
inline bool ContainLayer(LayerMask mask, int layer) { return mask.has(layer); }
inline bool ContainLayerMasks(LayerMask mask, LayerMask maskB) { return (mask.bits & maskB.bits) == maskB.bits; }
inline LayerMask AddLayerMasks(LayerMask mask, LayerMask maskB) { return {mask.bits | maskB.bits}; }
inline LayerMask RemoveLayerMasks(LayerMask mask, LayerMask maskB) { return {mask.bits & ~maskB.bits}; }
} // namespace CollisionLayerExtensions

inline namespace PathAgentExtensions {
inline bool IsNavigationComplete(PathAgent& agent) { return !agent.isAsking() && agent.desiredVelocity() == vec3(0); }
} // namespace PathAgentExtensions

} // namespace Jorrin::JorrinFramework::ExtensionMethods
