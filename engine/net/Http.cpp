/*
 * Passes requests to a worker, which the first one creates, and runs their callbacks inside
 * deliver(), on the thread that calls it.
 */
#include "engine/net/Http.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/net/HttpWorker.h"

Http::Http() = default;
Http::~Http() = default;

Completion<HttpReply> Http::get(std::string_view url, float timeout) {
    Completion<HttpReply> result;
    get(url, [=](const HttpReply& reply) { result.complete(reply); }, timeout);
    return result;
}

void Http::get(std::string_view url, std::function<void(const HttpReply&)> done, float timeout) {
    if (!worker) worker = std::make_unique<Worker>();
    unanswered++;
    worker->ask(std::make_unique<HttpRequest>(std::string(url), std::move(done), timeout));
}

void Http::deliver() {
    if (!worker) return;
    for (auto& request : worker->takeAnswered()) {
        // Counted down before the callback, so that isWaiting() no longer includes this request
        // there. The list is already taken out of the worker, so a callback may ask for more.
        unanswered--;
        try {
            request->done(request->reply);
        } catch (const std::exception& error) {
            logError(format("the answer of {} went wrong: {}", request->url, error.what()));
        }
    }
}

Http& http() {
    static Http shared;
    return shared;
}

std::string escapeForUrl(std::string_view text) {
    std::string result;
    // Works byte by byte, so a letter of two bytes in UTF-8 gives two escapes: C3 A4 becomes
    // %C3%A4.
    for (char c : text) {
        bool plain = (c >= '0' && c <= '9') || (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') ||
                     std::string_view("-._~").find(c) != std::string_view::npos;
        if (plain)
            result += c;
        else
            result += {'%', "0123456789ABCDEF"[uint8_t(c) >> 4], "0123456789ABCDEF"[c & 15]};
    }
    return result;
}
