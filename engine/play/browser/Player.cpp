#include "engine/play/Player.h"

#include <cstdio>
#include <emscripten.h>

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/describe/Reader.h"
#include "engine/play/Question.h"
#include "engine/play/Targets.h"
#include "engine/ui/Interface.h"

// Every start of the game in a play is a process of its own, which a page can't have. Whoever tests the page touches it
// from outside; here he learns where, and what came of it.
int runPlays(const std::vector<std::string>& files, const std::string&, bool) {
    std::fputs("Plays run on desktops.\n", stderr);
    return int(files.size());
}

static const char* lent(std::string text) {
    static std::string kept;
    return (kept = std::move(text)).c_str();
}

// Where to touch something: shares of the screen from the left and the top, or why that can't be done.
extern "C" EMSCRIPTEN_KEEPALIVE const char* placeOf(const char* name) {
    const Words words = wordsOf(name);
    if (words.empty()) return "a name is missing";
    const Target target = findTouchable(words[0]);
    if (!target.problem.empty()) return lent(target.problem);
    const vec2 share = target.pixel / Interface::screenSize();
    return lent(format("{} {}", share.x, 1 - share.y));
}

extern "C" EMSCRIPTEN_KEEPALIVE const char* answerTo(const char* question) {
    std::string problem;
    const Value answer = ask(wordsOf(question), problem);
    return lent(problem.empty() ? writeJson(answer) : "? " + problem);
}
