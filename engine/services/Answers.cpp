/*
 * Keeps callbacks sorted by the unscaled time they are due; deliver() runs those whose time has
 * come, and equal times keep the order of asking.
 */
#include "engine/services/Answers.h"

#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"

void Answers::after(double seconds, std::function<void()> answer) {
    waiting.emplace(gameClock.unscaledTime + seconds, std::move(answer));
}

void Answers::deliver() {
    // What is asked for meanwhile waits for the next frame.
    std::vector<std::function<void()>> due;
    auto later = waiting.upper_bound(gameClock.unscaledTime);
    for (auto answer = waiting.begin(); answer != later; ++answer) due.push_back(std::move(answer->second));
    // Taken out before any runs, as an answer may add new ones.
    waiting.erase(waiting.begin(), later);
    for (auto& give : due) {
        // One failing answer must not stop the others.
        try {
            give();
        } catch (const std::exception& error) {
            logError(format("a service's answer went wrong: {}", error.what()));
        }
    }
}
