/*
 * Passes calls on to the one MomentStage that runs in the world. Only playing a moment creates
 * that stage; the other calls do nothing without it, and questions are answered with false. What
 * was seen once is kept apart from it, in a data block.
 */
#include "game/hub/moments/Moment.h"

#include "engine/scene/Content.h"
#include "engine/ui/Theme.h"
#include "game/core/data/CDataBlock.h"
#include "game/hub/moments/MomentStage.h"

// What the player has seen once and never sees again.
class DataMoments : public CDataBlock<DataMoments> {
    RECORD(DataMoments)
    std::set<std::string> _seen;
};
DESCRIBE(DataMoments) { FIELDS(_seen) }

void Moment::play(const std::string& name, const MomentOptions& options) {
    Ref<MomentKit> kit = Asset::load<MomentKit>("config/moments/" + name);
    // A name without a kit plays nothing, and creates no stage.
    if (!kit) return;
    Ref<MomentStage> stage = World::running<MomentStage>();
    if (!stage) stage = World::instantiate(Template::load("templates/hub/moment"))->get<MomentStage>();
    stage->Add(kit, options);
}

void Moment::say(const std::string& name, const std::string& words) {
    // The stage compares this whole path with the address of its kit, so the folder must be the
    // same as in `play`.
    if (Ref<MomentStage> stage = World::running<MomentStage>()) stage->Say("config/moments/" + name, words);
}

void Moment::end(const std::string& name) {
    if (Ref<MomentStage> stage = World::running<MomentStage>()) stage->End("config/moments/" + name);
}

// `insert` reports whether the thing was new, so asking already marks it as seen: ask only when
// the moment will really be played.
bool Moment::isFirst(const std::string& thing) { return DataMoments::instance()._seen.insert(thing).second; }

AssetRef Moment::thing(const std::string& model) {
    const std::string name = "lifted " + model;
    // Registers a small template as text under a name made from the model; the reference returned
    // finds it by that name.
    Content::provide(name, "ModelRenderer: { model: " + model + ", blob: 0 }");
    return {name};
}
AssetRef Moment::thingOn(const Sprite& icon) {
    const std::string* model = Theme::modelOf(icon.name);
    return model ? thing(*model) : AssetRef{};
}

// Without a stage nothing is celebrated.
static bool tells(bool (MomentStage::*asked)() const) {
    const Ref<MomentStage> stage = World::running<MomentStage>();
    return stage && ((*stage).*asked)();
}
bool Moment::isOn() { return tells(&MomentStage::IsBusy); }
bool Moment::isLifting() { return tells(&MomentStage::IsLifting); }
bool Moment::isWatched() { return tells(&MomentStage::IsWatched); }
bool Moment::isEyeAway() { return tells(&MomentStage::IsEyeAway); }
bool Moment::holdsEye() { return tells(&MomentStage::HoldsEye); }
Task<> Moment::over() {
    while (isOn()) co_await nextFrame();
}
