/*
 * Carries an opt-out from the parents' button to a stored result. The page is built once both the
 * backend's data and the remote switch have arrived; a Load() that came before the data is
 * repeated when the switch is read. An attempt asks each remaining service, counts the answers and
 * finishes with the last one, dropping the services that agreed so that a retry asks just the
 * others. Attempts can also run without a page, so the page is checked before each use in them.
 * Initialize() has to come first, because an empty list of services turns the other entry points
 * into early returns.
 */
#include "KivAnalyticsPrivacyController.h"
#include "KivAnalyticsStoredKeys.h"
#include "engine/device/Settings.h"
#include "framework/core/events/KivFrameworkEvents.h"
#include "framework/core/languages/KivBaseLanguageManager.h"
#include "framework/core/configuration/KivBaseModuleKeys.h"
#include "framework/services/RemoteSettings.h"
#include "framework/services/popup/KivGenericPopupManager.h"
#include "framework/services/privacy/PrivacyPolicy.h"

using namespace Kiv::Base;
using namespace Kiv::Base::EventAggregator;

static constexpr char CONTROLLER[] = "KivAnalyticsPrivacyController", OVERLAY[] = "KivAnalyticsPrivacyOverlay", BUTTON_CONTENT[] = "KivAnalyticsPrivacyButtonContent";

void KivAnalyticsPrivacyController::Initialize(std::vector<Ref<IOptOutable>> services) {
    _sdksToOptOut = std::move(services);
    // Without services nothing is subscribed and IsAnalyticsEnabled() stays false, whatever is
    // stored.
    if (_sdksToOptOut.empty()) return KivAnalyticsLogger::Log(CONTROLLER, "No opt outable Analytics sdks enabled, won't enable Privacy button in My Center.");
    _analyticsEnabled = !KivAnalyticsStoredKeys::HasOptedOut();
    On<OnAllServicesDisabled>().Subscribe(this, &KivAnalyticsPrivacyController::HandleOnAllServicesDisabled);
}

void KivAnalyticsPrivacyController::Load() {
    if (_sdksToOptOut.empty()) return;
    // A call before the backend's data is remembered here and repeated by
    // HandleRemoteSettingsReceived().
    _loadPending = !_backendDataReceived;
    if (!_canLoadPrivacyController || !_backendDataReceived || _privacyOverlay) return;
    World& world = World::Get();
    // The copy starts inactive, so building the page shows nothing until Open().
    _privacyOverlay = world.Template(OVERLAY).Instantiate(&world.Root(), [](SceneObject& copy) { copy.SetActive(false); })->Get<KivAnalyticsPrivacyOverlay>();
    _privacyOverlay->OnOptOutButtonPressed.Add(this, &KivAnalyticsPrivacyController::OptOut);
    _privacyOverlay->OnCloseButtonPressed.Add(this, &KivAnalyticsPrivacyController::Close);
    _privacyOverlay->OnPrivacyPolicyTextClicked.Add(this, &KivAnalyticsPrivacyController::OpenPrivacyPolicy);
    // The button is offered last, because Open() uses the page without checking that it exists.
    On<OnSecondaryServiceInitialized>().Publish(ServiceName(), ServiceOrder(), world.Template(BUTTON_CONTENT).Instantiate(&world.Root()),
                                                Handler<>(this, &KivAnalyticsPrivacyController::Open));
}

void KivAnalyticsPrivacyController::DoOnBackendDataReceived() {
    _backendDataReceived = true;
    if (_sdksToOptOut.empty()) return;
    auto& remote = The<RemoteSettings>();
    // A text under this key means that the remote settings are already here, so the switch is read
    // at once; otherwise reading waits for the fetch.
    if (!remote.Text(RSOptOutEnabledKey).empty()) HandleRemoteSettingsReceived();
    else remote.fetched.Add(this, &KivAnalyticsPrivacyController::HandleRemoteSettingsReceived);
    // Services that left in an earlier run would have nothing to confirm, and each one kept here
    // raises the number of answers that CountAnswer() waits for.
    std::erase_if(_sdksToOptOut, [](const auto& service) { return service->IsOptedOut(); });
    for (const auto& service : _sdksToOptOut) {
        service->OnOptOutSucceed.Remove(this, &KivAnalyticsPrivacyController::HandleOnOptOutSucceed);         // data may come again
        service->OnOptOutFailed.Remove(this, &KivAnalyticsPrivacyController::HandleOnOptOutFailed);
        service->OnOptOutSucceed.Add(this, &KivAnalyticsPrivacyController::HandleOnOptOutSucceed);
        service->OnOptOutFailed.Add(this, &KivAnalyticsPrivacyController::HandleOnOptOutFailed);
    }
    if (_analyticsEnabled || _sdksToOptOut.empty()) return;
    _isTryingToOptOut = true;                       // parents left in an earlier run, but not every service has confirmed it
    OptOut();
}

void KivAnalyticsPrivacyController::HandleRemoteSettingsReceived() {
    The<RemoteSettings>().fetched.Remove(this, &KivAnalyticsPrivacyController::HandleRemoteSettingsReceived);
    _canLoadPrivacyController = The<RemoteSettings>().IsOn(RSOptOutEnabledKey);
    KivAnalyticsLogger::Log(CONTROLLER, std::string("Got Remote Settings. Opt Out Enabled = ") + (_canLoadPrivacyController ? "True" : "False"));
    // When data comes again the switch may have gone off after the page was built. The page is
    // then destroyed and its button withdrawn under the name it was offered with.
    if (!_canLoadPrivacyController && _privacyOverlay) {
        HandleOnAllServicesDisabled();
        On<OnAllServicesDisabled>().Unsubscribe(this, &KivAnalyticsPrivacyController::HandleOnAllServicesDisabled);
        On<OnServiceRemovalRequested>().Publish(ServiceName());
    } else if (_loadPending) Load();
}

// Forgetting the pending load keeps late remote settings from building a page for services that
// are gone. Clearing the reference lets a later Load() build a new one.
void KivAnalyticsPrivacyController::HandleOnAllServicesDisabled() {
    _loadPending = false;
    if (_privacyOverlay) _privacyOverlay->Object().Destroy();
    _privacyOverlay = nullptr;
}

// The page

void KivAnalyticsPrivacyController::Open() {
    _privacyOverlay->Object().SetActive(true);          // first, so that the game behind it stays still when the centre gives way
    On<OnServiceOpened>().Publish(ServiceName());
    // Three cases: parents who have left see the success screen, those who have not see the offer,
    // and while an attempt from an earlier run is repeated the offer lies under the processing
    // overlay.
    if (!_isTryingToOptOut && !_analyticsEnabled) return _privacyOverlay->ShowOptOutSuccessfulScreen();
    _privacyOverlay->ShowOptOutScreen();
    // Has to follow ShowOptOutScreen(), which switches the processing overlay off.
    if (_isTryingToOptOut) _privacyOverlay->ShowOptOutProcessingScreen();
}

void KivAnalyticsPrivacyController::Close() {
    Hide();
    On<OnServiceClosed>().Publish(ServiceName());
}

// Tells whether there is a page, not whether it was visible. Unlike Close(), it announces nothing.
bool KivAnalyticsPrivacyController::Hide() {
    if (_privacyOverlay) _privacyOverlay->Object().SetActive(false);
    return bool(_privacyOverlay);
}

void KivAnalyticsPrivacyController::OpenPrivacyPolicy() { On<OnWebViewRequested>().Publish(PrivacyPolicyURL); }

// Leaving

void KivAnalyticsPrivacyController::OptOut() {
    // The counters are reset before any service is asked, since a service may answer from within
    // its OptOut() call.
    _optedOutSDKsResponseCount = 0;
    _optedOutSDKs.clear();
    _optOutFailed = false;
    if (_privacyOverlay) _privacyOverlay->ShowOptOutProcessingScreen();
    // With nobody to ask no answer would ever come, so the attempt ends at once as a success.
    if (_sdksToOptOut.empty()) return Finish();
    // Walks over a copy, because the last answer may arrive inside this loop and CountAnswer()
    // then erases from _sdksToOptOut.
    for (const auto& service : std::vector(_sdksToOptOut)) service->OptOut();
}

void KivAnalyticsPrivacyController::HandleOnOptOutSucceed(IOptOutable& service) {
    // A service that has agreed is heard no more. One that failed keeps its handlers, as the next
    // attempt asks it again.
    service.OnOptOutSucceed.Remove(this, &KivAnalyticsPrivacyController::HandleOnOptOutSucceed);
    service.OnOptOutFailed.Remove(this, &KivAnalyticsPrivacyController::HandleOnOptOutFailed);
    _optedOutSDKs.push_back(service);
    CountAnswer();
}

void KivAnalyticsPrivacyController::HandleOnOptOutFailed(IOptOutable&) {
    _optOutFailed = true;
    CountAnswer();
}

void KivAnalyticsPrivacyController::CountAnswer() {
    // The list keeps its size until the last answer, since that size is the target. With three
    // services of which one fails, answers 1 and 2 return here; answer 3 erases the two that
    // agreed, and the next attempt waits for a single answer.
    if (++_optedOutSDKsResponseCount < _sdksToOptOut.size()) return;
    std::erase_if(_sdksToOptOut, [this](const auto& service) { return std::ranges::find(_optedOutSDKs, service) != _optedOutSDKs.end(); });
    Finish();
}

void KivAnalyticsPrivacyController::Finish() {
    _isTryingToOptOut = false;
    // One failure is enough to fail the attempt: nothing is stored and the offer comes back. On
    // success the 0 is written out at once, even if the page has been closed meanwhile.
    if (!_optOutFailed) {
        _analyticsEnabled = false;
        The<Settings>().Set(KivAnalyticsStoredKeys::AnalyticsEnabledKey, 0);
        The<Settings>().Write();
        if (_privacyOverlay) _privacyOverlay->ShowOptOutSuccessfulScreen();
        return;
    }
    if (_privacyOverlay) _privacyOverlay->ShowOptOutScreen();
    // An attempt that fails while the page is hidden or absent stays silent; the popup is for
    // someone who is looking at the page.
    if (!IsOnScreen()) return;
    const auto text = [](const char* id) { return KivBaseLanguageManager::Instance().GetModuleLocalizedText(KivBaseModuleKeys::KivAnalytics, id); };
    KivGenericPopupManager::ShowPopup(KivGenericPopupConfiguration(text("Something went wrong, please try again."), text("OK"), HeaderIcons::None, "", true, false));
}
