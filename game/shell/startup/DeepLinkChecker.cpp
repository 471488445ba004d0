#include "DeepLinkChecker.h"
#include "KivUtilitiesAndModulesInitializer.h"
#include "engine/data/Describe.h"
#include "engine/device/Settings.h"
#include "framework/services/privacy/KivPrivacyPolicyPopupManager.h"
#include "game/shell/scenes/KwLoader.h"
#include "game/shell/scenes/SceneSwitcher.h"

namespace KivoWorld::Core::StartUp {

using namespace SceneManagment;
COMPONENT(DeepLinkChecker);

void DeepLinkChecker::OnStart() {
    if (KivPrivacyPolicyPopupManager::CanAccessGame()) return CheckDeepLinks();
    KivPrivacyPolicyPopupManager::Instance().OnAgreePrivacyPolicy.Add(this, &DeepLinkChecker::CheckDeepLinks);
    KivPrivacyPolicyPopupManager::Instance().ShowPopup(World::Get().TryLoad<SceneObject>("account/WelcomeGround"));
}

void DeepLinkChecker::CheckDeepLinks() {
    if (The<Settings>().Text(KivDeepLinker::AccessPointKey) == ACTIVITY_BOARD_KEY) {
        KivUtilitiesAndModulesInitializer::Instance().Initialize(Handler<>(this, &DeepLinkChecker::OnModulesInitializedGoToActivityBoard), {});
        return;
    }
    KwLoader::UseLoaderType() = LoaderType::Additive;
    SceneSwitcher::SwitchScene(SceneID::SplashScreen);
}

void DeepLinkChecker::OnModulesInitializedGoToActivityBoard() {
    KwLoader::UseLoaderType() = LoaderType::From_DeepLink_To_Menu;
    SceneSwitcher::SwitchScene(SceneID::House);
    KivUtilitiesAndModulesInitializer::Instance().StopInitializer(true);
}

void DeepLinkToActivityBoard::OnAccessPointTriggered() { Log::Info("AccessPoint of ActivityBoard received"); }
void KivDeepLinkerTestAccessPoint::OnAccessPointTriggered() { Log::Info("OnAccessPointTriggered: " + AccessPoint()); }

}
