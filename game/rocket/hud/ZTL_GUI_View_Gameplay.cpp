#include "game/rocket/hud/ZTL_GUI_View_Gameplay.h"

DESCRIBE(ZTL_GUI_View_Gameplay) { NEEDED(_rectTransCoin, _rectTransRocket) }
