/*
 * Plays the phone's permission system on a desktop, with the settings as its memory. Each
 * permission has two keys: one that exists only while it is granted, and one with the status in
 * words. A request is answered at once if the settings already decide it; otherwise a pop-up asks,
 * and its answer is stored before listeners hear it. The second pop-up changes the same keys
 * directly, without raising any event.
 */
#include "KivPermissionEditor.h"
#include "engine/data/Describe.h"
#include "engine/device/Settings.h"
#include "framework/core/log/KivLogger.h"

COMPONENT(KivPermissionEditorRequestPopUp);
COMPONENT(KivPermissionEditorAppSettingsPopUp);

// Also logs when the answer is no, so callers test what they can before it.
static bool IsAsked(const std::string& permission) {
    if (permission == KivPermissionType::Camera || permission == KivPermissionType::Microphone) return true;
    KivLogger::Log("Editor platform don't have this permission! Please check the permission belongs to Editor platform!");
    return false;
}

static void Remember(const std::string& permission, KivPermissionStatus status) {
    The<Settings>().Set(KivPermissionHelperEditor::RequestPermissionKeyPrefix + permission, ToText(status));
}

KivPermissionHelperEditor::KivPermissionHelperEditor() {
    // Written only where no status is stored yet, so earlier answers outlast a restart.
    for (const char* permission : {KivPermissionType::Camera, KivPermissionType::Microphone})
        if (!The<Settings>().Has(std::string(RequestPermissionKeyPrefix) + permission)) Remember(permission, KivPermissionStatus::NotDetermined);
}

bool KivPermissionHelperEditor::HasPermission(const std::string& permission) {
    // Storage comes first, so it is granted without a log entry. For the others the key's presence
    // counts, not its text.
    return permission == KivPermissionType::AndroidWriteExternalStorage || (IsAsked(permission) && The<Settings>().Has(HasPermissionKeyPrefix + permission));
}

bool KivPermissionHelperEditor::CanRequestPermission(const std::string& permission) {
    const std::string status = The<Settings>().Text(RequestPermissionKeyPrefix + permission);
    // One answer of either kind ends the asking: after a refusal the status is Denied, and only
    // the settings pop-up can still change it.
    return IsAsked(permission) && KivPermissionConverter::ConvertStringToPermissionStatusEnum(status) == KivPermissionStatus::NotDetermined;
}

void KivPermissionHelperEditor::RequestPermission(const std::string& permission) {
    if (HasPermission(permission)) return OnAuthorized(permission);
    if (!CanRequestPermission(permission)) return OnDenied(permission);
    World& world = World::Get();
    // One question at a time: a request made while the pop-up is open raises no event of its own,
    // whichever permission it names.
    if (world.First<KivPermissionEditorRequestPopUp>()) return;
    const auto question = world.Template("KivPermissionEditorRequestPopUp").Instantiate(&world.Root())->Get<KivPermissionEditorRequestPopUp>();
    question->OnAnswered.Add(this, &KivPermissionHelperEditor::Answered);
    question->Show(permission);
}

void KivPermissionHelperEditor::Answered(const std::string& permission, bool isAllowed) {
    Store(permission, isAllowed);
    (isAllowed ? OnAuthorized : OnDenied)(permission);
}

void KivPermissionHelperEditor::Store(const std::string& permission, bool isAllowed) {
    Settings& settings = The<Settings>();
    // Allowing the camera leaves HasPermissionCAMERA as "true" and RequestPermissionCAMERA as
    // "Authorized". Refusing removes the first and sets the second to "Denied". Both must change
    // together, as HasPermission reads one and CanRequestPermission the other.
    if (isAllowed) settings.Set(HasPermissionKeyPrefix + permission, "true");
    else settings.Remove(HasPermissionKeyPrefix + permission);
    Remember(permission, isAllowed ? KivPermissionStatus::Authorized : KivPermissionStatus::Denied);
    settings.Save();
}

void KivPermissionHelperEditor::ShowAppSettings() {
    World& world = World::Get();
    if (!world.First<KivPermissionEditorAppSettingsPopUp>()) world.Template("KivPermissionEditorAppSettingsPopUp").Instantiate(&world.Root());
}

void KivPermissionEditorRequestPopUp::Show(const std::string& permission) {
    _permission = permission;
    _permissionText->Set(permission);
}

void KivPermissionEditorRequestPopUp::Answer(bool isAllowed) {
    // A second press while the pop-up is already going away is ignored, so a question gets one
    // answer.
    if (IsEnding()) return;
    Object().Destroy();
    OnAnswered(_permission, isAllowed);
}

void KivPermissionEditorAppSettingsPopUp::OnCreate() {
    // Off can mean refused or never asked, as both lack the key.
    const auto has = [](const char* permission) { return The<Settings>().Has(std::string(KivPermissionHelperEditor::HasPermissionKeyPrefix) + permission); };
    _camera->SetOn(has(KivPermissionType::Camera));
    _microphone->SetOn(has(KivPermissionType::Microphone));
}
