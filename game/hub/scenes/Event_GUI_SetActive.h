// Hides and shows a minigame's own interface, for instance while an egg hatches.
#pragma once

struct Event_GUI_SetActive {
    bool IsActived = false;
};
