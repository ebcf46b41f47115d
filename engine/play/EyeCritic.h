// Watches the player's eye through a whole play and tells each time when it shows badly: the hero cut off, tiny, too
// large or hidden, something near that fills the picture, a rest without a sight of where he is led, a turn too
// quick to follow, a jump to elsewhere.
#pragma once
#include <array>
#include <string>

#include "engine/render/world/View.h"

class EyeCritic {
public:
    enum Fault { FeetCut, HeadCut, BesidePicture, Tiny, Huge, Hidden, Blocked, Astray, Whirl, Leap, Faults };

    void watch(double seconds) { left = seconds; }
    // One frame. What has gone on for long enough to be seen is named once, and again when it comes back later.
    std::string pass(double seconds);
    std::string sum() const; // how much of the time each took

private:
    struct Course {
        double total = 0, present = 0, since = 100; // seconds: in all, without a break, and since it was last told
        vec3 told{1e9f};                            // where from
        int times = 0;
        // One frame; whether it is to be told now. It has to be there for so long, and isn't told of one picture twice.
        bool pass(bool isThere, double least, vec3 eye, double seconds);
    };
    using Seen = std::array<bool, Faults>;
    void look(const View& view, Seen& faults);
    void compare(const View& view, double seconds, Seen& faults); // with the frame before

    std::array<Course, Faults> courses;
    double left = 0, watched = 0, sinceLook = 0;
    double rests = 0; // seconds
    View before;
    bool isHidden = false, isBlocked = false, isFirst = true;
};
