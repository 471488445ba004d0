/*
 * Puts the questions on the screen and acts on what comes back: agreement is stored, refusal quits
 * the app and a tapped link opens its page. The listeners are added before LoadUI starts the
 * questions. Consent is stored before OnAgreePrivacyPolicy is raised, so CanAccessGame is already
 * true for those who hear it.
 */
#include "KivPrivacyPolicyPopupManager.h"
#include "KivPrivacyPolicyPopupUI.h"
#include "engine/device/Device.h"
#include "framework/core/configuration/KivBaseModuleKeys.h"
#include "framework/core/languages/KivBaseLanguageManager.h"
#include "framework/core/log/KivLogger.h"

void KivPrivacyPolicyPopupManager::ShowPopup(const Ref<SceneObject>& customBackground) {
    // OnAgreePrivacyPolicy is not raised on this way out, so callers should ask CanAccessGame
    // first and not just wait for the event.
    if (CanAccessGame() || _popupUI) return KivLogger::Log("<color=#1E90FF>KivPrivacyPolicyPopupManager</color>", "Privacy Policy Popup can't show!");
    KivBaseLanguageManager::Instance().LoadModuleLanguage(Kiv::Base::KivBaseModuleKeys::KivBase, [=, this] {           // nothing has been launched yet
        _popupUI = World::Get().Template("KivPrivacyPolicyPopupUI").Instantiate(&World::Get().Root());
        const auto questions = _popupUI->Get<KivPrivacyPolicyPopupUI>();
        questions->OnAgreePrivacyPolicy.Add(this, &KivPrivacyPolicyPopupManager::Agree);
        questions->OnDisagreePrivacyPolicy.Add(this, &KivPrivacyPolicyPopupManager::Quit);
        questions->OnHrefTextTapped.Add(this, &KivPrivacyPolicyPopupManager::OpenLink);
        questions->LoadUI(customBackground);
    });
}

void KivPrivacyPolicyPopupManager::Agree() {
    KivPrivacyPolicyPopupDataManager::CacheHasAgreedPrivacyPolicyData();
    _popupUI->Destroy();
    OnAgreePrivacyPolicy();
}

void KivPrivacyPolicyPopupManager::Quit() { The<Device>().Quit(); }

void KivPrivacyPolicyPopupManager::OpenLink(const std::string& link) {
    using Data = KivPrivacyPolicyPopupDataManager;
    // The names are compared with their quotation marks; any other link does nothing.
    if (link == Data::TermsHrefText) The<Device>().OpenAddress(Data::TermsLinkURL);
    else if (link == Data::PrivacyHrefText) The<Device>().OpenAddress(Data::PrivacyLinkURL);
}
