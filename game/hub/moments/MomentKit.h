// What belongs to one kind of moment: a file of content/config/moments.
#pragma once
#include "engine/scene/AssetRef.h"
#include "game/hub/moments/MomentEye.h"

class MomentKit : public Asset {
    ASSET(MomentKit, Asset)
public:
    float seconds = 2;
    float stands = 0;     // seconds that it waits for him to come to rest; who runs on is celebrated as he runs
    bool halts = false;   // lets go of the stick until it is over, and minds no short taps at first
    bool atStall = false; // the thumb that brought him there may still be down, and doesn't steer
    bool quiet = true;    // the rest of the screen fades, but the wallets that rewards fly to
    float slow = 0;       // seconds at the beginning in which the world goes at a third of its pace
    MomentEye::Place eye;
    std::string gesture = "IsCheering"; // switched on in the player's animator
    bool cheersAside = false;           // also when the eye goes round another place
    float aside = 0;                    // degrees that he looks past the eye, for what is before his face
    float back = 0;                     // seconds in which he shows what he wears there, before he turns round
    AssetRef holds;                     // lifted over his head, at one size whatever it is
    int throws = 0;                     // so often he throws it up, and spins round below it
    float throwsFrom = 0.55f;           // seconds: when he begins to; until then one sees his face
    std::string words;
    bool isLow = false;                 // they lie at his feet, so that nothing hides what he lifts
    int wordsAt = 240, wordsAside = 0;  // units from the top, and to the right of the middle
    int wordsFrom = 250;                // milliseconds
    Color light{1, 1, 1, 0};            // behind him
    Color shade{0, 0, 0, 0};            // behind that light, for what is white itself
    std::map<int, std::string> impacts; // by milliseconds
};
