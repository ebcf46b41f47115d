// The shop that the game was installed from.
#pragma once
#include <string>
#include <string_view>

#include "engine/task/Task.h"

class Answers;

class Store {
public:
    explicit Store(Answers& answers) : answers(answers) {}

    Completion<bool> requestReview(); // whether the player may be asked for a review now
    Completion<bool> launchReview();  // asks; whether that worked
    void openPage();
    // Shows a web page in the system's browser; only addresses with http:// and https://.
    void openAddress(std::string_view address);

    std::string pageAddress;
    bool hasBrowser = false; // set where there is a window; elsewhere addresses only go to the log
    // How the stand-in behaves.
    bool offersReview = true, launchesReview = true;

private:
    Answers& answers;
};
