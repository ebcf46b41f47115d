// How well the player sees his hero, and what he has thrown: three times a second, small pictures tell how much of it
// is hidden.
#pragma once

struct HeroWatch {                                    // plain, for the starts of one play share it
    double left = 0;                                  // seconds to go on
    int looks = 0, quarterHidden = 0, halfHidden = 0; // with more than that hidden
    double longest = 0;                               // seconds in which more than half of him was, without a break
    int throwLooks = 0, throwHidden = 0;              // at something thrown, of which more than half was hidden

    void pass(double seconds); // one frame

private:
    double sinceLook = 0, present = 0;
};
