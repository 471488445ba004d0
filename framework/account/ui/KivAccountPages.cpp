#include "KivAccountPages.h"
#include "engine/data/Describe.h"
#include "engine/motion/Tween.h"
#include "framework/account/KivAccountMessages.h"
#include <glib.h>

ASSET(KivAccountCustomWelcomeUIConfig);
COMPONENT(KivAccountUIPanelWelcome);
COMPONENT(KivAccountUIPanelLoginEmail);
COMPONENT(KivAccountUIPanelSignUpEmail);
COMPONENT(KivAccountUIPanelForgotPassword);
COMPONENT(KivAccountUIPanelEmailResetPassword);
COMPONENT(KivAccountUIPanelLandingPage);
COMPONENT(KivAccountUIPanelStarter);
COMPONENT(KivAccountUIPanelConsent);
COMPONENT(KivAccountUIPanelEmailUpdate);
COMPONENT(KivAccountUIPanelEditAccount);
COMPONENT(KivAccountUIPanelDeleteAccount);
COMPONENT(KivAccountUIPanelEnterMobileNumber);
COMPONENT(KivAccountSMSCodeButton);
COMPONENT(KivAccountUIPanelValidateMobileNumberCode);

void KivAccountUIPanelWelcome::ConfigureForLoginType(bool isEmail, bool hasHuawei, bool canSkip) {
    for (const auto& [button, isShown] : {std::pair(btnSignUp, isEmail), std::pair(btnLogin, isEmail), std::pair(btnLoginSignUp, !isEmail), std::pair(btnHuawei, !isEmail && hasHuawei),
                                          std::pair(btnSkip, canSkip)})
        button->Object().SetActive(isShown);
}

void KivAccountUIPanelWelcome::OnStart() {
    static constexpr char NAME[] = "data/KivAccountCustomWelcomeUIConfig.json";
    if (!World::Get().resources.Has(NAME)) return;
    const auto config = World::Get().TryLoad<KivAccountCustomWelcomeUIConfig>(NAME);
    if (!config || !config->isConfigured) return;
    if (config->backgroundPrefab) config->backgroundPrefab->Instantiate(&*Object().Find("Ground"));
    btnSkip->Object().Find("Label")->Get<Text>()->color = config->btnSkipDefaultColor;
}

void KivAccountUIPanelStarter::SetInformationText(const std::string& message) {
    _informationText->Set(message);
    _informationText->color.a = 0;
    To(*_informationText, _informationText->color.a, 1, _informationTextFadeDuration);
}

static std::string Lower(const std::string& text) {
    const std::unique_ptr<char, decltype(&g_free)> small(g_utf8_casefold(text.c_str(), -1), g_free);
    return small.get();
}

void KivAccountUIPanelDeleteAccount::OnUpdate() {
    confirmButton->interactable = passwordInputField->HasTextInputted() &&
                                  Lower(deleteTextInputField->GetText()) == Lower(KivAccountMessages::GetLocalizedMessage(KivAccountMessages::Delete));
}

void KivAccountUIPanelEnterMobileNumber::OnUpdate() {
    btnContinue->interactable = KivAccountValidation::IsMobileNumberInputValid(dialCodeInputField->GetText(), mobileNumberInputField->GetText());
}

void KivAccountSMSCodeButton::StartRetryCountdown() {
    _startTime = World::Get().time.real;
    OnUpdate();
}

bool KivAccountSMSCodeButton::IsCountingDown() const { return World::Get().time.real < _startTime + CountdownTime; }

void KivAccountSMSCodeButton::OnUpdate() {
    using namespace KivAccountMessages;
    Get<Button>()->interactable = !IsCountingDown();
    _buttonText->Set(!IsCountingDown() ? GetLocalizedMessage(SendAnotherSMSCode)
                                       : Fill(GetLocalizedMessage(RemainingTimeToGetSMSCode), "[Time]", std::to_string(int(std::ceil(_startTime + CountdownTime - World::Get().time.real)))));
}

void KivAccountUIPanelValidateMobileNumberCode::Open() {
    KivAccountUIPage::Open();
    ClearAllText();
    Typed("");
    btnSMSCode->StartRetryCountdown();
}

void KivAccountUIPanelValidateMobileNumberCode::SetMobileNumber(const std::string& number, const std::string& message) {
    using namespace KivAccountMessages;
    _descriptionText->Set(Fill(GetLocalizedMessage(message.empty() ? MobileCodeValidation : message), "[MobileNumber]", number));
}

void KivAccountUIPanelValidateMobileNumberCode::Typed(const std::string& code) {
    const auto boxes = _digits->Children();
    for (std::size_t i = 0; i < boxes.size(); ++i) {
        boxes[i]->Find("Figure")->Get<Text>()->Set(i < code.size() ? code.substr(i, 1) : "");
        boxes[i]->Find("Focus")->SetActive(i == code.size());
    }
    if (code.size() == boxes.size()) OnCodeEntered(std::string(code));
}
