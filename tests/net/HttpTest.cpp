/*
 * Sends requests to a small server in the same process and checks what the client makes of good,
 * broken, late and forbidden answers. Replies reach their callbacks when deliver() is called, so
 * the tests call it in a loop until the awaited reply is there or time runs out.
 */
#include "engine/net/Http.h"

#include <gtest/gtest.h>

#include "engine/base/Clock.h"
#include "tests/LocalServer.h"
#include "tests/Logged.h"

namespace {

struct HttpTest : testing::Test {
    std::map<std::string, std::string> answers; // by path; all others meet silence
    // The server's handler reads the answers, so they are declared before it and outlive it.
    LocalServer server;
    Http http;
    std::vector<std::pair<std::string, HttpReply>> replies;

    HttpTest() {
        server.answerWith([this](const std::string& path) { return answers.contains(path) ? answers[path] : ""; });
    }
    void ask(const std::string& path, float timeout = 30) {
        // Whatever doesn't begin with a slash is used as a whole address, and the reply is filed
        // under the text that was asked for.
        std::string url = path.starts_with('/') ? server.url + path : path;
        http.get(url, [this, path](const HttpReply& reply) { replies.emplace_back(path, reply); }, timeout);
    }
    HttpReply replyTo(const std::string& path) {
        // Looks every half millisecond for up to ten seconds. Replies stay in the list, so the
        // same path can be looked up again without a new request.
        for (double end = realTime() + 10; realTime() < end; usleep(500)) {
            http.deliver();
            for (auto& [asked, reply] : replies)
                if (asked == path) return reply;
        }
        ADD_FAILURE() << "no answer to " << path;
        return {};
    }
};

const auto page = &LocalServer::page;

} // namespace

TEST_F(HttpTest, TellsSuccessFromFailure) {
    // The two long pages sit on either side of the limit: exactly longestText passes, one more
    // fails. "/cut" promises 100 bytes and sends 9, and "/away" must not be followed to the good
    // page.
    answers = {{"/good", page(204, "")},
               {"/text", page(200, "h\xc3\xa4llo")},
               {"/missing", page(404, "no such page")},
               {"/away", "HTTP/1.1 302 X\r\nLocation: /text\r\nContent-Length: 0\r\n\r\n"},
               {"/long", page(200, std::string(Http::longestText + 1, 'x'))},
               {"/full", page(200, std::string(Http::longestText, 'x'))},
               {"/cut", "HTTP/1.1 200 OK\r\nContent-Length: 100\r\n\r\nonly this"},
               {"/rubbish", "\x01\x02\x03"}};
    for (auto& [path, answer] : answers) ask(path);
    // No callback runs inside get(), however quickly the server answers.
    EXPECT_TRUE(replies.empty());
    EXPECT_TRUE(replyTo("/good").success);
    EXPECT_EQ(replyTo("/text").text, "h\xc3\xa4llo");
    EXPECT_EQ(replyTo("/full").text.size(), Http::longestText);
    EXPECT_EQ(replyTo("/missing").status, 404);
    for (const char* path : {"/missing", "/away", "/long", "/cut", "/rubbish"})
        EXPECT_FALSE(replyTo(path).success) << path;
    // One more delivery, then the count shows that no request was answered twice.
    http.deliver();
    EXPECT_EQ(replies.size(), answers.size());
}

TEST_F(HttpTest, GivesUpInTime) {
    double start = realTime();
    ask("/silence", 0.2f);
    HttpReply reply = replyTo("/silence");
    EXPECT_FALSE(reply.success);
    // The lower bound leaves 10 ms for differences between clocks. The upper one is far below the
    // usual 30 seconds, so it proves that the short limit was used.
    EXPECT_GE(realTime() - start, 0.19) << reply.error;
    EXPECT_LT(realTime() - start, 5);
}

TEST_F(HttpTest, RefusesOpenConnectionsToOthers) {
    // The local address counts only as the real host: here it is a user name before the @, or the
    // beginning of a longer name.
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
    answers = {{"/text", page(200, "x")}};
    // The callback starts a second request and then throws. The error has to be logged without
    // losing that request, whose reply is the one found below.
    http.get(server.url + "/text", [this](const HttpReply&) {
        ask("/text");
        throw std::runtime_error("expected by the test");
    });
    EXPECT_TRUE(replyTo("/text").success);
    EXPECT_NE(log.errors(), "");
}

TEST_F(HttpTest, TasksCanWaitForIt) {
    answers = {{"/text", page(200, "x")}};
    // The address is passed by value, so the coroutine keeps its own copy while it waits.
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
    // The two bytes of the umlaut are escaped one by one as %C3%A4, and the percent sign itself
    // becomes %25.
    EXPECT_EQ(escapeForUrl("a b/c?d=\xc3\xa4&~-._%"), "a%20b%2Fc%3Fd%3D%C3%A4%26~-._%25");
}
