/*
 * Turns a song that was read into notes and chords at their beats, and answers what time and
 * harmony belong to a beat. `readScore` hands the song to an `Arranger`, which walks the form
 * section by section and writes the chords of each bar before its parts, as the parts look them
 * up. The stings follow, once over each harmony that the form brought. Fields such as `chords`,
 * `current` and `sounding` describe the bar being played and are shared by the methods, so the
 * order of calls matters. Mistakes are thrown as strings and reported at their bar, while the rest
 * plays on.
 */
#include "engine/audio/music/Score.h"

#include "engine/audio/music/Ornaments.h"
#include "engine/audio/music/Song.h"
#include "engine/base/Format.h"

namespace {

using Words = Song::Words;
using Chord = Song::Chord;
using Bar = Song::Bar;

constexpr float longestPiece = 1800;   // seconds
constexpr float untilForgotten = 1200; // then a piece may begin again as it was
constexpr float untilBarReturns = 125;

// Writes down every note that the song's form brings.
class Arranger {
public:
    // `song` has to be declared before `score`: members are built in that order, and the score is
    // copied from the member, since the parameter has been moved from by then.
    explicit Arranger(Song song) : song(std::move(song)), score(this->song.score) {}

    Score write() {
        playForm();
        // Comes after the form, which collects the `known` chords.
        playStings();
        // `harmonyAt` divides by the beats, so even an empty piece has one.
        score.beats = std::max(score.beats, 1.f);
        // Parts are written one after another within a bar, so the notes are not yet in order.
        // Sorting has to wait until here because `sounding` refers to notes by index.
        std::ranges::stable_sort(score.notes, {}, &ScoreNote::at);
        score.notes.shrink_to_fit();
        return std::move(score);
    }

private:
    // Nobody but singers changes anything from one time to the next.
    void playForm() {
        const bool changes = std::ranges::any_of(score.instruments, &Instrument::sings);
        // An unknown section, or a piece that grows too long, ends the form here; what was written
        // before it stays.
        tryBar(song.form, [&] {
            // The test for beats ends the loop when the form brings no bars, as its length would
            // then stay 0 forever.
            do
                for (size_t i = 1; i < song.form.words.size(); i++) play(song.section(song.form.words[i]));
            while (changes && score.beats > 0 && score.length() < untilForgotten);
        });
    }

    void play(const Song::Section& played) {
        auto beats = float(score.beatsPerBar);
        singingIn = played.key().value_or(song.key);
        level = played.level();
        for (size_t index = 0; index < played.length(); index++) {
            if (score.length() > longestPiece) throw std::string("the piece is too long");
            const Bar& bar = *played.bar("chords", index).bar;
            // A wrong chord is reported, but the parts still play and the beats still advance, so
            // later bars keep their place.
            tryBar(bar, [&] { playChords(bar, beats); });
            playBar(played, index);
            score.beats += beats;
        }
    }

    void playBar(const Song::Section& played, size_t index) {
        sung.clear();
        // Not cleared, so that a `-` at the start of a bar can lengthen a note from the bar
        // before.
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
        // The piece is put aside, so that each sting starts at beat 0 with an empty list of notes.
        std::vector<ScoreNote> piece = std::exchange(score.notes, {});
        const float beats = std::exchange(score.beats, 0);
        for (const std::string& name : song.stings) {
            const Song::Section& played = song.section(name);
            level = played.level();
            for (const auto& [harmony, chord] : all) {
                singingIn = song.key.over(chord);
                chords = {{0, chord}};
                sounding.clear();
                // With these times and the length at 0, each chord gets the same versions of what
                // is sung. `stingAt` exchanges notes between chords by their index, so number and
                // order must agree.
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
            const std::optional<Chord> named = Chord::named(word);
            if (!named) throw format("'{}' is no chord", word);
            const Chord& chord = *named;
            // The chords share the bar evenly: two in a bar of 4 beats start at 0 and 2 beats
            // after its beginning.
            float at = score.beats + beats * float(chords.size()) / float(bar.words.size());
            chords.emplace_back(at, chord);
            // Only the harmony is transposed here. The chord itself stays in the written key, and
            // `playWord` moves the finished notes.
            Harmony harmony{(chord.root + song.transposed + 24) % 12};
            // One bit for each of the twelve pitch classes. The tones 0, 4, 7 and 12 on root 0 set
            // bits 0, 4 and 7. A bass may lie below the root: -7 on root 7 gives 12 % 12 = 0, and
            // the added 12 keeps the sum from being negative.
            for (int tone : {0, chord.third, chord.fifth, chord.seventh, chord.bass})
                harmony.chord |= uint16_t(1 << (harmony.root + tone + 12) % 12);
            score.chords.push_back({at, harmony});
            // The first chord written for a harmony stays; later ones that sound the same change
            // nothing.
            known.emplace(harmony, chord);
        }
    }

    // What is sung differs from the last time; who follows a singer sings the same.
    const Words& wordsOf(const Bar& bar) {
        if (!score.instruments[current].sings) return bar.words;
        // `sung` is emptied for each bar. A follower gets the same `Bar` from its section and so
        // finds the words already chosen here.
        const Words*& words = sung[&bar];
        if (words) return *words;
        std::vector<Version>& all = versions[&bar];
        // Filled only once, as `sung` keeps pointers to the words inside this vector.
        if (all.empty())
            for (const SungBar& version : versionsOf(bar.words)) all.push_back(keep(version));
        // The first that nobody has heard for a while.
        auto next = std::ranges::find_if(all, [&](auto& version) { return *version.again <= score.length(); });
        // When all were heard lately, the one that is due back first is taken.
        if (next == all.end()) next = std::ranges::min_element(all, {}, [](auto& version) { return *version.again; });
        *next->again = score.length() + untilBarReturns;
        return *(words = &next->words);
    }

    struct Version {
        Words words;
        float* again; // seconds from the start, from when on it may return
    };
    // The words are views into `sungWords`, and `again` is held by address; a set and a map leave
    // their elements in place as they grow. Versions with equal words share one time, even when
    // they come from different bars.
    Version keep(const SungBar& bar) {
        Version result;
        std::string all;
        for (const std::string& word : bar) {
            result.words.push_back(*sungWords.insert(word).first);
            // Cut at the `?`, so that `5 3?` and `5 3` count as the same version.
            all.append(word, 0, word.find('?')) += ' ';
        }
        result.again = &again[all];
        return result;
    }

    // The words share the time evenly; a group in brackets counts as one.
    void playWords(std::span<const std::string_view> words, float at, float length) {
        int depth = 0, shares = 0;
        for (std::string_view word : words) {
            // Only words outside brackets open a share. In `5 (3 2) 1 -` over 4 beats there are 4
            // shares of one beat, and 3 and 2 get half a beat each.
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
            // Collects words up to the matching bracket and leaves `i` on the last of them. The
            // group is a copy, so taking off its outer brackets leaves the bar as it was; inner
            // groups are left to the recursion.
            do {
                depth += int(std::ranges::count(words[i], '(')) - int(std::ranges::count(words[i], ')'));
                group.push_back(words[i]);
            } while (depth > 0 && ++i < words.size());
            group.front().remove_prefix(1);
            group.back().remove_suffix(1);
            // A bracket that stood alone is now an empty word and must not take a share.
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
        // After a silence nothing is left here, so a `-` that follows it lengthens nothing.
        last.clear();
        if (word == ".") return;
        float loud = isBelow ? level * decibels(-5) : level;
        if (word.ends_with('!'))
            loud *= decibels(3), word.remove_suffix(1);
        else if (word.ends_with('?'))
            loud *= decibels(-5), word.remove_suffix(1);
        // Takes the notes between slashes one by one. For `c5/e5` it starts at 0 and 3, then at 6,
        // which is past the end. An empty piece, as in `c5/`, reaches `noteOf` and is refused
        // there.
        for (size_t start = 0; start <= word.size(); start = std::min(word.find('/', start), word.size()) + 1) {
            const int note = noteOf(word.substr(start, word.find('/', start) - start), at);
            last.push_back(score.notes.size());
            score.notes.push_back({at, length, loud, int16_t(note + song.transposed), uint16_t(current)});
        }
    }

    const Chord* chordAt(float at) const {
        const Chord* chord = nullptr;
        // The last chord that has begun, or the first if none has. The small tolerance is for
        // beats that were added up from shares and fall just short of the chord's start. Null only
        // when the bar has no chords.
        for (auto& [start, next] : chords)
            if (!chord || start <= at + 0.001f) chord = &next;
        return chord;
    }

    // Gives the note before transposition. Singers count from the key; others may write a note by
    // name or a tone of the chord, which needs a chord to be running.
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
        // Puts the tone into the octave from `from` on. With `from` 40 and root 67, tone 0 gives
        // 27 % 12 = 3, so 43. The second remainder is for a negative first one: root 60 and `from`
        // 64 give -4, then 8, so 72.
        int above = (chord->root + tone - instrument.from) % 12;
        return instrument.from + (above + 12) % 12 + lift;
    }

    int toneOfKey(std::string_view name) const {
        std::string_view word = name;
        const int shift = word.starts_with('#') ? 1 : word.starts_with('b') ? -1 : 0;
        if (shift) word.remove_prefix(1);
        if (word.size() != 1 || word[0] < '1' || word[0] > '7') throw format("'{}' is no tone of a key", name);
        // With `one` 67 in major, `#7` is 67 + 11 + 1 = 79.
        return singingIn.one + singingIn.steps[size_t(word[0] - '1')] + shift;
    }

    // The chord's next tone that is at least a third lower.
    static int below(int note, const Chord& chord) {
        // For 71 over a major chord on 67 the search starts at 68 and stops at 67. It ends within
        // twelve steps, as the root returns in each octave; a negative remainder does no harm when
        // compared with 0.
        for (note -= 3;; note--)
            for (int tone : {0, chord.third, chord.fifth})
                if ((note - chord.root - tone) % 12 == 0) return note;
    }

    const Song song;
    Score score;
    std::map<Harmony, Chord> known;
    std::map<const Bar*, std::vector<Version>> versions; // of what is sung
    std::map<std::string, float> again;                  // by the words of a version
    std::set<std::string> sungWords;
    // While a bar is played: its chords with their beats, the instrument, what singers make of it, and the notes that
    // `-` keeps, by instrument.
    std::vector<std::pair<float, Chord>> chords;
    size_t current = 0;
    Song::Key singingIn;
    float level = 1;
    bool isBelow = false;
    std::map<const Bar*, const Words*> sung;
    std::vector<std::vector<size_t>> sounding;
};

} // namespace

// Maps the middle of a beat to `swing` and stretches both halves to fit, so whole beats stay where
// they are. At tempo 100 and swing 0.6, beat 1.5 becomes 1.6, which is 0.96 seconds.
float Score::timeOf(float beat) const {
    float whole = std::floor(beat), part = beat - whole;
    part = part < 0.5f ? part * 2 * swing : swing + (part - 0.5f) * 2 * (1 - swing);
    return (whole + part) * 60 / tempo;
}

// Beats past the end wrap around, as the piece repeats. A chord counts from its very first beat,
// and before the first chord the harmony is a default one.
Harmony Score::harmonyAt(float beat) const {
    auto next = std::ranges::upper_bound(chords, std::fmod(beat, beats), {}, &ScoreChord::at);
    return next == chords.begin() ? Harmony() : std::prev(next)->harmony;
}

// Note `i` has the same beat in each chord's list, so it can be replaced by its counterpart over
// the chord that runs when it sounds.
std::vector<ScoreNote> Score::stingAt(float beat, const std::string& name) const {
    auto first = stings.find({name, harmonyAt(beat)});
    if (first == stings.end()) return {};
    std::vector<ScoreNote> result = first->second;
    for (size_t i = 0; i < result.size(); i++) result[i] = stings.at({name, harmonyAt(beat + result[i].at)})[i];
    return result;
}

Score readScore(const RecipeFile& file, const FindPart& findPart) {
    Score score = Arranger(Song::read(file, findPart)).write();
    if (score.notes.empty()) file.complain(1, "there is no form, or nothing in it to play");
    return score;
}
