#include "game/market/eggs/EggStall.h"

#include "game/market/eggs/HatchPopup.h"

DESCRIBE(EggStall) { NEEDED(_config, _txtCost) }

void EggStall::OnOpened(PopupPart& shop) { shop.get<HatchPopup>()->Init(_config); }
