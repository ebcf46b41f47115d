// How well the player sees his hero: three times a second, small pictures tell how much of him is hidden.
#pragma once

struct HeroWatch {                                    // plain, for the starts of one play share it
    double left = 0;                                  // seconds to go on
    int looks = 0, quarterHidden = 0, halfHidden = 0; // with more than that hidden
    double longest = 0;                               // seconds in which more than half of him was, without a break

    void pass(double seconds); // one frame

private:
    double sinceLook = 0, present = 0;
};
