// Runs a visit to the rocket spaces, and pays each landing of the player by the height that he reached.
#pragma once
#include "game/market/worlds/WorldManager.h"
#include "game/rocket/flight/ZTL_Character.h"
#include "game/rocket/spaces/Factory_ZTL_Space.h"
#include "game/rocket/spaces/ZTL_Static.h"

class ZTL_PetConfig;

namespace ZTL_Static {
void LoadBoostFactor(); // of the pets that go along

// Given, and not called by the game yet
void ReceivePet(const Ref<ZTL_PetConfig>& config); // who goes along, too, if he is good enough
} // namespace ZTL_Static

class ZTL_GameManager : public WorldManager {
    COMPONENT(ZTL_GameManager, WorldManager)
    void onCreate() override;
    void onAfterFrame() override; // a new day may begin while the player flies
    void onDestroy() override;
    const AssetRef& ViewGameplay() const override { return _viewGameplay; }
    std::string WorldName() const override { return Factory_ZTL_Space::Current()->SpaceName(); }
    std::string Welcome() const override { return "new_space"; }
    Task<> OfferDouble(double coins); // of a landing, and not of an earlier one that still waits
    void OnLanding(Event_ZTL_Character_FlyLanding& event);
    void CelebrateHeight() const;
    const ZTL_SpaceLayer* NewLayer() const; // the highest one that he has never reached before; or none

    AssetRef _viewGameplay;
    double _landingCoins = 0;    // of the last landing
    double _bestHeight = 0;      // before this flight
    int _offers = 0;             // to double coins
    bool _asksForRating = false; // as soon as he is back on the field
};

// A landing has paid its coins; who flew without rockets got none.
struct Event_ZTL_Currency_Landing_Spread {};
