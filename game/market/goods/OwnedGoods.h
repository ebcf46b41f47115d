// What a player owns of one kind of goods, as a part of its save block:
//
//   class DataPickaxe : public CDataBlock<DataPickaxe>, public OwnedGoods {
//       RECORD_OF(DataPickaxe, OwnedGoods)
//
//   protected:
//       void Init() override {
//           CDataBlock::Init();
//           BeginWith(Asset::only<PickaxeFactory>());
//       }
//   };
//   DESCRIBE(DataPickaxe) {}
#pragma once
#include <map>

#include "engine/base/CValue.h"
#include "engine/describe/Describe.h"
#include "engine/describe/Saved.h"

class GoodsList;

class OwnedGood {
    RECORD(OwnedGood)
    bool IsUnlocked() const { return _isUnlocked; }
    DateTime UnlockTime() const { return _unlockTime; } // local; that of the first time
    void Unlock();

private:
    bool _isUnlocked = false;
    DateTime _unlockTime;
};

class OwnedGoods {
    RECORD(OwnedGoods)
    OwnedGood& Get(const std::string& ID) { return _data[ID]; } // a new one is locked
    CValue<std::string>& Current() { return *_current; }        // id of the one that is used or worn; may be empty
    CValue<int>& Best() { return *_best; }                      // the place in the list that the player has come to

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
