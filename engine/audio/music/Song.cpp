/*
 * Reads the text of a piece into a `Song`: settings, instruments, sections with their bars, stings
 * and the form. `SongReader` goes line by line, and each line can use only what earlier lines have
 * declared; a line with a mistake is reported and the reading goes on. Another piece can be read
 * in the midst of it into the same song. Sections refer to the one they are like instead of
 * copying it, so bars are looked up through `Section::bar` when the piece is arranged. Chords and
 * keys are worked out here as half tones too.
 */
#include "engine/audio/music/Song.h"

#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "engine/scene/Content.h"

using Words = Song::Words;

// Splits a name into root, kind and bass: `Bbm7/F` gives the root `Bb`, the kind `m7` and the bass
// `F`. Nothing is returned when one of them is unknown.
std::optional<Song::Chord> Song::Chord::named(std::string_view name) {
    struct Kind {
        std::string_view name;
        int third, fifth, seventh;
    };
    // Half tones above the root. Kinds without a seventh have 12 there, so that tone 7 is the root
    // again, and the sus chords put their 5 or 2 in place of the third.
    static constexpr Kind kinds[] = {{"", 4, 7, 12},     {"m", 3, 7, 12},    {"7", 4, 7, 10},    {"maj7", 4, 7, 11},
                                     {"m7", 3, 7, 10},   {"6", 4, 7, 9},     {"m6", 3, 7, 9},    {"dim", 3, 6, 9},
                                     {"m7b5", 3, 6, 10}, {"sus4", 5, 7, 12}, {"sus2", 2, 7, 12}, {"7sus4", 5, 7, 10},
                                     {"add9", 4, 7, 14}, {"aug", 4, 8, 12}};
    auto tone = [](std::string_view name) { return parseNote(lower(name) + "4"); };
    std::string_view bass;
    // The bass has to be taken first, as the name is then cut at the slash.
    if (size_t slash = name.find('/'); slash != name.npos) bass = name.substr(slash + 1), name = name.substr(0, slash);
    const size_t letters = name.size() > 1 && (name[1] == '#' || name[1] == 'b') ? 2 : 1;
    const int root = tone(name.substr(0, letters));
    // `substr` throws when it starts past the end, so the start is limited for an empty name.
    const auto kind = std::ranges::find(kinds, name.substr(std::min(letters, name.size())), &Kind::name);
    if (root < 0 || kind == std::end(kinds) || (!bass.empty() && tone(bass) < 0)) return {};
    // Root and bass are both taken from octave 4, so the bass may be negative: `G/C` gives -7.
    return Chord{root, kind->third, kind->fifth, kind->seventh, bass.empty() ? 0 : tone(bass) - root};
}

// Makes a key for singing over one chord: its root becomes 1, and its own tones stand for 3, 5 and
// 7.
Song::Key Song::Key::over(const Chord& chord) const {
    // Chooses the octave in which the root lies nearest to the key's, from 6 below to 5 above.
    // With `one` 67, a chord root of 60 gives 71 % 12 - 6 = 5, so 72.
    const int root = one + (chord.root - one % 12 + 18) % 12 - 6;
    // Takes the minor sixth if the key contains it. In major with `one` 67, a root of 64 gives 17
    // % 12 = 5, which is a step of the key, so 8; a root of 67 gives 8, which is not, so 9.
    const int sixth = std::ranges::count(steps, (root - one + 20) % 12) ? 8 : 9;
    return {root, {0, 2, chord.third, 5, chord.fifth, sixth, chord.seventh}};
}

// Looks first at the section's own bars, then at whom the part follows, then at the section it is
// like. An empty result means that the part is silent here.
Song::Section::Found Song::Section::bar(std::string_view part, size_t index) const {
    if (auto found = parts.find(part); found != parts.end()) {
        const Bar& own = found->second[index % found->second.size()];
        // Passes on the index before wrapping: a lone `=` as the second of two bars, asked for at
        // index 3, stands for bar 3 of the other section.
        if (like && own.words.size() == 1 && own.words[0] == "=") return like->bar(part, index);
        return {&own};
    }
    if (auto found = followers.find(part); found != followers.end()) {
        const auto& [of, below] = found->second;
        // If this section has no bars of its own for the followed part, the search goes on in the
        // one it is like. It never follows a second follower in the same section, so two parts
        // that name each other cannot loop.
        const Section* source = parts.contains(of) ? this : like;
        Found other = source ? source->bar(of, index) : Found();
        // Once any step on the way says `below`, the result stays below.
        return {other.bar, other.below || below};
    }
    return like ? like->bar(part, index) : Found();
}

// The chords decide how many bars a section has; other parts repeat or are cut to fit.
size_t Song::Section::length() const {
    auto chords = parts.find("chords");
    return chords != parts.end() ? chords->second.size() : like ? like->length() : 0;
}

const Song::Section& Song::section(std::string_view name) const {
    auto found = sections.find(name);
    if (found == sections.end()) throw format("there is no section '{}'", name);
    return found->second;
}

namespace {

Song::Key readKey(const Words& words) {
    struct Mode {
        std::string_view name;
        std::array<int, 7> steps;
    };
    static constexpr Mode modes[] = {
        {"major", {0, 2, 4, 5, 7, 9, 11}}, {"minor", {0, 2, 3, 5, 7, 8, 10}}, {"dorian", {0, 2, 3, 5, 7, 9, 10}}};
    // Any other number of words leaves -1 and ends in the message below.
    const int one = words.size() == 3 ? parseNote(words[1]) : -1;
    auto mode = std::ranges::find(modes, words.back(), &Mode::name);
    if (one < 0 || mode == std::end(modes)) throw std::string("expected a key such as: key g4 major");
    return {one, mode->steps};
}

// Reads the word at `index` as an amount and throws when it is missing, unreadable or out of
// range, naming the first word of the phrase.
float value(const Words& phrase, size_t index, float lowest, float highest) {
    Amount amount;
    if (index >= phrase.size() || !parseAmount(phrase[index], amount) || amount.value < lowest ||
        amount.value > highest)
        throw format("'{}' needs a value from {} to {}", phrase[0], lowest, highest);
    return amount.value;
}

class SongReader {
public:
    SongReader(const RecipeFile& file, const FindPart& findPart) : file(&file), findPart(findPart) {}

    Song read() {
        readAll();
        return std::move(song);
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

    // The order of the tests matters: words of the language come before names of instruments, and
    // `key` belongs to a section once one has begun. Most settings simply replace the earlier
    // value, which is how a piece changes what it took over through `like`.
    void readLine(const RecipeLine& line) {
        const Words& words = line.phrases[0];
        std::string_view first = words[0];
        if (first == "tempo")
            song.score.tempo = value(words, 1, 30, 300);
        else if (first == "swing")
            song.score.swing = value(words, 1, 0.5f, 0.75f);
        else if (first == "beats")
            song.score.beatsPerBar = int(value(words, 1, 2, 12));
        else if (first == "key" && section)
            section->ownKey = readKey(words);
        else if (first == "key")
            song.key = readKey(words);
        else if (first == "transpose")
            song.transposed = int(value(words, 1, -12, 12));
        else if (first == "like")
            readOther(words);
        else if (first == "instrument")
            readInstrument(line);
        else if (first == "lead")
            readLead(line);
        else if (first == "section" || first == "sting")
            section = &beginSection(words);
        else if (first == "form")
            song.form = {file, line.number, words};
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

    // Reads the other piece at this very place, so lines after `like` can change what it brought.
    // Its sections join the same song, and their names cannot be used again.
    void readOther(const Words& words) {
        const std::string address = "music/" + std::string(words.size() == 2 ? words[1] : "");
        if (!Content::exists(address)) throw format("there is no piece '{}'", address) + Content::suggestion(address);
        // Counts all pieces read so far. A circle would add files without end, so it stops after
        // six.
        if (song.others.size() > 5) throw std::string("pieces are like each other in a circle");
        // Bars keep a pointer to their file for later complaints, so the file is stored in the
        // song and not just for this call. `file` is switched so that mistakes are reported where
        // they stand.
        const RecipeFile* own = std::exchange(file, &song.others.emplace_back(address));
        readAll();
        file = own;
    }

    Song::Section& beginSection(const Words& words) {
        if (words.size() != 2 && (words.size() != 4 || words[2] != "like"))
            throw format("expected: {0} NAME, or {0} NAME like OTHER", words[0]);
        // Looked up before the new section exists, so a section cannot be like itself and the
        // chain always ends. The pointer requires that sections stay in place when more are added.
        const Song::Section* like = words.size() == 4 ? &song.section(words[3]) : nullptr;
        auto [place, fresh] = song.sections.try_emplace(std::string(words[1]));
        if (!fresh) throw format("there are two sections '{}'", words[1]);
        place->second.like = like;
        if (words[0] == "sting") song.stings.push_back(place->first);
        return place->second;
    }

    void readInstrument(const RecipeLine& line) {
        const Words& first = line.phrases[0];
        if (first.size() != 3) throw std::string("an instrument needs a name and a sound");
        Instrument result;
        result.name = first[1];
        shape(result, first[2], line);
        // Added only when the whole line was right; otherwise lines for this name are refused too.
        song.score.instruments.push_back(std::move(result));
    }

    void readLead(const RecipeLine& line) {
        const Words& first = line.phrases[0];
        if (first.size() != 2 || song.score.instruments.empty())
            throw std::string("'lead' needs a sound for the first instrument");
        // Changes the instrument in place. It keeps its name, so the parts written for it still
        // find it, and settings that the line does not mention stay.
        shape(song.score.instruments[0], first[1], line);
    }

    // The first phrase was handled by the caller; each further one, set off by a comma, is one
    // setting.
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
        return std::ranges::count(song.score.instruments, name, &Instrument::name) > 0;
    }

    // Adds to the bars that are there already, so a part may go on in a second line of the same
    // name.
    void readBars(const RecipeLine& line, std::vector<Song::Bar>& bars) const {
        Song::Bar bar{file, line.number, {}};
        const Words& words = line.phrases[0];
        // Starts behind the name and runs one step past the last word, so that the end of the line
        // closes a bar as `|` does. Empty bars are dropped: `tune | 5 3 | 1 |` gives two.
        for (size_t i = 1; i <= words.size(); i++) {
            if (i < words.size() && words[i] != "|")
                bar.words.push_back(words[i]);
            else if (!bar.words.empty())
                bars.push_back(std::exchange(bar, {file, line.number, {}}));
        }
        if (bars.empty()) throw format("'{}' has no bars", words[0]);
    }

    const RecipeFile* file;
    const FindPart& findPart;
    Song song;
    Song::Section* section = nullptr; // that is being read
};

} // namespace

Song Song::read(const RecipeFile& file, const FindPart& findPart) { return SongReader(file, findPart).read(); }
