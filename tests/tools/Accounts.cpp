/*
 * Answers the requests about parents' accounts that a Backend receives. The constructor registers
 * one handler, Answer, for a list of paths; it checks the signature, flattens the body into a map
 * of texts and goes through the paths, first those open to anybody, then those that need the token
 * of a user. Users, the last code and a forced answer are shared with the threads of the server
 * and guarded by one lock. The handlers point to this object, so it has to live as long as the
 * Backend may be asked.
 */
#include "Accounts.h"
#include "engine/data/Hash.h"
#include "engine/data/Value.h"
#include "engine/data/Writer.h"
#include <algorithm>

// A path has to be both here and in Answer. Without an entry here the Backend says 404; without a
// branch there a request of a signed-in user runs on to the last one, which deletes the account.
static constexpr const char* PATHS[] = {"/code/send", "/account/login", "/account/mobile-login-register-bind", "/account/exist", "/account/register", "/gaccount/forget-pass",
                                        "/s/kid/upsert", "/account/refresh", "/account/reset-email", "/account/delete", "/s/account/delete", "/account/reset-pass-url",
                                        "/account/bind", "/account/unbind", "/alert/send", "/s/kivf/post", "/s/kivf/get"};

Accounts::Accounts(Backend& backend, Post post, LoginType type) : _backend(backend), _post(std::move(post)) {
    for (const char* path : PATHS) backend.Serve(path, [this](const Backend::Request& request) { return Answer(request); });
    backend.ServeFile("/terms", "Kivo and Mibu ask you to be kind to each other.", "text/plain");
    // Written without a lock, so the accounts have to be set up before the game asks for its data.
    backend.accountData = Data(type);
}

std::string Accounts::Settings() const {
    // The quotes are part of the value. All three tiers get the bare address, since the paths of
    // accounts don't differ by tier.
    const std::string there = "\"" + _backend.Address() + "\"";
    return R"({"DataUrlBaseProduction": )" + there + R"(, "DataUrlBasePreview": )" + there + R"(, "DataUrlBaseStaging": )" + there + "}";
}

std::string Accounts::Data(LoginType type) const {
    return R"({"loginType": )" + std::to_string(type) + R"(, "urlAccountVideo": "https://kivo.example/film", "urlPrivacyPolicy": "https://kivo.example/privacy", "urlTermsOfService": ")" +
           _backend.Address() + R"(/terms", "profileLimit": 3})";
}

void Accounts::AnswerNext(int code) {
    const std::lock_guard guard(_lock);
    _next = code;
}

std::string Accounts::LastCode() const {
    const std::lock_guard guard(_lock);
    return _code;
}

// An empty key finds nobody; otherwise it would match whoever has no phone or no email. The caller
// holds the lock. The pointer stays valid when users are added, as each has its own allocation,
// until that user is erased.
Accounts::User* Accounts::Find(const std::string& key) {
    const auto found = std::ranges::find_if(_users, [&](const auto& user) { return !key.empty() && (user->email == key || user->phone == key || user->token == key); });
    return found == _users.end() ? nullptr : found->get();
}

// Without a user the answer is just the code. A fresh one also carries the token in a header and
// therefore needs a user.
Backend::Reply Accounts::Reply(int code, const User* user, bool isFresh) const {
    Writer out;
    out.OpenMap();
    out.Key("code");
    out.Whole(code);
    if (user) {
        const auto text = [&](const char* key, const std::string& value) { out.Key(key); out.Text(value); };
        out.Key("data");
        out.OpenMap();
        text("id", user->id);
        // Whoever registered by phone has no email, so the phone stands in as the name for logging
        // in.
        text("userLoginIdentifier", user->email.empty() ? user->phone : user->email);
        text("email", user->email);
        text("phoneNumber", user->phone);
        out.Key("boundPlatformDatas");
        out.OpenList();
        if (!user->binding.empty()) {
            out.OpenMap();
            text("platformName", "Huawei");
            out.CloseMap();
        }
        out.CloseList();
        out.Key("kidProfileDatas");
        out.OpenList();
        for (const Kid& kid : user->kids) {
            out.OpenMap();
            out.Key("id");
            out.Whole(kid.id);
            text("name", kid.name);
            text("birthday", kid.birthday);
            text("gender", kid.gender);
            out.CloseMap();
        }
        out.CloseList();
        out.CloseMap();
    }
    out.CloseMap();
    Backend::Reply reply{out.Written(), 200, "application/json", {}};
    if (isFresh) reply.headers["Authorization"] = user->token;
    return reply;
}

// One or two characters are an age and must be digits: "5" becomes "2021-01-01". Longer texts and
// the empty one are kept as they are.
static std::string Birthday(const std::string& text) {
    const bool isAge = text.size() < 3 && !text.empty();
    return isAge ? std::to_string(2026 - std::stoi(text)) + "-01-01" : text;
}

Backend::Reply Accounts::Answer(const Backend::Request& request) {
    // Held to the end, also while _post is called. The mutex isn't recursive, so _post must not
    // call LastCode() or AnswerNext(), and the helpers below take no lock themselves.
    const std::lock_guard guard(_lock);
    const auto header = [&](const char* name) { const auto found = request.headers.find(name); return found == request.headers.end() ? "" : found->second; };
    // The signature covers path and body. It is checked first, so a request with a wrong one
    // changes nothing and doesn't use up the code of AnswerNext().
    if (header("x-api-key") != Md5(request.path + request.body)) return {"", 403, "", {}};
    if (const auto next = std::exchange(_next, std::nullopt)) return Reply(*next);
    std::map<std::string, std::string> body;
    ReadText(request.body, "a request", [&](const Value& all) {
        // Numbers are kept as they are written, 12 as "12", so the branches deal with texts alone.
        // A field that wasn't sent reads as an empty text.
        all.Each([&](const std::string& key, const Value& value) { body[key] = value.IsText() ? value.Text() : value.Written(); });
    });
    // Parents and kids draw from one counter: the first user becomes parent1 with kid 2, the next
    // parent3 with kid 4. A new account starts with one kid without a name.
    const auto make = [&] {
        _users.push_back(std::make_unique<User>());
        User& user = *_users.back();
        user.id = "parent" + std::to_string(++_ids);
        user.token = "secret-token-" + std::to_string(_ids);
        user.kids = {{++_ids, "", "", "N"}};
        return &user;
    };
    const std::string& path = request.path;
    User* const known = Find(body.contains("key") ? body["key"] : body["email"]);
    if (path == "/code/send") {
        if (body["key"].size() < 6) return Reply(1045);
        // Always four digits, from 1000 to 9999. The previous code goes into the hash, so asking
        // again for the same key usually gives another one.
        _code = std::to_string(1000 + std::hash<std::string>()(body["key"] + _code) % 9000);
        if (_post) _post("to " + body["key"] + ": your code is " + _code);
        return Reply(0);
    }
    if (path == "/alert/send") return Reply(0);
    if (path == "/account/exist") return Reply(known ? 1014 : 0);
    // The address is checked before the password, and a success hands out the token for later
    // requests.
    if (path == "/account/login") return !known ? Reply(1041) : known->password != body["password"] ? Reply(1010) : Reply(0, known, true);
    if (path == "/gaccount/forget-pass") {
        if (known && _post) _post("to " + body["email"] + ": choose a new password at " + _backend.Address() + "/password");
        return Reply(known ? 0 : 1041);
    }
    if (path == "/account/register") {
        if (known) return Reply(1014);
        if (body["key"].find('@') == std::string::npos) return Reply(1045);
        if (body["password"].size() < 8 || body["password"].size() > 20) return Reply(1017);
        User* const user = make();
        user->email = body["key"];
        user->password = body["password"];
        if (_post) _post("to " + user->email + ": welcome! Please confirm your address.");
        return Reply(0, user, true);
    }
    if (path == "/account/mobile-login-register-bind") {
        // Users without a binding are skipped, or a request without bindingData would match them.
        const auto bound = std::ranges::find_if(_users, [&](const auto& user) { return !user->binding.empty() && user->binding == body["bindingData"]; });
        // Without a phone number this is a login by binding alone, which never makes a new user.
        if (body["key"].empty()) return bound == _users.end() ? Reply(4029) : Reply(0, bound->get(), true);
        if (body["code"] != _code) return Reply(1012);
        User* const user = known ? known : make();
        user->phone = body["key"];
        if (!body["bindingData"].empty()) user->binding = body["bindingData"];
        // 3000 tells that the account was made just now, 0 that the phone was known.
        return Reply(known ? 0 : 3000, user, true);
    }
    // From here on somebody is signed in.
    User* const user = Find(header("Authorization"));
    if (!user) return Reply(4024);
    if (path == "/account/refresh") return Reply(0, user);
    if (path == "/s/kid/upsert") {
        // An id that this user doesn't have, such as 0, adds a kid. It gets the next number of the
        // counter, not the id that was sent. The iterator is taken from insert, because the old
        // one may be invalid afterwards.
        const long id = std::stol(body["id"]);
        auto kid = std::ranges::find(user->kids, id, &Kid::id);
        if (kid == user->kids.end()) kid = user->kids.insert(kid, {++_ids, "", "", "N"});
        *kid = {kid->id, body["name"], Birthday(body["birthday"]), body["gender"]};
        return Reply(0, user);
    }
    if (path == "/account/bind" || path == "/account/unbind") {
        // The user's own binding counts too: binding the same again gives 4033.
        const bool isTaken = path == "/account/bind" && std::ranges::any_of(_users, [&](const auto& one) { return one->binding == body["bindingData"]; });
        if (isTaken) return Reply(4033);
        user->binding = path == "/account/bind" ? body["bindingData"] : "";
        return Reply(0, user);
    }
    if (path == "/s/kivf/post" || path == "/s/kivf/get") {
        // The entry is made on first use, so a kid without a saved game gets an empty text.
        std::string& kept = user->games[body["childID"]];
        if (path == "/s/kivf/post") kept = body["gameData"];
        Writer out;
        out.OpenMap();
        out.Key("code");
        out.Whole(0);
        out.Key("data");
        out.OpenMap();
        out.Key("gameData");
        out.Text(kept);
        out.CloseMap();
        out.CloseMap();
        return {out.Written(), 200, "application/json", {}};
    }
    if (path == "/account/reset-pass-url") return {R"({"code": 0, "data": {"url": "https://kivo.example/password"}})", 200, "application/json", {}};
    if (path == "/account/reset-email") {
        if (user->password != body["password"]) return Reply(1010);
        if (Find(body["newEmail"])) return Reply(1014);
        user->email = body["newEmail"];
        return Reply(0);
    }
    // Two ways to delete remain: /account/delete wants the password, /s/account/delete the last
    // code.
    if (path == "/account/delete" ? user->password != body["password"] : body["code"] != _code) return Reply(path == "/account/delete" ? 1010 : 1012);
    std::erase_if(_users, [&](const auto& one) { return one.get() == user; });
    return Reply(0);
}
