/*
 * Reads a recipe line by line and works out how long the resulting sound can last. Each line is
 * first tried as a setting, then as a layer, whose first phrase gives shape and pitch and whose
 * later phrases shape it. The helpers check ranges and throw a text at the first mistake, which
 * costs that line alone. The lengths build on each other: a recipe asks its layers, and a layer
 * made from a part asks the recipe of that part.
 */
#include "engine/audio/recipe/SoundRecipe.h"

#include "engine/base/Format.h"
#include "engine/base/Text.h"

namespace {

using Phrase = std::vector<std::string_view>;

// Seconds added behind the last layer, so that the echoes can die away.
constexpr float roomTail = 0.6f;

// Holds only references to the file and the finder, so it must not outlive the call that hands
// them in.
class RecipeReader {
public:
    RecipeReader(const RecipeFile& file, const FindPart& findPart) : file(file), findPart(findPart) {}

    SoundRecipe read() {
        SoundRecipe recipe;
        for (const RecipeLine& line : readLines(file)) {
            try {
                // A layer is added only once its whole line is read, so a mistake in a late phrase
                // leaves no half-made layer behind.
                if (!readSetting(line, recipe)) recipe.layers.push_back(readLayer(line));
            } catch (const std::string& problem) {
                file.complain(line.number, problem);
            }
        }
        if (recipe.layers.empty()) file.complain(1, "a sound needs at least one layer");
        return recipe;
    }

private:
    // Problems travel as texts up to the loop over the lines.
    static Amount amount(const Phrase& phrase, size_t index, float lowest, float highest) {
        if (index >= phrase.size()) throw format("'{}' needs a value", phrase[0]);
        Amount result;
        if (!parseAmount(phrase[index], result)) throw format("'{}' is no value", phrase[index]);
        // The range holds for the value after its unit is worked in and before its spread: 50ms is
        // checked as 0.05.
        if (!(result.value >= lowest && result.value <= highest))
            throw format("'{}' must lie between {} and {}", phrase[index], lowest, highest);
        return result;
    }

    static Amount time(const Phrase& phrase, size_t index = 1) { return amount(phrase, index, 0, longestSound); }

    static int note(const Phrase& phrase) {
        const int result = phrase.size() > 1 ? parseNote(phrase[1]) : -1;
        if (result < 0) throw format("'{}' needs a note, such as c5", phrase[0]);
        return result;
    }

    static Amount level(const Phrase& phrase) {
        Amount result = amount(phrase, 1, -80, 24);
        // Only the value turns from decibels into a factor; the spread stays a share of that
        // factor. -6~10% becomes about 0.5, drawn between 0.45 and 0.55.
        return {decibels(result.value), std::abs(result.spread)};
    }

    // "420", "420 > 760", "420 > 760 in 50ms"
    static Slide slide(const Phrase& phrase, size_t first) {
        Slide result;
        // The lower bound stays above zero because the renderer divides by the start of a slide to
        // get its ratio.
        result.from = result.to = amount(phrase, first, 0.01f, 16000);
        if (phrase.size() <= first + 1) return result;
        if (phrase[first + 1] != ">") throw format("'{}': expected '>'", phrase[first + 1]);
        result.to = amount(phrase, first + 2, 0.01f, 16000);
        // With first = 1, "420 > 760 in 50ms" has its time at index 5; without "in" the slide
        // takes 0.1 s.
        result.time = phrase.size() > first + 4 && phrase[first + 3] == "in" ? time(phrase, first + 4).value : 0.1f;
        return result;
    }

    // False means that the first word is no setting and the line may still be a layer. A setting
    // with a bad value throws instead, before anything is assigned, so the recipe keeps its
    // default.
    static bool readSetting(const RecipeLine& line, SoundRecipe& recipe) {
        const Phrase& phrase = line.phrases[0];
        if (phrase[0] == "loudness")
            recipe.loudness = amount(phrase, 1, -30, 6).value;
        else if (phrase[0] == "takes")
            recipe.takes = int(amount(phrase, 1, 1, 8).value);
        else if (phrase[0] == "vary")
            recipe.vary = amount(phrase, 1, 0, 0.5f).value;
        else if (phrase[0] == "steps")
            recipe.steps = int(amount(phrase, 1, 1, 24).value);
        else if (phrase[0] == "sings")
            recipe.sings = note(phrase);
        else if (phrase[0] == "chord")
            recipe.chord = note(phrase);
        else if (phrase[0] == "sting" && phrase.size() == 2)
            recipe.sting = phrase[1];
        else if (phrase[0] == "gap")
            recipe.gap = amount(phrase, 1, 0, 2).value;
        else if (phrase[0] == "ducks")
            recipe.ducks = amount(phrase, 1, 0, 12).value;
        else if (phrase[0] == "loop")
            recipe.loop = amount(phrase, 1, 0.1f, longestSound).value;
        else if (phrase[0] == "room")
            recipe.room = amount(phrase, 1, 0, 1).value;
        else
            return false;
        return true;
    }

    SoundLayer readLayer(const RecipeLine& line) const {
        // The order must match SoundLayer::Shape, because the index found here is cast to it.
        static const std::vector<std::string> shapes = {"sine", "triangle", "saw", "square", "noise"};
        SoundLayer layer;
        const Phrase& first = line.phrases[0];
        if (auto shape = std::find(shapes.begin(), shapes.end(), first[0]); shape != shapes.end())
            layer.shape = SoundLayer::Shape(shape - shapes.begin());
        else if ((layer.part = findPart(first[0])))
            layer.shape = SoundLayer::Part;
        else
            throw format("'{}' is neither a setting nor a shape nor a part", first[0]);

        // "sine 420/630" gives two pitches to pick from; each choice becomes a phrase of its own
        // with one value, so it cannot slide. followsNote and the renderer need at least one
        // pitch, so a line without any gets x1, the note itself.
        if (first.size() > 1 && first[1].find('/') != std::string_view::npos) {
            for (std::string_view choice : split(first[1], '/')) layer.pitches.push_back(slide({first[0], choice}, 1));
        } else if (first.size() > 1)
            layer.pitches.push_back(slide(first, 1));
        else
            layer.pitches.push_back({{1, 0, true}, {1, 0, true}});

        for (size_t i = 1; i < line.phrases.size(); i++) readShaping(line.phrases[i], layer);
        return layer;
    }

    // A word given twice overwrites its earlier value, except for overtones, which add up. "sink
    // 6" makes each stroke about half as loud as the one before, and a negative sink makes the
    // strokes grow.
    static void readShaping(const Phrase& phrase, SoundLayer& layer) {
        std::string_view word = phrase[0];
        if (word == "level")
            layer.level = level(phrase);
        else if (word == "at")
            layer.at = time(phrase);
        else if (word == "attack")
            layer.attack = time(phrase);
        else if (word == "hold")
            layer.hold = time(phrase);
        else if (word == "fade")
            layer.fade = time(phrase);
        else if (word == "sink")
            layer.sink = decibels(-amount(phrase, 1, -40, 40).value);
        else if (word == "repeat") {
            layer.repeat = int(amount(phrase, 1, 1, 200).value);
            // In "repeat 3 every 90ms" the time is at index 3, and it must be given.
            layer.every = time(phrase, 3);
        } else if (word == "overtones") {
            for (size_t i = 1; i < phrase.size(); i++) layer.overtones.push_back(overtone(phrase[i]));
        } else if (word == "low" || word == "high" || word == "band") {
            // The three kinds share one filter and one cutoff, so the last of them in a line wins.
            layer.filter = word == "low" ? SoundLayer::Low : word == "high" ? SoundLayer::High : SoundLayer::Band;
            layer.cutoff = slide(phrase, 1);
        } else if (word == "resonance")
            layer.resonance = amount(phrase, 1, 0.3f, 40).value;
        else if (word == "wobble") {
            layer.wobbleRate = amount(phrase, 1, 0, 200).value, layer.wobbleDepth = amount(phrase, 2, 0, 1).value;
        } else if (word == "tremble") {
            layer.trembleRate = amount(phrase, 1, 0, 200).value, layer.trembleDepth = amount(phrase, 2, 0, 1).value;
        } else {
            // Serves only the suggestion: a new word needs its branch above as well as its entry
            // here.
            static const std::vector<std::string> known = {"level", "at",        "attack",    "hold",   "fade",
                                                           "sink",  "repeat",    "overtones", "low",    "high",
                                                           "band",  "resonance", "wobble",    "tremble"};
            std::string nearest = nearestWord(word, known);
            throw format(nearest.empty() ? "unknown word '{}'" : "unknown word '{}'; did you mean '{}'?", word,
                         nearest);
        }
    }

    // "4:-8:20%" is four times the pitch, 8 dB softer, and gone after a fifth of the fade.
    static Overtone overtone(std::string_view word) {
        Overtone result{1};
        std::vector<std::string_view> parts = split(word, ':');
        // The whole word goes to index 0, where amount looks for the name in its messages, so
        // ratio, level and fade follow from index 1. In "4:-8:20%" they become 4, about 0.4 and
        // 0.2.
        Phrase values = {word};
        values.insert(values.end(), parts.begin(), parts.end());
        result.ratio = amount(values, 1, 0.1f, 40).value;
        if (values.size() > 2) result.level = decibels(amount(values, 2, -80, 24).value);
        if (values.size() > 3) result.fade = amount(values, 3, 0.001f, 4).value;
        return result;
    }

    const RecipeFile& file;
    const FindPart& findPart;
};

// The upper end of what a draw can give: 80ms~10% counts as 88 ms.
float longest(const Amount& amount) { return amount.value * (1 + amount.spread); }

} // namespace

SoundRecipe readSoundRecipe(const RecipeFile& file, const FindPart& findPart) {
    return RecipeReader(file, findPart).read();
}

float SoundLayer::length() const {
    float stroke = longest(attack) + longest(hold) + longest(fade);
    // A part rings for its own length unless a fade damps it, and damping can only shorten it.
    if (part) stroke = fade.value > 0 ? std::min(part->length(), stroke) : part->length();
    // The last stroke starts after repeat - 1 gaps: three strokes 100 ms apart, each 82 ms long,
    // need 0.282 s.
    return longest(at) + longest(every) * float(repeat - 1) + stroke;
}

float SoundRecipe::length() const {
    // A loop fixes the length, and the renderer wraps longer layers round into it.
    if (loop > 0) return loop;
    float result = 0.01f;
    for (const SoundLayer& layer : layers) result = std::max(result, layer.length());
    // The cap comes last, so it covers the echoes too; the renderer drops samples beyond it.
    return std::min(result + (room > 0 ? roomTail : 0), longestSound);
}

// Only the first pitch of a layer is asked, and noise is passed over because its sound doesn't
// depend on pitch.
bool SoundRecipe::followsNote() const {
    return std::ranges::any_of(layers, [](const SoundLayer& layer) {
        return layer.shape != SoundLayer::Noise && layer.pitches[0].from.timesNote;
    });
}
