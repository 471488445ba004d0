/*
 * Leads from the intro to the start button, and from there to the next scene. OnGotoGame blocks
 * input and plays the intro's ending, GotoGame switches the scene, and WatchSwitch waits for the
 * loader. If the new scene has reported by then, OnCompletedLoadMenu fades this one out and Leave
 * closes it; otherwise OnIntroFinished makes the title usable again. _leavingSplashScreen guards
 * the time between tap and outcome, and Run remembers the intro beyond the life of a single scene.
 */
#include "SplashScreen.h"
#include "SplashScreenButton.h"
#include "common/input/KivInput.h"
#include "engine/data/Describe.h"
#include "engine/device/Device.h"
#include "engine/device/Settings.h"
#include "framework/core/base/KivBase.h"
#include "framework/core/log/KivLogger.h"
#include "framework/core/modules/KivGameSettingsProxyManager.h"
#include "framework/cross-promotion/CP3Controller.h"
#include "framework/parents-centre/KivMyCenter.h"
#include "framework/services/permissions/KivPermissionHandler.h"
#include "framework/services/popup/KivGenericPopupManager.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/house/rewards/RewardOnRegisterAccount.h"
#include "game/icecream/Glacimo.h"
#include "game/shell/analytics/AnalHelper.h"
#include "game/shell/languages/LanguageManager.h"
#include "game/shell/scenes/KwLoader.h"
#include "game/shell/scenes/SceneSwitcher.h"
#include "game/shell/startup/UpdateAppTipsManager.h"

namespace KivoWorld::Splash {

using namespace Core::Messaging;
using namespace Core::SceneManagment;
using Core::Localization::LocalizeStringManager;
using Core::StartUp::UpdateAppTipsManager;
using Kiv::Base::KivBase;
using Kiv::Base::GameSettings::KivGameSettingsProxyManager;
COMPONENT(SplashScreen);
COMPONENT(SplashScreenButton);

static constexpr char ALLOWED_NOTIFICATIONS_KEY[] = "AllowedNotificationsKey", EXIT_POPUP_MESSAGE_KEY[] = "DoYouWantToExitQuestion", OK_KEY[] = "Ok",
                      CANCEL_KEY[] = "Cancel";
static constexpr float MUSIC_FADE = 1.2f;

namespace { struct Run { bool hasPlayedIntro = false; }; }

/// Once an installation, and only if the first session may already notify.
static void ReportNotifications() {
    using namespace Analytics;
    Settings& settings = The<Settings>();
    if (settings.Number(ALLOWED_NOTIFICATIONS_KEY) != 0) return;
    // Marked before the permission is looked at, so one granted at a later launch is not reported.
    settings.Set(ALLOWED_NOTIFICATIONS_KEY, 1);
    settings.Save();
    if (KivPermissionHandler::Instance().HasPermission("Notification")) AnalHelper::LogIfFirstSession(AnalEvent::Notifications_Allowed, AnalyticsType::Mixpanel);
}

void SplashScreen::OnCreate() {
    // On the way back the idle picture is there from creation on, before StartScene gets its turn.
    if (_introScreen && The<Run>().hasPlayedIntro) _introScreen->PlayIdle();
    KivBase::Instance();                            // knows the settings
    KivGameSettingsProxyManager::Instance()->OnSettingChanged.Add(this, &SplashScreen::OnSettingChanged);
    // The event only tells of changes, so the present setting is applied by hand.
    TuneMusic();
    MessageCenter::Instance().AddUniqueEventListener(MessageID::SplashScreen_CompletedLoadKivFramework, this, &SplashScreen::OnFrameworkReady);
}

void SplashScreen::OnFrameworkReady() {
    if (_leavingSplashScreen) return;               // it waited for its server, but the child did not
    _frameworkReady();
    ShowPanels();
}

void SplashScreen::StartScene() {
    Scene::StartScene();
    MessageCenter& messages = MessageCenter::Instance();
    messages.AddUniqueEventListener(MessageID::Glc_GotoGame, this, &SplashScreen::OnGotoGame);
    messages.AddUniqueEventListener(MessageID::SplashScreen_CompletedLoadMenu, this, &SplashScreen::OnCompletedLoadMenu);
    _loaderHelper->Initialize();
    ReportNotifications();
    House::RewardOnRegisterAccount::ListenToAccountRegister();
    // Hidden until OnIntroFinished, so that nobody starts in the middle of the intro.
    if (_startButtonNode) _startButtonNode->SetActive(false);
    KivMyCenter::Instance().HideMyCenter();
    // The steps from OnIntroFinished on use the intro without asking for it, so a scene without
    // one must not get there.
    if (!_introScreen) return;
    _introScreen->Initialize();
    // exchange gives back the old value: false the first time, which plays the intro, and true
    // later, which skips it. As the mark is set at the beginning, an intro that was cut short does
    // not come again in this run.
    if (std::exchange(The<Run>().hasPlayedIntro, true)) OnIntroFinished();
    else _introScreen->Play({}, [this] { OnIntroFinished(); });
}

void SplashScreen::OnIntroFinished() {
    // Also reached after a failed switch, so it undoes what OnGotoGame did: the back key answers
    // again, the music regains its volume, and button and panels return.
    _leavingSplashScreen = false;
    TuneMusic();
    if (_startButtonNode) _startButtonNode->SetActive(true);
    _introScreen->ShowStartButton();
    _introScreen->PlayIdle();
    ShowPanels();
    UpdateAppTipsManager::Offer(_updateAppPopUp);
}

void SplashScreen::ShowPanels() {
    KivMyCenter::Instance().ShowMyCenter();
    CP3Controller::AnimateIn();
}

void SplashScreen::OnGotoGame() {
    _leavingSplashScreen = true;
    // Input stays blocked until GotoGame lifts it with the same owner, so PlayContinue has to call
    // back.
    KivInput::Instance()->DisableInput(*this);
    KivMyCenter::Instance().HideMyCenterInstantly();
    CP3Controller::AnimateOut();
    if (_startButtonNode) _startButtonNode->SetActive(false);
    _introScreen->SetContinueButtonActive(false);
    // Kept in a member so that OnSettingChanged can stop it.
    _musicFade = To(*_bgMusicAudio, _bgMusicAudio->volume, 0, MUSIC_FADE);
    _introScreen->PlayContinue([this] { GotoGame(); });
}

void SplashScreen::GotoGame() {
    // Set before the switch, which starts the loader.
    KwLoader::UseLoaderType() = LoaderType::From_Splash_To_Menu;
    SceneSwitcher::SwitchScene(_game);
    KivInput::Instance()->EnableInput(*this);       // now it is the loader that blocks it
    // Begun after the switch, because the wait ends as soon as no loading is going on.
    Start(WatchSwitch());
}

Routine SplashScreen::WatchSwitch() {
    AWAIT(Until([] { return !KwLoader::IsLoading(); }));
    // The new scene's message must have come before the loader stops, or the switch counts as
    // failed.
    if (_isFollowed) co_return;
    _clouds->Play("clouds-open");                   // the game could not be brought, so the child may try again
    OnIntroFinished();
}

void SplashScreen::OnCompletedLoadMenu() {
    _isFollowed = true;
    _introScreen->PlayFadeout([this] { Leave(); });
}

void SplashScreen::Leave() {
    KwLoader::UseLoaderType() = LoaderType::From_Splash_To_Menu;
    // From here on only the world is used and none of this scene's members, as the scene is being
    // closed.
    World::Get().Close("SplashScreen");
    // _game can name another scene, so there may be no Glacimo to start.
    if (const auto game = World::Get().First<IceCream::Glacimo>()) game->StartWorkFlow();
}

void SplashScreen::OnSettingChanged(Setting setting, bool state) {
    if (setting != Setting::Music) return;
    // A fade still running would go on changing the volume after it is set below.
    _musicFade.Kill();
    // The state becomes the volume itself: on is 1, off is 0.
    _bgMusicAudio->volume = state;
}

void SplashScreen::TuneMusic() { OnSettingChanged(Setting::Music, KivGameSettingsProxyManager::Instance()->GetSettingState(Setting::Music)); }

void SplashScreen::HandleBackKey() {
    Log::Info("****************** BackButton PRESSED");
    if (KivBase::IsOnScreen()) return Log::Info("****************** IsOnScreen");
    // Once the start button is tapped, the question would come up in the middle of the change of
    // scenes.
    if (_leavingSplashScreen) return Log::Info("****************** LeavingSplashScreen");
    Log::Info("****************** EXIT POPUP");
    const auto say = [](const char* key) { return LocalizeStringManager::Translate(key); };
    KivGenericPopupConfiguration question(say(EXIT_POPUP_MESSAGE_KEY), say(OK_KEY), say(CANCEL_KEY), HeaderIcons::Mibu_Annoyed, "", true, false);
    question.EndsSomething = true;
    // The answer comes later, in HandleExitAnswer; anything but true leaves the title as it is.
    KivGenericPopupManager::ShowPopup(question, Handler<bool>(this, &SplashScreen::HandleExitAnswer));
}

void SplashScreen::HandleExitAnswer(bool isRight) {
    if (isRight) The<Device>().Quit();
}

void SplashScreen::OnDestroy() {
    KivLogger::Log("Splash Screen Unloaded");
    if (_introScreen) _introScreen->Uninitialize();
}

}
