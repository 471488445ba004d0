#include "Glacimo.h"
#include "common/input/KivInput.h"
#include "engine/data/Describe.h"
#include "framework/services/starter/KivStarter.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/jobs/runner/ItemCollector.h"
#include "game/playables/session/adventure/Adventure.h"
#include "game/shell/catalogue/GameSession.h"
#include "game/shell/scenes/KwLoader.h"
#include "game/shell/scenes/SceneSwitcher.h"

namespace KivoWorld::IceCream {

using namespace Core::Messaging;
using namespace Core::SceneManagment;
COMPONENT(Glacimo);

void Glacimo::OnCreate() {
    KivInput::Instance()->EndTouches();
    _staticConfiguration = _configuration;
    if (!_camera) _camera = Camera::Main();
    MessageCenter::Instance().AddUniqueEventListener(MessageID::Glc_GotoSplashScreen, this, &Glacimo::GoBackToSplashScreen);
    MessageCenter::Instance().TriggerEvent(MessageID::SplashScreen_CompletedLoadMenu);
    if (KivStarter::IsPresent()) KivStarter::Instance()->Release();
}

void Glacimo::OnStart() {
    if (_hint.hintDragVisual) Playables::HintSystemHelper::InstantiateHint(Object(), _hint);
    if (!_introScreen) return StartWorkFlow();
    _introScreen->Initialize();
    _introScreen->Play([this] { StartWorkFlow(); }, {});
}

void Glacimo::OnDestroy() {
    if (_introScreen) _introScreen->Uninitialize();
    MessageCenter::Instance().RemoveEventListener(MessageID::Glc_GotoSplashScreen, this, &Glacimo::GoBackToSplashScreen);
    Jobs::ItemCollector::DestroySingleton();
}

void Glacimo::GoBackToSplashScreen() {
    Data::Manager::GameSession::Instance().EndSession();
    Playables::Adventure::DestroySingleton();
    KwLoader::UseLoaderType() = LoaderType::From_AnyTypeGames_To_Menu;
    SceneSwitcher::ForceSwitchScene(SceneID::SplashScreen);
}

// The steps

void Glacimo::StartWorkFlow() {
    if (!_isFinishAllStep || _steps.empty()) return;
    _isFinishAllStep = false;
    StartStepByIndex(0);
}

void Glacimo::StartStepByIndex(std::size_t index) {
    if (index >= _steps.size()) return FinishWorkFlow();
    _currentStepIndex = index;
    const Vec3 place = _currentStep ? _currentStep->Object().WorldPosition() + _stepOffset : Vec3(0);
    _lastStep = _currentStep;
    _currentStep = _steps[index]->Instantiate(&Object(), [&](SceneObject& step) { step.position = place; })->Get<IceCreamStepBase>();
    _currentStep->OnStepFinish.Add(this, &Glacimo::HandleStepFinish);
    _currentStep->ApplyCamera(*_camera, {this, &Glacimo::HandleCameraMoveComplete});
}

void Glacimo::FinishCurrentStep(int stepIndex) {
    if (_currentStep && int(_currentStepIndex) == stepIndex) _currentStep->FinishStep();
}

void Glacimo::FinishWorkFlow() {
    _currentStepIndex = 0;
    _isFinishAllStep = true;
    OnFinishAllStep();
}

void Glacimo::HandleCameraMoveComplete(IceCreamStepBase&) {
    if (_lastStep) _lastStep->Object().Destroy();
}

/// One that was replaced may end late.
void Glacimo::HandleStepFinish(IceCreamStepBase& step) {
    if (_currentStep != Ref(step)) return;
    if (step.IsRestart()) FinishWorkFlow();
    else MoveToNextStep();
}

void Glacimo::OnLateUpdate() {
    if (!_background) return;
    const Vec2 place(_camera->Object().WorldPosition());
    _background->Object().SetWorldPosition(Vec3(place, 0));
    _background->SetXPositoin(-place.x);
}

}
