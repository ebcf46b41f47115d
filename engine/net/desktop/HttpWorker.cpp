/*
 * Carries requests on a thread of its own with one curl multi handle. ask() queues a request and
 * wakes the thread, where start() opens a transfer and finish() fills in the reply; takeAnswered()
 * then collects it from the asking side. The two lists and the stop flag are shared under the
 * lock, while the open transfers belong to the thread until it is joined.
 */
#include <curl/curl.h>
#include <mutex>
#include <thread>

#include "engine/net/HttpWorker.h"

namespace {

enum class Route { Refused, Encrypted, ThisMachine };

Route routeOf(const std::string& url) {
    std::unique_ptr<CURLU, decltype(&curl_url_cleanup)> parts(curl_url(), curl_url_cleanup);
    char *scheme = nullptr, *host = nullptr;
    Route route = Route::Refused;
    if (!curl_url_set(parts.get(), CURLUPART_URL, url.c_str(), 0) &&
        !curl_url_get(parts.get(), CURLUPART_SCHEME, &scheme, 0) &&
        !curl_url_get(parts.get(), CURLUPART_HOST, &host, 0)) {
        std::string_view name = host;
        if (scheme == std::string_view("https"))
            route = Route::Encrypted;
        else if (scheme == std::string_view("http") && (name == "127.0.0.1" || name == "localhost" || name == "[::1]"))
            route = Route::ThisMachine;
    }
    curl_free(scheme);
    curl_free(host);
    return route;
}

// Taking less than offered makes the transfer fail.
size_t receive(char* bytes, size_t, size_t count, void* reply) {
    std::string& text = static_cast<HttpReply*>(reply)->text;
    // Exactly 65,536 bytes still pass; one more ends in CURLE_WRITE_ERROR, which finish() reports
    // as too long.
    if (text.size() + count > Http::longestText) return 0;
    text.append(bytes, count);
    return count;
}

} // namespace

struct Http::Worker::Transfers {
    std::mutex lock; // for the next three
    std::vector<std::unique_ptr<HttpRequest>> asked, answered;
    bool stopping = false;

    CURLM* all = curl_multi_init();
    std::map<CURL*, std::unique_ptr<HttpRequest>> open;
    // Has to stay the last member: the thread starts at once and uses those above.
    std::thread thread{[this] { run(); }};

    // The thread must be joined before the handles are released, as it works with them without the
    // lock. Waking it spares waiting for the poll to run out.
    ~Transfers() {
        {
            std::lock_guard guard(lock);
            stopping = true;
        }
        curl_multi_wakeup(all);
        thread.join();
        for (auto& [transfer, request] : open) {
            curl_multi_remove_handle(all, transfer);
            curl_easy_cleanup(transfer);
        }
        curl_multi_cleanup(all);
    }

    void run() {
        for (;;) {
            std::vector<std::unique_ptr<HttpRequest>> fresh;
            {
                std::lock_guard guard(lock);
                if (stopping) return;
                // Only swapped under the lock: start() may call answer(), which takes the same
                // lock and would hang.
                fresh.swap(asked);
            }
            for (auto& request : fresh) start(std::move(request));
            int running, left;
            curl_multi_perform(all, &running);
            while (CURLMsg* message = curl_multi_info_read(all, &left))
                if (message->msg == CURLMSG_DONE) finish(message->easy_handle, message->data.result);
            // Waits for a second at most, less when a connection stirs or somebody wakes it. A
            // wake-up before the poll begins isn't lost, so a request queued meanwhile doesn't
            // wait.
            curl_multi_poll(all, nullptr, 0, 1000, nullptr);
        }
    }

    void start(std::unique_ptr<HttpRequest> request) {
        Route route = routeOf(request->url);
        if (route == Route::Refused) {
            request->reply.error = "not an address with https://";
            return answer(std::move(request));
        }
        CURL* transfer = curl_easy_init();
        bool encrypted = route == Route::Encrypted;
        curl_easy_setopt(transfer, CURLOPT_URL, request->url.c_str());
        curl_easy_setopt(transfer, CURLOPT_PROTOCOLS_STR, encrypted ? "https" : "http");
        // An encrypted request can't be redirected to a plain one; one to this machine follows no
        // redirects at all.
        curl_easy_setopt(transfer, CURLOPT_REDIR_PROTOCOLS_STR, "https");
        curl_easy_setopt(transfer, CURLOPT_FOLLOWLOCATION, encrypted ? 1L : 0L);
        curl_easy_setopt(transfer, CURLOPT_MAXREDIRS, 5L);
        // Keeps the request on this machine even when the environment names a proxy.
        if (!encrypted) curl_easy_setopt(transfer, CURLOPT_NOPROXY, "*");
        // At least one millisecond, as 0 would mean no limit to curl.
        curl_easy_setopt(transfer, CURLOPT_TIMEOUT_MS, long(std::clamp(request->timeout, 0.001f, 3600.f) * 1000));
        curl_easy_setopt(transfer, CURLOPT_NOSIGNAL, 1L);
        curl_easy_setopt(transfer, CURLOPT_WRITEFUNCTION, receive);
        // The reply lies inside the request on the heap, so the pointer holds when its owner moves
        // into the map.
        curl_easy_setopt(transfer, CURLOPT_WRITEDATA, &request->reply);
        curl_multi_add_handle(all, transfer);
        open[transfer] = std::move(request);
    }

    void finish(CURL* transfer, CURLcode result) {
        std::unique_ptr<HttpRequest> request = std::move(open[transfer]);
        open.erase(transfer);
        long status = 0;
        // Has to be read before the cleanup, which ends the handle.
        curl_easy_getinfo(transfer, CURLINFO_RESPONSE_CODE, &status);
        curl_multi_remove_handle(all, transfer);
        curl_easy_cleanup(transfer);

        HttpReply& reply = request->reply;
        reply.status = int(status);
        reply.success = result == CURLE_OK && status >= 200 && status < 300;
        if (result == CURLE_WRITE_ERROR)
            reply.error = "the answer is too long";
        else if (result != CURLE_OK)
            reply.error = curl_easy_strerror(result);
        answer(std::move(request));
    }

    void answer(std::unique_ptr<HttpRequest> request) {
        std::lock_guard guard(lock);
        answered.push_back(std::move(request));
    }
};

Http::Worker::Worker() {
    // Runs once for the process, before the first multi handle is made.
    static const CURLcode once = curl_global_init(CURL_GLOBAL_DEFAULT);
    (void)once;
    transfers = std::make_unique<Transfers>();
}
Http::Worker::~Worker() = default;

void Http::Worker::ask(std::unique_ptr<HttpRequest> request) {
    {
        std::lock_guard guard(transfers->lock);
        transfers->asked.push_back(std::move(request));
    }
    curl_multi_wakeup(transfers->all);
}

std::vector<std::unique_ptr<HttpRequest>> Http::Worker::takeAnswered() {
    std::lock_guard guard(transfers->lock);
    return std::exchange(transfers->answered, {});
}
