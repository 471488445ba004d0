/*
 * Runs an HTTP server on a thread of its own and answers from a table of paths. Each request is
 * noted, held back while the mood is silent, then answered as the mood wants: properly, in drops,
 * cut off or wrongly. Worker threads share the table, the notes and the mood under one lock, and a
 * condition variable wakes those that wait. Answers are called without that lock, because they may
 * use the Backend themselves.
 */
#include "Backend.h"
#include <algorithm>
#include <httplib.h>

/// More than the game ever asks at once: a silent one keeps each of them busy.
static constexpr std::size_t THREADS = 64;
// A body goes out in pieces of a tenth of its size plus one byte, one each 10 milliseconds: 95
// bytes make ten pieces, about 0.1 seconds.
static constexpr auto DROP = std::chrono::milliseconds(10);
static constexpr std::size_t DROPS = 10;
/// Anybody may change its mood by asking for /mood/silent.
static constexpr std::string_view MOODS[] = {"well", "slow", "silent", "broken", "cut-off", "wrong"};

Backend::Backend() : _server(std::make_unique<httplib::Server>()) {
    _server->new_task_queue = [] { return new httplib::ThreadPool(THREADS); };
    const auto take = [this](const httplib::Request& request, httplib::Response& response) { Take(request, response); };
    _server->Get(".*", take).Post(".*", take).Put(".*", take).Delete(".*", take);
    for (const char* tier : {"/production/", "/preview/", "/staging/"}) Serve(tier, [this](const Request& request) { return Data(request); });
    // The system picks a free port, so several can run side by side. Address() is of use only from
    // here on.
    _port = _server->bind_to_any_port("127.0.0.1");
    _thread = std::thread([this] { _server->listen_after_bind(); });
    while (!_server->is_running()) std::this_thread::yield();           // it can't be stopped before
}

Backend::~Backend() {
    // Wakes the requests that wait in silence. Their threads would otherwise never finish, and
    // neither would the join.
    SetMood(WELL);
    _server->stop();
    _thread.join();
}

std::string Backend::Settings() const {
    return R"({"DataUrlBaseProduction": ")" + Address() + R"(/production/?", "DataUrlBasePreview": ")" + Address() +
           R"(/preview/?", "DataUrlBaseStaging": ")" + Address() + R"(/staging/?"})";
}

void Backend::SetMood(Mood mood) {
    const std::lock_guard guard(_lock);
    _mood = mood;
    _changed.notify_all();
}

void Backend::Lose() {
    const std::lock_guard guard(_lock);
    // A counter and not a flag: each waiting request compares it with its own copy, so those that
    // come later aren't lost with them.
    ++_losses;
    _changed.notify_all();
}

void Backend::Serve(const std::string& path, Answer answer) {
    const std::lock_guard guard(_lock);
    _answers[path] = std::move(answer);
}

void Backend::ServeFile(const std::string& path, std::string bytes, std::string type) {
    // The reply is kept in the closure and copied for each request.
    Serve(path, [reply = Reply{std::move(bytes), 200, std::move(type), {}}](const Request&) { return reply; });
}

std::vector<std::string> Backend::Asked() const {
    const std::lock_guard guard(_lock);
    return _asked;
}

void Backend::Take(const httplib::Request& from, httplib::Response& response) {
    // The query is what follows the question mark: "/a?b=1" gives "b=1". Without one, find returns
    // npos, the minimum is size - 1, and substr starts at the end and gives an empty text.
    Request request{from.method, from.path, from.target.substr(std::min(from.target.find('?'), from.target.size() - 1) + 1), from.body, {}};
    for (const auto& [name, value] : from.headers) request.headers[name] = value;
    if (request.path.starts_with("/mood/")) {
        // The place in MOODS is the value of the enum, "silent" at 2 being SILENT, so both must
        // keep the same order. This comes before the waiting, so a silent server can still be
        // cheered up, and such requests aren't noted.
        const auto mood = std::ranges::find(MOODS, request.path.substr(6));
        if (mood != std::end(MOODS)) SetMood(Mood(mood - MOODS));
        return response.set_content("", "text/plain");
    }
    Mood mood;
    {
        std::unique_lock lock(_lock);
        _asked.push_back(request.method + " " + request.path);
        // If the number has changed after the wait, this request was lost, and it ends as a broken
        // one.
        const int losses = _losses;
        _changed.wait(lock, [&] { return _mood != SILENT || _losses != losses; });
        mood = _losses == losses ? _mood : BROKEN;
    }
    const Reply reply = mood == BROKEN ? Reply{"", 500, "", {}} : mood == WRONG ? Reply{"<html>Welcome to the hotel</html>", 200, "text/html", {}} : Find(request);
    response.status = reply.code;
    for (const auto& [name, value] : reply.headers) response.set_header(name, value);
    if (mood != SLOW && mood != CUT_OFF) return response.set_content(reply.body, reply.type.c_str());
    // The provider runs after this function has returned, so it holds its own copy of the reply.
    response.set_content_provider(reply.body.size(), reply.type.c_str(), [reply, mood](std::size_t at, std::size_t length, httplib::DataSink& sink) {
        // The length of the whole body was announced, but after the first piece the connection is
        // given up.
        if (mood == CUT_OFF && at > 0) return false;
        std::this_thread::sleep_for(DROP);
        return sink.write(reply.body.data() + at, std::min(length, reply.body.size() / DROPS + 1));
    });
}

Backend::Reply Backend::Find(const Request& request) const {
    Answer answer;
    {
        const std::lock_guard guard(_lock);
        // The answer is copied and called after the lock is released: Data() calls Icons(), which
        // takes the same lock.
        if (const auto found = _answers.find(request.path); found != _answers.end()) answer = found->second;
    }
    return answer ? answer(request) : Reply{"", 404, "", {}};
}

std::vector<std::string> Backend::Icons() const {
    const std::lock_guard guard(_lock);
    std::vector<std::string> all;
    for (const auto& [path, answer] : _answers)
        if (path.starts_with("/icons/")) all.push_back(Address() + path);
    return all;
}

Backend::Reply Backend::Data(const Request& request) const {
    // Without the slashes: "/production/" becomes "production".
    const std::string tier = request.path.substr(1, request.path.size() - 2);
    // The outer map stays open for what add() appends, and the return closes it.
    std::string all = R"({"gameData": {"countryCode": "de", "storeURL": "https://store.kivo-world.example/)" + tier + R"("})";
    const auto add = [&](const char* parameter, const char* key, const std::string& data) {
        // A module's data is sent only if its version is asked for. The "&" in front lets the
        // first parameter match too, and keeps a longer name with the same ending from matching.
        if (("&" + request.query).find(std::string("&") + parameter + "-api-version=") != std::string::npos) all += std::string(", \"") + key + "\": " + data;
    };
    const char* title = request.query.find("language=german") == std::string::npos ? "Eight new games!" : "Acht neue Spiele!";
    const std::vector<std::string> icons = Icons();
    std::string list, apps, news;
    for (const std::string& icon : icons) {
        list += (list.empty() ? "\"" : ", \"") + icon + "\"";
        // The length of the list so far serves as a number: it starts with app0 and grows with
        // each entry, so no id comes twice.
        apps += (apps.empty() ? "" : ", ") + (R"({"appBundleId": "app)" + std::to_string(apps.size()) + R"(", "appStoreUrl": "https://store.kivo.example/app", "iconDownloadUrl": ")") + icon + "\"}";
    }
    // News needs two pictures, the first as its icon and the second for the prompt; with fewer it
    // is left out.
    if (icons.size() > 1)
        news = R"(, "newsPageData": {"enabled": true, "newsPageURL": ")" + Address() + R"(/terms", "iconImageURL": ")" + icons[0] + R"(", "promptData": {"iconImageURL": ")" + icons[1] + "\"}}";
    add("mycenter", "myCenterData", std::string(R"({"title": ")") + title + R"(", "icons": [)" + list + "]" + news + "}");
    add("crosspromotion3", "crosspromotion3Data", R"({"panelConfigData": {"numberOfIconsToShow": 3, "randomizeIcons": true}, "iconDatas": [)" + apps + "]}");
    add("account", "accountData", accountData);
    add("updater", "updaterData", R"({"version": "1.0.0", "core": {"title": "Kivo World 1.1", "message": "There is a new version. Do you want to see it?", "buttonOkay": "Yes",
        "buttonCancel": "Later", "hasTwoButtons": true, "appStoreUrl": "https://store.kivo-world.example/app"}})");
    add("wechat", "wechatData", "{}");
    add("referral", "referralData", "{}");
    return {all + "}", 200, "application/json", {}};
}
