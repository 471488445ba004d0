#include "KivUtilitiesAndModulesInitializer.h"
#include "KivoWorldProxy.h"
#include "ParentsChoices.h"
#include "UpdateAppTipsManager.h"
#include "common/sound/SoundPlayer.h"
#include "engine/data/Describe.h"
#include "framework/account/KivAccount.h"
#include "framework/core/base/KivBase.h"
#include "framework/core/modules/KivGameSettingsProxyManager.h"
#include "framework/cross-promotion/CP3Controller.h"
#include "framework/parents-centre/KivMyCenter.h"
#include "framework/services/starter/KivStarter.h"
#include "framework/services/updater/KivUpdateOffer.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/shell/analytics/AnalHelper.h"
#include "game/shell/data/DataManager.h"
#include "game/shell/databases/Resource.h"
#include "game/shell/databases/RewardDatabase.h"
#include "game/shell/languages/LanguageManager.h"
#include "game/shell/remote/ContentRemoteSettings.h"

namespace KivoWorld::Core::StartUp {

using namespace Messaging;
using Kiv::Base::KivBase;
using Kiv::Base::GameSettings::KivGameSettingsProxyManager;
using KivCommon::SoundPlayer;
COMPONENT(KivoWorldMonobeviourProxy);

KivUtilitiesAndModulesInitializer& KivUtilitiesAndModulesInitializer::Instance() {
    auto& instance = The<Current>().instance;
    if (!instance) instance = std::make_unique<KivUtilitiesAndModulesInitializer>();
    return *instance;
}

void KivUtilitiesAndModulesInitializer::Initialize(const std::optional<Handler<>>& onInitialized, const std::optional<Handler<>>& onAccountScreenGone) {
    OnSFXToggled(false);
    OnMusicToggled(false);
    if (onInitialized) _onUtilitiesAndModulesInitialized.Add(*onInitialized);
    if (onAccountScreenGone) _onInitialAccountModulesOutScreen.Add(*onAccountScreenGone);
    Analytics::AnalHelper::Initialize();
    Localization::LocalizeStringManager::Initialize();
    KivBase::Instance()->OnUtilitiesAndModulesLaunched.Add(this, &KivUtilitiesAndModulesInitializer::OnUtilitiesAndModulesLaunchedHandler);
    KivBase::Instance()->LaunchUtilitiesAndModules();
}

void KivUtilitiesAndModulesInitializer::OnUtilitiesAndModulesLaunchedHandler() {
    const auto framework = KivBase::Instance();
    framework->OnUtilitiesAndModulesLaunched.Remove(this, &KivUtilitiesAndModulesInitializer::OnUtilitiesAndModulesLaunchedHandler);
    UpdateAppTipsManager::CanShowUpdateAppTips() = false;
    if (const auto updater = KivUpdater::Instance())
        updater->OnGameCustomisableAlertReceived.Add(this, &KivUtilitiesAndModulesInitializer::OnGameCustomisableAlertReceived);
    if (KivStarter::IsPresent()) KivStarter::Instance()->Release();

    const auto settings = KivGameSettingsProxyManager::Instance();
    settings->OnSettingChanged.Add(this, &KivUtilitiesAndModulesInitializer::OnSettingsChanged);
    const bool sfx = settings->GetSettingState(Setting::SFX), music = settings->GetSettingState(Setting::Music);
    OnSFXToggled(sfx);
    OnMusicToggled(music);
    SoundPlayer::SfxGameSettingsState() = sfx;
    SoundPlayer::MusicGameSettingsStates() = music;
    The<ParentsChoices>().Begin();
    The<KivUpdateOffer>();

    framework->OnIsOnScreen.Add(this, &KivUtilitiesAndModulesInitializer::OnModuleIsOnScreen);
    const auto account = KivAccount::Instance();
    if (KivAccount::IsInitialized() && !account->IsInitialModuleOutOffScreen()) {
        account->OnInitialModuleIsOutOffScreen.Add(this, &KivUtilitiesAndModulesInitializer::OnInitialAccountModuleIsOutOffScreen);
        account->Launch();
    } else _onInitialAccountModulesOutScreen();     // gone before, or it never comes
    House::Database::ContentRemoteSettings::Instance().SyncGameRemoteSettings();
    const auto onInitialized = _onUtilitiesAndModulesInitialized;       // they may end this instance
    onInitialized();
    ReportUnlockItemEvent();
}

void KivUtilitiesAndModulesInitializer::OnGameCustomisableAlertReceived() {
    UpdateAppTipsManager::CanShowUpdateAppTips() = true;
    UpdateAppTipsManager::GameCustomisableData() = KivUpdater::Instance()->GameCustomisableAlert();
}

void KivUtilitiesAndModulesInitializer::OnInitialAccountModuleIsOutOffScreen() {
    if (!KivAccount::Instance()->IsInitialModuleOutOffScreen()) return;
    KivAccount::Instance()->OnInitialModuleIsOutOffScreen.Remove(this, &KivUtilitiesAndModulesInitializer::OnInitialAccountModuleIsOutOffScreen);
    _onInitialAccountModulesOutScreen();
}

void KivUtilitiesAndModulesInitializer::ReportUnlockItemEvent() {
    using namespace Analytics;
    if (AnalHelper::IsInHouse()) return;
    const auto count = [](AnalParam param, std::size_t items) {
        AnalHelper::Summarise(param, CumulativeDataType::DataForNextSession, items);
    };
    const auto won = Data::Manager::DataManager::Instance().CachedGameData().GetUnlockedActorRewardIDs();
    count(AnalParam::UnlockItemCount, won.size() - std::size_t(std::ranges::count(won, Data::RewardDatas::NULL_REWARD_ID)));        // each kind begins with that one
    count(AnalParam::AllItemCount, House::Database::Resource::RewardDatabase()->GetAllRewardId().size());
}

void KivUtilitiesAndModulesInitializer::OnSFXToggled(bool enable) {
    const bool isOn = enable && SoundPlayer::SfxGameSettingsState();
    MessageCenter::Instance().TriggerEvent(isOn ? MessageID::DES_CharacterSoundUnMute : MessageID::DES_CharacterSoundMute, nullptr, MessageReceiverID::DES_MESSAGE);
    SoundPlayer::ToggleSoundsMute(!enable);
}

void KivUtilitiesAndModulesInitializer::OnMusicToggled(bool enable) { SoundPlayer::ToggleMusicMute(!enable); }

void KivUtilitiesAndModulesInitializer::OnSettingsChanged(Setting setting, bool state) {
    const bool isOn = KivGameSettingsProxyManager::Instance()->GetSettingState(setting);
    if (setting == Setting::SFX) {                          // known first: nothing unmutes a kind whose setting is off
        SoundPlayer::SfxGameSettingsState() = isOn;
        OnSFXToggled(state);
    } else {
        SoundPlayer::MusicGameSettingsStates() = isOn;
        OnMusicToggled(state);
    }
}

void KivUtilitiesAndModulesInitializer::OnModuleIsOnScreen(const std::string&, bool isOnScreen) {
    if (isOnScreen != KivBase::IsOnScreen()) return;        // another module is still there
    OnMusicToggled(!isOnScreen);
    MessageCenter::Instance().TriggerEvent(isOnScreen ? MessageID::SplashScreen_Hide : MessageID::SplashScreen_Show);
}

void KivUtilitiesAndModulesInitializer::StopInitializer(bool closeCP3) {
    KivMyCenter::Instance().UnloadMyCenter();
    if (closeCP3) CP3Controller::AnimateOutInstantly();
    The<Current>().instance.reset();                            // with it go its subscriptions and callbacks
}

}
