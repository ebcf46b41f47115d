// The shop that the game was installed from.
#pragma once
#include "engine/task/Task.h"

class Answers;

class Store {
public:
    explicit Store(Answers& answers) : answers(answers) {}

    Completion<bool> requestReview(); // whether the player may be asked for a review now
    Completion<bool> launchReview();  // asks; whether that worked

    // How the stand-in behaves.
    bool offersReview = false; // no store that could ask inside the game sells it yet
    bool launchesReview = true;

private:
    Answers& answers;
};
