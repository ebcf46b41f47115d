// A web server on this machine: remembers what it is asked, and answers as the test wants.
#pragma once
#include <arpa/inet.h>
#include <mutex>
#include <netinet/in.h>
#include <sys/socket.h>
#include <thread>
#include <unistd.h>

#include "engine/base/Format.h"

// One thread takes connections one after another and reads one request from each. The lock guards
// the answer and the heard paths, which the test's thread uses too; the connections belong to the
// server's thread until it is joined.
class LocalServer {
public:
    // All bytes of the answer to a path, asked for in the server's own thread; none is silence.
    using Answer = std::function<std::string(const std::string& path)>;
    // Can be changed while the server runs and holds from the next request on. The answer is
    // called under the same lock, so it must not call this or paths() itself.
    void answerWith(Answer answer) {
        std::lock_guard guard(lock);
        this->answer = std::move(answer);
    }
    // The length counts bytes of the text alone: "hi" gives 2.
    static std::string page(int status, const std::string& text) {
        return format("HTTP/1.1 {} X\r\nContent-Length: {}\r\nConnection: close\r\n\r\n", status, text.size()) + text;
    }
    std::vector<std::string> paths() {
        std::lock_guard guard(lock);
        return heard;
    }
    std::string url; // without a slash at its end

    LocalServer() {
        // The port stays 0, so the system picks a free one; getsockname below finds out which.
        sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
        socklen_t size = sizeof address;
        listener = socket(AF_INET, SOCK_STREAM, 0);
        if (bind(listener, reinterpret_cast<sockaddr*>(&address), size) != 0)
            throw std::runtime_error("no port is free");
        getsockname(listener, reinterpret_cast<sockaddr*>(&address), &size);
        listen(listener, 16);
        url = format("http://127.0.0.1:{}", ntohs(address.sin_port));
        // Started last, when the socket already listens and the address is written.
        thread = std::thread([this] { run(); });
    }
    ~LocalServer() {
        // Wakes the thread from accept, which then fails and ends the loop. Without it join would
        // wait forever; the sockets are closed only when nobody uses them any more.
        shutdown(listener, SHUT_RDWR);
        thread.join();
        for (int connection : connections) close(connection);
        close(listener);
    }

private:
    void run() {
        for (int connection; (connection = accept(listener, nullptr, nullptr)) >= 0;) {
            connections.push_back(connection);
            char bytes[4096];
            // A failed recv returns -1, which becomes an empty request and is passed over.
            std::string request(bytes, size_t(std::max<ssize_t>(recv(connection, bytes, sizeof bytes, 0), 0)));
            if (!request.starts_with("GET ")) continue;
            // "GET /a?b=1 HTTP/1.1" has its second space at 10, so 6 characters from 4 on give
            // "/a?b=1".
            std::string path = request.substr(4, request.find(' ', 4) - 4), bytesBack;
            {
                std::lock_guard guard(lock);
                heard.push_back(path);
                if (answer) bytesBack = answer(path);
            }
            // The connection stays open until the destructor, so the client meets silence and not
            // a hang-up.
            if (bytesBack.empty()) continue;
            // Without the flag, a client that has already gone could end the whole test process
            // with a signal.
            send(connection, bytesBack.data(), bytesBack.size(), MSG_NOSIGNAL);
            shutdown(connection, SHUT_WR);
        }
    }
    int listener;
    std::mutex lock;
    Answer answer;
    std::vector<std::string> heard;
    std::vector<int> connections;
    std::thread thread;
};
