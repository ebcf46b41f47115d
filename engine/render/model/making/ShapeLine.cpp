/*
 * Turns the words of one line into the settings of a shape. `read` takes a word, finds it in a
 * table and runs the function kept there, which draws the numbers or colours that belong to it
 * from the same line. Settings go straight into the object, so of two equal words the later one
 * counts, apart from lists that grow. `pillar` makes points out of the radii and the height, so it
 * belongs after `read`, and `hasPoints` tells whether the points suit the kind.
 */
#include "engine/render/model/making/ShapeLine.h"

#include <map>

#include "engine/base/Format.h"

namespace {
using ShapeWord = void (*)(ShapeLine&, WordLine&);

constexpr float tiny = ShapeLine::tiny, huge = ShapeLine::huge;

// Declared ahead, because functions in the table call it while it looks into the table itself.
bool atNextWord(const WordLine& line);

// Gloss, glow, softness, opacity, metal.
const std::map<std::string, Surface> surfaces = {
    {"soft", {0.22f, 0, 0.6f}},   {"matte", {0, 0, 0.35f}},           {"leaf", {0.05f, 0, 0.9f}},
    {"shiny", {0.65f, 0, 0.45f}}, {"candy", {0.8f, 0.12f, 0.9f}},     {"metal", {1, 0, 0.15f, 1, true}},
    {"glow", {0, 1, 0.5f}},       {"gum", {0.8f, 0.12f, 0.9f, 0.5f}}, {"glass", {1, 0, 0.3f, 0.16f}},
};

const std::map<std::string, ShapeWord> shapeWords = {
    // where
    {"at", [](ShapeLine& s, WordLine& line) { s.at = line.vector(); }},
    {"rot", [](ShapeLine& s, WordLine& line) { s.turn = line.vector(); }},
    {"scale", [](ShapeLine& s, WordLine& line) { s.shape.place.scale = line.number(1, tiny, huge); }},
    {"mirror", [](ShapeLine& s, WordLine&) { s.bothSides = true; }},
    {"repeat", [](ShapeLine& s, WordLine& line) { s.copies = int(line.number(1, 1, 200)); }},
    {"step", [](ShapeLine& s, WordLine& line) { s.step = line.vector(); }},
    {"turn", [](ShapeLine& s, WordLine& line) { s.stepTurn = line.vector(); }},
    {"stick",
     [](ShapeLine& s, WordLine& line) {
         s.shape.stick = true;
         line.takeNumber(s.shape.lift);
     }},
    {"over",
     [](ShapeLine& s, WordLine& line) {
         // This counts as sticking too, so a line needs just one of the two words.
         s.shape.stick = s.shape.over = true;
         line.takeNumber(s.shape.lift);
     }},
    // form
    {"size", [](ShapeLine& s, WordLine& line) { s.shape.size = line.vector(); }},
    {"r",
     [](ShapeLine& s, WordLine& line) {
         // A top radius below 0 means that none was given; `pillar` then picks one.
         s.radius = line.number(0.1f, 0, huge);
         line.takeNumber(s.topRadius);
     }},
    {"h", [](ShapeLine& s, WordLine& line) { s.height = line.number(0.2f, tiny, huge); }},
    {"pts",
     [](ShapeLine& s, WordLine& line) {
         // The size is tested first, so a number past the 800th is not taken from the line. 800
         // numbers make 200 points of a tube or 400 of a lathe. A second "pts" adds to the first.
         for (float value; s.shape.points.size() < 800 && line.takeNumber(value);) s.shape.points.push_back(value);
     }},
    {"square", [](ShapeLine& s, WordLine& line) { s.shape.square = line.number(2, 0.5f, 20); }},
    {"round", [](ShapeLine& s, WordLine& line) { s.shape.round = line.number(0.03f, 0, huge); }},
    {"flat", [](ShapeLine& s, WordLine& line) { s.shape.flat = line.number(1, 0.02f, 20); }},
    {"inner", [](ShapeLine& s, WordLine& line) { s.shape.inner = line.number(0.5f, 0.05f, 1); }},
    {"jag", [](ShapeLine& s, WordLine& line) { s.shape.jag = line.number(0.05f, 0, huge); }},
    {"smooth", [](ShapeLine& s, WordLine&) { s.shape.smooth = true; }},
    {"facet", [](ShapeLine& s, WordLine&) { s.shape.facet = true; }},
    {"sides", [](ShapeLine& s, WordLine& line) { s.shape.sides = int(line.number(0, 0, 96)); }},
    {"detail", [](ShapeLine& s, WordLine& line) { s.shape.detail = line.number(1, 0.05f, 8); }},
    {"fuse", [](ShapeLine& s, WordLine& line) { s.shape.fuse = line.number(0.05f, 0, 10); }},
    {"above",
     [](ShapeLine& s, WordLine& line) {
         s.shape.keep = ModelShape::Keep::Above;
         s.shape.cutHeight = line.number(0);
         line.takeNumber(s.shape.cutTilt);
     }},
    {"below",
     [](ShapeLine& s, WordLine& line) {
         s.shape.keep = ModelShape::Keep::Below;
         s.shape.cutHeight = line.number(0);
         line.takeNumber(s.shape.cutTilt);
     }},
    // surface
    {"color",
     [](ShapeLine& s, WordLine& line) {
         int foot = s.takeColor(line);
         // The top colour may be left out: at the end of the line, or before a word of the table,
         // the foot colour serves for both. A top colour spelled like such a word is therefore
         // taken for the word. The list is replaced, so colours of an earlier "alt" are lost.
         s.colors = {{foot, atNextWord(line) ? foot : s.takeColor(line)}};
     }},
    {"alt", // one colour for each further copy
     [](ShapeLine& s, WordLine& line) {
         // Runs at least once, then until the line ends or a word of the table follows. Three
         // colours here, after one "color", make a list of four.
         do {
             int color = s.takeColor(line);
             s.colors.push_back({color, color});
         } while (!atNextWord(line));
     }},
    {"mat",
     [](ShapeLine& s, WordLine& line) {
         std::string word = line.word();
         // The surface is replaced as a whole, so "gloss", "glow" and "see" are lost when they
         // stand before a known "mat".
         if (auto known = surfaces.find(word); known != surfaces.end())
             s.shape.surface = known->second;
         else
             line.unknown(word, wordsOf(surfaces));
     }},
    {"gloss", [](ShapeLine& s, WordLine& line) { s.shape.surface.gloss = line.number(0, 0, 1); }},
    {"glow", [](ShapeLine& s, WordLine& line) { s.shape.surface.glow = line.number(0, 0, 1); }},
    {"see", [](ShapeLine& s, WordLine& line) { s.shape.surface.opacity = line.number(1, 0, 1); }},
};

bool atNextWord(const WordLine& line) { return line.isDone() || shapeWords.contains(line.peek()); }
} // namespace

void ShapeLine::read(WordLine& line) {
    while (!line.isDone()) {
        std::string word = line.word();
        auto known = shapeWords.find(word);
        // An unknown word is reported together with the words that would do, and reading goes on
        // behind it.
        if (known == shapeWords.end())
            line.unknown(word, wordsOf(shapeWords));
        else
            known->second(*this, line);
    }
    // Sizes lose their sign and are kept away from 0, because the distance to a ball divides by
    // half of them: -2 0 1 becomes 2 0.001 1.
    shape.size = glm::clamp(glm::abs(shape.size), vec3(tiny), vec3(huge));
}

// Lays two points from -height / 2 to height / 2 along y, in place of what "pts" gave. A top
// radius of 0 or more wins; otherwise the top is 0 when pointed, else as wide as the foot.
// Pointed, with radius 0.1 and height 0.2, a lathe gets 0.1 -0.1 0 0.1. The kind must be set
// before, as it decides between pairs and fours.
ShapeLine ShapeLine::pillar(bool pointed) && {
    const float half = height / 2, top = topRadius >= 0 ? topRadius : pointed ? 0 : radius;
    shape.points = shape.kind == ModelShape::Kind::Lathe ? std::vector<float>{radius, -half, top, half}
                                                         : std::vector<float>{0, -half, 0, radius, 0, half, 0, top};
    return std::move(*this);
}

// A tube takes fours (place and radius), a lathe pairs (radius and height); other kinds pass with
// whatever they have. Ten numbers are five points of a lathe but fail for a tube. Laying a lathe's
// profile reads its first and last point without asking, so an empty list has to be caught here.
bool ShapeLine::hasPoints(WordLine& line) const {
    const size_t each = shape.kind == ModelShape::Kind::Tube ? 4 : shape.kind == ModelShape::Kind::Lathe ? 2 : 0;
    if (!each || (shape.points.size() >= 2 * each && shape.points.size() % each == 0)) return true;
    line.error(format("\"pts\" needs two or more points of {} numbers", each));
    return false;
}
