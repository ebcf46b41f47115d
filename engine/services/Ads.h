// Ads. On desktops a stand-in: it loads in half a second and shows a panel that can be closed or watched to its end.
#pragma once
#include <string>
#include <string_view>

#include "engine/base/Event.h"

class Ads;
class Answers;

enum class AdPosition { TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight };

struct AdRevenue {
    std::string network, unit, placement;
    double revenue = 0; // US dollars
};

// One kind of ad. Loading gets one ad ready; showing uses it up.
class Ad {
public:
    void load(std::string_view unit);
    bool ready() const;
    void show(std::string_view placement = {});
    void hide(); // for those that stay beside the game
    void setPosition(AdPosition position);

    Event<> loaded, loadFailed;
    Event<> displayed, displayFailed, clicked, hidden;
    Event<> rewardReceived; // before hidden
    Event<const AdRevenue&> revenuePaid;

    // For the interface that draws it.
    const char* const name;
    const bool fullScreen;
    bool visible() const;
    AdPosition position() const { return place; }
    void click();

private:
    friend Ads;
    Ad(Ads& ads, const char* name, bool fullScreen) : name(name), fullScreen(fullScreen), ads(ads) {}
    void post(Event<> Ad::* event);

    Ads& ads;
    std::string unit;
    bool hasAd = false, shown = false;
    AdPosition place = AdPosition::Bottom;
};

class Ads {
public:
    explicit Ads(Answers& answers) : answers(answers) {}

    void initialize();
    Event<> initialized;

    Ad interstitial{*this, "interstitial", true};
    Ad rewarded{*this, "rewarded", true};
    Ad appOpen{*this, "app-open", true};
    Ad banner{*this, "banner", false};
    Ad rectangle{*this, "rectangle", false};

    // The panel of a full-screen ad. While it is up it takes all touches, and game time stands still.
    const Ad* panel() const { return open; }
    bool canClose() const;  // after a second
    bool canFinish() const; // after three
    void close();
    void finish(); // with the reward

    // How the stand-in behaves.
    bool quiet = false; // videos show, as players ask for them; all other ads are over at once, unseen
    enum Ending { ByPlayer, Earned, Closed }; // the last two end the panel by themselves, as soon as it allows it
    Ending ending = ByPlayer;
    bool noneReady = false;
    int failingLoads = 0, failingShows = 0; // the next ones; -1 for all
    bool silent = false;                    // what is asked for neither shows nor fails

private:
    friend Ad;
    void endPanel(bool earned);
    void watchPanel();

    Answers& answers;
    Ad* open = nullptr;
    double openedAt = 0;
};
