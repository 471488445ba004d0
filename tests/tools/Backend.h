#pragma once
#include <atomic>
#include <condition_variable>
#include <functional>
#include <map>
#include <memory>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

namespace httplib { class Server; struct Request; struct Response; }

/// The servers of the outer world, on this machine: for tests, and for ./run --local-backend. It sends each module's data by tier, and
/// files. What else a part of the game asks for, its tests add.
class Backend {
public:
    enum Mood {
        WELL,
        SLOW,                                       ///< the answer comes in drops
        SILENT,                                     ///< takes a request and says nothing until its mood changes
        BROKEN,                                     ///< answers with 500
        CUT_OFF,                                    ///< ends in the middle of the answer
        WRONG                                       ///< like the log-in page of a hotel, which answers to everything
    };
    struct Request { std::string method, path, query, body; std::map<std::string, std::string> headers; };
    struct Reply { std::string body; int code = 200; std::string type = "application/json"; std::map<std::string, std::string> headers = {}; };
    using Answer = std::function<Reply(const Request&)>;

    Backend();
    ~Backend();

    /// "http://127.0.0.1:4711"
    std::string Address() const { return "http://127.0.0.1:" + std::to_string(_port); }
    /// The text KivBaseBackend of a build that speaks with this server.
    std::string Settings() const;

    std::string accountData = "{}";                 ///< before anybody asks

    void SetMood(Mood mood);
    /// What it has taken in silence is lost, as if it had never come.
    void Lose();
    void Serve(const std::string& path, Answer answer);
    void ServeFile(const std::string& path, std::string bytes, std::string type);
    /// What was asked for so far: "GET /icons/1.png".
    std::vector<std::string> Asked() const;

private:
    void Take(const httplib::Request& request, httplib::Response& response);
    Reply Find(const Request& request) const;
    Reply Data(const Request& request) const;
    /// The addresses of all files below /icons/.
    std::vector<std::string> Icons() const;

    mutable std::mutex _lock;
    std::condition_variable _changed;
    std::map<std::string, Answer> _answers;
    std::vector<std::string> _asked;
    Mood _mood = WELL;
    int _losses = 0;
    std::unique_ptr<httplib::Server> _server;
    int _port;
    std::thread _thread;
};
