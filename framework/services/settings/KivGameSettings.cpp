/*
 * Runs the settings screen as a module that takes turns with others. LoadAndInitializeModule sets
 * up once what lasts and then builds the overlay, which UnloadService destroys and a later load
 * builds again. Opening goes by events: RequestScreen asks for the screen, and the overlay is
 * shown when the grant comes. Changes of sound and music, from the overlay's switches or from the
 * enable and disable events, meet in Relay, which keeps the state and passes it on. Only those
 * from the overlay are saved.
 */
#include "KivGameSettings.h"
#include "KivGameSettingsLogger.h"
#include "engine/data/Describe.h"
#include "framework/core/base/KivBase.h"
#include "framework/core/modules/CurrentModule.h"
#include "framework/services/KivGameSettingsProxy.h"

using namespace Kiv::Base;
using namespace Kiv::Base::EventAggregator;
using namespace Kiv::Base::GameSettings;

COMPONENT(KivGameSettingsLanguageTextSnippet);

static constexpr char GameSettingsServiceButtonContentName[] = "KivGameSettingsButtonContent", OVERLAY[] = "KivGameSettingsOverlay";

KivGameSettings& KivGameSettings::Instance() { return CurrentModule<KivGameSettings>::Get(); }
std::string KivGameSettings::GetModuleKey() const { return KivBaseModuleKeys::KivGameSettings; }

void KivGameSettings::LoadAndInitializeModule() {
    if (!_isInitialized) {
        _isInitialized = true;
        The<CurrentModule<KivGameSettings>>().loaded = *this;
        KivBaseLanguageManager::Instance().LoadModuleLanguage(GetModuleKey());
        KivGameSettingsLogger::Log(GetModuleKey(), KivBase::Instance()->RuntimeCoreData().gameSettingsInformationData.version);
        // These two subscriptions are made once and outlast UnloadService, unlike those of
        // TryLoadGameSettingsService.
        On<OnGameSettingShouldEnable>().Subscribe(this, &KivGameSettings::OnSettingShouldEnable);
        On<OnGameSettingShouldDisable>().Subscribe(this, &KivGameSettings::OnSettingShouldDisable);
        // Read before the overlay is built, as its buttons are set from these two flags.
        _sfxEnabled = GameSettingsDataManager::GetToggleState(KivCoreGameSettingType::SFX);
        _musicEnabled = GameSettingsDataManager::GetToggleState(KivCoreGameSettingType::Music);
    }
    TryLoadGameSettingsService();
    // Raised at each call, even if everything was already set up.
    On<OnModuleInitializedEvent>().Publish(GetModuleKey());
}

void KivGameSettings::TryLoadGameSettingsService() {
    // An overlay means that the service is loaded; a second one would leave the first without an
    // owner here.
    if (_gameSettingsOverlay) return;
    KivLogger::Log(GetModuleKey() + " Loading Game Settings Service");
    World& world = World::Get();
    const auto content = world.Template(GameSettingsServiceButtonContentName).Instantiate(&world.Root());
    _gameSettingsOverlay = world.Template(OVERLAY).Instantiate(&world.Root())->Get<KivGameSettingsOverlay>();
    _gameSettingsOverlay->Initialize();
    // A rebuilt overlay shows the state now in force, not the saved one: music that an event has
    // switched off is shown as off.
    _gameSettingsOverlay->SetSFXAndMusicButtonState(_sfxEnabled, _musicEnabled);
    _gameSettingsOverlay->OnCoreSettingToggled.Add(this, &KivGameSettings::DoOnCoreSettingToggled);
    _gameSettingsOverlay->OnCustomSettingToggled.Add(this, &KivGameSettings::RelayToggle);
    _gameSettingsOverlay->OnCustomSettingButtonTapped.Add(this, &KivGameSettings::RelayTap);
    _gameSettingsOverlay->OnCloseButtonTapped.Add(this, &KivGameSettings::Close);
    On<OnAllServicesDisabled>().Subscribe(this, &KivGameSettings::UnloadService);
    On<OnModuleScreenGrantedEvent>().Subscribe(this, &KivGameSettings::OnScreenGranted);
    On<OnModuleScreenDeniedEvent>().Subscribe(this, &KivGameSettings::OnScreenDenied);
    // Comes last, when the overlay and the listeners for the screen are in place, because whoever
    // gets the handler may ask for the screen straight away.
    On<OnSecondaryServiceInitialized>().Publish(ServiceName(), ServiceOrder(), content, Handler<>(this, &KivGameSettings::RequestScreen));
}

void KivGameSettings::UnloadService() {
    if (!_gameSettingsOverlay) return;
    KivLogger::Log(GetModuleKey() + " Unloading Game Settings Service");
    // Has to come before the overlay is destroyed, since Close hides it.
    if (IsModuleOnScreen()) Close();                        // others wait for the screen
    _isInBackground = false;                                // nothing is left that could come back
    // These three go with the overlay and are subscribed again by the next load. A grant that
    // arrived without an overlay would make ToggleUI use an empty reference.
    On<OnAllServicesDisabled>().Unsubscribe(this, &KivGameSettings::UnloadService);
    On<OnModuleScreenGrantedEvent>().Unsubscribe(this, &KivGameSettings::OnScreenGranted);
    On<OnModuleScreenDeniedEvent>().Unsubscribe(this, &KivGameSettings::OnScreenDenied);
    _gameSettingsOverlay->Object().Destroy();
    _gameSettingsOverlay = nullptr;
}

// The screen

void KivGameSettings::RequestScreen() { On<OnModuleScreenRequestEvent>().Publish(ServiceName()); }

void KivGameSettings::OnScreenGranted(const std::string& moduleKey) {
    // The event carries the key of the module that got the screen, so grants to others are passed
    // over.
    if (moduleKey != GetModuleKey()) return;
    KivLogger::Log(moduleKey + " OnModuleScreenGrantedEvent");
    // A grant settles a return still pending from the background; otherwise TryMoveModuleToScreen
    // would show the overlay a second time.
    _isInBackground = false;
    ToggleUI(true);
}

void KivGameSettings::OnScreenDenied(const std::string& moduleKey) {
    if (moduleKey == GetModuleKey()) KivLogger::Log(moduleKey + " OnModuleScreenDeniedEvent");
}

void KivGameSettings::ToggleUI(bool isShown) {
    if (isShown) _gameSettingsOverlay->Show();
    else _gameSettingsOverlay->Hide();
    // Sent after the overlay has changed, for showing and hiding alike, so listeners can follow
    // who has the screen.
    On<OnModuleOnScreenEvent>().Publish(GetModuleKey(), isShown);
}

void KivGameSettings::Close() {
    // Closing is final: with the flag cleared, TryMoveModuleToScreen has nothing to bring back.
    // TryMoveModuleToBackground hides the overlay too, but sets the flag first.
    _isInBackground = false;
    ToggleUI(false);
}

bool KivGameSettings::TryMoveModuleToBackground() {
    if (!IsModuleOnScreen()) return false;
    _isInBackground = true;
    ToggleUI(false);
    return true;
}

bool KivGameSettings::TryMoveModuleToScreen() {
    // The flag is read and cleared in one step, so the overlay comes back once for each move to
    // the background. The result is also true if the module was on the screen all along.
    if (std::exchange(_isInBackground, false)) ToggleUI(true);
    return IsModuleOnScreen();
}

// The settings

void KivGameSettings::Relay(KivCoreGameSettingType setting, bool state) {
    (setting == KivCoreGameSettingType::SFX ? _sfxEnabled : _musicEnabled) = state;
    OnCoreSettingToggled(setting, state);
    if (const auto proxy = KivGameSettingsProxy::Instance()) proxy->DoOnSettingChanged(setting, state);
}

void KivGameSettings::DoOnCoreSettingToggled(KivCoreGameSettingType setting, bool state) {
    // Saved because it was chosen on the overlay; SendCoreSettingToggledEvent later reads it as
    // the limit of what may be switched on.
    GameSettingsDataManager::SaveToggleState(setting, state);
    Relay(setting, state);
}

void KivGameSettings::SendCoreSettingToggledEvent(Setting setting, bool shouldEnable) {
    // Any setting other than SFX is treated as Music.
    const auto core = setting == KivGameSettingsProxySetting::SFX ? KivCoreGameSettingType::SFX : KivCoreGameSettingType::Music;
    // Enabling restores no more than what was saved: with SFX saved as off, a request to enable
    // still gives false. Disabling gives false in either case and leaves the saved value alone, so
    // a later enable can bring the sound back.
    const bool isOn = shouldEnable && GameSettingsDataManager::GetToggleState(core);
    KivGameSettingsLogger::Log(GetModuleKey(), "Toggling " + ToText(core) + " to " + (isOn ? "True" : "False"));
    Relay(core, isOn);
}

void KivGameSettings::AddCustomSettingButton(const std::string& id, const std::string& title, const std::string& pathInResources) {
    // Without an overlay the request is dropped, not kept for later, so buttons have to be added
    // after loading. Nothing here adds them again after an unload.
    if (_gameSettingsOverlay) _gameSettingsOverlay->AddCustomButton(id, title, pathInResources);
}

void KivGameSettings::AddCustomToggleableSettingButton(const std::string& id, const std::string& title, bool toggleState, const std::string& pathInResources) {
    // The overlay takes the path before the state, the other way round from this method.
    if (_gameSettingsOverlay) _gameSettingsOverlay->AddCustomToggleButton(id, title, pathInResources, toggleState);
}

void KivGameSettings::SetCustomToggleButtonState(const std::string& id, bool targetState) {
    if (_gameSettingsOverlay) _gameSettingsOverlay->SetCustomToggleButtonState(id, targetState);
}
