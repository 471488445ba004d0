/*
 * Brings the menu up, starts its music and leaves it again for the title screen or the adventure.
 * InitializeUI has the pages set up and then takes one of two ways: straight to Arrive, or, while
 * the title screen is still open, through a routine that first waits for that scene to close. A
 * message from the title screen closes it and so ends the wait. Until then the music, the touches
 * and the back key stay off.
 */
#include "MenuStage.h"
#include "common/input/KivInput.h"
#include "engine/data/Describe.h"
#include "engine/device/Device.h"
#include "engine/device/Settings.h"
#include "framework/core/base/KivBase.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/shell/analytics/AnalHelper.h"
#include "game/shell/catalogue/GameSession.h"
#include "game/shell/catalogue/World.h"
#include "game/shell/languages/LanguageManager.h"
#include "game/shell/scenes/KwLoader.h"
#include "game/shell/scenes/SceneSwitcher.h"
#include "game/shell/startup/UpdateAppTipsManager.h"

namespace KivoWorld::Menu {

using namespace Analytics;
using namespace Core::Localization;
using namespace Core::Messaging;
using namespace Core::SceneManagment;
COMPONENT(MenuStage);

static constexpr char SPLASH_SCREEN[] = "SplashScreen";
static constexpr double MUSIC_FADES = 1.1;                 // seconds

static bool IsFromSplashScreen() {
    // Both have to hold: the loader type tells how the menu was entered, the scene whether the
    // title screen is still there. Once that has closed, the answer is no.
    return KwLoader::UseLoaderType() == LoaderType::From_Splash_To_Menu && World::Get().Scene(SPLASH_SCREEN);
}

/// Only a scene that nobody switched to has to see to its texts.
void MenuStage::OnStart() {
    if (SceneSwitcher::SwitchedBefore()) return;
    LanguageManager::Instance().LoadDeviceLanguage(LocalizeStringManager::LANGUAGE_PATH, Handler<>(this, &MenuStage::Initialize));
}

void MenuStage::StartScene() {
    Scene::StartScene();
    if (!IsFromSplashScreen()) PlaySounds();
}

/// Scenes share one manager of sounds: that of the title screen has to be gone.
void MenuStage::PlaySounds() {
    if (_soundManager) _soundManager->Initialize();
    Presentation::SoundManagerGame::PlayMusic(_bgMusic);
}

void MenuStage::InitializeUI() {
    // Without a catalogue it returns here, before a listener or a page is set up.
    if (Catalogue::World::CategoriesDatas().empty()) return The<Device>().Quit("texts/AccessibleContent.json can't be read, so there is nothing to play");
    AnalHelper::IsInHouse() = true;
    MessageCenter& messages = MessageCenter::Instance();
    messages.AddUniqueEventListener(MessageID::Common_GoToSplashScreen, this, &MenuStage::GoBackToSplashScreen);
    messages.AddUniqueEventListener(MessageID::Common_GotoAvdenture, this, &MenuStage::GotoAdventure);
    _menuManager->InitializeUI();
    if (IsFromSplashScreen()) {
        // Arrive lifts this again with the same owner.
        KivInput::Instance()->DisableInput(*this);
        // Listens before the events below go out, so that no camera message is missed, even one
        // that is sent at once.
        messages.AddUniqueEventListener(MessageID::SplashScreen_StartMovingDownCamera, this, &MenuStage::StartMovingDownCamera);
        messages.AddUniqueEventListener(MessageID::SplashScreen_CompletedMoveDownCamera, this, &MenuStage::OnCompletedMoveDownCamera);
        _loadFromSplashScreen();
        Start(ArriveFromSplashScreen());
    } else Arrive();
    messages.TriggerEvent(MessageID::SplashScreen_CompletedLoadMenu);
    Core::StartUp::UpdateAppTipsManager::Offer(_updateAppPopUp);
}

// Closing it is what ArriveFromSplashScreen waits for.
void MenuStage::OnCompletedMoveDownCamera() { World::Get().Close(SPLASH_SCREEN); }

Routine MenuStage::ArriveFromSplashScreen() {
    AWAIT(Until([] { return !World::Get().Scene(SPLASH_SCREEN); }));
    PlaySounds();
    Arrive();
    _completelySwitchSplashScreen();
}

void MenuStage::Arrive() {
    KivInput::Instance()->EnableInput(*this);
    _menuReady = true;
    _menuManager->ShowButtonWhenCameraCompleteMove();
    Settings& settings = The<Settings>();
    // A saved 1 ends the method here, so the report below is tried only on the first arrival.
    if (settings.Number(ARRIVED_TO_MENU_SCREEN_KEY) != 0) return;
    AnalHelper::LogIfFirstSession(AnalEvent::ArrivedTo_MainScreen, AnalyticsType::Mixpanel);
    settings.Set(ARRIVED_TO_MENU_SCREEN_KEY, 1);
    settings.Save();
}

void MenuStage::GoBackToSplashScreen() {
    if (KwLoader::IsLoading()) return;
    Data::Manager::GameSession::LastCategoryEntered() = GameMenuCategoryType::Unassigned;
    // Set before the switch, so that whoever reads it on the way finds the new direction.
    KwLoader::UseLoaderType() = LoaderType::From_Menu_To_Splash;
    SceneSwitcher::SwitchScene(Core::SceneManagment::SceneID::SplashScreen);
}

Routine MenuStage::LeaveForAdventure() {
    _clouds->Play("clouds-close");
    AWAIT(NextFrame());                                 // the switch begins with the same message
    // Without the frame before it, loading might not have begun yet, and this wait would end at
    // once with the clouds barely closing.
    AWAIT(Until([] { return !KwLoader::IsLoading(); }));
    _clouds->Play("clouds-open");                       // before the map; or before the menu, if there is none
    AWAIT(Seconds(MUSIC_FADES));                        // that of the menu, which is not to come back for a moment
    KivCommon::SoundPlayer::ToggleMusicMute(false);     // the balloon has muted it
}

void MenuStage::HandleBackKey() {
    if (!_menuReady || KwLoader::IsLoading() || Kiv::Base::KivBase::IsOnScreen()) return;
    // From another page it takes two presses: the first leads to the main page, the second to the
    // title screen.
    if (_menuManager->CurrentCategoryType() == GameMenuCategoryType::Main) GoBackToSplashScreen();
    else MenuManager::ShowMainPage();
}

}
