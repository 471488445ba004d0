#include "Companions.h"
#include "engine/data/Describe.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/presentation/sound/SoundManagerGame.h"

namespace KivoWorld::House {

using Core::Messaging::MessageCenter, Core::Messaging::MessageID;
COMPONENT(ActorModelSwitcher);
COMPONENT(AnimationEventHandler);
COMPONENT(ResetModelOnClosingUI);
COMPONENT(CopyPosition);

void ActorModelSwitcher::OnCreate() {
    _state = Get<ActorState>();
    if (!_state) throw std::runtime_error("Make sure that the component ActorState is added to the game object " + Object().name);
    if (!_actorBridge) _actorBridge = Object().GetAbove<ActorBridge>();
    _state->OnBeforeEnterCallback.Add(this, &ActorModelSwitcher::SwitchModel);
}

void ActorModelSwitcher::OnDestroy() {
    if (_state) _state->OnBeforeEnterCallback.Remove(this, &ActorModelSwitcher::SwitchModel);
}

void ActorModelSwitcher::SwitchModel() { _actorBridge->SetModelInfo(_modelInfo); }

void AnimationEventHandler::PlaySound(Ref<KivCommon::SoundInfo> sound) {
    if (sound) Presentation::SoundManagerGame::PlaySfx(std::string(sound->Name()));
}

void AnimationEventHandler::SetParticleOn(std::string particle) {
    for (const auto& one : _particles)
        if (one->Object().name == particle) one->Play();
}

void AnimationEventHandler::SetParticleOff(std::string particle) {
    for (const auto& one : _particles)
        if (one->Object().name == particle) one->Stop();
}

void AnimationEventHandler::Show(const std::string& name, bool isOn) {
    for (const auto& one : _objects)
        if (one->name == name) one->SetActive(isOn);
}

void AnimationEventHandler::HideAllObjects() {
    for (const auto& one : _objects) one->SetActive(false);
}

void ResetModelOnClosingUI::OnCreate() {
    _originalPosition = Object().position;
    _originalRotation = Object().rotation;
    MessageCenter::Instance().AddUniqueEventListener(MessageID::House_HideGameMenu, this, &ResetModelOnClosingUI::ResetModel);
}

void ResetModelOnClosingUI::OnDestroy() { MessageCenter::Instance().RemoveEventListener(MessageID::House_HideGameMenu, this, &ResetModelOnClosingUI::ResetModel); }

void ResetModelOnClosingUI::ResetModel() {
    Object().position = _originalPosition;
    Object().rotation = _originalRotation;
}

}
