#include "engine/audio/music/Score.h"

#include "engine/base/Format.h"
#include "engine/base/Text.h"

namespace {

using Words = std::vector<std::string_view>;

constexpr float longestPiece = 600; // seconds

// Half tones above the root.
struct Chord {
    int root = 0, third = 4, fifth = 7, seventh = 12;
    int bass = 0; // above the root, for chords on another tone
};

// "Am7", "F#maj7", "C/E"
bool parseChord(std::string_view word, Chord& out) {
    struct Kind {
        std::string_view name;
        int third, fifth, seventh;
    };
    static constexpr Kind kinds[] = {{"", 4, 7, 12},     {"m", 3, 7, 12},    {"7", 4, 7, 10},    {"maj7", 4, 7, 11},
                                     {"m7", 3, 7, 10},   {"6", 4, 7, 9},     {"m6", 3, 7, 9},    {"dim", 3, 6, 9},
                                     {"m7b5", 3, 6, 10}, {"sus4", 5, 7, 12}, {"sus2", 2, 7, 12}, {"7sus4", 5, 7, 10},
                                     {"add9", 4, 7, 14}, {"aug", 4, 8, 12}};
    auto tone = [](std::string_view name) { return parseNote(lower(name) + "4"); };
    std::string_view bass;
    if (size_t slash = word.find('/'); slash != word.npos) bass = word.substr(slash + 1), word = word.substr(0, slash);
    size_t letters = word.size() > 1 && (word[1] == '#' || word[1] == 'b') ? 2 : 1;
    Chord chord;
    chord.root = tone(word.substr(0, letters));
    if (chord.root < 0) return false;
    auto kind =
        std::find_if(std::begin(kinds), std::end(kinds), [&](auto& k) { return k.name == word.substr(letters); });
    if (kind == std::end(kinds)) return false;
    chord.third = kind->third, chord.fifth = kind->fifth, chord.seventh = kind->seventh;
    if (!bass.empty()) {
        if (tone(bass) < 0) return false;
        chord.bass = tone(bass) - chord.root;
    }
    out = chord;
    return true;
}

struct Bar {
    int line;
    Words words;
};

struct Section {
    const Section* like = nullptr;
    std::map<std::string, std::vector<Bar>, std::less<>> parts;

    // A part with fewer bars than its section begins again; none when the section leaves the part out.
    const Bar* bar(std::string_view part, size_t index) const {
        auto found = parts.find(part);
        if (found == parts.end()) return like ? like->bar(part, index) : nullptr;
        const Bar& own = found->second[index % found->second.size()];
        return like && own.words.size() == 1 && own.words[0] == "=" ? like->bar(part, index) : &own;
    }
    size_t length() const {
        auto chords = parts.find("chords");
        return chords != parts.end() ? chords->second.size() : like ? like->length() : 0;
    }
};

class ScoreReader {
public:
    ScoreReader(const RecipeFile& file, const FindPart& findPart) : file(file), findPart(findPart) {}

    Score read() {
        Section* section = nullptr;
        for (const RecipeLine& line : readLines(file)) {
            try {
                readLine(line, section);
            } catch (const std::string& problem) {
                file.complain(line.number, problem);
            }
        }
        if (score.notes.empty()) file.complain(1, "there is no form, or nothing in it to play");
        score.beats = std::max(score.beats, 1.f);
        return std::move(score);
    }

private:
    static float value(const Words& phrase, size_t index, float lowest, float highest) {
        Amount amount;
        if (index >= phrase.size() || !parseAmount(phrase[index], amount) || amount.value < lowest ||
            amount.value > highest)
            throw format("'{}' needs a value from {} to {}", phrase[0], lowest, highest);
        return amount.value;
    }

    void readLine(const RecipeLine& line, Section*& section) {
        const Words& words = line.phrases[0];
        std::string_view first = words[0];
        if (first == "tempo")
            score.tempo = value(words, 1, 30, 300);
        else if (first == "swing")
            score.swing = value(words, 1, 0.5f, 0.75f);
        else if (first == "beats")
            score.beatsPerBar = int(value(words, 1, 2, 12));
        else if (first == "instrument")
            score.instruments.push_back(readInstrument(line));
        else if (first == "section")
            section = &beginSection(words);
        else if (first == "form") {
            for (size_t i = 1; i < words.size(); i++) play(find(words[i]));
        } else if (!section)
            throw format("'{}' stands before the first section", first);
        else if (first == "chords" || hasInstrument(first))
            readBars(line, section->parts[std::string(first)]);
        else
            throw format("'{}' is no instrument of this piece", first);
    }

    Section& beginSection(const Words& words) {
        if (words.size() != 2 && (words.size() != 4 || words[2] != "like"))
            throw std::string("expected: section NAME, or section NAME like OTHER");
        const Section* like = words.size() == 4 ? &find(words[3]) : nullptr;
        auto [place, fresh] = sections.try_emplace(std::string(words[1]), Section{like, {}});
        if (!fresh) throw format("there are two sections '{}'", words[1]);
        return place->second;
    }

    Instrument readInstrument(const RecipeLine& line) const {
        const Words& first = line.phrases[0];
        if (first.size() != 3) throw std::string("an instrument needs a name and a sound");
        Instrument result;
        result.name = first[1];
        result.sound = findPart(first[2]);
        if (!result.sound) throw format("there is no sound '{}'", first[2]);
        for (size_t i = 1; i < line.phrases.size(); i++) {
            const Words& phrase = line.phrases[i];
            if (phrase[0] == "level")
                result.level = decibels(value(phrase, 1, -60, 12));
            else if (phrase[0] == "pan")
                result.pan = value(phrase, 1, -1, 1);
            else if (phrase[0] == "room")
                result.room = value(phrase, 1, 0, 1);
            else if (phrase[0] == "damped")
                result.damped = value(phrase, 1, 0, 2);
            else if (phrase[0] == "from" && phrase.size() > 1 && parseNote(phrase[1]) >= 0)
                result.from = parseNote(phrase[1]);
            else
                throw format("'{}' is nothing an instrument has", phrase[0]);
        }
        return result;
    }

    bool hasInstrument(std::string_view name) const {
        return std::any_of(score.instruments.begin(), score.instruments.end(), [&](auto& i) { return i.name == name; });
    }

    const Section& find(std::string_view name) const {
        auto found = sections.find(name);
        if (found == sections.end()) throw format("there is no section '{}'", name);
        return found->second;
    }

    static void readBars(const RecipeLine& line, std::vector<Bar>& bars) {
        Bar bar{line.number, {}};
        const Words& words = line.phrases[0];
        for (size_t i = 1; i <= words.size(); i++) {
            if (i < words.size() && words[i] != "|")
                bar.words.push_back(words[i]);
            else if (!bar.words.empty())
                bars.push_back(std::exchange(bar, {line.number, {}}));
        }
        if (bars.empty()) throw format("'{}' has no bars", words[0]);
    }

    void play(const Section& section) {
        auto beats = float(score.beatsPerBar);
        for (size_t index = 0; index < section.length(); index++) {
            if (score.length() > longestPiece) throw std::string("the piece is too long");
            tryBar(*section.bar("chords", index), [&](const Bar& bar) { playChords(bar, beats); });
            for (current = 0; current < score.instruments.size(); current++) {
                sounding.resize(score.instruments.size());
                if (const Bar* bar = section.bar(score.instruments[current].name, index))
                    tryBar(*bar, [&](const Bar& bar) { playWords(bar.words, score.beats, beats); });
            }
            score.beats += beats;
        }
    }

    template<class Action> void tryBar(const Bar& bar, const Action& action) {
        try {
            action(bar);
        } catch (const std::string& problem) {
            file.complain(bar.line, problem);
        }
    }

    void playChords(const Bar& bar, float beats) {
        chords.clear();
        for (std::string_view word : bar.words) {
            Chord chord;
            if (!parseChord(word, chord)) throw format("'{}' is no chord", word);
            float at = score.beats + beats * float(chords.size()) / float(bar.words.size());
            chords.emplace_back(at, chord);
            Harmony harmony{(chord.root + 12) % 12};
            for (int tone : {0, chord.third, chord.fifth, chord.seventh, chord.bass})
                harmony.chord |= uint16_t(1 << (chord.root + tone + 12) % 12);
            score.chords.push_back({at, harmony});
        }
    }

    // The words share the time evenly; a group in brackets counts as one.
    void playWords(const Words& words, float at, float length) {
        std::vector<Words> shares;
        int depth = 0;
        for (std::string_view word : words) {
            if (depth == 0) shares.emplace_back();
            shares.back().push_back(word);
            depth += int(std::count(word.begin(), word.end(), '(')) - int(std::count(word.begin(), word.end(), ')'));
            if (depth < 0) break;
        }
        if (depth != 0) throw std::string("a bracket is missing");
        float share = length / float(shares.size());
        for (Words& group : shares) {
            if (group[0].starts_with('(')) {
                group.front().remove_prefix(1);
                group.back().remove_suffix(1);
                std::erase_if(group, [](auto& word) { return word.empty(); });
                if (!group.empty()) playWords(group, at, share);
            } else
                playWord(group[0], at, share);
            at += share;
        }
    }

    void playWord(std::string_view word, float at, float length) {
        std::vector<size_t>& last = sounding[current];
        if (word == "-") {
            for (size_t note : last) score.notes[note].length += length;
            return;
        }
        last.clear();
        if (word == ".") return;
        float level = 1;
        if (word.ends_with('!'))
            level = decibels(3), word.remove_suffix(1);
        else if (word.ends_with('?'))
            level = decibels(-5), word.remove_suffix(1);
        for (std::string_view name : split(word, '/')) {
            last.push_back(score.notes.size());
            score.notes.push_back({at, length, noteOf(name, at), level, current});
        }
    }

    int noteOf(std::string_view name, float at) const {
        const Instrument& instrument = score.instruments[current];
        if (name == "x") return instrument.from;
        int lift = 0;
        while (name.ends_with('\'')) lift += 12, name.remove_suffix(1);
        if (int note = parseNote(name); note >= 0) return note + lift;
        if (name.size() != 1 || chords.empty()) throw format("'{}' is no note", name);
        const Chord* chord = &chords[0].second;
        for (auto& [start, next] : chords)
            if (start <= at + 0.001f) chord = &next;
        int tone;
        switch (name[0]) {
        case '0': tone = chord->bass; break;
        case '1': tone = 0; break;
        case '2': tone = 2; break;
        case '3': tone = chord->third; break;
        case '5': tone = chord->fifth; break;
        case '6': tone = 9; break;
        case '7': tone = chord->seventh; break;
        default: throw format("'{}' is no tone of a chord", name);
        }
        int above = (chord->root + tone - instrument.from) % 12;
        return instrument.from + (above + 12) % 12 + lift;
    }

    const RecipeFile& file;
    const FindPart& findPart;
    Score score;
    std::map<std::string, Section, std::less<>> sections;
    // While a bar is played: its chords with their beats, the instrument, and the notes that `-` keeps, by instrument.
    std::vector<std::pair<float, Chord>> chords;
    size_t current = 0;
    std::vector<std::vector<size_t>> sounding;
};

} // namespace

float Score::timeOf(float beat) const {
    float whole = std::floor(beat), part = beat - whole;
    part = part < 0.5f ? part * 2 * swing : swing + (part - 0.5f) * 2 * (1 - swing);
    return (whole + part) * 60 / tempo;
}

Harmony Score::harmonyAt(float seconds) const {
    auto next = std::ranges::upper_bound(chords, seconds * tempo / 60, {}, &ScoreChord::at);
    return next == chords.begin() ? Harmony() : std::prev(next)->harmony;
}

Score readScore(const RecipeFile& file, const FindPart& findPart) { return ScoreReader(file, findPart).read(); }
