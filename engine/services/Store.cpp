#include "engine/services/Store.h"

#include <SDL_error.h>
#include <SDL_misc.h>

#include "engine/base/Format.h"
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

void Store::openPage() { openAddress(pageAddress); }

void Store::openAddress(std::string_view address) {
    if (!address.starts_with("https://") && !address.starts_with("http://"))
        return logError(format("'{}' is no web address", address));
    logInfo(format("open {}", address));
    // SDL hands the address to the system as one argument; no shell sees it.
    if (hasBrowser && SDL_OpenURL(std::string(address).c_str()) != 0) logError(SDL_GetError());
}
