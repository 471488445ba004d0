/*
 * Drives the account pages that need more than their fields: welcome, password reset, consent,
 * deletion and mobile numbers. Confirm buttons are locked or freed from the fields, on the
 * deletion and number pages at every update, on the password reset page when an edit ends. The
 * welcome page takes its look from an optional config when it starts, and its buttons from
 * ConfigureForLoginType. The code page restarts the countdown of its SMS button at each opening,
 * and the button derives its state from the real time.
 */
#include "KivAccountPages.h"
#include "KivAccountUIProgressBar.h"
#include "engine/data/Describe.h"
#include "framework/account/KivAccountMessages.h"
#include <glib.h>

ASSET(KivAccountCustomWelcomeUIConfig);
BASE(KivAccountUIPanelWelcomeButtonGroup);
COMPONENT(KivAccountUIPanelWelcomeEmailButtonGroup);
COMPONENT(KivAccountUIPanelWelcomeMobileButtonGroup);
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
COMPONENT(KivAccountUIProgressBar);
COMPONENT(KivAccountUIPanelValidateMobileNumberCode);

Ref<KivAccountCustomWelcomeUIConfig> KivAccountCustomWelcomeUIConfig::LoadConfigSetup() {
    const auto load = [](const char* name) { return World::Get().resources.Has(name) ? World::Get().TryLoad<KivAccountCustomWelcomeUIConfig>(name) : nullptr; };
    const auto custom = load("data/KivAccountCustomWelcomeUIConfig.json");
    // The default config is tried only when the custom one loads but is not configured; without
    // the custom one the result is null.
    if (!custom) return nullptr;
    Log::Info(custom->isConfigured ? "KivAccount Custom WelcomeUI Config Load: KivAccount/KivAccountCustomWelcomeUIConfig"
                                   : "KivAccount Default WelcomeUI Config Load: KivAccount/KivAccountDefaultWelcomeUIConfig");
    return custom->isConfigured ? custom : load("data/KivAccountDefaultWelcomeUIConfig.json");
}

void KivAccountUIPanelWelcomeButtonGroup::Enable(const std::vector<std::string>& otherServices) {
    Object().SetActive(true);
    EnableThirdPartyButtonForPlatform(otherServices);
}

void KivAccountUIPanelWelcomeMobileButtonGroup::EnableThirdPartyButtonForPlatform(const std::vector<std::string>& otherServices) {
    _btnHuawei->Object().SetActive(std::ranges::find(otherServices, KivAccountThirdPartyLoginProviders::Huawei) != otherServices.end());
}

void KivAccountUIPanelWelcome::ConfigureForLoginType(bool isEmail, const std::vector<std::string>& otherServices, bool canSkip) {
    // Just the chosen group is switched on; the other keeps whatever state it had.
    if (isEmail) EmailButtonGroup->Enable(otherServices);
    else MobileButtonGroup->Enable(otherServices);
    btnSkip->Object().SetActive(canSkip);
}

void KivAccountUIPanelWelcome::OnStart() {
    const auto config = KivAccountCustomWelcomeUIConfig::LoadConfigSetup();
    if (!config) return;
    if (config->backgroundPrefab) config->backgroundPrefab->Instantiate(&*Object().Find("Ground"));
    for (auto& effect : btnSkip->Get<KivAccountButton>()->buttonPressedEffects) effect.UpdateColors(config->btnSkipDefaultColor, config->btnSkipPressedColor);
}

void KivAccountUIPanelEmailResetPassword::OnStart() {
    Get<KivAccountUIInputFieldController>()->OnEndEdit.Add(this, &KivAccountUIPanelEmailResetPassword::ValidateInput);
    // The event comes only after an edit, so this first check sets the button for the text that
    // the field starts with.
    ValidateInput();
}

void KivAccountUIPanelConsent::ConfigureTermsText(const std::string& terms) {
    consentText->Set(terms);
    // Rearms Scrolled, so that the new text can raise OnScrolledToBottom once more.
    IsScrolledToBottom = false;
}

void KivAccountUIPanelConsent::Scrolled() {
    // A share of 0 is the bottom. The exchange runs only there: at 0.4 the flag stays as it is,
    // the first 0 sets it and raises the event, and a later 0 finds it set and stays quiet.
    if (_scrollRect->Share().y <= 0 && !std::exchange(IsScrolledToBottom, true)) OnScrolledToBottom();
}

static std::string Lower(const std::string& text) {
    // Case folding handles letters beyond ASCII, which matters because the word to type is
    // localized. GLib allocates the result, so g_free must release it; the returned string is a
    // copy made before that.
    const std::unique_ptr<char, decltype(&g_free)> small(g_utf8_casefold(text.c_str(), -1), g_free);
    return small.get();
}

void KivAccountUIPanelDeleteAccount::OnUpdate() {
    // Both sides are folded, so "DELETE" matches "Delete". The word is looked up in the current
    // language, not fixed in the code.
    confirmButton->interactable = passwordInputField->HasTextInputted() &&
                                  Lower(deleteTextInputField->GetText()) == Lower(KivAccountMessages::GetLocalizedMessage(KivAccountMessages::Delete));
}

void KivAccountUIPanelEnterMobileNumber::OnUpdate() {
    btnContinue->interactable = KivAccountValidation::IsMobileNumberInputValid(dialCodeInputField->GetText(), mobileNumberInputField->GetText());
}

void KivAccountSMSCodeButton::StartRetryCountdown() {
    _startTime = World::Get().time.real;
    // Locks the button and shows the time at once instead of at the next update.
    OnUpdate();
}

// Started at 100, it counts until just before 160. The initial _startTime of -60 makes the button
// free from time 0 on, before any use.
bool KivAccountSMSCodeButton::IsCountingDown() const { return World::Get().time.real < _startTime + CountdownTime; }

void KivAccountSMSCodeButton::OnUpdate() {
    using namespace KivAccountMessages;
    Get<Button>()->interactable = !IsCountingDown();
    // Rounding up keeps the display from reaching 0 while the button is locked: with 0.8 seconds
    // left it shows 1, and at 0 the other text takes over.
    _buttonText->Set(!IsCountingDown() ? GetLocalizedMessage(SendAnotherSMSCode)
                                       : Fill(GetLocalizedMessage(RemainingTimeToGetSMSCode), "[Time]", std::to_string(int(std::ceil(_startTime + CountdownTime - World::Get().time.real)))));
}

void KivAccountUIPanelValidateMobileNumberCode::Open() {
    KivAccountUIPage::Open();
    ClearAllText();
    // Each opening begins a full wait, even if an earlier one was still running.
    btnSMSCode->StartRetryCountdown();
}

void KivAccountUIPanelValidateMobileNumberCode::SetMobileNumber(const std::string& number, const std::string& message) {
    using namespace KivAccountMessages;
    // The message is a key that gets localized like the usual one, not finished text; the number
    // replaces its [MobileNumber].
    _descriptionText->Set(Fill(GetLocalizedMessage(message.empty() ? MobileCodeValidation : message), "[MobileNumber]", number));
}
