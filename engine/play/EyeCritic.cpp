/*
 * Judges the camera's picture of the hero frame by frame. Each pass marks the faults of the
 * present view, partly from the view alone and partly against the one before, and feeds each mark
 * to a course that measures how long and how often the fault occurs. A fault worth telling comes
 * back as a short label with the time watched, and sum lists the totals.
 */
#include "engine/play/EyeCritic.h"

#include <cstdio>

#include "engine/camera/GoalSight.h"
#include "engine/render/world/Camera.h"

static constexpr std::array<const char*, EyeCritic::Faults> names{
    "feet-cut", "head-cut", "beside-picture", "tiny", "huge", "hidden", "blocked", "astray", "whirl", "leap"};
static std::string line(const char* form, auto... parts) {
    char text[80];
    std::snprintf(text, sizeof text, form, parts...);
    return text;
}
static constexpr double lookPause = 0.5, shortest = 0.3, untilToldAgain = 4;

void EyeCritic::look(const View& view, Seen& faults) {
    const vec3 up(0, view.hero.half.y, 0);
    const vec3 feet = view.toScreen(view.hero.middle - up), head = view.toScreen(view.hero.middle + up);
    const vec3 middle = view.toScreen(view.hero.middle);
    const float height = (head.y - feet.y) / view.pixels.y;
    const bool isBeside =
        middle.z < 0 || middle.x < 0 || middle.x > view.pixels.x || middle.y < 0 || middle.y > view.pixels.y;
    faults[BesidePicture] = isBeside;
    faults[FeetCut] = !isBeside && feet.y < 0;
    faults[HeadCut] = !isBeside && head.y > view.pixels.y;
    faults[Tiny] = !isBeside && height < 0.08f && height > 0; // from above he is never high
    faults[Huge] = !isBeside && height > 0.7f;
    // What follows runs only every half second; in between, pass uses the remembered results.
    if (sinceLook < lookPause) return;
    sinceLook = 0;
    const std::optional<float> seen = isBeside ? std::nullopt : Camera::heroSeen();
    isHidden = seen && *seen < 0.6f;
    isBlocked = Camera::nearShare(0.5f * glm::distance(view.position, view.hero.middle)) > 0.22f;
}

void EyeCritic::compare(const View& view, double seconds, Seen& faults) {
    constexpr double patience = 4; // seconds, in which the eye goes round him
    const vec3 hero = view.hero.middle - before.hero.middle;
    const bool stands = glm::length(hero) < 0.3 * seconds && !view.hero.isAlone;
    rests = stands ? rests + seconds : 0;
    faults[Astray] = rests > patience && !showsGoal(view);
    if (!std::exchange(isFirst, false)) {
        // A quaternion and its negative are the same turn, hence the absolute value; the limit of
        // 1 keeps rounding from making acos return NaN.
        const float turned =
            glm::degrees(2 * std::acos(std::min(std::abs(glm::dot(view.rotation, before.rotation)), 1.0f)));
        faults[Leap] = turned > 9 || glm::length(view.position - before.position - hero) > 1.5f;
        // A leap is measured per frame, a whirl per second: at 60 frames a second a whirl starts
        // above 170 / 60 = 2.8 degrees, and above 9 it is a leap instead.
        faults[Whirl] = !faults[Leap] && turned > 170 * seconds;
    }
    before = view;
}

bool EyeCritic::Course::pass(bool isThere, double least, vec3 eye, double seconds) {
    since += seconds;
    present = isThere ? present + seconds : 0;
    if (!isThere) return false;
    total += seconds;
    if (present < least || since < untilToldAgain) return false;
    // Cleared even when the picture turns out to be the same, so the next comparison waits the
    // full time again.
    since = 0;
    if (glm::distance(eye, told) < 0.5f) return false; // still the same picture
    told = eye;
    times++;
    return true;
}

std::string EyeCritic::pass(double seconds) {
    left -= seconds;
    const Ref<Camera> eye = left >= 0 ? Camera::main() : nullptr;
    if (!eye) return {};
    watched += seconds;
    sinceLook += seconds;
    const View view = eye->view();
    Seen faults{};
    if (view.hero.half != vec3(0)) look(view, faults);
    faults[Hidden] = isHidden, faults[Blocked] = isBlocked;
    compare(view, seconds, faults);

    std::string told;
    // Each course must run in each frame to keep its times, so its pass stands before the test for
    // an earlier label; only the first is told. A leap shows in a single frame and so needs no
    // least time.
    for (int i = 0; i < Faults; i++)
        if (courses[i].pass(faults[i], i == Leap ? 0 : shortest, view.position, seconds) && told.empty())
            told = line("%06.1f-%s", watched, names[i]);
    return told;
}

std::string EyeCritic::sum() const {
    std::string lines;
    for (int i = 0; i < Faults; i++)
        lines += line("%-15s %3d times %6.1f s %5.1f %%\n", names[i], courses[i].times, courses[i].total,
                      100 * courses[i].total / std::max(watched, 1.0));
    return lines;
}
