/*
 * Runs one bubble from growing through listening to popping and hiding. _listenTaps is true from
 * ShowBubble until it pops or is hidden, and _pop holds whichever delayed step comes next.
 */
#include "DialogueBubble.h"
#include "BubblesHandler.h"
#include "engine/data/Describe.h"
#include "game/core/helpers/GraphicHelper.h"

namespace KivoWorld::House::Dialogue {

COMPONENT(DialogueBubble);

static constexpr float ICON_WIDTH = 1.15f;

void DialogueBubble::OnCreate() {
    // PlayBubbleTapAnimation and TapAnimatorDuration read tracks[1] without a check of their own.
    if (!_animator || _animator->tracks.size() < 2) throw std::runtime_error("Animators was not assignerd to the Bubble component of " + Object().name + "!");
    _originalScale = _scaleObject->scale;
    Get<KivRaycastReceiver>()->OnTouchAndRelease.Add(this, &DialogueBubble::OnTap);
}

void DialogueBubble::Initialize(std::shared_ptr<const ChatAnswer> answer, BubblesHandler& handler) {
    _iconContainer->art = answer->icon;
    Core::Helpers::GraphicHelper::Adjust(*_iconContainer, ICON_WIDTH, ICON_WIDTH);
    _answer = std::move(answer);
    _handler = handler;
    HideBubble();
}

void DialogueBubble::HideBubble() {
    // A tween left running would make the bubble grow again.
    _scaleTween.Kill();
    _scaleObject->scale = Vec3(0);
    _listenTaps = false;
    DisableBubbleCollider();
}

void DialogueBubble::ShowBubble() {
    // Stops a delayed pop or the hiding after it, either of which would take away the new answer.
    _pop.Cancel();
    _animator->Play("");
    _listenTaps = true;
    _iconContainer->SetEnabled(true);
    _scaleTween.Kill();
    // The collider comes on only when the bubble has its full size, so it cannot be tapped while
    // it grows.
    _scaleTween = To(*_scaleObject, _scaleObject->scale, _originalScale, SCALE_TIME).Ease(Ease::OutBack).OnDone([this] { _tapCollider->SetEnabled(true); });
}

void DialogueBubble::ExplodeBubble(float delay) {
    if (!_listenTaps) return;
    // Cleared before the delay, so a tap or a second call meanwhile does nothing.
    _listenTaps = false;
    if (delay > 0) _pop = After(delay, this, &DialogueBubble::PlayBubbleTapAnimation);
    else PlayBubbleTapAnimation();
}

void DialogueBubble::PlayBubbleTapAnimation() {
    _iconContainer->SetEnabled(false);
    _animator->Play(std::string(_animator->tracks[1].clip->Name()));
    _pop = After(TapAnimatorDuration(), this, &DialogueBubble::HideBubble);
}

// A clip of 0.6 seconds at speed 2 takes 0.3.
float DialogueBubble::TapAnimatorDuration() const { return _animator->tracks[1].clip->Length() / _animator->tracks[1].speed; }

void DialogueBubble::OnTap(KivRaycastHit) {
    if (_listenTaps && _answer) _handler->ReceiveBubbleAnswer(*this);
}

}
