/*
 * Runs two kinds of web request against a backend that can be silent, slow or well, and checks
 * queueing, repetition, errors and logging. Rules that both kinds share are typed tests over
 * Queue; those that need headers, methods or custom data use KivWebRequest alone. A test sets the
 * backend's mood, makes requests and lets Until run to a condition. The backend's list of what was
 * asked then tells how often a request really went out.
 */
#include "framework/core/web/KivBaseWWWRequest.h"
#include "framework/core/web/KivWebRequest.h"
#include "tests/tools/Internet.h"
#include <gmock/gmock.h>

using Kiv::Base::WWWSupport::KivBaseWWWRequest;
using Kiv::WebRequest::KivWebRequest;
using enum Kiv::WebRequest::Core::KivWebRequestState;
using testing::HasSubstr;
using testing::Not;

struct Requests : Internet {
    struct Listener : Tracked {
        int heard = 0;
        std::function<void()> then;
        void Hear() { ++heard; if (then) then(); }
    };

    Requests() {
        // The sink writes into this fixture's log, so the destructor has to take it away before
        // log is gone.
        Log::SetSink([this](const Log::Line& line) { log += Log::ToText(line) + "\n"; });
        for (int i = 0; i < 10; ++i) backend.ServeFile("/" + std::to_string(i), "secret" + std::to_string(i), "text/plain");
    }
    ~Requests() override { Log::SetSink({}); }
    std::string Address(int number) const { return backend.Address() + "/" + std::to_string(number); }
    std::size_t TimesAsked(const std::string& what) const { return std::size_t(std::ranges::count(backend.Asked(), what)); }

    std::string log;
};

/// Both queues keep the same rules.
template <class Request> struct Queue : Requests {};
using Kinds = testing::Types<KivWebRequest, KivBaseWWWRequest>;
TYPED_TEST_SUITE(Queue, Kinds);

TYPED_TEST(Queue, TheSeventhWaits) {
    this->backend.SetMood(Backend::SILENT);
    std::deque<TypeParam> all;
    std::deque<Requests::Listener> listeners(9);
    for (int i = 0; i < 9; ++i) all.emplace_back(this->Address(i), true).OnRequestDone.Add(&listeners[std::size_t(i)], &Requests::Listener::Hear);
    this->Until([&] { return this->backend.Asked().size() == 6; });
    EXPECT_EQ(all[5].RequestState(), Running);
    EXPECT_EQ(all[6].RequestState(), Pending);
    all[7].StopRequest();                                       // before its turn
    // Requests 0 to 5 hold the six places and 6 to 8 wait. With 7 cancelled and 2 stopped, 6 moves
    // up at once, without a frame in between, and 8 still waits behind 0, 1, 3, 4, 5 and 6.
    all[2].StopRequest();                                       // its place is the seventh's
    EXPECT_EQ(all[6].RequestState(), Running);
    EXPECT_EQ(all[8].RequestState(), Pending);
    bool isFirst = true;
    // The exchange lets just the first listener that hears do the check: at that moment the freed
    // place must not have gone to 8 yet.
    for (auto& listener : listeners)
        listener.then = [&] { if (std::exchange(isFirst, false)) { EXPECT_EQ(all[8].RequestState(), Pending) << "listeners come before the next request"; } };
    all[0].StartRequest();                                      // once is enough

    this->backend.SetMood(Backend::WELL);
    this->Until([&] { return std::ranges::count(all, Completed, &TypeParam::RequestState) == 7; });
    for (int i = 0; i < 9; ++i) {
        const bool isStopped = i == 2 || i == 7;
        EXPECT_EQ(all[std::size_t(i)].RequestState(), isStopped ? Cancelled : Completed);
        EXPECT_EQ(all[std::size_t(i)].HasError(), isStopped);
        // One call for a finished request and none for a stopped one; the second start of 0 must
        // not add another.
        EXPECT_EQ(listeners[std::size_t(i)].heard, !isStopped);
    }
}

TYPED_TEST(Queue, ASilentServerIsAskedAgainAndThenGivenUp) {
    this->backend.SetMood(Backend::SILENT);
    Requests::Listener listener;
    TypeParam request(this->Address(1), true);
    request.OnRequestDone.Add(&listener, &Requests::Listener::Hear);
    this->Until([&] { return listener.heard > 0; });
    EXPECT_EQ(request.RequestState(), Timeout);
    EXPECT_TRUE(request.HasError());
    EXPECT_EQ(this->TimesAsked("GET /1"), 4u);
    // Four tries take about 32 seconds of the test's clock, eight each on average. The timeout is
    // final: neither stopping nor starting the request changes it.
    EXPECT_NEAR(this->now, 32, 1);
    request.StopRequest();
    request.StartRequest();
    EXPECT_EQ(request.RequestState(), Timeout);
}

TYPED_TEST(Queue, ASlowServerIsWaitedFor) {
    this->backend.SetMood(Backend::SLOW);
    TypeParam request(this->Address(1), true);
    this->Until([&] { return request.IsCompleted(); });
    EXPECT_FALSE(request.HasError());
    EXPECT_EQ(this->TimesAsked("GET /1"), 1u);
}

TEST_F(Requests, OnlyWhatChangesNothingIsRepeated) {
    backend.SetMood(Backend::SILENT);
    std::string colors;
    const auto make = [&](const char* method) {
        auto request = std::make_shared<HttpRequest>("", method);
        request->headers["X-Color"] = "red";
        return request;
    };
    KivWebRequest get(make("GET"), " ", Address(2), true);
    EXPECT_EQ(get.CustomData(), "");
    // The reply is the header of the request being answered, so red shows that a repeated GET
    // still carries its headers.
    backend.Serve("/2", [&](const Backend::Request& asked) { return Backend::Reply{asked.headers.at("X-Color")}; });
    Until([&] { return TimesAsked("GET /2") == 2; });
    backend.SetMood(Backend::WELL);
    Until([&] { return get.IsCompleted(); });
    EXPECT_EQ(get.Request()->Bytes(), "red");

    backend.SetMood(Backend::SILENT);
    KivWebRequest post(make("POST"), "news", Address(1), true);
    EXPECT_EQ(post.CustomData(), "news");
    // A POST could take effect twice if it were repeated, so it is given up after one try and has
    // no answer to show.
    Until([&] { return post.RequestState() == Timeout; });
    EXPECT_FALSE(post.Request());
    EXPECT_EQ(TimesAsked("POST /1"), 1u);
}

TEST_F(Requests, AServerMayTakeItsTimeForWhatItCanDoOnlyOnce) {
    backend.SetMood(Backend::SILENT);
    KivWebRequest post(std::make_shared<HttpRequest>("", "POST", "a new account"), Address(1), true);
    // After more than 20 seconds the one POST is still open, and its late answer is accepted.
    Until([&] { return now > 20; });
    backend.SetMood(Backend::WELL);
    Until([&] { return post.IsCompleted(); });
    EXPECT_EQ(post.Request()->Bytes(), "secret1");
    EXPECT_EQ(TimesAsked("POST /1"), 1u);
}

TEST_F(Requests, ErrorsAreAnswersToo) {
    KivWebRequest missing(backend.Address() + "/none", true), nobody("http://127.0.0.1:1/", true), hopeless("", true);
    Listener listener;
    // This request has started before anyone listens, so its failure has to wait for the next
    // frame; told from the constructor, nobody would hear it.
    hopeless.OnRequestDone.Add(&listener, &Listener::Hear);
    world.Frame();
    EXPECT_EQ(listener.heard, 1) << "however soon it is clear that it fails";
    Until([&] { return missing.IsCompleted() && nobody.IsCompleted(); });
    EXPECT_TRUE(missing.HasError() && nobody.HasError());
    EXPECT_EQ(missing.Request()->ResponseCode(), 404);
    EXPECT_THAT(log, HasSubstr("isNetworkError: True   isHttpError: False"));
    EXPECT_THAT(log, HasSubstr("isNetworkError: False   isHttpError: True"));
}

TEST_F(Requests, TheLogKeepsAnswersSecret) {
    KivWebRequest request(Address(3), true);
    Until([&] { return request.IsCompleted(); });
    EXPECT_EQ(request.Request()->Bytes(), "secret3");
    // The answer secret3 has seven characters: the log gives its length in place of the text.
    EXPECT_THAT(log, HasSubstr("Response | 200 : 7 bytes"));
    EXPECT_THAT(log, Not(HasSubstr("secret")));
}
