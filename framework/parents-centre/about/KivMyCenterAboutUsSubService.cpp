/*
 * Puts the page about the makers into the parents' centre and takes it out again. Initialize
 * builds the overlay, wires its buttons and announces an entry for the secondary row; Unload
 * destroys the overlay once all services are disabled. Backend data may come before or after that,
 * as it is stored and also given to an overlay that exists. Three buttons ask for a web view,
 * while the review button goes to the store or the browser.
 */
#include "KivMyCenterAboutUsSubService.h"
#include "engine/device/Host.h"
#include "framework/core/base/KivBase.h"
#include "framework/parents-centre/KivMyCenterAnalytics.h"
#include "framework/parents-centre/KivMyCenterLogger.h"
#include "framework/services/OpenOutside.h"

using namespace Kiv::Base;
using namespace Kiv::Base::EventAggregator;

void KivMyCenterAboutUsSubService::Initialize() {
    World& world = World::Get();
    // Built anew at each load, because Unload destroys it.
    _aboutUsOverlay = world.Template("AboutUsOverlay").Instantiate(&world.Root())->Get<AboutUsOverlay>();
    _aboutUsOverlay->Initialize();
    _aboutUsOverlay->SetAppIconImage(KivBase::Instance()->RuntimeCoreData().myCenterInformationData.appIconPath);
    // Uses what ApplyBackendData has stored so far; a later answer sets the buttons again.
    _aboutUsOverlay->SetAddresses(_aboutData);
    if (_backendDataReceived) _aboutUsOverlay->SetBackendDataIndicatorStateToReceived();
    _aboutUsOverlay->OnOverlayHidden.Add(this, &KivMyCenterAboutUsSubService::Closed);
    _aboutUsOverlay->brandIntroductionButton->clicked.Add(this, &KivMyCenterAboutUsSubService::OpenBrandIntroduction);
    _aboutUsOverlay->writeReviewButton->clicked.Add(this, &KivMyCenterAboutUsSubService::WriteReview);
    _aboutUsOverlay->privacyPolicyButton->clicked.Add(this, &KivMyCenterAboutUsSubService::OpenPrivacyPolicy);
    _aboutUsOverlay->newsletterButton->clicked.Add(this, &KivMyCenterAboutUsSubService::OpenNewsletter);
    // Unload takes this back, so that the next load doesn't subscribe twice.
    On<OnAllServicesDisabled>().Subscribe(this, &KivMyCenterAboutUsSubService::Unload);
    // Comes last, because the handler it hands out needs the finished overlay.
    On<OnSecondaryServiceInitialized>().Publish(ServiceName(), ServiceOrder(), world.Template("AboutUsButtonContent").Instantiate(&world.Root()),
                                                Handler<>(this, &KivMyCenterAboutUsSubService::HandleOnAboutButtonPressed));
}

void KivMyCenterAboutUsSubService::ApplyBackendData(const KivMyCenterAboutData& data) {
    _aboutData = data;
    _backendDataReceived = true;
    // Before loading or after unloading there is nothing to update; the next Initialize reads the
    // stored data.
    if (!_aboutUsOverlay) return;
    _aboutUsOverlay->SetAddresses(data);
    _aboutUsOverlay->SetBackendDataIndicatorStateToReceived();
}

void KivMyCenterAboutUsSubService::HandleOnAboutButtonPressed() {
    // Shown before the event, so IsShowing is already true for its listeners.
    _aboutUsOverlay->Show();
    On<OnServiceOpened>().Publish(ServiceName());
}

void KivMyCenterAboutUsSubService::Closed() { On<OnServiceClosed>().Publish(ServiceName()); }

void KivMyCenterAboutUsSubService::Unload() {
    On<OnAllServicesDisabled>().Unsubscribe(this, &KivMyCenterAboutUsSubService::Unload);
    if (_aboutUsOverlay) _aboutUsOverlay->Object().Destroy();
    // IsShowing and ApplyBackendData take null to mean that the page isn't loaded.
    _aboutUsOverlay = nullptr;
}

void KivMyCenterAboutUsSubService::OpenBrandIntroduction() {
    AboutUsAnalytics::SendMyCenterAboutKivTapEvent();
    // SetAddresses hides a button whose address is empty, so a tap comes with an address to ask
    // for.
    On<OnWebViewRequested>().Publish(_aboutData.brandIntroductionURL);
}

void KivMyCenterAboutUsSubService::OpenPrivacyPolicy() {
    AboutUsAnalytics::SendMyCenterPrivacyPolicyTapEvent();
    On<OnWebViewRequested>().Publish(_aboutData.privacyURL);
}

void KivMyCenterAboutUsSubService::OpenNewsletter() {
    AboutUsAnalytics::SendMyCenterNewsletterTapEvent();
    On<OnWebViewRequested>().Publish(_aboutData.newsletterURL);
}

void KivMyCenterAboutUsSubService::WriteReview() {
    AboutUsAnalytics::SendMyCenterWriteReviewTapEvent();
    AboutUsAppReviewHelper::TryOpenAppPageInStore(_aboutData.appReviewURL, _aboutData.platformAppStorePackageName);
}

bool AboutUsAppReviewHelper::TryOpenAppPageInStore(const std::string& reviewURL, const std::string& packageName) {
    // The address is needed even where a package is named, since both are handed to the store's
    // class.
    if (reviewURL.empty()) {
        KivMyCenterLogger::LogError("AboutUsAppReviewHelper", "AppReviewURL is null, please check the backend data!");
        return false;
    }
    // With a package the result is the host's own answer; without one the browser is asked and the
    // result is true.
    if (!packageName.empty()) return std::get<bool>(The<Host>().Call(AboutAppReviewHelperHostClassName, "TryOpenAppPageInStore", {reviewURL, packageName}));
    OpenOutside(reviewURL);
    return true;
}

/// This machine has one browser and no store's app.
[[maybe_unused]] static const bool HAS_STORE = Host::StandIn(AboutUsAppReviewHelper::AboutAppReviewHelperHostClassName, [](const auto&, const auto& arguments) -> HostValue {
    // Only the address, the first argument, is used; the package's name is ignored.
    OpenOutside(arguments.at(0).Text());
    return true;
});
