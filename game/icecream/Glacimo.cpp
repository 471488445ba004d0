#include "Glacimo.h"
#include "common/input/KivInput.h"
#include "engine/data/Describe.h"
#include "framework/services/starter/KivStarter.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/shell/scenes/KwLoader.h"
#include "game/shell/scenes/SceneSwitcher.h"

namespace KivoWorld::IceCream {

using namespace Core::Messaging;
using namespace Core::SceneManagment;
COMPONENT(Glacimo);

void Glacimo::OnCreate() {
    KivInput::Instance()->EndTouches();
    MessageCenter::Instance().AddUniqueEventListener(MessageID::Glc_GotoSplashScreen, this, &Glacimo::GoBackToSplashScreen);
    MessageCenter::Instance().TriggerEvent(MessageID::SplashScreen_CompletedLoadMenu);
    if (KivStarter::IsPresent()) KivStarter::Instance()->Release();
}

void Glacimo::OnDestroy() { MessageCenter::Instance().RemoveEventListener(MessageID::Glc_GotoSplashScreen, this, &Glacimo::GoBackToSplashScreen); }

void Glacimo::GoBackToSplashScreen() {
    KwLoader::UseLoaderType() = LoaderType::From_AnyTypeGames_To_Menu;
    SceneSwitcher::ForceSwitchScene(SceneID::SplashScreen);
}

}
