/*
 * Gives small scene components their work: tweens, frame animations, outfits, and senders that
 * pass barks and feedback to the MessageCenter. The tweens share one path: PlayTween sets the
 * target, Play of the derived class builds the motion, and Run keeps it in _cacheTween, where the
 * next Run, CancelTween or OnDestroy can kill it.
 */
#include "SceneHelpers.h"
#include "JobBlock.h"
#include "engine/data/Describe.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/playables/session/Departure.h"
#include "game/shell/catalogue/GameSession.h"

namespace KivoWorld::Jobs {

using Core::Messaging::MessageCenter, Core::Messaging::MessageID;
ASSET(ItemFrameAnimationManager);
COMPONENT(ItemFrameAnimation);
BASE(CommonTween);
COMPONENT(MoveTween);
COMPONENT(ScaleTween);
COMPONENT(TriggerCollider2D);
COMPONENT(ActiveSateChange);
COMPONENT(ChangeJobOutfit);
COMPONENT(ActorBarkSender);
COMPONENT(TaskVoice);
COMPONENT(ActorFeedbackSender);
COMPONENT(AnimationHint);

void ItemFrameAnimation::SetSVGLayer(DrawingLayer layer, int order) {
    const auto sprite = _frameAnimation->SvgRenderer();
    sprite->layer = layer;
    sprite->order = order;
}

// The list is made from _frames at the first call and then kept, so all callers draw from the same
// one and its order goes on between them.
KivCommon::RandomList<FrameAnimationData>& ItemFrameAnimationManager::RandomAssetsList() {
    if (!_randomAssetsList) _randomAssetsList.emplace(_frames);
    return *_randomAssetsList;
}

void CommonTween::PlayTween(SceneObject& target) {
    _target = target;
    Play();
}

Tween CommonTween::PlayTween(SceneObject& target, float delay) {
    PlayTween(target);
    // Play may start nothing, as ScaleTween does after CancelTween. The caller then gets an empty
    // tween, not a delay on one that no longer runs.
    return _cacheTween.Running() ? _cacheTween.Delay(delay) : Tween();
}

Tween CommonTween::PlayTween(SceneObject& target, const Handler<>& listener) {
    OnComplete.Add(listener);
    PlayTween(target);
    return _cacheTween;
}

void CommonTween::CancelTween() {
    _canPlayTween = false;
    _cacheTween.Kill();
}

void CommonTween::Run(Tween tween) {
    _cacheTween.Kill();
    _cacheTween = tween.OnDone([this] { OnComplete(); });
}

void ChangeJobOutfit::OnStart() {
    if (const auto& entered = Data::Manager::GameSession::LastMinigameEntered()) Playables::Departure::DressForWork(entered->Type);
}

void TaskVoice::Tell() { After(0, this, &TaskVoice::Begin); }
void TaskVoice::Begin() { Object().GetAbove<JobBlockBase>()->Tell({this, &TaskVoice::Say}); }
void ActorBarkSender::Trigger() { MessageCenter::Instance().TriggerEvent(MessageID::Jobs_Actor_Barks, _timelineName); }
void ActorFeedbackSender::SendFeedback() { MessageCenter::Instance().TriggerEvent(MessageID::Jobs_Actor_Feedback, _feedBackType); }

}
