/*
 * Runs HTTP requests on libcurl beside the frames. Send sets up a fresh Transfer and hands the
 * request to the HttpClient, whose Drive moves all transfers once a frame. Meanwhile two callbacks
 * fill the answer and its headers, and when libcurl reports the end, Drive notes the status code
 * and any problem and takes the request out. libcurl and the client keep plain pointers to a
 * running request, so it has to stay at its address until it is done or aborted.
 */
#include "HttpRequest.h"
#include "engine/core/World.h"
#include <boost/algorithm/string/case_conv.hpp>
#include <boost/algorithm/string/trim.hpp>
#include <curl/curl.h>
#include <ifaddrs.h>
#include <net/if.h>

/// Where the length of an answer is not known, half the progress is made after so many bytes.
static constexpr double USUAL_LENGTH = 65536;
/// Where nobody plays, the game is faster than any network: while a request runs, a frame lasts this share of the time that it plays.
static constexpr double LEAST_PACE = 1.0 / 64;
/// Slower ones get stuck: bytes a second, over so many seconds. Long enough for a server that thinks before it answers.
static constexpr long SLOWEST = 30, LONGEST_HALT = 90;

bool Network::HasConnection() {
    ifaddrs* first = nullptr;
    if (!The<Network>().isOpen || getifaddrs(&first) != 0) return true;             // this machine reaches itself
    const std::unique_ptr<ifaddrs, decltype(&freeifaddrs)> all(first, freeifaddrs);
    for (const ifaddrs* one = first; one; one = one->ifa_next) {
        // An interface may come without an address, so the pointer is tested before the family is
        // read.
        const bool isAddress = one->ifa_addr && (one->ifa_addr->sa_family == AF_INET || one->ifa_addr->sa_family == AF_INET6);
        if (isAddress && one->ifa_flags & IFF_RUNNING && !(one->ifa_flags & IFF_LOOPBACK)) return true;
    }
    return false;
}

static bool IsReachable(const std::string& url) { return The<Network>().isOpen || url.starts_with("http://127.0.0.1:"); }

// Owns the easy handle and the header list. libcurl does not copy that list, so the destructor
// frees it after the handle.
struct HttpRequest::Transfer {
    CURL* easy = curl_easy_init();
    CURLM* multi = nullptr;                         ///< while it runs
    curl_slist* headers = nullptr;

    template <class T> void Set(CURLoption option, T value) { curl_easy_setopt(easy, option, value); }
    // Only for values that libcurl gives as curl_off_t; one that it cannot give counts as 0.
    double Ask(CURLINFO info) const {
        curl_off_t number = 0;
        curl_easy_getinfo(easy, info, &number);
        return double(number);
    }
    void Stop() { if (multi) curl_multi_remove_handle(std::exchange(multi, nullptr), easy); }
    ~Transfer() {
        Stop();
        curl_easy_cleanup(easy);
        curl_slist_free_all(headers);
    }
};

/// Drives all transfers, once a frame.
class HttpClient {
public:
    HttpClient() { World::Get().During(World::INPUT, [this] { Drive(); }); }
    ~HttpClient() {
        // The easy handles have to be out before the multi handle goes; they themselves stay with
        // their requests.
        for (HttpRequest* request : _running) request->_transfer->Stop();
        curl_multi_cleanup(_multi);
    }

    void Begin(HttpRequest& request) {
        _running.push_back(&request);
        request._transfer->multi = _multi;
        curl_multi_add_handle(_multi, request._transfer->easy);
    }
    // The transfer itself is kept, so that its address can still be asked after the end.
    void End(HttpRequest& request) {
        std::erase(_running, &request);
        request._transfer->Stop();
    }

private:
    void Drive() {
        if (_running.empty()) return;
        int running = 0, left = 0;
        // Waits for traffic, at most this long, rounded up to whole milliseconds: a frame of 0.016
        // seconds gives 0.25 and so 1.
        if (!The<Network>().isOpen) curl_multi_poll(_multi, nullptr, 0, int(std::ceil(World::Get().time.realDelta * 1000 * LEAST_PACE)), nullptr);
        curl_multi_perform(_multi, &running);
        while (const CURLMsg* message = curl_multi_info_read(_multi, &left)) {
            if (message->msg != CURLMSG_DONE) continue;
            // Read before End, because removing the handle makes the message invalid.
            const CURLcode result = message->data.result;
            // The search finds one because Begin and End keep _running and the multi handle in
            // step.
            HttpRequest& request = **std::ranges::find(_running, message->easy_handle, [](const HttpRequest* one) { return one->_transfer->easy; });
            curl_easy_getinfo(request._transfer->easy, CURLINFO_RESPONSE_CODE, &request._code);
            // A problem noted by a callback stays, since libcurl would only report a failed write.
            if (result != CURLE_OK && request._problem.empty()) request._problem = curl_easy_strerror(result);
            request._isDone = true;
            End(request);
        }
    }

    CURLM* _multi = curl_multi_init();
    std::vector<HttpRequest*> _running;
};

HttpRequest::HttpRequest(std::string url, std::string method, std::string body) : url(std::move(url)), method(std::move(method)), body(std::move(body)) {}
HttpRequest::~HttpRequest() { Abort(); }

void HttpRequest::Send() {
    Abort();
    _isDone = false;
    _code = 0;
    _answer.clear();
    _problem = IsReachable(url) ? "" : "only servers on this machine are reached";
    _answerHeaders.clear();

    _transfer = std::make_unique<Transfer>();
    Transfer& transfer = *_transfer;
    transfer.Set(CURLOPT_URL, url.c_str());
    transfer.Set(CURLOPT_PROTOCOLS_STR, "http,https");
    transfer.Set(CURLOPT_REDIR_PROTOCOLS_STR, url.starts_with("https") ? "https" : "http,https");
    transfer.Set(CURLOPT_FOLLOWLOCATION, 1L);
    transfer.Set(CURLOPT_MAXREDIRS, 10L);
    transfer.Set(CURLOPT_NOSIGNAL, 1L);
    transfer.Set(CURLOPT_LOW_SPEED_LIMIT, SLOWEST);
    transfer.Set(CURLOPT_LOW_SPEED_TIME, LONGEST_HALT);
    transfer.Set(CURLOPT_QUICK_EXIT, 1L);                       // never waits for a name server
    if (method == "HEAD") transfer.Set(CURLOPT_NOBODY, 1L);
    else if (method != "GET" || !body.empty()) {
        // The size has to come first: libcurl copies the body in the next call, and without a size
        // it would stop at the first zero byte.
        transfer.Set(CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(body.size()));
        transfer.Set(CURLOPT_COPYPOSTFIELDS, body.c_str());
        // The body has made this a POST; here only the word that is sent changes.
        if (method != "POST") transfer.Set(CURLOPT_CUSTOMREQUEST, method.c_str());
    }
    transfer.headers = curl_slist_append(nullptr, "Expect:");  // sends the body without asking first
    for (const auto& [name, value] : headers) {
        // A line break would turn the rest into further headers, so nothing is sent then and the
        // request is done at once.
        if ((name + value).find_first_of("\r\n") != std::string::npos) _problem = "the header " + name + " has more than one line";
        // libcurl takes "Name;" for a header without a value, whereas "Name:" would leave the
        // header out.
        transfer.headers = curl_slist_append(transfer.headers, (value.empty() ? name + ";" : name + ": " + value).c_str());
    }
    transfer.Set(CURLOPT_HTTPHEADER, transfer.headers);

    using Take = std::size_t (*)(const char*, std::size_t, std::size_t, HttpRequest*);
    transfer.Set(CURLOPT_WRITEDATA, this);
    transfer.Set(CURLOPT_WRITEFUNCTION, Take([](const char* bytes, std::size_t, std::size_t count, HttpRequest* self) {
        // Tested before the bytes are added: with a limit of 10 and 8 there, 2 more pass and 3 end
        // the transfer.
        if (self->_answer.size() + count > self->longest) {
            self->_problem = "the answer is too long";
            return std::size_t(0);                              // which ends the transfer
        }
        self->_answer.append(bytes, count);
        return count;
    }));
    transfer.Set(CURLOPT_HEADERDATA, this);
    transfer.Set(CURLOPT_HEADERFUNCTION, Take([](const char* bytes, std::size_t, std::size_t count, HttpRequest* self) {
        // Comes line by line. Names are kept in small letters for Header to find; of two lines
        // with one name the later stays, and the empty line at the end is dropped for want of a
        // colon.
        const std::string line = boost::trim_copy(std::string(bytes, count));
        if (line.starts_with("HTTP/")) self->_answerHeaders.clear();            // of the last address, after a redirection
        else if (const std::size_t colon = line.find(':'); colon != line.npos)
            self->_answerHeaders[boost::to_lower_copy(line.substr(0, colon))] = boost::trim_copy(line.substr(colon + 1));
        return count;
    }));
    if (_problem.empty()) The<HttpClient>().Begin(*this);
    else _isDone = true;
}

void HttpRequest::Abort() {
    if (_transfer && _transfer->multi) The<HttpClient>().End(*this);
}

float HttpRequest::UploadProgress() const {
    if (_isDone || body.empty()) return 1;
    return _transfer ? float(_transfer->Ask(CURLINFO_SIZE_UPLOAD_T) / double(body.size())) : 0;
}

float HttpRequest::DownloadProgress() const {
    if (_isDone) return 1;
    if (!_transfer) return 0;
    const double received = _transfer->Ask(CURLINFO_SIZE_DOWNLOAD_T), length = _transfer->Ask(CURLINFO_CONTENT_LENGTH_DOWNLOAD_T);
    // Without a known length the share only nears 1 until the request is done: 65536 bytes give
    // 0.5 and 196608 give 0.75.
    return float(length > 0 ? received / length : received / (received + USUAL_LENGTH));
}

bool HttpRequest::IsWaiting() const { return !_isDone && _transfer && UploadProgress() >= 1 && _transfer->Ask(CURLINFO_SIZE_DOWNLOAD_T) == 0; }

std::string HttpRequest::Error() const {
    if (!_problem.empty()) return _problem;
    return IsHttpError() ? "HTTP " + std::to_string(_code) : "";
}

std::string HttpRequest::Address() const {
    const char* last = nullptr;
    if (_transfer) curl_easy_getinfo(_transfer->easy, CURLINFO_EFFECTIVE_URL, &last);
    // The text belongs to the easy handle, so a copy is returned; before the first Send it is the
    // address that was asked for.
    return last ? last : url;
}

std::string HttpRequest::Header(const std::string& name) const {
    const auto found = _answerHeaders.find(boost::to_lower_copy(name));
    return found == _answerHeaders.end() ? "" : found->second;
}
