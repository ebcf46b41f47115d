// Hides and shows layers in the player's eye; nothing happens without a main camera.
#pragma once
#include <initializer_list>
#include <string_view>

#include "engine/scene/Layers.h"

namespace UtilsCamera {
void CullLayers(LayerMask layers);
void CullLayers(std::initializer_list<int> layers);
void CullLayers(std::initializer_list<std::string_view> layerNames); // unknown ones are skipped
void CullLayer(int layer);
void CullLayer(std::string_view layerName);
void RestoreLayers(LayerMask layers);
void RestoreLayers(std::initializer_list<int> layers);
void RestoreLayers(std::initializer_list<std::string_view> layerNames);
void RestoreLayer(int layer);
void RestoreLayer(std::string_view layerName);
} // namespace UtilsCamera

namespace DigMode_Static {
using UtilsCamera::CullLayer, UtilsCamera::CullLayers, UtilsCamera::RestoreLayer, UtilsCamera::RestoreLayers;
}
namespace MRV_Static {
using UtilsCamera::CullLayer, UtilsCamera::CullLayers, UtilsCamera::RestoreLayer, UtilsCamera::RestoreLayers;
}
