#pragma once
#include "AboutUsOverlay.h"
#include "framework/core/modules/IServiceImplementer.h"

/// The parents' centre's page about the makers.
class KivMyCenterAboutUsSubService : public Kiv::Base::IServiceImplementer, public Tracked {
public:
    /// Each time the centre is loaded.
    void Initialize();
    void ApplyBackendData(const KivMyCenterAboutData& data);
    bool IsShowing() const { return _aboutUsOverlay && _aboutUsOverlay->Object().IsActiveItself(); }
    std::string ServiceName() const override { return "AboutUs"; }
    int ServiceOrder() const override { return 10; }

private:
    void HandleOnAboutButtonPressed();
    void Closed();
    void Unload();
    void OpenBrandIntroduction();
    void WriteReview();
    void OpenPrivacyPolicy();
    void OpenNewsletter();

    KivMyCenterAboutData _aboutData;
    bool _backendDataReceived = false;
    Ref<AboutUsOverlay> _aboutUsOverlay;
};

struct AboutUsAppReviewHelper {
    static constexpr char AboutAppReviewHelperHostClassName[] = "com.kivo.kivmycenter.AboutAppReviewHelper";

    /// Where parents write about the app: in the store's app if its package is named, else in the browser. False where that can't be.
    static bool TryOpenAppPageInStore(const std::string& reviewURL, const std::string& packageName);
};
