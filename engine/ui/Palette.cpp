/*
 * Makes the content's colours known by name before the first scene: loading the palette defines
 * each plain colour and four shades of each candy, whose base takes the bare name, so `leaf` is
 * the base and `leaf.lip` the lip.
 */
#include "engine/ui/Palette.h"

#include "engine/scene/Application.h"

DESCRIBE(Candy) { FIELDS(light, base, lip, outline, text) }
DESCRIBE(Palette) { FIELDS(_colors, _candies) }

static const Application::StartHook
    paletteFirst(Application::Start::BeforeFirstScene, [] { Asset::only<Palette>(); }, -1000);

void Palette::OnInitialize() {
    for (auto& [name, color] : _colors) defineColor(name, color);
    for (auto& [name, candy] : _candies) {
        defineColor(name, candy.base);
        defineColor(name + ".light", candy.light);
        defineColor(name + ".lip", candy.lip);
        defineColor(name + ".outline", candy.outline);
    }
}

// The pointer leads into the palette's own map; the caller doesn't own it.
const Candy* Palette::candy(const std::string& name) {
    auto& all = Asset::only<Palette>()._candies;
    auto found = all.find(name);
    return found == all.end() ? nullptr : &found->second;
}
