#pragma once
#include "KivAccountRecords.h"
#include "framework/services/WebRequests.h"
#include <variant>

namespace KivAccountAPIRequestUtils {
/// Where the server of the present tier is: the text KivAccountBackend. Empty without one.
std::string GetBaseUrl();
std::string MD5Hash(const std::string& text);

/// The keys and values of a body, in the order in which they are sent and signed.
using Body = std::vector<std::pair<std::string, std::variant<std::string, std::int64_t>>>;
/// Without any white space.
std::string DictionaryToJSONString(const Body& body);
/// Signed with the sum of path and body; the token proves who asks.
std::shared_ptr<HttpRequest> MakePost(const std::string& path, const std::string& body, const std::string& token);
}

/// Speaks with the account's server. Neither what is sent nor what comes back is ever logged.
class KivAccountAPIRequest {
public:
    struct Reply {
        int code = KivAccountAPIResponseCodes::NoInternet;
        std::string message;                            ///< the server's own words about it
        std::string url;                                ///< where a parent changes the password
        std::string text;                               ///< all of it
        std::string token;                              ///< a new one, else empty
    };
    using Done = std::function<void(const Reply& reply)>;

    void POSTWebRequest(KivAccountAPICallType callType, const std::string& path, const KivAccountAPIRequestUtils::Body& body, const std::string& token, const Done& done);
    /// Whether the call acts for a signed-in parent, and needs the token.
    static bool NeedsAuthorization(KivAccountAPICallType callType);
    void CancelAll() { _requests.StopAll(); }

private:
    WebRequests _requests;
};

/// Keeps a text of the game's for a child on the server.
class KivAccountGameDataManager {
public:
    using Done = std::function<void(bool hasWorked, const std::string& gameData)>;

    void UploadGameData(const std::string& accountID, std::int64_t childID, const std::string& token, const std::string& gameData, const Done& done) {
        GameDataPostRequest(KivAccountAPICalls::UploadGameData, accountID, childID, token, gameData, done);
    }
    void DownloadGameData(const std::string& accountID, std::int64_t childID, const std::string& token, const std::string& gameData, const Done& done) {
        GameDataPostRequest(KivAccountAPICalls::DownloadGameData, accountID, childID, token, gameData, done);
    }

private:
    void GameDataPostRequest(const std::string& path, const std::string& accountID, std::int64_t childID, const std::string& token, const std::string& gameData, const Done& done);

    WebRequests _requests;
};
