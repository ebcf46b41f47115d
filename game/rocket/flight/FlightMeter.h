// Tells how high the player flies: what the landing will pay, his best height, and each layer that he passes.
#pragma once
#include "game/hub/wallet/PaysLater.h"
#include "game/rocket/spaces/Factory_ZTL_Space.h"

class ZTL_Character;

struct Event_ZTL_Space_Layer_Passed {
    const ZTL_SpaceLayer* Layer; // of a table that stays
};

// He flies up into the next space, from which he hasn't started.
struct Event_ZTL_Space_Entered {
    const ZTL_SpaceLayer* Layer; // its first one
};

class FlightMeter : public PaysLater {
    COMPONENT(FlightMeter, PaysLater)
public:
    struct Place {
        Ref<ZTL_SpaceConfig> Space;
        float Height; // metres above its floor
    };
    Place Where() const;
    float WorldY() const;                       // metres above the floor of the first space
    bool IsRecord() const { return _isRecord; } // this flight is already higher than all before
    static float HowGreat(double number);       // what answers it is so many times as large: 2 for a million

private:
    void onCreate() override;
    void onAfterFrame() override;
    void onDisable() override { KeepRecord(); }
    static void KeepRecord(); // at the top of a flight, or when it breaks off: not in each frame on the way up
    double Owed() const override;
    void Remember() override; // the height, too
    void TellRecord(double height);
    void Cheer(const char* impact, double height) const;
    void TellLayers(const ZTL_SpaceConfig& space, double height);

    Ref<ZTL_Character> _character;
    double _toBeat = 0; // his best height before this flight
    bool _isRecord = false;
    int _space = 0;          // the highest of this flight
    int _layersPassed = 0;   // in this flight; in each higher space fewer are new
    double _cheersAgain = 0; // for a new sky, on the game's clock
};
