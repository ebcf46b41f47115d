#include "engine/audio/music/Score.h"

#include <list>

#include "engine/audio/music/Ornaments.h"
#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "engine/scene/Content.h"

namespace {

using Words = std::vector<std::string_view>;

constexpr float longestPiece = 1800;   // seconds
constexpr float untilForgotten = 1200; // then a piece may begin again as it was
constexpr float untilBarReturns = 125;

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

// Where singers count from, and the way to each of its tones.
struct Key {
    int one = 60;
    std::array<int, 7> steps{0, 2, 4, 5, 7, 9, 11};

    // Counted from the chord's root, which lies next to the key's.
    Key over(const Chord& chord) const {
        const int root = one + (chord.root - one % 12 + 18) % 12 - 6;
        const int sixth = std::ranges::count(steps, (root - one + 20) % 12) ? 8 : 9;
        return {root, {0, 2, chord.third, 5, chord.fifth, sixth, chord.seventh}};
    }
};

Key parseKey(const Words& words) {
    struct Mode {
        std::string_view name;
        std::array<int, 7> steps;
    };
    static constexpr Mode modes[] = {
        {"major", {0, 2, 4, 5, 7, 9, 11}}, {"minor", {0, 2, 3, 5, 7, 8, 10}}, {"dorian", {0, 2, 3, 5, 7, 9, 10}}};
    const int one = words.size() == 3 ? parseNote(words[1]) : -1;
    auto mode = std::ranges::find(modes, words.back(), &Mode::name);
    if (one < 0 || mode == std::end(modes)) throw std::string("expected a key such as: key g4 major");
    return {one, mode->steps};
}

struct Bar {
    const RecipeFile* file;
    int line;
    Words words;
};

// A part that has no bars of its own, but plays those of another.
struct Follower {
    std::string of;
    bool below = false; // a second voice under it
};

struct Section {
    const Section* like = nullptr;
    std::map<std::string, std::vector<Bar>, std::less<>> parts;
    std::map<std::string, Follower, std::less<>> followers;
    std::optional<Key> ownKey;
    std::optional<float> ownLevel;

    struct Found {
        const Bar* bar = nullptr; // none when the section leaves the part out
        bool below = false;
    };
    // A part with fewer bars than its section begins again.
    Found bar(std::string_view part, size_t index) const {
        if (auto found = parts.find(part); found != parts.end()) {
            const Bar& own = found->second[index % found->second.size()];
            if (like && own.words.size() == 1 && own.words[0] == "=") return like->bar(part, index);
            return {&own};
        }
        if (auto found = followers.find(part); found != followers.end()) {
            const auto& [of, below] = found->second;
            const Section* source = parts.contains(of) ? this : like;
            Found other = source ? source->bar(of, index) : Found();
            return {other.bar, other.below || below};
        }
        return like ? like->bar(part, index) : Found();
    }
    size_t length() const {
        auto chords = parts.find("chords");
        return chords != parts.end() ? chords->second.size() : like ? like->length() : 0;
    }
    std::optional<Key> key() const { return ownKey || !like ? ownKey : like->key(); }
    float level() const { return ownLevel ? *ownLevel : like ? like->level() : 1; }
};

class ScoreReader {
public:
    ScoreReader(const RecipeFile& file, const FindPart& findPart) : file(&file), findPart(findPart) {}

    Score read() {
        readAll();
        playForm();
        playStings();
        if (score.notes.empty()) file->complain(1, "there is no form, or nothing in it to play");
        score.beats = std::max(score.beats, 1.f);
        std::ranges::stable_sort(score.notes, {}, &ScoreNote::at);
        return std::move(score);
    }

private:
    void readAll() {
        section = nullptr;
        for (const RecipeLine& line : readLines(*file)) {
            try {
                readLine(line);
            } catch (const std::string& problem) {
                file->complain(line.number, problem);
            }
        }
    }

    static float value(const Words& phrase, size_t index, float lowest, float highest) {
        Amount amount;
        if (index >= phrase.size() || !parseAmount(phrase[index], amount) || amount.value < lowest ||
            amount.value > highest)
            throw format("'{}' needs a value from {} to {}", phrase[0], lowest, highest);
        return amount.value;
    }

    void readLine(const RecipeLine& line) {
        const Words& words = line.phrases[0];
        std::string_view first = words[0];
        if (first == "tempo")
            score.tempo = value(words, 1, 30, 300);
        else if (first == "swing")
            score.swing = value(words, 1, 0.5f, 0.75f);
        else if (first == "beats")
            score.beatsPerBar = int(value(words, 1, 2, 12));
        else if (first == "key")
            (section ? section->ownKey.emplace() : key) = parseKey(words);
        else if (first == "transpose")
            transposed = int(value(words, 1, -12, 12));
        else if (first == "like")
            readOther(words);
        else if (first == "instrument")
            readInstrument(line);
        else if (first == "lead")
            readLead(line);
        else if (first == "section" || first == "sting")
            section = &beginSection(words);
        else if (first == "form")
            form = {file, line.number, words};
        else if (!section)
            throw format("'{}' stands before the first section", first);
        else if (first == "level")
            section->ownLevel = decibels(value(words, 1, -24, 6));
        else if (first != "chords" && !hasInstrument(first))
            throw format("'{}' is no instrument of this piece", first);
        else if (words.size() == 3 && (words[1] == "as" || words[1] == "below") && hasInstrument(words[2]))
            section->followers[std::string(first)] = {std::string(words[2]), words[1] == "below"};
        else
            readBars(line, section->parts[std::string(first)]);
    }

    void readOther(const Words& words) {
        const std::string address = "music/" + std::string(words.size() == 2 ? words[1] : "");
        if (!Content::exists(address)) throw format("there is no piece '{}'", address) + Content::suggestion(address);
        if (others.size() > 5) throw std::string("pieces are like each other in a circle");
        const RecipeFile* own = std::exchange(file, &others.emplace_back(address));
        readAll();
        file = own;
    }

    Section& beginSection(const Words& words) {
        if (words.size() != 2 && (words.size() != 4 || words[2] != "like"))
            throw format("expected: {0} NAME, or {0} NAME like OTHER", words[0]);
        const Section* like = words.size() == 4 ? &find(words[3]) : nullptr;
        auto [place, fresh] = sections.try_emplace(std::string(words[1]));
        if (!fresh) throw format("there are two sections '{}'", words[1]);
        place->second.like = like;
        if (words[0] == "sting") stings.push_back(place->first);
        return place->second;
    }

    void readInstrument(const RecipeLine& line) {
        const Words& first = line.phrases[0];
        if (first.size() != 3) throw std::string("an instrument needs a name and a sound");
        Instrument result;
        result.name = first[1];
        shape(result, first[2], line);
        score.instruments.push_back(std::move(result));
    }

    void readLead(const RecipeLine& line) {
        const Words& first = line.phrases[0];
        if (first.size() != 2 || score.instruments.empty())
            throw std::string("'lead' needs a sound for the first instrument");
        shape(score.instruments[0], first[1], line);
    }

    void shape(Instrument& result, std::string_view sound, const RecipeLine& line) const {
        result.sound = findPart(sound);
        if (!result.sound) throw format("there is no sound '{}'", sound);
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
            else if (phrase[0] == "sings")
                result.sings = true;
            else if (phrase[0] == "octave")
                result.octave = int(value(phrase, 1, -2, 2));
            else if (phrase[0] == "layer")
                result.layer = int(value(phrase, 1, 0, 2));
            else if (phrase[0] == "from" && phrase.size() > 1 && parseNote(phrase[1]) >= 0)
                result.from = parseNote(phrase[1]);
            else
                throw format("'{}' is nothing an instrument has", phrase[0]);
        }
    }

    bool hasInstrument(std::string_view name) const {
        return std::ranges::find(score.instruments, name, &Instrument::name) != score.instruments.end();
    }

    const Section& find(std::string_view name) const {
        auto found = sections.find(name);
        if (found == sections.end()) throw format("there is no section '{}'", name);
        return found->second;
    }

    void readBars(const RecipeLine& line, std::vector<Bar>& bars) const {
        Bar bar{file, line.number, {}};
        const Words& words = line.phrases[0];
        for (size_t i = 1; i <= words.size(); i++) {
            if (i < words.size() && words[i] != "|")
                bar.words.push_back(words[i]);
            else if (!bar.words.empty())
                bars.push_back(std::exchange(bar, {file, line.number, {}}));
        }
        if (bars.empty()) throw format("'{}' has no bars", words[0]);
    }

    // Nobody but singers changes anything from one time to the next.
    void playForm() {
        const bool changes = std::ranges::any_of(score.instruments, &Instrument::sings);
        tryBar(form, [&] {
            do
                for (size_t i = 1; i < form.words.size(); i++) play(find(form.words[i]));
            while (changes && score.beats > 0 && score.length() < untilForgotten);
        });
    }

    void play(const Section& played) {
        auto beats = float(score.beatsPerBar);
        singingIn = played.key().value_or(key);
        level = played.level();
        for (size_t index = 0; index < played.length(); index++) {
            if (score.length() > longestPiece) throw std::string("the piece is too long");
            const Bar& bar = *played.bar("chords", index).bar;
            tryBar(bar, [&] { playChords(bar, beats); });
            playBar(played, index);
            score.beats += beats;
        }
    }

    void playBar(const Section& played, size_t index) {
        sung.clear();
        sounding.resize(score.instruments.size());
        for (current = 0; current < score.instruments.size(); current++) {
            const auto [bar, below] = played.bar(score.instruments[current].name, index);
            if (!bar) continue;
            isBelow = below;
            tryBar(*bar, [&] { playWords(wordsOf(*bar), score.beats, float(score.beatsPerBar)); });
        }
    }

    // Over every chord of the piece, as nobody knows when the player wins.
    void playStings() {
        const std::vector<std::pair<Harmony, Chord>> all(known.begin(), known.end());
        std::vector<ScoreNote> piece = std::exchange(score.notes, {});
        const float beats = std::exchange(score.beats, 0);
        for (const std::string& name : stings) {
            const Section& played = find(name);
            level = played.level();
            for (const auto& [harmony, chord] : all) {
                singingIn = key.over(chord);
                chords = {{0, chord}};
                sounding.clear();
                for (auto& [words, time] : again) time = 0;
                playBar(played, 0);
                std::ranges::stable_sort(score.notes, {}, &ScoreNote::at);
                score.stings[{name, harmony}] = std::exchange(score.notes, {});
            }
        }
        score.notes = std::move(piece);
        score.beats = beats;
    }

    template<class Action> void tryBar(const Bar& bar, const Action& action) {
        try {
            action();
        } catch (const std::string& problem) {
            bar.file->complain(bar.line, problem);
        }
    }

    void playChords(const Bar& bar, float beats) {
        chords.clear();
        for (std::string_view word : bar.words) {
            Chord chord;
            if (!parseChord(word, chord)) throw format("'{}' is no chord", word);
            float at = score.beats + beats * float(chords.size()) / float(bar.words.size());
            chords.emplace_back(at, chord);
            Harmony harmony{(chord.root + transposed + 24) % 12};
            for (int tone : {0, chord.third, chord.fifth, chord.seventh, chord.bass})
                harmony.chord |= uint16_t(1 << (harmony.root + tone + 12) % 12);
            score.chords.push_back({at, harmony});
            known.emplace(harmony, chord);
        }
    }

    // What is sung differs from the last time; who follows a singer sings the same.
    const Words& wordsOf(const Bar& bar) {
        if (!score.instruments[current].sings) return bar.words;
        const Words*& words = sung[&bar];
        if (words) return *words;
        std::vector<Version>& all = versions[&bar];
        if (all.empty())
            for (const SungBar& version : versionsOf(bar.words)) all.push_back(keep(version));
        // The first that nobody has heard for a while.
        auto next = std::ranges::find_if(all, [&](auto& version) { return *version.again <= score.length(); });
        if (next == all.end()) next = std::ranges::min_element(all, {}, [](auto& version) { return *version.again; });
        *next->again = score.length() + untilBarReturns;
        return *(words = &next->words);
    }

    struct Version {
        Words words;
        float* again; // seconds from the start, from when on it may return
    };
    Version keep(const SungBar& bar) {
        Version result;
        std::string all;
        for (const std::string& word : bar) {
            result.words.push_back(*sungWords.insert(word).first);
            all.append(word, 0, word.find('?')) += ' ';
        }
        result.again = &again[all];
        return result;
    }

    // The words share the time evenly; a group in brackets counts as one.
    void playWords(std::span<const std::string_view> words, float at, float length) {
        int depth = 0, shares = 0;
        for (std::string_view word : words) {
            shares += depth == 0;
            depth += int(std::ranges::count(word, '(')) - int(std::ranges::count(word, ')'));
            if (depth < 0) break;
        }
        if (depth != 0) throw std::string("a bracket is missing");
        const float share = length / float(shares);
        for (size_t i = 0; i < words.size(); i++, at += share) {
            if (!words[i].starts_with('(')) {
                playWord(words[i], at, share);
                continue;
            }
            Words group;
            do {
                depth += int(std::ranges::count(words[i], '(')) - int(std::ranges::count(words[i], ')'));
                group.push_back(words[i]);
            } while (depth > 0 && ++i < words.size());
            group.front().remove_prefix(1);
            group.back().remove_suffix(1);
            std::erase(group, "");
            if (!group.empty()) playWords(group, at, share);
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
        float loud = isBelow ? level * decibels(-5) : level;
        if (word.ends_with('!'))
            loud *= decibels(3), word.remove_suffix(1);
        else if (word.ends_with('?'))
            loud *= decibels(-5), word.remove_suffix(1);
        for (size_t start = 0; start <= word.size(); start = std::min(word.find('/', start), word.size()) + 1) {
            const int note = noteOf(word.substr(start, word.find('/', start) - start), at);
            last.push_back(score.notes.size());
            score.notes.push_back({at, length, note + transposed, loud, current});
        }
    }

    const Chord* chordAt(float at) const {
        const Chord* chord = nullptr;
        for (auto& [start, next] : chords)
            if (!chord || start <= at + 0.001f) chord = &next;
        return chord;
    }

    int noteOf(std::string_view name, float at) const {
        const Instrument& instrument = score.instruments[current];
        if (name == "x") return instrument.from;
        std::string_view word = name;
        int lift = 0;
        while (word.ends_with('\'')) lift += 12, word.remove_suffix(1);
        const Chord* chord = chordAt(at);
        if (instrument.sings) {
            const int note = toneOfKey(word) + 12 * instrument.octave + lift;
            return isBelow && chord ? below(note, *chord) : note;
        }
        if (int note = parseNote(word); note >= 0) return note + lift;
        if (word.size() != 1 || !chord) throw format("'{}' is no note", name);
        int tone;
        switch (word[0]) {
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

    int toneOfKey(std::string_view name) const {
        std::string_view word = name;
        const int shift = word.starts_with('#') ? 1 : word.starts_with('b') ? -1 : 0;
        if (shift) word.remove_prefix(1);
        if (word.size() != 1 || word[0] < '1' || word[0] > '7') throw format("'{}' is no tone of a key", name);
        return singingIn.one + singingIn.steps[size_t(word[0] - '1')] + shift;
    }

    // The chord's next tone that is at least a third lower.
    static int below(int note, const Chord& chord) {
        for (note -= 3;; note--)
            for (int tone : {0, chord.third, chord.fifth})
                if ((note - chord.root - tone) % 12 == 0) return note;
    }

    const RecipeFile* file;
    const FindPart& findPart;
    Score score;
    std::list<RecipeFile> others; // that this piece is like
    std::map<std::string, Section, std::less<>> sections;
    Section* section = nullptr; // that is being read
    std::vector<std::string> stings;
    Key key;
    int transposed = 0;
    Bar form{};
    std::map<Harmony, Chord> known;
    std::map<const Bar*, std::vector<Version>> versions; // of what is sung
    std::map<std::string, float> again;                  // by the words of a version
    std::set<std::string> sungWords;
    // While a bar is played: its chords with their beats, the instrument, what singers make of it, and the notes that
    // `-` keeps, by instrument.
    std::vector<std::pair<float, Chord>> chords;
    size_t current = 0;
    Key singingIn;
    float level = 1;
    bool isBelow = false;
    std::map<const Bar*, const Words*> sung;
    std::vector<std::vector<size_t>> sounding;
};

} // namespace

float Score::timeOf(float beat) const {
    float whole = std::floor(beat), part = beat - whole;
    part = part < 0.5f ? part * 2 * swing : swing + (part - 0.5f) * 2 * (1 - swing);
    return (whole + part) * 60 / tempo;
}

Harmony Score::harmonyAt(float beat) const {
    auto next = std::ranges::upper_bound(chords, std::fmod(beat, beats), {}, &ScoreChord::at);
    return next == chords.begin() ? Harmony() : std::prev(next)->harmony;
}

std::vector<ScoreNote> Score::stingAt(float beat, const std::string& name) const {
    auto first = stings.find({name, harmonyAt(beat)});
    if (first == stings.end()) return {};
    std::vector<ScoreNote> result = first->second;
    for (size_t i = 0; i < result.size(); i++) result[i] = stings.at({name, harmonyAt(beat + result[i].at)})[i];
    return result;
}

Score readScore(const RecipeFile& file, const FindPart& findPart) { return ScoreReader(file, findPart).read(); }
