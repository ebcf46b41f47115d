// Asks servers on a thread of its own and hands the answers to the main thread.
#pragma once
#include <functional>
#include <memory>
#include <string>
#include <string_view>

#include "engine/task/Task.h"

struct HttpReply {
    bool success = false; // the server answered with a status of 200 to 299
    int status = 0;       // 0 without an answer
    std::string text;
    std::string error; // why there is no answer
};

// Encrypted connections only, redirects included; a server on this very machine may do without. Long answers are cut
// off and count as failed.
class Http {
public:
    static constexpr size_t longestText = 1 << 16;

    Http();
    ~Http(); // what is still open stays without an answer

    // Answered once, inside a later deliver().
    Completion<HttpReply> get(std::string_view url, float timeout = 30);
    void get(std::string_view url, std::function<void(const HttpReply&)> done, float timeout = 30);
    // The frame calls it at its start.
    void deliver();
    bool isWaiting() const { return unanswered > 0; }

private:
    struct Worker;
    std::unique_ptr<Worker> worker;
    size_t unanswered = 0;
};
Http& http();

// Makes any text a single part of an address: everything but letters, digits and "-._~" becomes %XX.
std::string escapeForUrl(std::string_view text);
