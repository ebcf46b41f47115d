// Which minigame is played, and which ones are offered.
#pragma once
#include "game/core/data/CDataBlock.h"
#include "game/hub/shared/MinigameType.h"

namespace Game {

class DataMinigame : public CDataBlock<DataMinigame> {
    RECORD(DataMinigame)
    static CValue<MinigameType>& Type() { return *instance()._type; }
    static std::vector<MinigameType> AllActived(); // those of them that are minigames

    // Takes over an order from afar, such as "Cavrosk, Dremlock"; an empty one changes nothing.
    static void TrySaved(std::string_view remoteStr);
    // Offers the whole table again when it has grown beyond what is offered.
    static void TryBuild();

    // Given, and not called by the game yet
    const std::vector<std::string>& Actives() const { return _actives; } // by name, as they were written

protected:
    void Init() override;

private:
    Saved<CValue<MinigameType>> _type;
    std::vector<std::string> _actives;
};

} // namespace Game
