// Everything outside the game that it talks to, behind small interfaces. On desktops stand-ins answer, which scripts
// tell how; every call leaves a line in the log.
#pragma once
#include "engine/services/Ads.h"
#include "engine/services/Analytics.h"
#include "engine/services/Answers.h"
#include "engine/services/Haptics.h"
#include "engine/services/Store.h"

class Connectivity {
public:
    explicit Connectivity(Answers& answers) : answers(answers) {}

    bool reachable() const { return online; } // what the system believes
    Completion<bool> probe();                 // asks the outside

    bool online = true; // how the stand-in behaves

private:
    Answers& answers;
};

// The developers' panel, where a key opens one.
class DebugPanel {
public:
    void start();
    void pressKey(); // the stand-in has nothing to show: it opens and closes at once
    Event<bool> visibilityChanged;

    bool allowed = false; // in development builds, or by a start option

private:
    bool started = false;
};

struct Services {
    Answers answers; // delivered at the start of each frame
    Ads ads{answers};
    Analytics analytics{answers};
    Attribution attribution;
    Connectivity connectivity{answers};
    DebugPanel debugPanel;
    Haptics haptics;
    Store store{answers};
};
Services& services();
