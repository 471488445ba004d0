/*
 * Builds signed JSON posts for the account's server and turns the answers into plain replies. Both
 * classes make their requests with MakePost and send them through their own WebRequests; the first
 * serves the account's calls, the second the game's text for a child. The response structs start
 * with the code NoInternet, so an answer that is missing or can't be read ends as a failure
 * without a path of its own. The caller always hears through done.
 */
#include "KivAccountAPIRequest.h"
#include "engine/data/Blank.h"
#include "engine/data/Hash.h"
#include "engine/data/Json.h"
#include "framework/account/KivAccountLogger.h"
#include "framework/core/base/KivBase.h"
#include "framework/core/data/KivBaseDataFetcherUrlManager.h"

// What every call has in common

namespace KivAccountAPIRequestUtils {

std::string GetBaseUrl() { return Kiv::Base::Core::KivBaseDataFetcherUrlManager::GetBaseAddress("KivAccountBackend"); }
std::string MD5Hash(const std::string& text) { return Md5(text); }

// Keeps the order of the body, which is part of what gets signed.
std::string DictionaryToJSONString(const Body& body) {
    Writer writer;
    writer.OpenMap();
    for (const auto& [key, value] : body) {
        writer.Key(key);
        if (const auto* text = std::get_if<std::string>(&value)) writer.Text(*text);
        else writer.Whole(std::get<std::int64_t>(value));
    }
    writer.CloseMap();
    return writer.Written();
}

std::shared_ptr<HttpRequest> MakePost(const std::string& path, const std::string& body, const std::string& token) {
    const auto request = std::make_shared<HttpRequest>(GetBaseUrl() + path, "POST", body);
    // The key covers the path and the exact bytes of the body, but not the base address: for /a
    // and {"b":1} it is the hash of /a{"b":1}. Changing either after this point would make the key
    // wrong.
    request->headers = {{"Content-Type", "application/json"}, {"x-api-key", MD5Hash(path + body)}};
    // Without a token there is no such header at all, rather than an empty one.
    if (!token.empty()) request->headers["Authorization"] = token;
    return request;
}

}

// The account

struct KivAccountAPIResponseData {
    std::string url;
    BOOST_DESCRIBE_CLASS(KivAccountAPIResponseData, (), (url), (), ())
};

// What FromJson fills from the server's answer. A field that the answer lacks keeps its default.
struct KivAccountAPIResponse {
    int code = KivAccountAPIResponseCodes::NoInternet;
    std::string message;
    KivAccountAPIResponseData data;
    BOOST_DESCRIBE_CLASS(KivAccountAPIResponse, (), (code, message, data), (), ())
};

// Whatever isn't listed here is sent without a token, even when the caller passes one. A new call
// that acts for a signed-in parent has to be added.
bool KivAccountAPIRequest::NeedsAuthorization(KivAccountAPICallType callType) {
    using enum KivAccountAPICallType;
    switch (callType) {
        case UpdateKidProfile: case RefreshUserProfileInformation: case UpdateEmail: case DeleteAccount: case UpdatePassword: case BindToThirdParty: case UnbindFromThirdParty:
        case DeleteAccountMobileNumber: return true;
        default: return false;
    }
}

void KivAccountAPIRequest::POSTWebRequest(KivAccountAPICallType callType, const std::string& path, const KivAccountAPIRequestUtils::Body& body, const std::string& token,
                                          const Done& done) {
    KivAccountLogger::Log("KivAccountAPIRequest", "Request: " + path);
    const std::string json = KivAccountAPIRequestUtils::DictionaryToJSONString(body);
    _requests.Send(KivAccountAPIRequestUtils::MakePost(path, json, NeedsAuthorization(callType) ? token : ""), [done](const HttpRequest* request) {
        Reply reply;
        // No request means no answer: the reply goes out with its defaults, the code NoInternet
        // and empty texts.
        if (!request) return done(reply);
        reply.text = request->Bytes();
        // This is the token from the answer, not the one that was sent. A blank header leaves the
        // reply's token empty, which tells the caller there is no new one.
        if (const std::string token = request->Header("Authorization"); !IsBlank(token)) reply.token = token;
        KivAccountAPIResponse response;
        // An unreadable answer is only logged, without its contents. The reply still goes out with
        // its raw text and whatever was read.
        if (!Faults::Of([&] { FromJson(reply.text, response); }).empty())
            KivAccountLogger::Log("KivAccountAPIRequest", "KivWebRequestOnRequestDone: Error handling request");
        // Codes below NoInternet are raised to it, so callers needn't expect anything lower.
        reply.code = std::max<int>(response.code, KivAccountAPIResponseCodes::NoInternet);
        reply.message = response.message;
        reply.url = response.data.url;
        done(reply);
    });
}

// The game's text

struct KivAccountGameDataResponse {
    KivAccountGameData data;
    int code = KivAccountAPIResponseCodes::NoInternet;
    std::string message;
    BOOST_DESCRIBE_CLASS(KivAccountGameDataResponse, (), (data, code, message), (), ())
};

void KivAccountGameDataManager::GameDataPostRequest(const std::string& path, const std::string& accountID, std::int64_t childID, const std::string& token,
                                                    const std::string& gameData, const Done& done) {
    // A negative id means that no child is chosen. The caller is answered at once, before this
    // method returns.
    if (childID < 0) return done(false, "");
    const std::string body = ToJson(KivAccountGameData{accountID, childID, Kiv::Base::KivBase::Instance()->RuntimeCoreData().buildInformationData.bundleIdentifier, gameData});
    KivAccountLogger::Log("KivAccountGameDataManager", "Request: " + path);
    _requests.Send(KivAccountAPIRequestUtils::MakePost(path, body, token), [done](const HttpRequest* request) {
        KivAccountGameDataResponse response;
        // Faults are dropped here: if no code was read, it stays NoInternet and counts as failed.
        if (request) Faults::Of([&] { FromJson(request->Bytes(), response); });
        // The text is only passed on with success; otherwise the caller gets an empty one.
        done(response.code == KivAccountAPIResponseCodes::Success, response.code == KivAccountAPIResponseCodes::Success ? response.data.gameData : "");
    });
}
