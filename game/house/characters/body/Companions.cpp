/*
 * Helpers that act on a body from beside or below it. One swaps its model when a state is about to
 * begin, one turns idle eyes towards other bodies, one plays sounds and switches particles and
 * objects for clips, and one restores a place on a message. They share no state and find their
 * partners when created or at the first update.
 */
#include "Companions.h"
#include "engine/canvas/Fingers.h"
#include "engine/core/Random.h"
#include "engine/data/Describe.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/presentation/sound/SoundManagerGame.h"

namespace KivoWorld::House {

using Core::Messaging::MessageCenter, Core::Messaging::MessageID;
COMPONENT(ActorModelSwitcher);
COMPONENT(Company);
COMPONENT(AnimationEventHandler);
COMPONENT(ResetModelOnClosingUI);
COMPONENT(CopyPosition);

void ActorModelSwitcher::OnCreate() {
    _state = Get<ActorState>();
    if (!_state) throw std::runtime_error("Make sure that the component ActorState is added to the game object " + Object().name);
    if (!_actorBridge) _actorBridge = Object().GetAbove<ActorBridge>();
    _state->OnBeforeEnterCallback.Add(this, &ActorModelSwitcher::SwitchModel);
}

void ActorModelSwitcher::SwitchModel() { _actorBridge->SetModelInfo(_modelInfo); }

/// Who talks, else anybody in the picture.
Ref<ActorBridge> Company::Friend() const {
    // The first in the picture, by actor id, is taken and then replaced by whoever talks. If
    // several talk, the last one wins.
    Ref<ActorBridge> found;
    for (const auto& one : ActorBridge::All())
        if (one != _actorBridge && one->IsIn(VisibilityZone::CAMERA) && (!found || one->IsTalking())) found = one;
    return found;
}

void Company::OnUpdate() {
    if (!_actorBridge) _actorBridge = Object().GetAbove<ActorBridge>();
    const auto eyes = Get<Gaze>();
    const double now = World::Get().time.now;
    // Draws a pause and then a glance: at 10 seconds, draws of 4 and 2 give a glance from 14 to
    // 16, and the next pair is drawn after 16.
    if (now > _looksUntil) {
        Whim& whim = The<Whim>();
        _looksFrom = now + whim.Between(2.0f, 7.0f);
        _looksUntil = _looksFrom + whim.Between(1.0f, 3.0f);
    }
    const bool isFree = !Get<EyesTracker>()->IsTracking() && The<Fingers>().Touches().empty();
    const auto other = isFree ? Friend() : nullptr;
    // A talker is looked at even during the pause.
    const bool looks = other && (other->IsTalking() || now >= _looksFrom);
    if (looks) eyes->LookAt(other->Model()->Object());
    else if (_isLooking && !Get<EyesTracker>()->IsTracking()) eyes->LookAway();
    _isLooking = looks;
}

void AnimationEventHandler::PlaySound(Ref<KivCommon::SoundInfo> sound) {
    if (sound) Presentation::SoundManagerGame::PlaySfx(std::string(sound->Name()));
}

void AnimationEventHandler::SetParticleOn(std::string particle) {
    // All particles of that name play; an unknown name does nothing.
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
    // Taken at creation, relative to the parent, so the object returns to its place even if the
    // parent has moved.
    _originalPosition = Object().position;
    _originalRotation = Object().rotation;
    MessageCenter::Instance().AddUniqueEventListener(MessageID::House_HideGameMenu, this, &ResetModelOnClosingUI::ResetModel);
}

void ResetModelOnClosingUI::ResetModel() {
    Object().position = _originalPosition;
    Object().rotation = _originalRotation;
}

}
