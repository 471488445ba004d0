#pragma once
#include "Backend.h"
#include <optional>

/// The server of parents' accounts: it keeps them in memory, checks what it is asked like the real one, and tells what it would send by mail or
/// message.
class Accounts {
public:
    enum LoginType { NONE = 0, EMAIL = 1, PHONE = 2 };
    using Post = std::function<void(const std::string& text)>;

    explicit Accounts(Backend& backend, Post post = {}, LoginType type = EMAIL);
    /// The text KivAccountBackend of a build that speaks with this server.
    std::string Settings() const;
    /// What the backend says about accounts.
    std::string Data(LoginType type) const;

    /// The answer with this code is the next one, whatever is asked.
    void AnswerNext(int code);
    /// The last code that went to a phone.
    std::string LastCode() const;

private:
    struct Kid { long id; std::string name, birthday, gender; };
    struct User { std::string id, email, phone, password, token, binding; std::vector<Kid> kids; std::map<std::string, std::string> games; };

    Backend::Reply Answer(const Backend::Request& request);
    Backend::Reply Reply(int code, const User* user = nullptr, bool isFresh = false) const;
    User* Find(const std::string& key);

    mutable std::mutex _lock;
    Backend& _backend;
    const Post _post;
    std::vector<std::unique_ptr<User>> _users;
    std::string _code = "4711";
    std::optional<int> _next;
    int _ids = 0;
};
