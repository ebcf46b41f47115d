/*
 * Reads a play into a flat list of steps: each line is cut into words, and an include puts the
 * other file's steps in its place. Steps keep their own file and line, so a message can point to
 * where they were written.
 */
#include "engine/play/Script.h"

#include <fstream>

#include "engine/base/Format.h"

Words wordsOf(std::string_view line) {
    Words words;
    for (size_t at = 0; at < line.size();) {
        // Without the cast, bytes above 127 could be negative and pass for blanks, which would
        // break UTF-8 names.
        if (uint8_t(line[at]) <= ' ') {
            at++;
            continue;
        }
        // Tested only where a word begins, so `a#b` stays whole.
        if (line[at] == '#' || line.substr(at, 2) == "//") break;
        bool quoted = line[at] == '"';
        size_t end = quoted ? line.find('"', at + 1) : line.find_first_of(" \t\r", at);
        // A quote that isn't closed reaches to the end of the line.
        if (end == line.npos) end = line.size();
        size_t begin = at + (quoted ? 1 : 0);
        words.push_back({std::string(line.substr(begin, end - begin)), quoted});
        at = end + (quoted ? 1 : 0);
    }
    return words;
}

std::string PlayStep::text() const {
    std::string all;
    for (const Word& word : words)
        all += (all.empty() ? "" : " ") + (word.quoted ? "\"" + word.text + "\"" : word.text);
    return all;
}

static bool read(const std::string& path, std::vector<PlayStep>& steps, std::string& problem, int depth) {
    std::ifstream file(path);
    if (!file || depth > 8) {
        problem = depth > 8 ? format("{} includes itself", path) : format("{} can't be read", path);
        return false;
    }
    std::string line;
    for (int number = 1; std::getline(file, line); number++) {
        Words words = wordsOf(line);
        if (words.empty()) continue;
        double times = 1;
        if (words[0] == "include" && (words.size() == 2 || (words.size() == 3 && parseNumber(words[2].text, times)))) {
            // Includes are relative to the including file; without a slash, npos + 1 is 0 and the
            // folder is empty.
            std::string folder = path.substr(0, path.rfind('/') + 1);
            for (; times > 0; times--)
                if (!read(folder + words[1].text, steps, problem, depth + 1)) return false;
        } else
            steps.push_back({path, number, std::move(words)});
    }
    return true;
}

bool readPlay(const std::string& path, std::vector<PlayStep>& steps, std::string& problem) {
    return read(path, steps, problem, 0);
}
