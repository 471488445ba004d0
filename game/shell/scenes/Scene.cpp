#include "Scene.h"
#include "KwLoader.h"
#include "SceneSwitcher.h"
#include "common/input/KivInput.h"
#include "engine/data/Describe.h"
#include "framework/core/configuration/KivBaseData.h"
#include "game/core/helpers/CommandConsole.h"
#include "game/shell/analytics/AnalHelper.h"
#include "game/shell/languages/LanguageManager.h"

namespace KivoWorld::Core::SceneManagment {

COMPONENT(Scene);

std::string Scene::SceneID() const { return ToText(_sceneID); }

void Scene::SetupScene() {
    KwLoader::SetListener({this, *this});
    KivInput::Instance()->EndTouches();
    StartScene();
}

void Scene::Initialize() {
    if (SceneSwitcher::SwitchedBefore()) return;
    if (Kiv::Base::Data::KivBaseData::GetRuntimeCoreData().baseInformationData.forceTestModeOn) Helpers::Console::CommandConsole::Toggle(true);
    Localization::LocalizeStringManager::Initialize();      // also for the scenes after it
    SetupScene();
    InitializeUI();
}

void Scene::StartScene() {
    using namespace Analytics;
    AnalHelper::Log(AnalEvent::Scene, AnalParam::SceneName, SceneID(), AnalyticsType::Dividi);
}

}
