/*
 * Keeps the register of steps by name and the shared tools of steps that speak with the server:
 * overlay, error popups, questions, results and the e-mail address handed from page to page. Steps
 * enter themselves at program start, and the flow manager makes a new object for each run. What a
 * step opens through these helpers is taken off the screen by Stop, which the manager calls before
 * the next step starts.
 */
#include "KivAccountSteps.h"
#include "engine/core/Type.h"
#include "framework/services/popup/KivGenericPopupManager.h"

using namespace KivAccountAnalyticEvents;
using KivAccountMessages::GetLocalizedMessage;

// A local static is built on first use, so steps in other source files can register during static
// initialization, whatever the order of the files.
static std::map<std::string, KivAccountStepMaker>& Makers() {
    static std::map<std::string, KivAccountStepMaker> all;
    return all;
}

// Cuts off the first 18 characters without comparing them: KivAccountFlowStepConnect becomes
// Connect. A name already taken keeps its first maker and gives false, at which RegisterSteps
// stops and leaves out the steps listed after it.
bool RegisterStep(const std::type_info& type, KivAccountStepMaker make) { return Makers().emplace(ClassName(type).substr(std::string_view("KivAccountFlowStep").size()), make).second; }
std::unique_ptr<KivAccountFlowStep> MakeAccountStep(const std::string& name) { return Makers().at(name)(); }

void KivAccountServerStep::Stop() {
    // Must come first, since the field belongs to a page that the next line destroys.
    if (_email) The<KivAccountHelper>().Email = _email->GetText();
    for (const auto& page : Account().UIManager->Object().Children()) page->Destroy();
    if (_question) _question->Dispose();
}

void KivAccountServerStep::ToggleOverlay(bool isWaiting) {
    auto& overlay = GetPanel<KivAccountUIPanelProcessingOverlay>();
    if (!isWaiting) return overlay.Close();
    // The panel may still hold the handler of an earlier wait; without this, one click would
    // cancel several times.
    overlay.OnBtnCancelClicked.Clear();
    overlay.OnBtnCancelClicked.Add(this, &KivAccountServerStep::Cancel);
    overlay.Open();
    overlay.SetInformationText(GetLocalizedMessage(KivAccountMessages::ConnectingToKiv));
}

void KivAccountServerStep::Cancel() {
    Manager().CancelRequests();
    ToggleOverlay(false);
    // Called last, so a step may end itself in it.
    Cancelled();
}

const char* KivAccountServerStep::MessageOf(int code, const std::vector<Meaning>& meanings) {
    // If a code is listed twice, the first message counts.
    const auto meaning = std::ranges::find(meanings, code, &Meaning::code);
    return meaning == meanings.end() ? KivAccountMessages::SomethingWentWrong : meaning->message;
}

void KivAccountServerStep::ShowErrorPopup(int code, const std::vector<Meaning>& meanings) {
    // Hiding is a loop of its own because several codes may share a field. In a single loop, the
    // error shown for the first of two codes would be hidden again when the second one is reached.
    for (const Meaning& meaning : meanings)
        if (meaning.field) meaning.field->HideError();      // of an earlier answer
    for (const Meaning& meaning : meanings)
        if (meaning.code == code && meaning.field) meaning.field->ShowError(GetLocalizedMessage(meaning.message));
    ShowErrorPopup(code, std::string(MessageOf(code, meanings)));
}

// The message is passed untranslated and localized here. The code is reported and also appears in
// the popup, after the prefix.
void KivAccountServerStep::ShowErrorPopup(int code, const std::string& message) {
    ReportError(code);
    auto& popup = GetPanel<KivAccountUIPanelGenericPopUp>();
    popup.ConfigurePopUp(GetLocalizedMessage(KivAccountMessages::Oops), GetLocalizedMessage(message), GetLocalizedMessage(KivAccountMessages::Close),
                         KivAccountErrorPrefixes::BackendError + std::to_string(code), true);
    popup.Open();
}

void KivAccountServerStep::ShowFault() {
    using namespace KivAccountMessages;
    auto& popup = GetPanel<KivAccountUIPanelGenericPopUp>();
    popup.ConfiguratePopUp(GetLocalizedMessage(Oops), GetLocalizedMessage(SomethingWentWrong), GetLocalizedMessage(Close), true);
    popup.Open();
}

void KivAccountServerStep::Cheer(const char* message, const Handler<>& closed, HeaderIcons icon, const char* button) {
    // Kept so that Stop can dispose of it. There is room for one popup, the one shown last.
    _question = KivGenericPopupManager::ShowPopup(KivGenericPopupConfiguration(GetLocalizedMessage(message), GetLocalizedMessage(button), icon, "", true, false), closed);
}

void KivAccountServerStep::Ask(const char* message, HeaderIcons icon, const Handler<bool>& answered) {
    Ask(KivGenericPopupConfiguration(GetLocalizedMessage(message), GetLocalizedMessage(KivAccountMessages::OK), GetLocalizedMessage(KivAccountMessages::Cancel), icon, "", true, true), answered);
}

void KivAccountServerStep::Ask(const KivGenericPopupConfiguration& question, const Handler<bool>& answered) { _question = KivGenericPopupManager::ShowPopup(question, answered); }

void KivAccountServerStep::ShowResult(const char* title, const char* message, int status, const char* icon) {
    // From here IsDone is true, and the manager no longer leads away when the account is signed
    // out. Otherwise a result such as a deleted account could vanish before it is read.
    _result = GetPanel<KivAccountUIPanelGenericFullScreenPopup>();
    _result->ConfigurePopUpWithIcon(GetLocalizedMessage(title), GetLocalizedMessage(message), GetLocalizedMessage(KivAccountMessages::OK), true, icon);
    _result->Open();
    EndOn(_result->OnBtnConfirmClicked, status);
}

/// Once for each way in.
void KivAccountServerStep::ReportSource(const char* event, std::string& startPoint, bool isForPastServices) {
    if (startPoint.empty()) return;
    const auto report = isForPastServices ? &ReportToPastServices : &Report;
    // Empties the start point while sending it, so a second call finds it empty and reports
    // nothing.
    report(event, {{"Source", std::exchange(startPoint, "")}});
}

void KivAccountServerStep::EndOn(Event<>& event, int status) {
    // The event carries no value, so a small object remembers the status for it. It is held by
    // pointer because the event keeps its address, which must stay the same when the vector grows.
    _endings.push_back(std::make_unique<Ending>(*this, status));
    event.Add(_endings.back().get(), &Ending::End);
}

void KivAccountServerStep::TakeEmail(const Ref<KivAccountUIInputField>& field) {
    // Remembered for Stop, which stores whatever the field holds by then. A step can hand on one
    // field; a second call replaces the first.
    _email = field;
    field->SetText(The<KivAccountHelper>().Email);
}

bool KivAccountServerStep::HasEmail(KivAccountUIInputField& field) {
    // Checks just that something was typed, not that it has the form of an address.
    if (!field.HasTextInputted()) field.ShowError(GetLocalizedMessage(KivAccountMessages::EmailMissing));
    return field.HasTextInputted();
}
