/*
 * Keeps keyed ints, floats and texts in a map and stores them as one text. The constructor fills
 * the map from the file, the getters look only at the map, and set() marks it as changed when a
 * value really differs. Both flushes hand the whole text to Files, but only flush() also waits for
 * the disk.
 */
#include "engine/storage/Preferences.h"

#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "engine/storage/Files.h"

// The file: the hash of all that follows, then a line for each value, "i key\tvalue" with its kind first.
namespace {

constexpr std::string_view fileName = "preferences";

// Line breaks and tabs separate entries, so none may stand raw in a key or text. The backslash is
// doubled, or a real one before an n would come back as a line break.
std::string escaped(std::string_view text) {
    std::string result;
    for (char c : text) {
        if (c == '\\')
            result += "\\\\";
        else if (c == '\n')
            result += "\\n";
        else if (c == '\t')
            result += "\\t";
        else
            result += c;
    }
    return result;
}

std::string unescaped(std::string_view text) {
    std::string result;
    for (size_t i = 0; i < text.size(); i++) {
        // A single backslash at the very end stands for itself. Otherwise ++i steps over the
        // escaped character, so that the second of two backslashes can't begin another escape.
        if (text[i] != '\\' || i + 1 == text.size())
            result += text[i];
        else if (char c = text[++i]; c == 'n')
            result += '\n';
        else
            result += c == 't' ? '\t' : c;
    }
    return result;
}

} // namespace

Preferences::Preferences(Files& files) : files(files) {
    // A missing file just leaves the map empty. One that read() refuses is renamed, or the next
    // write would replace it.
    if (auto text = files.read(fileName); text && !read(*text)) files.setAside(fileName);
}

template<class T> const T* Preferences::find(std::string_view key) const {
    auto found = values.find(key);
    return found == values.end() ? nullptr : std::get_if<T>(&found->second);
}

int Preferences::getInt(std::string_view key, int missing) const {
    auto value = find<int>(key);
    return value ? *value : missing;
}
float Preferences::getFloat(std::string_view key, float missing) const {
    auto value = find<float>(key);
    return value ? *value : missing;
}
std::string Preferences::getText(std::string_view key, std::string_view missing) const {
    auto value = find<std::string>(key);
    return value ? *value : std::string(missing);
}

void Preferences::set(std::string_view key, Value value) {
    // A new entry starts as int 0, so without isNew a new key set to 0 would look unchanged and
    // not be written.
    auto [entry, isNew] = values.try_emplace(std::string(key));
    if (!isNew && entry->second == value) return;
    entry->second = std::move(value);
    changed = true;
}
void Preferences::setInt(std::string_view key, int value) { set(key, value); }
void Preferences::setFloat(std::string_view key, float value) { set(key, value); }
void Preferences::setText(std::string_view key, std::string_view value) { set(key, std::string(value)); }

constexpr std::string_view timePattern = "MM/dd/yyyy HH:mm:ss";
DateTime Preferences::getTime(std::string_view key) const {
    DateTime time;
    DateTime::parse(getText(key), time, timePattern);
    return time;
}
void Preferences::setTime(std::string_view key, DateTime value) { setText(key, value.text(timePattern)); }

void Preferences::deleteAll() {
    // Adds to the flag instead of setting it: an earlier change may still wait although the map is
    // empty by now.
    changed |= !values.empty();
    values.clear();
}

void Preferences::handOver() {
    // The flag falls before the disk has the text, because from here on Files keeps it and tries
    // again by itself.
    if (std::exchange(changed, false)) files.replaceSoon({{std::string(fileName), written()}});
}
void Preferences::flush() {
    handOver();
    files.finishWriting();
}
void Preferences::flushAfterFrame() {
    handOver();
    files.writeAfterFrame();
}

std::string Preferences::written() const {
    std::string lines;
    for (auto& [key, value] : values) {
        // The index picks the letter, so "ift" must keep the order of Value: int 0, float 1, text
        // 2.
        lines += "ift"[value.index()];
        lines += " " + escaped(key) + "\t";
        if (auto text = std::get_if<std::string>(&value))
            lines += escaped(*text);
        else if (auto number = std::get_if<float>(&value))
            lines += formatNumber(*number);
        else
            lines += formatNumber(int64_t(std::get<int>(value)));
        lines += "\n";
    }
    return formatNumber(int64_t(hashOf(lines))) + "\n" + lines;
}

bool Preferences::read(std::string_view text) {
    size_t end = std::min(text.find('\n'), text.size());
    int64_t hash;
    // The hash line needs its line break; with nothing after it, the file can still be a valid one
    // without values.
    if (!parseNumber(text.substr(0, end), hash) || end == text.size()) return false;
    text.remove_prefix(end + 1);
    if (hash != int64_t(hashOf(text))) return false;

    for (std::string_view line : split(text, '\n')) {
        // The first tab separates, since escaped() leaves none in the key. In "i n", tab, "5" it
        // stands at 3: the key is the one character at 2, the content starts at 4.
        size_t tab = line.find('\t');
        if (line.size() < 2 || tab == line.npos) continue;
        std::string key = unescaped(line.substr(2, tab - 2));
        std::string_view content = line.substr(tab + 1);
        int64_t whole;
        double number;
        // An unknown letter or a number that doesn't parse leaves only this key missing; the other
        // lines still count.
        if (line[0] == 't')
            values[key] = unescaped(content);
        else if (line[0] == 'i' && parseNumber(content, whole))
            values[key] = int(whole);
        else if (line[0] == 'f' && parseNumber(content, number))
            values[key] = float(number);
    }
    return true;
}

Preferences& preferences() {
    static std::optional<Preferences> player;
    static std::string folder;
    // Another data folder has other preferences, which are read anew. Changes not yet handed over
    // end with the old object, so flush before the folder changes.
    if (!player || folder != dataFolder()) {
        folder = dataFolder();
        player.emplace(dataFiles());
    }
    return *player;
}
