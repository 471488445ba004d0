/*
 * Leads a parent through binding the account to a social app, and through undoing it. Steps hook
 * their handlers to the page and the shared BindingManager, then end by giving OnComplete one of
 * their own Status numbers. The request step gets its answer from the app where it is installed;
 * otherwise it loads a QR code, which the code page shows until the status says bound. The empty
 * structs give one step a separate type for each flow that it serves, and RegisterSteps at the end
 * lists them.
 */
#include "KivAccountSteps.h"
#include "engine/device/Files.h"
#include "framework/account/ui/KivAccountBindingPages.h"
#include "framework/services/permissions/KivAccountPhotoSaver.h"

using namespace KivAccountAnalyticEvents;
using namespace KivAccountBindingMessages;
using KivAccountMessages::SavingQRCodePermissionDenied;

static constexpr char BINDING_PAGE[] = "KivAccountUIPanelAccountBindingPage", SUCCEED[] = "KivAccountFlowStepAccountBindingSucceed";

/// In the words of the social app.
static std::string InTheAppsWords(const char* key) { return KivAccount::Instance()->BindingManager.GetLocalizedMessage(key); }

class KivAccountFlowStepAccountBindingPage : public KivAccountPageStep<KivAccountUIPanelAccountBindingPage> {
    enum Status { BtnSkipClicked = 0, BtnAccountBindingClicked = 1 };
    using Me = KivAccountFlowStepAccountBindingPage;

    void Begin() override {
        // Close and skip are the same answer here: both end with status 0.
        _page->OnBtnCloseClicked.Add(this, &Me::PanelAccountBindingPageOnBtnSkipClicked);
        _page->btnSkip->clicked.Add(this, &Me::PanelAccountBindingPageOnBtnSkipClicked);
        _page->btnAccountBinding->clicked.Add(this, &Me::PanelAccountAccountBindingPageOnBtnAccountBindingClicked);
    }
    void PanelAccountBindingPageOnBtnSkipClicked() {
        KivAccountLogger::Log(BINDING_PAGE, "OnBtnSkipClicked");
        Report(AccountWechatBindingPageSkipped);
        OnComplete(BtnSkipClicked);
    }
    void PanelAccountAccountBindingPageOnBtnAccountBindingClicked() {
        KivAccountLogger::Log(BINDING_PAGE, "OnBtnWeChatBindingClicked");
        KivAccountBindingAnalyticsEvents::SendAccountBindingButtonTapEvent();
        OnComplete(BtnAccountBindingClicked);
    }
};
struct KivAccountFlowStepAccountBindingPage_LoggedIn : KivAccountFlowStepAccountBindingPage {};
struct KivAccountFlowStepAccountBindingPage_SignUp : KivAccountFlowStepAccountBindingPage {};

/// Asks the app to bind; without the app on this device, for a code to scan.
class KivAccountFlowStepAccountBindingRequest : public KivAccountPageStep<KivAccountUIPanelBindingPopup> {
    // With the app, the step ends with 3 on success, or 4 once the parent has answered the failure
    // popup. Without it, 0 means that a code was loaded and 1 that it wasn't. Cancelling gives 2.
    enum Status { SocialAppNotInstalledDataRequestSucceed = 0, SocialAppNotInstalledDataRequestFailed = 1, AccountBindingCanceled = 2, AccountBindingRequestSucceed = 3,
                  AccountBindingRequestFailed = 4 };
    using Me = KivAccountFlowStepAccountBindingRequest;

    void Begin() override {
        // All handlers are in place before Bind(), since the app may answer within that call; an
        // answer that nobody hears would leave the step waiting.
        KivAccountBindingManager& binding = Account().BindingManager;
        binding.OnAccountBindingCanceled.Add(this, &Me::Cancelled);
        binding.OnSocialAppNotInstalled.Add(this, &Me::HandleOnSocialAppNotInstalled);
        binding.OnAccountBindingRequestComplete.Add(this, &Me::HandleOnAccountBindingRequestComplete);
        binding.OnQRCodeDataLoaded.Add(this, &Me::HandleOnAccountBindingSDKUnInstalledDataRequestedSucceed);
        binding.OnQRCodeDataRequestFailed.Add(this, &Me::HandleOnAccountBindingSDKUnInstalledDataRequestedFailed);
        _page->Open();                                      // first: the back key is for what opens later
        ToggleOverlay(true);
        binding.Bind();
    }
    void Cancelled() override { OnComplete(AccountBindingCanceled); }
    // The step doesn't end here: it goes on under the same overlay until the code is loaded or
    // fails.
    void HandleOnSocialAppNotInstalled() { Account().BindingManager.RequestQRCodeFromSDK(); }
    void HandleOnAccountBindingSDKUnInstalledDataRequestedSucceed() { OnComplete(SocialAppNotInstalledDataRequestSucceed); }
    void HandleOnAccountBindingSDKUnInstalledDataRequestedFailed() {
        OnComplete(SocialAppNotInstalledDataRequestFailed);
        // The lambda captures nothing of this step, which may be over by the time it runs.
        World::Get().Post([] { ShowFault(); });             // over the next page: the app may answer while this step still begins
    }
    void HandleOnAccountBindingRequestComplete(bool hasWorked) {
        ToggleOverlay(false);
        // A failure ends the step only when the parent has pressed the button, through Failed();
        // success ends it at once.
        if (!hasWorked)
            return _page->ShowOneButtonPopup(KivAccountUIPanelBindingPopup::AnnoyedMibu, InTheAppsWords(BindingFailed), InTheAppsWords(AccountBindingOKButton), {this, &Me::Failed});
        KivAccountBindingAnalyticsEvents::SendAccountBindingSuccessEvent();
        OnComplete(AccountBindingRequestSucceed);
    }
    void Failed() { OnComplete(AccountBindingRequestFailed); }
};
struct KivAccountFlowStepAccountBindingRequest_AccountSettings : KivAccountFlowStepAccountBindingRequest {};
struct KivAccountFlowStepAccountBindingRequest_LoggedIn : KivAccountFlowStepAccountBindingRequest {};
struct KivAccountFlowStepAccountBindingRequest_SignUp : KivAccountFlowStepAccountBindingRequest {};

// Shows the code and waits for the binding status. The loaded and failed events that end the
// request step only update this page, so a parent can renew the code and stay here.
class KivAccountFlowStepAccountBindingQRCodePage : public KivAccountPageStep<KivAccountUIPanelAccountBindingQRCodePage> {
    enum Status { BtnCloseClicked = 0, AccountBindingSuccessful = 1 };
    using Me = KivAccountFlowStepAccountBindingQRCodePage;

    void Begin() override {
        KivAccountBindingManager& binding = Account().BindingManager;
        EndOn(_page->OnBtnCloseClicked, BtnCloseClicked);
        _page->clickableTextQrCodeTimeOut->OnLinkClicked.Add(this, &Me::PanelAccountBindingQRCodePageOnRefreshQRCodeTextClicked);
        binding.OnAccountBindingStatusUpdated.Add(this, &Me::HandleOnAccountBindingStatusUpdated);
        binding.OnQRCodeDataLoaded.Add(this, &Me::HandleOnAccountBindingSDKUnInstalledDataRequestedSucceed);
        binding.OnQRCodeDataRequestFailed.Add(this, &Me::HandleOnAccountBindingSDKUnInstalledDataRequestedFailed);
        // Begin asks for no code itself, so the data must have been loaded before this step
        // starts.
        _page->ApplyQRCodeData();
    }
    void PanelAccountBindingQRCodePageOnRefreshQRCodeTextClicked(const std::string&) {
        ToggleOverlay(true);
        Account().BindingManager.RequestQRCodeFromSDK();
    }
    void HandleOnAccountBindingSDKUnInstalledDataRequestedSucceed() {
        ToggleOverlay(false);
        _page->ApplyQRCodeData();
    }
    // There is no OnComplete here: the page stays, and the parent can tap the link again or close.
    void HandleOnAccountBindingSDKUnInstalledDataRequestedFailed() {
        ToggleOverlay(false);
        ShowFault();
    }
    void HandleOnAccountBindingStatusUpdated(bool isBound) {
        // A false status is no failure: the step goes on waiting.
        if (isBound) OnComplete(AccountBindingSuccessful);
    }
};
struct KivAccountFlowStepAccountBindingQRCodePage_AccountSettings : KivAccountFlowStepAccountBindingQRCodePage {};
struct KivAccountFlowStepAccountBindingQRCodePage_LoggedIn : KivAccountFlowStepAccountBindingQRCodePage {};
struct KivAccountFlowStepAccountBindingQRCodePage_SignUp : KivAccountFlowStepAccountBindingQRCodePage {};

/// Keeps a code among the parent's photos, and opens the app.
class KivAccountFlowStepAccountBindingSucceed : public KivAccountPageStep<KivAccountUIPanelAccountBindingSucceedPage> {
    // Closing is the one result: saving the code or opening the app doesn't end the step.
    enum Status { BtnCloseClicked = 0 };
    static constexpr char AccountBindingQSucceedQRCodeSavingName[] = "AccountBindingSucceedQRCode.png";
    using Me = KivAccountFlowStepAccountBindingSucceed;

    void Begin() override {
        EndOn(_page->OnBtnCloseClicked, BtnCloseClicked);
        _qrCodePath = The<Files>().Folder() / AccountBindingQSucceedQRCodeSavingName;
        // The picture is written only where none can be read. A copy from an earlier visit is
        // reused, so changed bytes under the same file name don't replace it.
        if (!Files::Read(_qrCodePath)) Files::Write(_qrCodePath, _page->GetSavingQRCodeBytes());
        _page->btnSaveQRCodeAndOpenApp->clicked.Add(this, &Me::PanelAccountBindingSucceedPageOnBtnSaveQRCodeAndOpenAppClicked);
    }
    void PanelAccountBindingSucceedPageOnBtnSaveQRCodeAndOpenAppClicked() {
        // Held as a member because the answers come by event and may arrive after this method has
        // returned. Each tap makes a new saver and destroys the one before.
        _photoSaver = std::make_unique<KivAccountPhotoSaver>();
        _photoSaver->OnDenied.Add(this, &Me::OnPhotoSavePermissionDenied);
        _photoSaver->OnSavedPhotoFailed.Add(this, &Me::OnSavedPhotoFailed);
        _photoSaver->OnSavedPhotoSucceed.Add(this, &Me::OnSavePhotoSucceed);
        _photoSaver->TrySavePhoto(_qrCodePath.string());
    }
    void OnSavedPhotoFailed() { KivAccountLogger::Log(SUCCEED, "Save photo failed!"); }
    void OnPhotoSavePermissionDenied() {
        KivAccountLogger::Log(SUCCEED, "Save photo permission denied!");
        Cheer(SavingQRCodePermissionDenied, {this, &Me::Nothing}, HeaderIcons::Mibu_Annoyed, KivAccountMessages::OK);
    }
    // The app opens only after a successful save; a denial or a failure doesn't lead to it.
    void OnSavePhotoSucceed() { Account().BindingManager.OpenSocialApp(); }
    void Nothing() {}

    std::filesystem::path _qrCodePath;
    std::unique_ptr<KivAccountPhotoSaver> _photoSaver;
};
struct KivAccountFlowStepAccountBindingSucceed_AccountSettings : KivAccountFlowStepAccountBindingSucceed {};
struct KivAccountFlowStepAccountBindingSucceed_LoggedIn : KivAccountFlowStepAccountBindingSucceed {};
struct KivAccountFlowStepAccountBindingSucceed_SignUp : KivAccountFlowStepAccountBindingSucceed {};

// Asks first, then unbinds, then shows the outcome, and ends once the parent has answered that
// last popup. Saying no ends it with 0, and Unbind() is not called.
class KivAccountFlowStepAccountUnbindingRequest : public KivAccountPageStep<KivAccountUIPanelBindingPopup> {
    enum Status { BtnCancelClicked = 0, UnbindSuccess = 1, UnbindFailed = 2 };
    using Me = KivAccountFlowStepAccountUnbindingRequest;

    void Begin() override {
        _page->Open();
        _page->ShowTwoButtonPopup(KivAccountUIPanelBindingPopup::AnnoyedMibu, InTheAppsWords(UnbindingConfirmMessage), InTheAppsWords(AccountBindingOKButton),
                                  InTheAppsWords(AccountBindingCancelButton), {this, &Me::Answered});
    }
    void Cancelled() override { OnComplete(BtnCancelClicked); }
    void Answered(bool isYes) {
        if (!isYes) {
            KivAccountBindingAnalyticsEvents::SendAccountUnbindingPopupCloseEvent();
            return OnComplete(BtnCancelClicked);
        }
        KivAccountBindingAnalyticsEvents::SendAccountUnbindingPopupConfirmedEvent();
        ToggleOverlay(true);
        // Hooked only after a yes, and before Unbind(), so an answer within that call isn't
        // missed.
        Account().BindingManager.OnAccountUnbindingRequestComplete.Add(this, &Me::OnUnbindingRequestComplete);
        Account().BindingManager.Unbind();
    }
    void OnUnbindingRequestComplete(bool hasWorked) {
        ToggleOverlay(false);
        // Kept for Read(), which gets no argument from the popup: true ends the step with 1, false
        // with 2.
        _hasWorked = hasWorked;
        // UnbindFailed needs its namespace here: alone, the name would be the Status value 2 and
        // not the message key.
        _page->ShowOneButtonPopup(KivAccountUIPanelBindingPopup::HappyMibu, InTheAppsWords(hasWorked ? UnbindSuccessful : KivAccountBindingMessages::UnbindFailed),
                                  InTheAppsWords(AccountBindingKnownButton), {this, &Me::Read});
    }
    void Read() { OnComplete(_hasWorked ? UnbindSuccess : UnbindFailed); }
    bool _hasWorked = false;
};

// Initialising this constant is what runs the registration; its value isn't read. A new step type
// has to be added to this list. Shared base steps are left out in favour of their named variants,
// while the unbinding step has none and stands under its own name.
[[maybe_unused]] static const bool BINDING_STEPS = RegisterSteps<
    KivAccountFlowStepAccountBindingPage_LoggedIn, KivAccountFlowStepAccountBindingPage_SignUp, KivAccountFlowStepAccountBindingRequest_AccountSettings,
    KivAccountFlowStepAccountBindingRequest_LoggedIn, KivAccountFlowStepAccountBindingRequest_SignUp,
    KivAccountFlowStepAccountBindingQRCodePage_AccountSettings, KivAccountFlowStepAccountBindingQRCodePage_LoggedIn,
    KivAccountFlowStepAccountBindingQRCodePage_SignUp, KivAccountFlowStepAccountBindingSucceed_AccountSettings,
    KivAccountFlowStepAccountBindingSucceed_LoggedIn, KivAccountFlowStepAccountBindingSucceed_SignUp, KivAccountFlowStepAccountUnbindingRequest>();
