#include "KivPrivacyPolicyPopupManager.h"
#include "engine/data/Describe.h"
#include "engine/device/Device.h"
#include "engine/device/Settings.h"
#include "engine/motion/Tween.h"
#include "framework/core/base/KivBaseRuntimePlatformHelper.h"
#include "framework/core/events/KivFrameworkEvents.h"
#include "framework/core/log/KivLogger.h"

using namespace Kiv::Base::EventAggregator;

COMPONENT(KivPrivacyPolicyPopupUI);

static constexpr char POPUP[] = "KivPrivacyPolicyPopupUI";
static constexpr double _delayToShowPopupTime = 0.3;

static bool IsStored(const char* key) { return The<Settings>().Number(key) == 1; }
static void Store(const char* key) {
    The<Settings>().Set(key, 1);
    The<Settings>().Write();
}

bool KivPrivacyPolicyPopupManager::CanAccessGame() {
    using namespace Kiv::Base::Runtime;
    const auto platform = KivBaseRuntimePlatformHelper::GetTargetPlatform();
    const bool mustAsk = dynamic_cast<Platforms::Huawei*>(platform.get()) || dynamic_cast<Platforms::Oppo*>(platform.get());
    return !mustAsk || IsStored(HasAgreedPrivacyPolicyKey);
}

void KivPrivacyPolicyPopupManager::ShowPopup() {
    if (CanAccessGame() || _popupUI) return KivLogger::Log("KivPrivacyPolicyPopupManager", "Privacy Policy Popup can't show!");
    KivBaseEventAggregator::GetEvent<OnAllDataReceivedEvent>().Subscribe(this, &KivPrivacyPolicyPopupManager::SendPrivacyPolicyPopupEvents);
    _popupUI = World::Get().Template(POPUP).Instantiate(&World::Get().Root());
    _popupUI->Get<KivPrivacyPolicyPopupUI>()->OnAgreePrivacyPolicy.Add(this, &KivPrivacyPolicyPopupManager::Agreed);
}

void KivPrivacyPolicyPopupManager::Agreed() {
    Store(HasAgreedPrivacyPolicyKey);
    _popupUI->SetActive(false);                             // it is still asked how the parent answered
    OnAgreePrivacyPolicy();
}

void KivPrivacyPolicyPopupManager::SendPrivacyPolicyPopupEvents() {
    if (!IsStored(HasAgreedPrivacyPolicyKey) || IsStored(HasTrackedPrivacyPolicyEventsKey)) return;
    Store(HasTrackedPrivacyPolicyEventsKey);
    const auto popup = _popupUI->Get<KivPrivacyPolicyPopupUI>();
    for (const auto& [event, hasAgreed] : {std::pair("ChinaPrivacyPolicyPopup_1", popup->PrivacyPolicyPopup_1_Agree), std::pair("ChinaPrivacyPolicyPopup_2", popup->PrivacyPolicyPopup_2_Agree)})
        KivBaseEventAggregator::GetEvent<OnAnalyticsReported>().Publish(event, {{"ChinaPrivacyPolicyPopup_Agree", hasAgreed ? "true" : "false"}});
}

void KivPrivacyPolicyPopupUI::Agree() {
    (_firstStepPanel->IsActiveItself() ? PrivacyPolicyPopup_1_Agree : PrivacyPolicyPopup_2_Agree) = true;
    OnAgreePrivacyPolicy();
}

void KivPrivacyPolicyPopupUI::Cancel() {
    if (!_firstStepPanel->IsActiveItself()) return The<Device>().Quit();
    _firstStepPanel->SetActive(false);
    After(_delayToShowPopupTime, Ref<Component>(*this), [this] { _secondStepPanel->SetActive(true); }, Clock::Real);
}

void KivPrivacyPolicyPopupUI::OpenLink(const std::string& link) {
    if (link == "\"tos\"") The<Device>().OpenAddress(KivPrivacyPolicyPopupManager::TermsLinkURL);
    else if (link == "\"privacy\"") The<Device>().OpenAddress(KivPrivacyPolicyPopupManager::PrivacyLinkURL);
}
