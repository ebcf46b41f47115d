// What carries requests: a thread with open connections, or the browser.
#pragma once
#include "engine/net/Http.h"

struct HttpRequest {
    std::string url;
    std::function<void(const HttpReply&)> done;
    float timeout;
    HttpReply reply;
};

struct Http::Worker {
    Worker();
    ~Worker();
    void ask(std::unique_ptr<HttpRequest> request);
    std::vector<std::unique_ptr<HttpRequest>> takeAnswered();

    struct Transfers;

private:
    std::unique_ptr<Transfers> transfers;
};
