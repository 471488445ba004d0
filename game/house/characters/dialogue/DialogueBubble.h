#pragma once
#include "Chat.h"
#include "common/input/KivRaycastReceiver.h"
#include "engine/draw/Sprite.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/motion/Tween.h"
#include "engine/physics/Collider.h"

namespace KivoWorld::House::Dialogue {

class BubblesHandler;

/// An answer that the child can tap.
class DialogueBubble : public Component, public IKivRaycastReceiverSortingProxy {
public:
    static constexpr float SCALE_TIME = 0.33f;

    void Initialize(std::shared_ptr<const ChatAnswer> answer, BubblesHandler& handler);
    const std::shared_ptr<const ChatAnswer>& Answer() const { return _answer; }
    void ShowBubble();
    void HideBubble();
    /// Pops after some seconds, unless it is shown again until then.
    void ExplodeBubble(float delay);
    void DisableBubbleCollider() { _tapCollider->SetEnabled(false); }
    /// If it waits for a tap.
    void EnableBubbleCollider() { _tapCollider->SetEnabled(_listenTaps); }
    /// How long it pops.
    float TapAnimatorDuration() const;
    int GetLayerValue() override { return _iconContainer ? _iconContainer->layer.index : 0; }
    int GetSortingOrder() override { return _iconContainer ? _iconContainer->order : 0; }

private:
    void OnCreate() override;
    void OnDestroy() override { _scaleTween.Kill(); }
    void OnTap(KivRaycastHit hit);
    void PlayBubbleTapAnimation();

    Ref<SceneObject> _scaleObject;
    Ref<ClipPlayer> _animator;                      // its first clip goes on while it waits, the second pops it
    Ref<Collider> _tapCollider;
    Ref<Sprite> _iconContainer;

    std::shared_ptr<const ChatAnswer> _answer;
    Ref<BubblesHandler> _handler;
    Vec3 _originalScale;
    Tween _scaleTween;
    Delay _pop;
    bool _listenTaps = false;

    BOOST_DESCRIBE_CLASS(DialogueBubble, (Component), (HideBubble), (), (_scaleObject, _animator, _tapCollider, _iconContainer))
};

}
