#pragma once
#include <functional>
#include <map>
#include <memory>
#include <string>

/// The way out: The<Network>(). Whoever starts the game for a person opens it. Else only servers on this machine are reached, so that
/// stories and tests end the same everywhere.
struct Network {
    bool isOpen = false;
    /// Whether the device has a connection of any kind. A test puts its own answer there.
    std::function<bool()> isThere = HasConnection;

private:
    static bool HasConnection();
};

/// A request to a web server: fill in what it carries, send it, then look at it in each frame. Nothing here ever waits. Servers must
/// prove who they are where the address begins with https.
class HttpRequest {
public:
    explicit HttpRequest(std::string url = {}, std::string method = "GET", std::string body = {});
    HttpRequest(const HttpRequest&) = delete;
    HttpRequest& operator=(const HttpRequest&) = delete;
    /// Ends the transfer.
    ~HttpRequest();

    std::string url, method, body;
    std::map<std::string, std::string> headers;
    static constexpr std::size_t TEXT = 4 << 20, PICTURE = 16 << 20, FILM = 256 << 20;
    std::size_t longest = TEXT;                     ///< bytes of an answer; of more nothing is taken

    void Send();
    /// No answer will come any more. Afterwards the rest may be freed on any thread.
    void Abort();

    /// The answer is here, or it is sure that there will be none.
    bool IsDone() const { return _isDone; }
    /// 0 to 1. Where the server does not tell how much will come, it only nears 1 until everything is here.
    float UploadProgress() const;
    float DownloadProgress() const;
    /// The server has all that it was given, and has not begun to answer.
    bool IsWaiting() const;

    /// No whole answer came: no connection, no such server, cut off.
    bool IsNetworkError() const { return _isDone && !_problem.empty(); }
    /// The server answered that it can't or won't.
    bool IsHttpError() const { return _code >= 400; }
    /// Empty when all is well.
    std::string Error() const;
    /// 200 when all is well; 0 without an answer.
    long ResponseCode() const { return _code; }
    const std::string& Bytes() const { return _answer; }
    /// Where it came from: the server may have sent us on.
    std::string Address() const;
    /// Of the answer; in any case of letters. Empty if there is none.
    std::string Header(const std::string& name) const;

private:
    friend class HttpClient;
    struct Transfer;
    std::unique_ptr<Transfer> _transfer;
    std::string _answer, _problem;
    std::map<std::string, std::string> _answerHeaders;              // by small letters
    long _code = 0;
    bool _isDone = false;
};
