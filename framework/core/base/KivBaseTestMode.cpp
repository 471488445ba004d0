/*
 * Decides whether test mode may be used and passes changes on to its controls and listeners.
 * Initialize loads what was kept; a mode already on counts as permission, otherwise a coroutine
 * asks a server. The permission lives in memory only, while the switch and the tier are saved, and
 * IsEnabled needs both switch and permission. Toggle goes through Set, which saves first, then
 * redraws, then tells listeners.
 */
#include "KivBaseTestMode.h"
#include "engine/core/DateTime.h"
#include "engine/device/Device.h"
#include "engine/net/HttpRequest.h"
#include "framework/core/configuration/AppText.h"
#include "framework/core/log/KivLogger.h"

COMPONENT(KivBaseTestMode);

static constexpr char CONTROLS[] = "KivBaseTestModeControls";
static constexpr double LONGEST_PROBE = 6;                      // seconds

static void Log(const std::string& message) { KivLogger::Log("<color=yellow>KivBaseTestMode</color>", message); }

/// Who may open it from outside: the text "KivBaseTestMode" of a build for testers. Without both, nobody.
struct TestModeAccess {
    std::string TestModeUrl;                                    // "http://192.168.0.2:5006/test_mode.txt?no_cache="; the time follows
    std::string TestModePhrase;                                 // that must stand there
    BOOST_DESCRIBE_CLASS(TestModeAccess, (), (TestModeUrl, TestModePhrase), (), ())
};

void KivBaseTestMode::Initialize() {
    Log("Initializing!");
    _dataManager.LoadData();
    World& world = World::Get();
    // The template is optional: without it _controls stays null, and so each use of it is checked.
    const auto controls = world.resources.Has(std::string("templates/") + CONTROLS + ".json") ? world.TryLoad<SceneObject>(CONTROLS) : nullptr;
    if (controls) {
        _controls = controls->Instantiate(&Object())->Get<IKivBaseTestModeControls>();
        _controls->OnClickTestModeToggle.Add(this, &KivBaseTestMode::Toggle);
        _controls->OnClickTestModeCloseButton.Add(this, &KivBaseTestMode::Hide);
    }
    if (_dataManager.Data().isTestModeEnabled) {
        _permissionStatus = Allowed;
        ShowControls();
    } else Start(RequestPermission());
    // While permission is still being asked for, the mode is off and this tells false. A later
    // grant only shows the controls and sends no event.
    OnTestModeToggled(IsEnabled());
}

Routine KivBaseTestMode::RequestPermission() {
    TestModeAccess access;
    ReadAppText("KivBaseTestMode", access);
    _permissionStatus = Disallowed;
    if (access.TestModeUrl.empty() || access.TestModePhrase.empty()) co_return;
    _permissionStatus = Pending;
    Log("Starting permission request.");
    // The changing number keeps a cache from answering with an old copy.
    HttpRequest request(access.TestModeUrl + std::to_string(DateTime::Now().SinceYear1().count()));
    request.Send();
    AWAIT(NextFrame());
    // Waits by frames, so the game runs on. With frames of one second it waits at elapsed 0 to 6,
    // seven times, and gives up at 7.
    for (double elapsed = 0; !request.IsDone() && elapsed <= LONGEST_PROBE; elapsed += World::Get().time.realDelta) AWAIT(NextFrame());
    if (!request.IsDone()) Log("Permission request timed out.");
    else if (!request.Error().empty()) Log("Permission request failed.");
    // The whole answer must equal the phrase: even a line break at its end means no.
    const bool isAllowed = request.IsDone() && request.Error().empty() && request.Bytes() == access.TestModePhrase;
    Log("Permission request completed.");
    _permissionStatus = isAllowed ? Allowed : Disallowed;
    if (isAllowed) ShowControls();
}

void KivBaseTestMode::ShowControls() {
    if (!_controls) return;
    Log("Enabling controls.");
    _controls->EnableControls(KivBaseTestModeDataManager::IsForcedModeOn());
    _controls->DisplayTestMode(_dataManager.Data());
}

// Changes

void KivBaseTestMode::Set(bool isEnabled, KivBaseTestModeTierType tierType) {
    _dataManager.SetIsEnabled(isEnabled);
    _dataManager.SetTierType(tierType);
    // Switching on brings its own permission, or IsEnabled would stay false. Switching off leaves
    // the permission, so it can be switched on again.
    if (isEnabled) _permissionStatus = Allowed;
    if (_controls) _controls->DisplayTestMode(_dataManager.Data());
    OnTestModeToggled(isEnabled);
}

void KivBaseTestMode::Toggle() {
    Log("Toggled!");
    Set(!_dataManager.Data().isTestModeEnabled, TierType());
}

void KivBaseTestMode::Hide() {
    Log("Closing controls.");
    if (_controls) _controls->DisableControls(false);
    OnTestModeHidden();
}

void KivBaseTestMode::Quit() { The<Device>().Quit(); }
