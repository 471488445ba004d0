/*
 * A workbench for trying the account module by hand. OnStart launches the framework, and Launched
 * then starts the module and lists its messages; the other methods reach the module's panels
 * through Module and so need that launch behind them. Results of the server calls arrive later, in
 * callbacks.
 */
#include "AccountShow.h"
#include "engine/data/Describe.h"
#include "framework/account/KivAccountMessages.h"
#include "framework/account/KivAccountProxy.h"
#include "framework/account/ui/KivAccountPages.h"
#include "framework/core/base/KivBase.h"

COMPONENT(KivAccountExample);

static KivAccount& Module() { return *KivAccount::Instance(); }

void KivAccountExample::OnStart() {
    // Added before the launch, so the event cannot pass unheard.
    Kiv::Base::KivBase::Instance()->OnUtilitiesAndModulesLaunched.Add(this, &KivAccountExample::Launched);
    Kiv::Base::KivBase::Instance()->LaunchUtilitiesAndModules();
}

/// The module's pages stay when a scene goes.
void KivAccountExample::OnDestroy() {
    // Module follows the instance without asking, so a scene that goes before the module is there
    // must stop here.
    if (!KivAccount::IsInitialized()) return;
    for (const auto& panel : Module().UIManager->Object().GetAllBelow<KivAccountUIPanel>()) panel->Close();
}

void KivAccountExample::Launched() {
    Module().Launch();
    std::string all;
    for (const char* message : KivAccountMessages::All) all += KivAccountMessages::GetLocalizedMessage(message) + "\n\n";
    _messages->Set(all);
    Write("Ready");
}

void KivAccountExample::OpenLandingPage() {
    auto& page = Module().UIManager->GetPanel<KivAccountUIPanelLandingPage>();
    // A second call closes the page, so one button can serve for both.
    if (page.IsShowing()) return page.Close();
    // The panel outlives this scene, so handlers from earlier openings are dropped; otherwise one
    // click would run several.
    page.btnAccountSettings->clicked.Clear();
    page.btnAccountSettings->clicked.Add(this, &KivAccountExample::OpenAccount);
    page.Open();
}

void KivAccountExample::OpenAccount() { Module().OpenAccountModule("Workbench"); }

void KivAccountExample::ShowStarter() {
    auto& panel = Module().UIManager->GetPanel<KivAccountUIPanelStarter>();
    if (panel.IsShowing()) return panel.Close();
    panel.Open();
    panel.SetInformationText(KivAccountMessages::GetLocalizedMessage(KivAccountMessages::ConnectingToKiv));
}

void KivAccountExample::OpenEmailResetPassword() {
    auto& page = Module().UIManager->GetPanel<KivAccountUIPanelEmailResetPassword>();
    page.OnBtnCloseClicked.Clear();
    // Close belongs to the base panel, so the page is handed over as that type.
    page.OnBtnCloseClicked.Add(static_cast<KivAccountUIPanel*>(&page), &KivAccountUIPanel::Close);
    page.btnConfirm->clicked.Clear();
    page.btnConfirm->clicked.Add(this, &KivAccountExample::SendInstructions);
    page.Open();
}

void KivAccountExample::SendInstructions() {
    auto& page = Module().UIManager->GetPanel<KivAccountUIPanelEmailResetPassword>();
    // The address is read before the page closes; the answer comes to Answered afterwards.
    Module().AccountManager.ForgotPasswordWithEmail(page.emailInputField->GetText(), Handler<int>(this, &KivAccountExample::Answered));
    page.Close();
}

/// One that its button does not close.
void KivAccountExample::ShowPopUp() {
    using namespace KivAccountMessages;
    auto& popup = Module().UIManager->GetPanel<KivAccountUIPanelGenericPopUp>();
    popup.OnBtnConfirmClicked.Clear();
    // The button does not close this pop-up by itself, so the handler has to do it.
    popup.OnBtnConfirmClicked.Add(this, &KivAccountExample::ClosePopUp);
    popup.ConfigurePopUp(GetLocalizedMessage(Oops), GetLocalizedMessage(PasswordResetFailed), GetLocalizedMessage(TryAgain), "", false);
    popup.Open();
}

void KivAccountExample::ClosePopUp() {
    // Half a second later the panel is looked up anew, and nothing of this component is captured.
    After(0.5, [] { Module().UIManager->GetPanel<KivAccountUIPanelGenericPopUp>().Close(); });
}

void KivAccountExample::PlayLoginGuidance() { KivBaseAccountProxy::Instance()->PlayLoginGuidance(true, 0); }

void KivAccountExample::UploadGameData(const std::string& gameData) {
    // The answer may come after the component has gone, so the reference is tested before writing.
    Module().UploadGameData(gameData, [self = Ref(*this)](bool hasWorked, const std::string&) { if (self) self->Write(hasWorked ? "The server keeps it" : "The server does not keep it"); });
}

void KivAccountExample::DownloadGameData() {
    // Guarded in the same way as the upload.
    Module().DownloadGameData("", [self = Ref(*this)](bool hasWorked, const std::string& gameData) { if (self) self->Write(hasWorked ? "It was kept: " + gameData : "Nothing was kept"); });
}

void KivAccountExample::ValidateAddress(const std::string& email) { Module().AccountManager.ValidateRegisterInputInformation(email, Handler<int>(this, &KivAccountExample::Answered)); }

void KivAccountExample::LogOutUser() {
    KivBaseAccountProxy::Instance()->LogOutUser();
    // Written at once, without waiting for an answer to the log-out.
    Write("Nobody is signed in");
}
