/*
 * Keeps the sign-in token as the whole content of one file in the Files folder, where a missing
 * file reads as no token and saving an empty one deletes it.
 */
#include "KivAccountCredentials.h"
#include "engine/core/World.h"
#include "engine/device/Files.h"
#include "framework/account/KivAccountLogger.h"

class CredentialsFile : public IKivAccountCredentials {
public:
    std::string Load() const override { return Files::Read(_file).value_or(""); }
    void Save(const std::string& token) override {
        // A failure is only logged, so the caller never learns of it from here.
        if (token.empty() ? !Files::Delete(_file) : !Files::Write(_file, token)) KivAccountLogger::LogError("KivAccountCredentials", "The sign-in can't be kept");
    }

private:
    const Files::Path _file = The<Files>().Folder() / "KivAccount.token";
};

KivAccountCredentials::KivAccountCredentials() : store(std::make_unique<CredentialsFile>()) {}
