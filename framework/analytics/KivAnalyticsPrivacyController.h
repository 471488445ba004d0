#pragma once
#include "IOptOutable.h"
#include "KivAnalyticsPrivacyOverlay.h"
#include "framework/core/modules/IServiceImplementer.h"

/// Lets parents leave the analytics, where the remote settings offer it: a button in the parents' centre, a page, and the answers of all
/// services. What came of it is remembered, wherever the page is by then.
class KivAnalyticsPrivacyController : public Kiv::Base::IServiceImplementer, public Tracked {
public:
    static constexpr char RSOptOutEnabledKey[] = "AnalyticsOptOutEnabled";

    /// Those that parents have not left already.
    void Initialize(std::vector<Ref<IOptOutable>> services);
    bool IsAnalyticsEnabled() const { return _analyticsEnabled; }
    /// Each time the module is loaded.
    void Load();
    void DoOnBackendDataReceived();
    bool IsOnScreen() const { return _privacyOverlay && _privacyOverlay->Object().IsActiveItself(); }
    /// False if there is no page.
    bool Hide();

    std::string ServiceName() const override { return "KivAnalyticsPrivacy"; }
    int ServiceOrder() const override { return 60; }

private:
    void HandleRemoteSettingsReceived();
    void HandleOnAllServicesDisabled();
    void Open();
    void Close();
    void OptOut();
    void HandleOnOptOutSucceed(IOptOutable& service);
    void HandleOnOptOutFailed(IOptOutable& service);
    void CountAnswer();
    void Finish();
    void OpenPrivacyPolicy();

    Ref<KivAnalyticsPrivacyOverlay> _privacyOverlay;
    std::vector<Ref<IOptOutable>> _sdksToOptOut, _optedOutSDKs;         // the latter in the present attempt
    std::size_t _optedOutSDKsResponseCount = 0;
    bool _analyticsEnabled = false, _optOutFailed = false, _isTryingToOptOut = false, _backendDataReceived = false, _canLoadPrivacyController = false,
         _loadPending = false;
};
