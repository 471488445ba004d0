#pragma once
#include "engine/core/Event.h"
#include "framework/core/web/KivWebRequest.h"

/// Asks a service's server to delete what it knows, and tells whether that was promised. Hosts and keys come from whoever needs it.
class OptOutHandler : public Tracked {
public:
    bool IsRequestPending() const { return bool(_optOutRequest); }
    void OptOut(std::function<void(bool)> optOutCompleteCallback);
    /// Whoever waits for a promise hears no more of it.
    void TryCleanOptOutHandler();
    virtual std::string PrepareOptOutRequestPostData() const = 0;

protected:
    OptOutHandler(std::string host, std::string token) : _host(std::move(host)), _token(std::move(token)) {}
    /// What is missing, for the log; null if nothing is.
    virtual const char* Lack() const = 0;
    virtual std::string Path() const = 0;
    virtual std::pair<std::string, std::string> Header() const = 0;

    std::string _host, _token;                      ///< "https://api.example", and what stands behind the path

private:
    void OptOutRequestOnRequestDone();

    std::function<void(bool)> _optOutCompleteCallback;
    std::unique_ptr<Kiv::WebRequest::KivWebRequest> _optOutRequest;
};

class MixpanelOptOutHandler : public OptOutHandler {
public:
    static constexpr char OptOutURL[] = "/api/app/data-deletions/v2.0/?token=";

    MixpanelOptOutHandler(std::string host, std::string projectToken, std::string oAuthToken, std::string distinctID)
        : OptOutHandler(std::move(host), std::move(projectToken)), _oAuthToken(std::move(oAuthToken)), _distinctID(std::move(distinctID)) {}
    std::string PrepareOptOutRequestPostData() const override;

private:
    const char* Lack() const override;
    std::string Path() const override { return OptOutURL; }
    std::pair<std::string, std::string> Header() const override { return {"Authorization", "Bearer " + _oAuthToken}; }

    std::string _oAuthToken, _distinctID;
};

class AppsFlyerOptOutHandler : public OptOutHandler {
public:
    static constexpr char OptOutURL[] = "/gdpr/opengdpr_requests?api_token=", OptOutDebugURL[] = "/gdpr/stub?api_token=";

    AppsFlyerOptOutHandler(std::string host, std::string appID, std::string apiToken) : OptOutHandler(std::move(host), std::move(apiToken)), _appID(std::move(appID)) {}
    std::string PrepareOptOutRequestPostData() const override;

private:
    const char* Lack() const override;
    /// In the test mode a page that only answers.
    std::string Path() const override;
    std::pair<std::string, std::string> Header() const override { return {"Accept", "application/json"}; }

    std::string _appID;
};
