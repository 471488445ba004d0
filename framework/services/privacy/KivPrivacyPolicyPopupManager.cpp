#include "KivPrivacyPolicyPopupManager.h"
#include "engine/console/Console.h"
#include "engine/data/Describe.h"
#include "engine/device/Device.h"
#include "engine/device/Settings.h"
#include "engine/motion/Tween.h"
#include "framework/core/base/KivBaseRuntimePlatformHelper.h"
#include "framework/core/configuration/KivBaseModuleKeys.h"
#include "framework/core/languages/KivBaseLanguageManager.h"
#include "framework/core/log/KivLogger.h"
#include "framework/services/popup/KivGenericPopupManager.h"

COMPONENT(KivPrivacyPolicyPopupUI);

static constexpr char POPUP[] = "KivPrivacyPolicyPopupUI", COMMAND[] = "ClearPrivacyPolicyPopupData";
static constexpr double _delayToShowPopupTime = 0.3;
static constexpr float _animateInDuration = 0.5f, _animateOutDuration = 0.3f;

static void LogConsent(const std::string& message) { KivLogger::Log("<color=#1E90FF>KivPrivacyPolicyPopupManager</color>", message); }

static bool IsStored(const char* key) { return The<Settings>().Number(key) == 1; }
static void Store(const char* key) {
    The<Settings>().Set(key, 1);
    The<Settings>().Write();
}

bool KivPrivacyPolicyPopupManager::CanAccessGame() {
    using namespace Kiv::Base::Runtime;
    const auto platform = KivBaseRuntimePlatformHelper::GetTargetPlatform();
    if (!dynamic_cast<Platforms::Huawei*>(platform.get()) && !dynamic_cast<Platforms::Oppo*>(platform.get())) {
        LogConsent("Current platform " + KivBaseRuntimePlatformHelper::GetTargetPlatformString() + " is not China Marketing Platform!");
        return true;
    }
    if (!The<Console>().Find(COMMAND)) The<Console>().Add({COMMAND, "Removes Privacy Policy Popup data.", &Forget});
    return IsStored(HasAgreedPrivacyPolicyKey);
}

void KivPrivacyPolicyPopupManager::ShowPopup(const Ref<SceneObject>& customBackground) {
    if (CanAccessGame() || _popupUI) return LogConsent("Privacy Policy Popup can't show!");
    KivBaseLanguageManager::Instance().LoadModuleLanguage(Kiv::Base::KivBaseModuleKeys::KivBase, [=, this] {           // nothing has been launched yet
        _popupUI = World::Get().Template(POPUP).Instantiate(&World::Get().Root());
        _popupUI->Get<KivPrivacyPolicyPopupUI>()->LoadUI(customBackground);
        _popupUI->Get<KivPrivacyPolicyPopupUI>()->OnAgreePrivacyPolicy.Add(this, &KivPrivacyPolicyPopupManager::Agreed);
    });
}

void KivPrivacyPolicyPopupManager::Agreed() {
    Store(HasAgreedPrivacyPolicyKey);
    LogConsent("Cache Has Agreed Privacy Policy data!");
    const bool isFirst = _popupUI->Get<KivPrivacyPolicyPopupUI>()->IsFirstStep();
    _answers = {{"ChinaPrivacyPolicyPopup_1", isFirst}, {"ChinaPrivacyPolicyPopup_2", !isFirst}};
    _popupUI->Destroy();
    OnAgreePrivacyPolicy();
}

std::map<std::string, bool> KivPrivacyPolicyPopupManager::TakeAnswers() {
    if (_answers.empty() || IsStored(HasTrackedPrivacyPolicyEventsKey)) return {};
    Store(HasTrackedPrivacyPolicyEventsKey);
    LogConsent("Cache Has Tracked Privacy Policy Events data!");
    return std::exchange(_answers, {});
}

void KivPrivacyPolicyPopupManager::Forget() {
    for (const char* key : {HasAgreedPrivacyPolicyKey, HasTrackedPrivacyPolicyEventsKey}) The<Settings>().Remove(key);
    The<Settings>().Write();
    KivGenericPopupManager::ShowPopup(KivGenericPopupConfiguration("The app will close to reset Privacy Policy Popup.", "OK", HeaderIcons::Kivo_Jolly, "", true, false),
                                      Handler<bool>(&Instance(), &KivPrivacyPolicyPopupManager::QuitIfWanted));
}

void KivPrivacyPolicyPopupManager::QuitIfWanted(bool isOK) {
    if (isOK) The<Device>().Quit();
}

void KivPrivacyPolicyPopupUI::LoadUI(const Ref<SceneObject>& customBackground) {
    if (customBackground) customBackground->Instantiate(&_backgroundContainer->Object());
    To(*_backgroundContainer, _backgroundContainer->alpha, 1, _animateInDuration).Unscaled();
}

void KivPrivacyPolicyPopupUI::AnimateOut() { To(*_backgroundContainer, _backgroundContainer->alpha, 0, _animateOutDuration).Unscaled(); }

void KivPrivacyPolicyPopupUI::Cancel() {
    if (!IsFirstStep()) return The<Device>().Quit();
    _firstStepPanel->SetActive(false);
    After(_delayToShowPopupTime, Ref<Component>(*this), [this] { _secondStepPanel->SetActive(true); }, Clock::Real);
}

void KivPrivacyPolicyPopupUI::OpenLink(const std::string& link) {
    if (link == "\"tos\"") The<Device>().OpenAddress(KivPrivacyPolicyPopupManager::TermsLinkURL);
    else if (link == "\"privacy\"") The<Device>().OpenAddress(KivPrivacyPolicyPopupManager::PrivacyLinkURL);
}
