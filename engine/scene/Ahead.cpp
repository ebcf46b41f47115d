/*
 * Makes things before a scene asks for them, following text lists. Kind objects register a maker
 * under their name, begin() finds the maker for each line of the lists, and work() runs them in
 * slices of time. Between startNotes() and takeNotes() the same kinds write down what is made, in
 * the form that begin() reads.
 */
#include "engine/scene/Ahead.h"

#include "engine/base/Clock.h"
#include "engine/base/ReadyMade.h"
#include "engine/base/Text.h"
#include "engine/scene/Content.h"

namespace {
struct Maker {
    void (*make)(const std::string&);
    Ahead::When when;
};

struct List {
    std::string scene;
    std::vector<std::pair<void (*)(const std::string&), std::string>> things, onTheWay;
    size_t next = 0;
};
std::vector<List> lists;

// Inside a function, so that the map exists as soon as the first Kind registers, even while static
// objects of other files are still being set up.
std::map<std::string, Maker, std::less<>>& makers() {
    static std::map<std::string, Maker, std::less<>> all;
    return all;
}

bool isNoting = false;
std::string notes;
std::set<std::string> noted;
} // namespace

Ahead::Kind::Kind(const char* name, void (*make)(const std::string&), When when) : name(name) {
    makers()[name] = {make, when};
}

void Ahead::Kind::made(const std::string& what) const {
    if (!isNoting) return;
    std::string line = std::string(name) + " " + what + "\n";
    if (noted.insert(line).second) notes += line;
}

static std::vector<std::string> scenesInOrder() {
    std::vector<std::string> names;
    if (const Value* scenes = Content::read("config/scenes"))
        for (const Value& name : (*scenes)["ahead"].items()) names.push_back(name.asText());
    return names;
}
static std::string textOf(const std::string& scene) {
    std::string text;
    if (Content::exists("ahead/" + scene)) Content::readBytes("ahead/" + scene, text);
    return text;
}

// Kinds have to be registered by now: a line whose kind is unknown is skipped.
void Ahead::begin() {
    for (const std::string& scene : scenesInOrder()) {
        List list{scene, {}, {}};
        const std::string text = textOf(scene);
        if (text.empty()) continue;
        for (std::string_view line : split(text, '\n')) {
            // Only the first space divides: "mesh gum ball" asks the kind "mesh" for "gum ball".
            const size_t space = std::min(line.find(' '), line.size());
            auto maker = makers().find(line.substr(0, space));
            if (maker == makers().end()) continue;
            auto& [make, when] = maker->second;
            (when == Early ? list.things : list.onTheWay).emplace_back(make, line.substr(space + 1));
        }
        lists.push_back(std::move(list));
    }
}

// Returns true when the time is up, even if that was the last thing; the next call finds out. With
// a scene's name only its list is worked on, and its things for OnTheWay are then made without a
// look at the clock.
bool Ahead::work(double seconds, std::string_view scene) {
    const double end = realTime() + seconds;
    for (List& list : lists) {
        if (!scene.empty() && list.scene != scene) continue;
        if (list.next < list.things.size() && !Device::bringModels(list.scene, !scene.empty())) return true;
        while (list.next < list.things.size()) {
            // `next` moves on before the thing is made, so none is made twice.
            const auto& [make, what] = list.things[list.next++];
            make(what);
            if (realTime() >= end) return true;
        }
        if (scene.empty()) continue;
        for (const auto& [make, what] : std::exchange(list.onTheWay, {})) make(what);
    }
    return false;
}

void Ahead::startNotes() { isNoting = true; }
// The first scene's notes come back whole; for any other, lines that the first list already has
// are left out.
std::string Ahead::takeNotes(const std::string& scene) {
    isNoting = false;
    const std::vector<std::string> scenes = scenesInOrder();
    if (scenes.empty() || scene == scenes.front()) return std::move(notes);
    const std::string text = textOf(scenes.front());
    const std::vector<std::string_view> known = split(text, '\n'); // its last line is empty
    std::string others;
    for (std::string_view line : split(notes, '\n'))
        if (std::ranges::find(known, line) == known.end()) others += std::string(line) + "\n";
    return others;
}
