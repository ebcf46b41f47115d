#include "engine/net/Http.h"

#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <netinet/in.h>
#include <sys/socket.h>
#include <thread>
#include <unistd.h>

#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "tests/Logged.h"

namespace {

// Answers each request for "/x" with what `answers` holds for "/x", and nothing at all for other paths.
class LocalServer {
public:
    std::map<std::string, std::string> answers;

    LocalServer() {
        sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
        socklen_t size = sizeof address;
        listener = socket(AF_INET, SOCK_STREAM, 0);
        bind(listener, reinterpret_cast<sockaddr*>(&address), size);
        getsockname(listener, reinterpret_cast<sockaddr*>(&address), &size);
        listen(listener, 16);
        url = format("http://127.0.0.1:{}", ntohs(address.sin_port));
        thread = std::thread([this] { run(); });
    }
    ~LocalServer() {
        shutdown(listener, SHUT_RDWR);
        thread.join();
        for (int connection : connections) close(connection);
        close(listener);
    }
    std::string url;

private:
    void run() {
        for (int connection; (connection = accept(listener, nullptr, nullptr)) >= 0;) {
            connections.push_back(connection);
            char request[4096];
            ssize_t size = recv(connection, request, sizeof request, 0);
            std::string path(request, size_t(std::max<ssize_t>(size, 0)));
            path = path.substr(4, path.find(' ', 4) - 4);
            if (!answers.contains(path)) continue;
            const std::string& answer = answers[path];
            send(connection, answer.data(), answer.size(), MSG_NOSIGNAL);
            shutdown(connection, SHUT_WR);
        }
    }
    int listener;
    std::vector<int> connections;
    std::thread thread;
};

struct HttpTest : testing::Test {
    LocalServer server;
    Http http;
    std::vector<std::pair<std::string, HttpReply>> replies;

    void ask(const std::string& path, float timeout = 30) {
        std::string url = path.starts_with('/') ? server.url + path : path;
        http.get(url, [this, path](const HttpReply& reply) { replies.emplace_back(path, reply); }, timeout);
    }
    HttpReply replyTo(const std::string& path) {
        for (double end = realTime() + 10; realTime() < end; usleep(500)) {
            http.deliver();
            for (auto& [asked, reply] : replies)
                if (asked == path) return reply;
        }
        ADD_FAILURE() << "no answer to " << path;
        return {};
    }
};

std::string page(int status, const std::string& text) {
    return format("HTTP/1.1 {} X\r\nContent-Length: {}\r\nConnection: close\r\n\r\n", status, text.size()) + text;
}

} // namespace

TEST_F(HttpTest, TellsSuccessFromFailure) {
    server.answers = {{"/good", page(204, "")},
                      {"/text", page(200, "h\xc3\xa4llo")},
                      {"/missing", page(404, "no such page")},
                      {"/away", "HTTP/1.1 302 X\r\nLocation: /text\r\nContent-Length: 0\r\n\r\n"},
                      {"/long", page(200, std::string(Http::longestText + 1, 'x'))},
                      {"/full", page(200, std::string(Http::longestText, 'x'))},
                      {"/cut", "HTTP/1.1 200 OK\r\nContent-Length: 100\r\n\r\nonly this"},
                      {"/rubbish", "\x01\x02\x03"}};
    for (auto& [path, answer] : server.answers) ask(path);
    EXPECT_TRUE(replies.empty());
    EXPECT_TRUE(replyTo("/good").success);
    EXPECT_EQ(replyTo("/text").text, "h\xc3\xa4llo");
    EXPECT_EQ(replyTo("/full").text.size(), Http::longestText);
    EXPECT_EQ(replyTo("/missing").status, 404);
    for (const char* path : {"/missing", "/away", "/long", "/cut", "/rubbish"})
        EXPECT_FALSE(replyTo(path).success) << path;
    http.deliver();
    EXPECT_EQ(replies.size(), server.answers.size());
}

TEST_F(HttpTest, GivesUpInTime) {
    double start = realTime();
    ask("/silence", 0.2f);
    HttpReply reply = replyTo("/silence");
    EXPECT_FALSE(reply.success);
    EXPECT_GE(realTime() - start, 0.19) << reply.error;
    EXPECT_LT(realTime() - start, 5);
}

TEST_F(HttpTest, RefusesOpenConnectionsToOthers) {
    const char* urls[] = {"http://example.com/",
                          "http://127.0.0.1@example.com/",
                          "http://127.0.0.1.example.com/",
                          "ftp://127.0.0.1/",
                          "file:///etc/passwd",
                          "nonsense",
                          "http://",
                          ""};
    for (const char* url : urls) ask(url);
    for (const char* url : urls) EXPECT_EQ(replyTo(url).error, "not an address with https://") << url;
}

TEST_F(HttpTest, AnswersMayAskAgainAndThrow) {
    Logged log;
    server.answers = {{"/text", page(200, "x")}};
    http.get(server.url + "/text", [this](const HttpReply&) {
        ask("/text");
        throw std::runtime_error("expected by the test");
    });
    EXPECT_TRUE(replyTo("/text").success);
    EXPECT_NE(log.errors(), "");
}

TEST_F(HttpTest, TasksCanWaitForIt) {
    server.answers = {{"/text", page(200, "x")}};
    auto ask = [](Http* http, std::string url) -> Task<std::string> {
        HttpReply reply = co_await http->get(url).wait();
        co_return reply.text;
    };
    Task<std::string> task = ask(&http, server.url + "/text");
    EXPECT_FALSE(task.done());
    for (double end = realTime() + 10; !task.done() && realTime() < end; usleep(500)) http.deliver();
    EXPECT_TRUE(task.done());
}

TEST(Url, EscapesEverythingSpecial) {
    EXPECT_EQ(escapeForUrl("a b/c?d=\xc3\xa4&~-._%"), "a%20b%2Fc%3Fd%3D%C3%A4%26~-._%25");
}
