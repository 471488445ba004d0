#include "Glacimo.h"
#include "common/input/KivInput.h"
#include "engine/data/Describe.h"
#include "framework/services/starter/KivStarter.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/jobs/runner/ItemCollector.h"
#include "game/shell/scenes/KwLoader.h"
#include "game/shell/scenes/SceneSwitcher.h"

namespace KivoWorld::IceCream {

using namespace Core::Messaging;
using namespace Core::SceneManagment;
COMPONENT(Glacimo);

void Glacimo::OnCreate() {
    KivInput::Instance()->EndTouches();
    _staticConfiguration = _configuration;
    MessageCenter::Instance().AddUniqueEventListener(MessageID::Glc_GotoSplashScreen, this, &Glacimo::GoBackToSplashScreen);
    MessageCenter::Instance().TriggerEvent(MessageID::SplashScreen_CompletedLoadMenu);
    if (KivStarter::IsPresent()) KivStarter::Instance()->Release();
}

void Glacimo::OnDestroy() {
    MessageCenter::Instance().RemoveEventListener(MessageID::Glc_GotoSplashScreen, this, &Glacimo::GoBackToSplashScreen);
    Jobs::ItemCollector::DestroySingleton();
}

void Glacimo::GoBackToSplashScreen() {
    KwLoader::UseLoaderType() = LoaderType::From_AnyTypeGames_To_Menu;
    SceneSwitcher::ForceSwitchScene(SceneID::SplashScreen);
}

// The steps

void Glacimo::StartWorkFlow() {
    if (!_currentStep && !_steps.empty()) StartStepByIndex(0);
}

void Glacimo::StartStepByIndex(std::size_t index) {
    _currentStepIndex = index;
    const Vec3 place = _currentStep ? _currentStep->Object().WorldPosition() + _stepOffset : Vec3(0);
    _lastStep = _currentStep;
    _currentStep = _steps[index]->Instantiate(&Object(), [&](SceneObject& step) { step.position = place; })->Get<IceCreamStepBase>();
    _currentStep->OnStepFinish.Add(this, &Glacimo::HandleStepFinish);
    _currentStep->ApplyCamera(_camera ? *_camera : *Camera::Main(), {this, &Glacimo::HandleCameraMoveComplete});
}

void Glacimo::HandleCameraMoveComplete(IceCreamStepBase&) {
    if (_lastStep) _lastStep->Object().Destroy();
}

/// After the last step the next customer comes.
void Glacimo::HandleStepFinish(IceCreamStepBase& step) {
    if (_currentStep == Ref(step)) StartStepByIndex(step.IsRestart() ? 0 : (_currentStepIndex + 1) % _steps.size());
}

}
