#include "KivBaseTestMode.h"
#include "KivBase.h"
#include "engine/core/DateTime.h"
#include "engine/device/Device.h"
#include "engine/device/Settings.h"
#include "engine/net/HttpRequest.h"
#include "framework/core/configuration/AppText.h"
#include "framework/core/log/KivLogger.h"
#include <glib.h>

COMPONENT(KivBaseTestMode);

static constexpr char CONTROLS[] = "KivBaseTestModeControls", DATA_KEY[] = "TestModeData";
static constexpr double LONGEST_PROBE = 6;                      // seconds

static void Log(const std::string& message) { KivLogger::Log("<color=yellow>KivBaseTestMode</color>", message); }

/// Who may open it from outside: the text "KivBaseTestMode" of a build for testers. Without both, nobody.
struct TestModeAccess {
    std::string host, phrase;
    BOOST_DESCRIBE_CLASS(TestModeAccess, (), (host, phrase), (), ())
};

// What is kept, so that nobody stumbles over it

static std::string Combined(std::string text) {
    const std::string& key = World::Get().project.title;
    for (std::size_t i = 0; i < text.size() && !key.empty(); ++i) text[i] = char(text[i] ^ key[i % key.size()]);
    return text;
}

static std::string Scrambled(const std::string& text) {
    const std::string bytes = Combined(text);
    const std::unique_ptr<char, decltype(&g_free)> base64(g_base64_encode(reinterpret_cast<const guchar*>(bytes.data()), bytes.size()), g_free);
    return base64.get();
}

static std::string Unscrambled(const std::string& base64) {
    gsize size = 0;
    const std::unique_ptr<guchar, decltype(&g_free)> bytes(g_base64_decode(base64.c_str(), &size), g_free);
    return Combined({reinterpret_cast<const char*>(bytes.get()), size});
}

void KivBaseTestMode::LoadData() {
    const std::string kept = The<Settings>().Text(Scrambled(DATA_KEY));
    if (!kept.empty()) try {
        FromJson(Unscrambled(kept), _data);
    } catch (const DataError&) {
        Log("What was kept can't be read: it is off.");
    }
}

void KivBaseTestMode::SaveData() {
    The<Settings>().Set(Scrambled(DATA_KEY), Scrambled(ToJson(_data)));
    The<Settings>().Save();
}

// The start

void KivBaseTestMode::Initialize() {
    Log("Initializing!");
    LoadData();
    _data.isTestModeEnabled |= Kiv::Base::KivBase::Instance()->RuntimeCoreData().baseInformationData.forceTestModeOn;
    if (!_data.isTestModeEnabled) _data.testModeTierType = KivBaseTestModeTierType::Production;
    SaveData();
    World& world = World::Get();
    const auto controls = world.resources.Has(std::string("templates/") + CONTROLS + ".json") ? world.TryLoad<SceneObject>(CONTROLS) : nullptr;
    if (controls) _controls = controls->Instantiate(&Object())->Get<IKivBaseTestModeControls>();
    if (_data.isTestModeEnabled) {
        _permissionStatus = Allowed;
        ShowControls();
    } else Start(RequestPermission());
    OnTestModeToggled(IsEnabled());
}

Routine KivBaseTestMode::RequestPermission() {
    TestModeAccess access;
    ReadAppText("KivBaseTestMode", access);
    _permissionStatus = Disallowed;
    if (access.host.empty() || access.phrase.empty()) co_return;
    _permissionStatus = Pending;
    Log("Starting permission request.");
    const std::string port = access.host.find(':') == access.host.npos ? ":5006" : "";
    HttpRequest request("http://" + access.host + port + "/test_mode.txt?no_cache=" + std::to_string(DateTime::Now().SinceYear1().count()));
    request.Send();
    AWAIT(NextFrame());
    for (double elapsed = 0; !request.IsDone() && elapsed <= LONGEST_PROBE; elapsed += World::Get().time.realDelta) AWAIT(NextFrame());
    if (!request.IsDone()) Log("Permission request timed out.");
    else if (!request.Error().empty()) Log("Permission request failed.");
    const bool isAllowed = request.IsDone() && request.Error().empty() && request.Bytes() == access.phrase;
    Log("Permission request completed.");
    _permissionStatus = isAllowed ? Allowed : Disallowed;
    if (isAllowed) ShowControls();
}

void KivBaseTestMode::ShowControls() {
    if (!_controls) return;
    Log("Enabling controls.");
    _controls->EnableControls(Kiv::Base::KivBase::Instance()->RuntimeCoreData().baseInformationData.forceTestModeOn);
    _controls->DisplayTestMode(_data.isTestModeEnabled, _data.testModeTierType);
}

// Changes

void KivBaseTestMode::Set(bool isEnabled, KivBaseTestModeTierType tierType) {
    _data = {isEnabled, tierType};
    if (isEnabled) _permissionStatus = Allowed;
    SaveData();
    if (_controls) _controls->DisplayTestMode(isEnabled, tierType);
    OnTestModeToggled(isEnabled);
}

void KivBaseTestMode::Toggle() {
    Log("Toggled!");
    Set(!_data.isTestModeEnabled, _data.testModeTierType);
}

void KivBaseTestMode::Hide() {
    Log("Closing controls.");
    if (_controls) _controls->DisableControls(false);
    OnTestModeHidden();
}

void KivBaseTestMode::SetTierType(KivBaseTestModeTierType tierType) {
    _data.testModeTierType = tierType;
    SaveData();
}

void KivBaseTestMode::Quit() { The<Device>().Quit(); }
