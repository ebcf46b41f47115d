/*
 * Both requests answer a fifth of a second later with what their flag says then, so a change made
 * in between still counts.
 */
#include "engine/services/Store.h"

#include "engine/base/Log.h"
#include "engine/services/Answers.h"

Completion<bool> Store::requestReview() {
    logInfo("store: request a review");
    Completion<bool> result;
    answers.after(0.2, [this, result] { result.complete(offersReview); });
    return result;
}

Completion<bool> Store::launchReview() {
    logInfo("store: launch the review");
    Completion<bool> result;
    answers.after(0.2, [this, result] { result.complete(launchesReview); });
    return result;
}
