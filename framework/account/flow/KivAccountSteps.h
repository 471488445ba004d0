#pragma once
#include "KivAccountFlow.h"
#include "framework/account/KivAccount.h"
#include "framework/account/KivAccountAnalyticEvents.h"
#include "framework/account/KivAccountLogger.h"
#include "framework/account/KivAccountMessages.h"
#include "framework/account/ui/KivAccountPages.h"
#include "framework/services/popup/KivGenericPopupUI.h"

/// How the step "Connect" ends.
enum KivAccountConnection { ONLINE = 0, OFFLINE = 1 };
/// How the step "AccountSettings" ends when its account has gone.
constexpr int LOGGED_OUT = 1;

/// By its name, which is its class's without KivAccountFlowStep. Throws for one that nobody knows.
std::unique_ptr<KivAccountFlowStep> MakeAccountStep(const std::string& name);
using KivAccountStepMaker = std::unique_ptr<KivAccountFlowStep> (*)();
bool RegisterStep(const std::type_info& type, KivAccountStepMaker make);
/// For the source file of these steps.
template <class... Steps> bool RegisterSteps() {
    return (RegisterStep(typeid(Steps), [] () -> std::unique_ptr<KivAccountFlowStep> { return std::make_unique<Steps>(); }) && ...);
}

/// What most steps do: the wait while the server thinks, what went wrong, buttons that end them. With a step ends all that it has on the screen.
class KivAccountServerStep : public KivAccountFlowStep {
public:
    void Stop() override;
    bool IsDone() const override { return bool(_result); }

protected:
    using Codes = KivAccountAPIResponseCodes;
    using Text = const std::string&;
    /// What a code means to parents. With a field it is said there, too.
    struct Meaning { int code; const char* message; Ref<KivAccountUIInputField> field = nullptr; };

    static KivAccount& Account() { return *KivAccount::Instance(); }
    static KivAccountManager& Manager() { return Account().AccountManager; }
    static const KivAccountData& Data() { return Account().DataManager.Data(); }
    template <class Panel> static Panel& GetPanel() { return Account().UIManager->GetPanel<Panel>(); }

    void ToggleOverlay(bool isWaiting);
    /// The parent waits no longer. What the account's server was asked for is off already.
    virtual void Cancelled() {}
    /// Codes without a meaning went wrong somehow.
    static const char* MessageOf(int code, const std::vector<Meaning>& meanings);
    static void ShowErrorPopup(int code, const std::vector<Meaning>& meanings = {});
    static void ShowErrorPopup(int code, const std::string& message);
    /// Without a code, for what is not the account's server's.
    static void ShowFault();
    /// A friendly word with one button, and what comes after it.
    void Cheer(const char* message, const Handler<>& closed, HeaderIcons icon = HeaderIcons::Kivo_Mibu_Wave, const char* button = KivAccountMessages::Close);
    void Ask(const char* message, HeaderIcons icon, const Handler<bool>& answered);
    void Ask(const KivGenericPopupConfiguration& question, const Handler<bool>& answered);
    /// Ends with the status when the parent has read it.
    void ShowResult(const char* title, const char* message, int status, const char* icon = "");
    static void ReportSource(const char* event, std::string& startPoint, bool isForPastServices = false);
    void EndOn(Event<>& event, int status);
    /// The field begins with the address of the page before, and hands its own on.
    void TakeEmail(const Ref<KivAccountUIInputField>& field);
    /// Says so if it is empty.
    static bool HasEmail(KivAccountUIInputField& field);

    struct Ending : Tracked {
        Ending(KivAccountFlowStep& step, int status) : step(step), status(status) {}
        void End() { step.OnComplete(status); }
        KivAccountFlowStep& step;
        const int status;
    };
    std::vector<std::unique_ptr<Ending>> _endings;
    Ref<KivAccountUIPanelGenericFullScreenPopup> _result;

private:
    void Cancel();
    Ref<KivGenericPopupUI> _question;
    Ref<KivAccountUIInputField> _email;
};

/// A step with a page of its own.
template <class Page> class KivAccountPageStep : public KivAccountServerStep {
public:
    void Start() override {
        _page = GetPanel<Page>();
        Begin();
        _page->Open();
    }

protected:
    /// Fills the page and listens to it.
    virtual void Begin() = 0;
    Ref<Page> _page;
};
