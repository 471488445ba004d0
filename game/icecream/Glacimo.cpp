/*
 * Runs the game as a chain of steps made from templates. Each step reports its end through
 * OnStepFinish, which leads to the next index or, for a restart or past the last step, to
 * FinishWorkFlow. While the camera moves over, the old and the new step both exist; the old one is
 * destroyed when the move is complete.
 */
#include "Glacimo.h"
#include "Rewards.h"
#include "common/input/KivInput.h"
#include "engine/data/Describe.h"
#include "framework/services/starter/KivStarter.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/jobs/runner/ItemCollector.h"

namespace KivoWorld::IceCream {

using namespace Core::Messaging;
COMPONENT(Glacimo);

void Glacimo::OnCreate() {
    KivInput::Instance()->EndTouches();
    _staticConfiguration = _configuration;
    if (!_camera) _camera = Camera::Main();
    MessageCenter::Instance().TriggerEvent(MessageID::SplashScreen_CompletedLoadMenu);
    if (KivStarter::IsPresent()) KivStarter::Instance()->Release();
}

void Glacimo::OnStart() {
    if (_introTimeline) Get<Director>()->Play(_introTimeline);
    // StartWorkFlow returns silently without steps, so the end is announced directly here.
    if (!_introScreen) return _steps.empty() ? FinishWorkFlow() : StartWorkFlow();
    _introScreen->Initialize();
    _introScreen->Play([this] { StartWorkFlow(); }, {});
}

void Glacimo::OnDestroy() {
    if (_introScreen) _introScreen->Uninitialize();
    Jobs::ItemCollector::DestroySingleton();
}

void Glacimo::ShowBackButton() { MessageCenter::Instance().TriggerEvent(MessageID::DES_ShowBackButton, nullptr, MessageReceiverID::DES_MESSAGE); }
void Glacimo::HideBackButton() { MessageCenter::Instance().TriggerEvent(MessageID::DES_HideBackButton, nullptr, MessageReceiverID::DES_MESSAGE); }

void Glacimo::UnlockAllRewards() {
    if (!_staticConfiguration) return;
    GlcRewardSaveData::Instance().AddRewardList(_staticConfiguration->GetAllLocked());
    _staticConfiguration->ResetAllUnlockedList();
}

// The steps

void Glacimo::StartWorkFlow() {
    // _isFinishAllStep is also the sign that no round is under way, so a second call cannot
    // restart a running one.
    if (!_isFinishAllStep || _steps.empty()) return;
    _isFinishAllStep = false;
    StartStepByIndex(0);
}

void Glacimo::StartStepByIndex(std::size_t index) {
    if (index >= _steps.size()) return FinishWorkFlow();
    _currentStepIndex = index;
    // With this object at the world's origin and the default offset, steps stand at x 0, 12.8,
    // 25.6. FinishWorkFlow keeps _currentStep, so a new round goes on from there.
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
    // Both are set before the event, so a handler can call StartWorkFlow at once and pass its
    // guard.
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
