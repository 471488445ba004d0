/*
 * Tests HttpRequest against a small web server that belongs to the test. A request is built with
 * address, method and body, gets its headers, and is started with Send(); it goes on while frames
 * of the world pass, until IsDone() allows its result to be read. The server's mood decides how it
 * answers, so each test sets the mood it needs before it sends. Failures are told apart by whether
 * an answer with a status came at all.
 */
#include "tests/tools/Internet.h"
#include "engine/net/HttpRequest.h"
#include <gmock/gmock.h>

struct Http : Internet {
    Http() {
        backend.Serve("/echo", [](const Backend::Request& asked) {
            const auto color = asked.headers.find("X-Color");
            // The reply repeats method, query, body and one header in a fixed form, so a single
            // comparison shows what reached the server: POST(a=1&b=%20)[body]red.
            return Backend::Reply{asked.method + "(" + asked.query + ")[" + asked.body + "]" + (color == asked.headers.end() ? "" : color->second), 200, "text/plain"};
        });
        backend.ServeFile("/long", std::string(2'000'000, 'x'), "text/plain");
    }
    /// Sends it and waits.
    HttpRequest& Sent(HttpRequest& request) {
        request.Send();
        Until([&] { return request.IsDone(); });
        return request;
    }
};

TEST_F(Http, SaysWhatItWasGiven) {
    for (const char* method : {"GET", "POST", "PUT", "DELETE"}) {
        HttpRequest request(backend.Address() + "/echo?a=1&b=%20", method, *method == 'P' ? "body" : "");
        request.headers["X-Color"] = "red";
        Sent(request);
        EXPECT_EQ(request.Bytes(), std::string(method) + "(a=1&b=%20)[" + (*method == 'P' ? "body" : "") + "]red");
        EXPECT_EQ(request.ResponseCode(), 200);
        EXPECT_EQ(request.Error(), "");
        // HTTP header names don't depend on upper and lower case, so any spelling has to find the
        // value.
        EXPECT_EQ(request.Header("content-TYPE"), "text/plain");
        EXPECT_EQ(Sent(request).Bytes().size(), request.Bytes().size()) << "again, from the beginning";
    }
}

TEST_F(Http, TellsWhatWentWrong) {
    // In each row exactly one of the two flags is true. An answer with a bad status is an HTTP
    // error; an answer cut short, or an address that gives none, is a network error.
    struct { Backend::Mood mood; std::string address; bool isNetworkError, isHttpError; } const CASES[] = {
        {Backend::WELL, backend.Address() + "/nothing", false, true},
        {Backend::BROKEN, backend.Address() + "/echo", false, true},
        {Backend::CUT_OFF, backend.Address() + "/long", true, false},
        {Backend::WELL, "http://127.0.0.1:1/", true, false},
        {Backend::WELL, "file:///etc/hostname", true, false},
        {Backend::WELL, "", true, false},
        {Backend::WELL, "https://example.org/", true, false},
    };
    for (const auto& [mood, address, isNetworkError, isHttpError] : CASES) {
        backend.SetMood(mood);
        HttpRequest request(address);
        Sent(request);
        EXPECT_EQ(request.IsNetworkError(), isNetworkError) << address;
        EXPECT_EQ(request.IsHttpError(), isHttpError) << address;
        EXPECT_NE(request.Error(), "") << address;
    }
    HttpRequest two(backend.Address() + "/echo");
    // CR LF ends a header line in HTTP, so this value would turn one header into two.
    two.headers["X-Color"] = "red\r\nX-Other: blue";
    EXPECT_TRUE(Sent(two).IsNetworkError()) << "a header can't smuggle in another";
}

TEST_F(Http, ShowsHowFarItIs) {
    backend.SetMood(Backend::SLOW);
    HttpRequest request(backend.Address() + "/long");
    EXPECT_EQ(request.DownloadProgress(), 0);
    request.Send();
    std::set<float> seen;
    // The progress is taken before IsDone() is asked. The other way round, the final 1 could be
    // missed in the call that ends the waiting.
    Until([&] { seen.insert(request.DownloadProgress()); return request.IsDone(); });
    // 0 and 1 alone make two values, so a third must lie between them.
    EXPECT_GT(seen.size(), 2u) << "more than nothing and all";
    EXPECT_EQ(*seen.rbegin(), 1);
    EXPECT_EQ(request.Bytes().size(), 2'000'000u);
}

TEST_F(Http, TakesNoEndlessAnswer) {
    HttpRequest request(backend.Address() + "/long");
    request.longest = 100'000;
    EXPECT_TRUE(Sent(request).IsNetworkError());
    EXPECT_EQ(request.Error(), "the answer is too long");
    EXPECT_LE(request.Bytes().size(), 100'000u);
}

TEST(HttpForPeople, ReachesOtherMachines) {
    Backend backend;
    World world;
    The<Network>().isOpen = true;
    backend.ServeFile("/news", "all is well", "text/plain");
    // Keeps the port and changes the host: the last colon stands before the port, so an address
    // ending in :8080 leaves ":8080".
    HttpRequest request("http://localhost" + backend.Address().substr(backend.Address().rfind(':')) + "/news");
    request.Send();
    while (!request.IsDone()) world.Frame();
    EXPECT_EQ(request.Bytes(), "all is well") << request.Error();
}

TEST_F(Http, MayBeForgottenWhileItRuns) {
    backend.SetMood(Backend::SILENT);
    auto gone = std::make_unique<HttpRequest>(backend.Address() + "/echo");
    HttpRequest stopped(backend.Address() + "/echo"), left(backend.Address() + "/echo");
    // With a silent server all three are still open when one is destroyed and one aborted. Only
    // the third may be answered once the mood changes.
    for (HttpRequest* one : {gone.get(), &stopped, &left}) one->Send();
    world.Frame();
    gone.reset();
    stopped.Abort();
    backend.SetMood(Backend::WELL);
    Until([&] { return left.IsDone(); });
    EXPECT_FALSE(stopped.IsDone());
}
