// The light of a place: sun, sky, lamp and haze. Looks can be blended, so places can melt into each other.
#pragma once
#include "engine/describe/Describe.h"

struct Look {
    RECORD(Look)
    // Reads content/looks/NAME; mistakes are reported, and what is missing stays as in a sunny yard.
    static Look load(const std::string& name);

    // The direction to the sun suits a camera that looks along +z.
    vec3 toSun{-0.6f, 0.7f, -0.36f};
    Color sunColor = Color::hex(0xFFF2DE);
    float sunLight = 1.45f; // 0: no sun and no shadows

    Color skyLightColor = Color::hex(0x8CB8FF), groundLightColor = Color::hex(0xF2BF99);
    float skyLight = 0.62f, groundLight = 0.42f;
    Color rimColor = Color::hex(0xFFF2D9);
    float rimLight = 0.55f;

    // A warm lamp that the player carries where no daylight reaches.
    vec3 lampColor{4, 2.9f, 1.75f};
    float lampLight = 0, lampReach = 6.4f;
    vec3 lampPlace{0}; // follows the player

    Color skyTop = Color::hex(0x3F8FE8), skyMiddle = Color::hex(0x8FD0FA), skyHorizon = Color::hex(0xE6F6FF);
    Color skyBelow{0, 0, 0, 0}; // far below the horizon; clear: as at the horizon
    Color below() const { return skyBelow.a > 0 ? skyBelow : skyHorizon; }
    float stars = 0;
    float backdrop = 0; // no sky but a round one, skyMiddle in the middle, skyTop round it: 1, more for a narrow view

    float fogStart = 25, fogDensity = 0.006f;
    Color fogColor;
    float fogOwnColor = 0; // 0: far things take the colour of the sky behind them, 1: fogColor

    // A sea of clouds, seen from above. Its puffs rise up to 23 m higher, far off up to 93, times their size.
    float clouds = 0; // share that is there: with less than 1 it opens into banks
    float cloudHeight = 0, cloudSize = 1;
    Color cloudTop = Color::hex(0xFFFFFF), cloudFoot = Color::hex(0xB9C8F2);
    float milk = 0; // 1 while the eye is in the midst of it; follows the eye

    float reflections = 1; // of the sky, in what shines

    Color grassDark = Color::hex(0x3F9E58), grassLight = Color::hex(0x8FCC5A);
    float grassHangs = 0; // 0: only on ground that faces up, 1: down walls as well, like icing
};
Look mix(const Look& from, const Look& to, float t);
