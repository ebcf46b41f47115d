#include "game/rocket/spaces/Factory_ZTL_Space.h"

#include "game/core/audio/AudioConfig.h"
#include "game/core/numbers/UtilsNumber.h"
#include "game/rocket/spaces/Data_ZTL.h"
#include "game/rocket/spaces/Factory_ZTL_Config.h"

using Game::Data_ZTL;

DESCRIBE(ZTL_SpaceLayer) { FIELDS(_logicHeight, LayerName, Look, BGM) }
DESCRIBE(ZTL_SpaceConfig) {
    NEEDED(_infos, _assetReference)
    FIELDS(_ID, _realWorldHeight, Thumbnail, IconLayerSpace, IconNextSpace, _unlockType, _isCommingSoon, _rockets,
           _rocketsVIP)
}
DESCRIBE(Factory_ZTL_Space) {
    NEEDED(_configs)
    FIELDS(_sfxChangeSkybox)
}

double ZTL_SpaceLayer::LogicHeight() const { return UtilsNumber::ParseCompactNumber(_logicHeight); }

// Asked in every frame: their texts are read once.
const std::vector<double>& ZTL_SpaceConfig::Heights() const {
    if (heights.empty())
        for (const ZTL_SpaceLayer& layer : _infos) heights.push_back(layer.LogicHeight());
    return heights;
}

double ZTL_SpaceConfig::GetLogicHeightFromWorldY(float worldY) const {
    if (_realWorldHeight <= 0) return MinLogicHeight();
    return MinLogicHeight() + std::max(0.0, LogicHeightRange()) * clamp01(worldY / _realWorldHeight);
}
float ZTL_SpaceConfig::GetWorldHeightForLogicHeight(double logicHeight) const {
    if (LogicHeightRange() <= 0) return 0;
    return clamp01(float((logicHeight - MinLogicHeight()) / LogicHeightRange())) * _realWorldHeight;
}
int ZTL_SpaceConfig::LayerAt(double logicHeight) const {
    int layer = 0;
    while (layer + 1 < int(Heights().size()) && heights[layer + 1] <= logicHeight) layer++;
    return layer;
}
float ZTL_SpaceConfig::Progress(float worldY) const {
    const int last = int(Heights().size()) - 1, layer = LayerAt(GetLogicHeightFromWorldY(worldY));
    if (worldY <= 0 || last <= 0) return 0;
    if (layer == last) return 1;
    const float from = GetWorldHeightForLogicHeight(heights[layer]),
                to = GetWorldHeightForLogicHeight(heights[layer + 1]);
    return (float(layer) + (to > from ? clamp01((worldY - from) / (to - from)) : 0)) / float(last);
}

ZTL_Space_Data& ZTL_SpaceConfig::Data() const {
    ZTL_Space_Data& data = Data_ZTL::Get(_ID);
    if (_unlockType == UnlockType::Free) data.Unlock();
    return data;
}
bool ZTL_SpaceConfig::IsUnlocked() const { return Data().IsUnlocked(); }
bool ZTL_SpaceConfig::IsUnlockable() const {
    return !IsUnlocked() && Data_ZTL::BestHight().value() >= MinLogicHeight();
}

Ref<ZTL_SpaceConfig> Factory_ZTL_Space::Get(int ID) {
    return ID >= 1 && ID <= int(Spaces().size()) ? Spaces()[ID - 1] : nullptr;
}
Ref<ZTL_SpaceConfig> Factory_ZTL_Space::Current() {
    return Spaces()[std::clamp(Data_ZTL::Space().value(), 1, int(Spaces().size())) - 1];
}
Ref<ZTL_SpaceConfig> Factory_ZTL_Space::Next() { return Get(Current()->ID() + 1); }

float Factory_ZTL_Space::GetWorldYOfSpace(const ZTL_SpaceConfig& space) {
    float floor = 0;
    for (const Ref<ZTL_SpaceConfig>& below : Spaces()) {
        if (below->ID() >= space.ID()) break;
        floor += below->RealWorldHeight();
    }
    return floor;
}
Ref<ZTL_SpaceConfig> Factory_ZTL_Space::GetSpaceByWorldY(float worldY) {
    for (const Ref<ZTL_SpaceConfig>& space : Spaces())
        if ((worldY -= space->RealWorldHeight()) < 0) return space;
    return Spaces().back();
}

RocketTargetResult Factory_ZTL_Space::FindTargetLayer_ByRocketBoost(double rocketBoost) {
    const float least = Factory_ZTL_Config::MinFlyHeight();
    const double logic = rocketBoost * Factory_ZTL_Config::RocketMultiplier();
    for (const Ref<ZTL_SpaceConfig>& space : Spaces())
        if (logic < space->TopLogicHeight())
            return {space, space->LayerAt(logic), logic,
                    GetWorldYOfSpace(*space) + space->GetWorldHeightForLogicHeight(logic) + least};
    const Ref<ZTL_SpaceConfig>& last = Spaces().back();
    return {last, int(last->Infos().size()) - 1, last->TopLogicHeight(), GetWorldHeightOfSpace(*last) + least};
}
