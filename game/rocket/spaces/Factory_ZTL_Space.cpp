/*
 * Converts between the two measures of height, within one space and over the whole column, and
 * finds the space and layer that a height or a number of rockets leads to. Within a space the
 * measures are proportional: both become a share from 0 to 1, which is stretched over the other
 * range. Column lookups add up the spaces' metres from the bottom, so the order of the list
 * matters. Progress is kept in Data_ZTL, not in the assets.
 */
#include "game/rocket/spaces/Factory_ZTL_Space.h"

#include "game/core/app/AppChance.h"
#include "game/core/audio/AudioConfig.h"
#include "game/core/extensions/ExtensionsArray.h"
#include "game/rocket/spaces/Data_ZTL.h"
#include "game/rocket/spaces/Factory_ZTL_Config.h"

using Game::Data_ZTL;

DESCRIBE(ZTL_SpaceLayer) {
    FIELDS(_logicHeight, LayerName, Look, Hours, BGM, Picture)
    d.ignored("RealWorldHeight", "SkyboxCubemap"); // reckoned from the space; its look has the sky
}
DESCRIBE(ZTL_SpaceConfig) {
    NEEDED(_infos, _assetReference, _rocketVIPConfig)
    FIELDS(_ID, _realWorldHeight, Thumbnail, IconLayerSpace, IconNextSpace, _unlockType, _isCommingSoon,
           _rocketProbabilities, _rocketQuantityMax, _rocketStableQuantityRate, _rocketStartQuantityRate)
    d.also("_thumbnail", "Thumbnail");
    d.also("_iconLayerSpace", "IconLayerSpace");
    d.also("_iconNextSpace", "IconNextSpace");
    d.ignored("grahpConfig"); // bots find their way over the ground
}
DESCRIBE(Factory_ZTL_Space) {
    NEEDED(_configs)
    FIELDS(_sfxChangeSkybox)
    d.ignored("skyboxShader"); // looks have their skies
}

const std::string& ZTL_SpaceLayer::LookAt(size_t hour) const {
    // Hour 0 is Look itself, and the list follows. With two entries in Hours, hour 2 gives the
    // second and hour 3 is Look again; with none it is Look at every hour.
    hour %= Hours.size() + 1;
    return hour ? Hours[hour - 1] : Look;
}

int ZTL_SpaceConfig::RandomRocket() const { return UtilsApp::RandomWithProbably(_rocketProbabilities) + 1; }

// ---- its heights ----

float ZTL_SpaceConfig::RealWorldHeight() const { return _realWorldHeight * Factory_ZTL_Config::WorldScale(); }

// Asked in every frame.
const std::vector<double>& ZTL_SpaceConfig::GetCachedLogicHeights() const {
    // Filled at the first call and kept from then on, so layers must not change afterwards. The
    // metres below are built from this list and are kept the same way.
    if (_cachedLogicHeights.empty())
        for (const ZTL_SpaceLayer& layer : _infos) _cachedLogicHeights.push_back(layer.LogicHeight());
    return _cachedLogicHeights;
}
const std::vector<float>& ZTL_SpaceConfig::GetLayerWorldHeightsCached() const {
    if (_cachedLayerWorldHeights.empty())
        for (const double height : GetCachedLogicHeights())
            _cachedLayerWorldHeights.push_back(GetWorldHeightForLogicHeight(height));
    return _cachedLayerWorldHeights;
}

double ZTL_SpaceConfig::RandomHighWithin() const {
    return MinLogicHeight() + LogicHeightRange() * UtilsApp::RandomFloat(0, 1);
}
float ZTL_SpaceConfig::GetNormalizedByWorldY(float worldY) const {
    return RealWorldHeight() > 0 ? clamp01(worldY / RealWorldHeight()) : 0;
}
float ZTL_SpaceConfig::GetNormalizedUIPositionByLogicHeight(double logicHeight) const {
    return LogicHeightRange() > 0 ? clamp01(float((logicHeight - MinLogicHeight()) / LogicHeightRange())) : 0;
}
double ZTL_SpaceConfig::GetLogicHeightFromWorldY(float worldY) const {
    // With layers from 0 to 1000 in a space of 100 metres, 25 metres is a share of 0.25 and gives
    // 250. Metres below the floor or above the top give the lowest or the highest number.
    return MinLogicHeight() + std::max(0.0, LogicHeightRange()) * GetNormalizedByWorldY(worldY);
}
float ZTL_SpaceConfig::GetWorldHeightForLogicHeight(double logicHeight) const {
    return GetNormalizedUIPositionByLogicHeight(logicHeight) * RealWorldHeight();
}
int ZTL_SpaceConfig::LayerAt(double logicHeight) const {
    const std::vector<double>& heights = GetCachedLogicHeights();
    // The highest layer whose start is not above the height. With starts at 0, 100 and 500, a
    // height of 99 is in layer 0 and 100 is already in layer 1. Anything below the first start
    // counts as layer 0.
    int layer = 0;
    while (layer + 1 < int(heights.size()) && heights[layer + 1] <= logicHeight) layer++;
    return layer;
}
// ---- how far the player has come ----

ZTL_Space_Data& ZTL_SpaceConfig::Data() const {
    ZTL_Space_Data& data = Data_ZTL::Get(_ID);
    // Done at each access, so the checks below find a free space unlocked without anybody having
    // unlocked it.
    if (_unlockType == ::UnlockType::Free) data.Unlock();
    return data;
}
bool ZTL_SpaceConfig::IsUnlocked() const { return Data().IsUnlocked(); }
bool ZTL_SpaceConfig::IsUnlockable() const {
    return !IsUnlocked() && Data_ZTL::BestHight().value() >= MinLogicHeight();
}
void ZTL_SpaceConfig::Unlock() { Data().Unlock(); }

Ref<ZTL_SpaceConfig> Factory_ZTL_Space::Get(int ID) { return ExtensionsArray::GetTry(Spaces(), ID - 1); }
Ref<ZTL_SpaceConfig> Factory_ZTL_Space::GetByIndex(int idx) { return ExtensionsArray::GetClamp(Spaces(), idx); }
// Clamped, unlike Get, so a stored number outside the column still leads to a space.
Ref<ZTL_SpaceConfig> Factory_ZTL_Space::Current() { return GetByIndex(Data_ZTL::Space().value() - 1); }
Ref<ZTL_SpaceConfig> Factory_ZTL_Space::Next() { return Get(Current()->ID() + 1); }
bool Factory_ZTL_Space::IsNextNew() {
    const Ref<ZTL_SpaceConfig> next = Next();
    // He must have reached its lowest height, and his best space must still lie below it.
    return next && Data_ZTL::BestSpace().value() < next->ID() &&
           Data_ZTL::BestHight().value() >= next->MinLogicHeight();
}

float Factory_ZTL_Space::GetWorldYOfSpace(const ZTL_SpaceConfig& space) {
    float floor = 0;
    for (const Ref<ZTL_SpaceConfig>& each : Spaces()) {
        if (each->ID() == space.ID()) return floor;
        // Adds up the spaces beneath until the ID matches. A space that isn't in the column gets
        // 0, like the first one.
        floor += each->RealWorldHeight();
    }
    return 0;
}
int Factory_ZTL_Space::FindSpaceIndex_ByHeight(float worldY) {
    const int last = int(Spaces().size()) - 1;
    if (worldY < 0) return last;
    // Takes off one space after another until the rest is negative. With spaces of 100 metres, 150
    // leaves 50 and then -50, so it is index 1. Exactly 100 leaves 0, which belongs to the floor
    // of index 1.
    for (int i = 0; i < last; i++)
        if ((worldY -= Spaces()[i]->RealWorldHeight()) < 0) return i;
    return last;
}

RocketTargetResult Factory_ZTL_Space::FindTargetLayer_ByRocketBoost(double rocketBoost) {
    const float least = Factory_ZTL_Config::MinFlyHeight();
    // With a multiplier of 1.525, 200 rockets reach 305. If the first space ends at 200 and the
    // second at 410, that is halfway up the second. At 100 metres each, the flight goes to 150
    // metres plus the least height.
    const double logic = rocketBoost * Factory_ZTL_Config::RocketMultiplier();
    for (const Ref<ZTL_SpaceConfig>& space : Spaces())
        if (logic < space->TopLogicHeight())
            return {space, space->LayerAt(logic), logic,
                    GetWorldYOfSpace(*space) + space->GetWorldHeightForLogicHeight(logic) + least};
    // More rockets than the column has room for end at the top of the last space, and the number
    // is cut to that top too.
    const Ref<ZTL_SpaceConfig>& last = Spaces().back();
    return {last, int(last->Infos().size()) - 1, last->TopLogicHeight(), GetWorldHeightOfSpace(*last) + least};
}

RocketTargetResult Factory_ZTL_Space::FindTargetLayer_ByLogicHeight(const ZTL_SpaceConfig& space, double logicHeight) {
    // The number is passed on as it came, while its metres stay between the space's floor and top
    // before the least height is added.
    return {&const_cast<ZTL_SpaceConfig&>(space), space.LayerAt(logicHeight), logicHeight,
            space.GetWorldHeightForLogicHeight(logicHeight) + Factory_ZTL_Config::MinFlyHeight()};
}
