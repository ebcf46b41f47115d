// What a player owns of one kind of goods: the contents of its save block, a GoodsBlock.
#pragma once
#include <map>

#include "engine/base/CValue.h"
#include "engine/describe/Describe.h"
#include "engine/describe/Saved.h"

class GoodsList;

class OwnedGood {
    RECORD(OwnedGood)
    bool IsUnlocked() const { return _isUnlocked; }
    void Unlock();

    // Given, and not called by the game yet
    void Lock();
    DateTime UnlockTime() const { return _unlockTime; } // local; that of the first time
    bool IsNewlyUnlocked(double seconds) const;
    std::string GetUnlockTimeString() const; // "2026-05-31 18:30:00", or "Never"
    const std::string& ID() const { return _id; }

private:
    friend class OwnedGoods;
    std::string _id;
    bool _isUnlocked = false;
    DateTime _unlockTime;
};

class OwnedGoods {
    RECORD(OwnedGoods)
    OwnedGood& Get(const std::string& ID); // a new one is locked
    bool IsUnlocked(const std::string& ID) { return Get(ID).IsUnlocked(); }
    void Set(const std::string& ID, const OwnedGood& data) { _data[ID] = data; }
    CValue<std::string>& Current() { return *_current; } // id of the one that is used or worn; may be empty
    CValue<int>& Best() { return *_best; }               // the place in the list that the player has come to

protected:
    // What the file lacks: new players own and use the first of these goods, as do those who used one that is gone.
    void BeginWith(const GoodsList& goods);
    void BeginWithout(const GoodsList& goods); // or none at all

private:
    void Begin(const GoodsList& goods, const std::string& first);

    std::map<std::string, OwnedGood> _data;
    Saved<CValue<std::string>> _current;
    Saved<CValue<int>> _best;
};
