/*
 * Gathers the colour mixtures a mesh needs and later works them out for a given skin. While the
 * mesh is built, plain and passage turn shapes into recipes of colour numbers, and add gives each
 * a place in the list. mix then looks the colours up by name in the skin, so `names` must keep the
 * order that the shapes' numbers count in.
 */
#include "engine/render/model/making/ModelPalette.h"

#include <algorithm>
#include <cmath>

#include "engine/render/model/making/ModelPlan.h"

// Equal recipes share an entry. New ones go to the end and none is taken out, so numbers given
// earlier stay right.
int ModelPalette::add(const ColorRecipe& recipe) {
    auto found = std::find(recipes.begin(), recipes.end(), recipe);
    // insert may move the whole list, so `found` has to take the iterator it returns.
    if (found == recipes.end() && recipes.size() < most) found = recipes.insert(found, recipe);
    if (found == recipes.end()) { // full: the most similar one
        auto difference = [&](const ColorRecipe& other) {
            bool sameColors = other.foot.from == recipe.foot.from && other.top.from == recipe.top.from;
            // Shares run from 0 to 16, so both differences add up to at most 32, and the 100 puts
            // entries with other colours behind all that have the same.
            return std::abs(other.foot.share - recipe.foot.share) + std::abs(other.top.share - recipe.top.share) +
                   (sameColors ? 0 : 100);
        };
        found = std::min_element(recipes.begin(), recipes.end(),
                                 [&](auto& a, auto& b) { return difference(a) < difference(b); });
    }
    return int(found - recipes.begin());
}

// Colour 3 gives 6 for its foot and 7 for its top. With a share of 0, `to` doesn't count.
int ModelPalette::plain(const ModelShape& shape) {
    uint16_t foot = uint16_t(shape.footColor * 2), top = uint16_t(shape.topColor * 2 + 1);
    return add({{foot, foot, 0}, {top, top, 0}});
}

// Each end is a point on its own shape's run from foot to top. Heights are rounded to sixteenths,
// so that near ones share an entry: 0.3 gives 4.8 and so 5.
int ModelPalette::passage(const ModelShape& from, float fromHeight, const ModelShape& to, float toHeight) {
    auto tone = [](const ModelShape& shape, float height) {
        return ColorRecipe::Tone{uint16_t(shape.footColor * 2), uint16_t(shape.topColor * 2 + 1),
                                 uint16_t(std::lround(clamp01(height) * 16))};
    };
    return add({tone(from, fromHeight), tone(to, toHeight)});
}

// Entries keep the order of `recipes`, so the numbers from add fit every skin's palette. A name
// the skin lacks gets a default pair.
std::vector<ColorPair> ModelPalette::mix(const ModelPlan& skin) const {
    static const ColorPair missing;
    std::vector<const ColorPair*> named;
    for (const std::string& name : names) {
        const ColorPair* pair = skin.color(name);
        named.push_back(pair ? pair : &missing);
    }
    auto tone = [&](const ColorRecipe::Tone& t) {
        // Undoes the numbering of plain: 7 is odd and gives the top of colour 3.
        auto end = [&](uint16_t number) { return number % 2 ? named[number / 2]->top : named[number / 2]->foot; };
        // The :: is needed, as this method's own name hides the free function.
        return ::mix(end(t.from), end(t.to), float(t.share) / 16);
    };
    std::vector<ColorPair> palette;
    for (const ColorRecipe& recipe : recipes) {
        bool fixed = named[recipe.foot.from / 2]->fixed && named[recipe.top.from / 2]->fixed;
        palette.push_back({tone(recipe.foot), tone(recipe.top), fixed});
    }
    return palette;
}
