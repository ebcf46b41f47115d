// One of the worlds that a minigame is played in: a scene with its price and its multipliers. Each minigame has a class
// of its own, whose objects stand in a WorldFactory.
#pragma once
#include "engine/ui/Sprite.h"
#include "game/core/numbers/CompactNumber.h"
#include "game/hub/shared/CurrencyType.h"
#include "game/market/worlds/WorldBlock.h"

class WorldConfig : public Asset {
    ASSET(WorldConfig, Asset)
public:
    int ID = 1; // from 1 on within its minigame
    std::string WorldName;
    Sprite Thumbnail;
    Color SkyColor, GroundColor; // of its card, from top to bottom
    CompactNumber CostCup;
    ::UnlockType UnlockType = ::UnlockType::Cup;
    double coinMultiplier = 1;

    const std::string& SceneName() const { return _sceneName; }
    double CostConverted() const { return CostCup.Number(); }
    bool IsCommingSoon() const; // said so, or without a scene
    World_Data& Data() const;   // a free world is unlocked by that
    bool IsUnlocked() const { return Data().IsUnlocked(); }
    bool IsForSale() const; // locked, and he has the cups for it
    bool IsSelected() const { return Progress().Current().value() == ID; }
    void Unlock(); // whoever calls it has taken the price
    void Paint(SceneObject& card) const;
    void Switch() const; // goes there, unless the player is there already

protected:
    void OnInitialize() override;
    virtual WorldProgress& Progress() const = 0;
    void SwitchIn(WorldProgress& progress) const; // which remembers where the player is
    virtual void Prepare() const {}               // the way there begins: its multipliers hold from now on
    virtual void TellBest() const {}              // it is better than any that was unlocked before

private:
    std::string _sceneName;
    bool _isCommingSoon = false;
};
