/*
 * Lets the page fetch what is asked: each request waits under a number until answerFetch() brings
 * that number back and moves it to the answered ones.
 */
#include <emscripten.h>

#include "engine/net/HttpWorker.h"

namespace {
struct Carried {
    int last = 0;
    std::map<int, std::unique_ptr<HttpRequest>> open;
    std::vector<std::unique_ptr<HttpRequest>> answered;
};
// answerFetch() is a plain function without a worker at hand. Null once the worker is gone, so
// late answers are dropped.
Carried* current = nullptr;
} // namespace

struct Http::Worker::Transfers : Carried {};

// Browsers refuse plain connections of encrypted pages by themselves.
EM_JS(void, pageFetch, (int number, const char* address, double milliseconds, int longest),
      { page.fetch(number, UTF8ToString(address), milliseconds, longest); });

Http::Worker::Worker() : transfers(std::make_unique<Transfers>()) { current = transfers.get(); }
Http::Worker::~Worker() { current = nullptr; }

void Http::Worker::ask(std::unique_ptr<HttpRequest> request) {
    const int number = ++transfers->last;
    // The address is read before the request is moved away. An answer must not come before this
    // call returns, as the number isn't in the map yet.
    pageFetch(number, request->url.c_str(), double(std::clamp(request->timeout, 0.001f, 3600.f)) * 1000, longestText);
    transfers->open[number] = std::move(request);
}

std::vector<std::unique_ptr<HttpRequest>> Http::Worker::takeAnswered() {
    return std::exchange(transfers->answered, {});
}

extern "C" EMSCRIPTEN_KEEPALIVE void answerFetch(int number, int status, const char* text, const char* error) {
    if (!current) return;
    // An unknown number, or one already answered, gives an empty node and is ignored.
    auto request = current->open.extract(number);
    if (!request) return;
    request.mapped()->reply = {!*error && status >= 200 && status < 300, status, text, error};
    current->answered.push_back(std::move(request.mapped()));
}
