// What a player owns of one kind of goods, as a part of its save block:
//
//   class DataPickaxe : public CDataBlock<DataPickaxe>, public OwnedGoods {
//       RECORD_OF(DataPickaxe, OwnedGoods)
//
//   protected:
//       void Init() override {
//           CDataBlock::Init();
//           BeginWith(PickaxeFactory::Default());
//       }
//   };
//   DESCRIBE(DataPickaxe) {}
#pragma once
#include <map>

#include "engine/base/CValue.h"
#include "engine/describe/Describe.h"
#include "engine/describe/Saved.h"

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
    // What the file lacks: a new player owns and uses the good of this id. An empty one stands for none.
    void BeginWith(const std::string& ID);

private:
    std::map<std::string, OwnedGood> _data;
    Saved<CValue<std::string>> _current;
    Saved<CValue<int>> _best;
};
