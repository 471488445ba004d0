#pragma once
#include <memory>
#include <string>

/// Keeps the token that stands for a signed-in parent, apart from everything else that is stored.
class IKivAccountCredentials {
public:
    virtual ~IKivAccountCredentials() = default;
    /// Empty if there is none.
    virtual std::string Load() const = 0;
    /// An empty one is forgotten.
    virtual void Save(const std::string& token) = 0;
};

/// In a file that only its owner can read. A system with a key ring sets one of its own before the account begins.
struct KivAccountCredentials {
    KivAccountCredentials();
    std::unique_ptr<IKivAccountCredentials> store;
};
