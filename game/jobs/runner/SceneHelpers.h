#pragma once
#include "JobTimeLineName.h"
#include "common/tools/Pickers.h"
#include "engine/motion/StateMachine.h"
#include "engine/motion/Tween.h"
#include "engine/physics/Collider.h"
#include "game/playables/blocks/SingleSequenceAnimator.h"
#include "game/presentation/sound/SoundManagerGame.h"

namespace KivoWorld::Jobs {

struct FrameAnimationData {
    std::vector<VectorImage> Assets;
    float TimeScale = 1;
    BOOST_DESCRIBE_CLASS(FrameAnimationData, (), (Assets, TimeScale), (), ())
};

/// Something whose look is a row of frames.
class ItemFrameAnimation : public Component {
public:
    void PlayAnimation() { _frameAnimation->Play(); }
    void StopAnimation() { _frameAnimation->Stop(); }
    void SetSVGLayer(DrawingLayer layer, int order);
    void SetFrameIntoAnimation(const std::vector<VectorImage>& frames) { _frameAnimation->SetFrameAssets(frames); }
    void SetFrameAnimationTimeScale(float timeScale) { _frameAnimation->SetTimeScale(timeScale); }

private:
    Ref<Playables::SingleSequenceAnimator> _frameAnimation;

    BOOST_DESCRIBE_CLASS(ItemFrameAnimation, (Component), (PlayAnimation, StopAnimation), (), (_frameAnimation))
};

/// Looks for such things, each in its turn.
class ItemFrameAnimationManager : public Asset {
public:
    Ref<SceneObject> FrameAnimationPrefab;
    /// Never the same again before all have come.
    KivCommon::RandomList<FrameAnimationData>& RandomAssetsList();

private:
    std::vector<FrameAnimationData> _frames;
    std::optional<KivCommon::RandomList<FrameAnimationData>> _randomAssetsList;

    BOOST_DESCRIBE_CLASS(ItemFrameAnimationManager, (), (FrameAnimationPrefab), (), (_frames))
};

/// A motion that scenes begin by a call.
class CommonTween : public Component {
public:
    virtual void Play() = 0;
    // The same for another thing, from now on. The listener is called whenever one has come to its end.
    void PlayTween(SceneObject& target);
    Tween PlayTween(SceneObject& target, float delay);
    Tween PlayTween(SceneObject& target, const Handler<>& listener);
    /// Also keeps it from playing again, where it can be kept.
    void CancelTween();
    Event<> OnComplete;

protected:
    void OnDestroy() override { _cacheTween.Kill(); }
    SceneObject& Target() const { return _target ? *_target : Object(); }
    void Run(Tween tween);

    Ref<SceneObject> _target;                       // else its own object
    float _tweenTime = 1;
    bool _canPlayTween = true;

private:
    Tween _cacheTween;

    BOOST_DESCRIBE_CLASS(CommonTween, (Component), (Play, CancelTween, OnComplete), (_target, _tweenTime), ())
};

class MoveTween : public CommonTween {
public:
    void Play() override { Run(GlideTo(Target(), _finalPoint->WorldPosition(), _tweenTime)); }

private:
    Ref<SceneObject> _finalPoint;

    BOOST_DESCRIBE_CLASS(MoveTween, (CommonTween), (), (), (_finalPoint))
};

class ScaleTween : public CommonTween {
public:
    void Play() override { if (_canPlayTween) Run(To<Vec3>(Target(), Target().scale, Vec3(_finalScale), _tweenTime).Delay(_delayTime)); }

private:
    Scale _finalScale;
    float _delayTime = 0;

    BOOST_DESCRIBE_CLASS(ScaleTween, (CommonTween), (), (), (_finalScale, _delayTime))
};

/// Hands touches of other things on to the scene.
class TriggerCollider2D : public Component {
public:
    Event<> OnTriggerEnter, OnTriggerStay, OnTriggerExit;

private:
    void OnContactEnter(const Contact&) override { OnTriggerEnter(); }
    void OnContactStay(const Contact&) override { OnTriggerStay(); }
    void OnContactExit(const Contact&) override { OnTriggerExit(); }

    BOOST_DESCRIBE_CLASS(TriggerCollider2D, (Component), (OnTriggerEnter, OnTriggerStay, OnTriggerExit), (), ())
};

/// Tells the scene when its object comes and goes.
class ActiveSateChange : public Component {
public:
    Event<> Enabled, Disabled, SpecialTrigger;
    void OnSpecialTrigger() { SpecialTrigger(); }

private:
    void OnEnable() override { Enabled(); }
    void OnDisable() override { Disabled(); }

    BOOST_DESCRIBE_CLASS(ActiveSateChange, (Component), (Enabled, Disabled, SpecialTrigger, OnSpecialTrigger), (), ())
};

/// Dresses the characters for the job that was entered.
class ChangeJobOutfit : public Component {
    void OnStart() override;
    BOOST_DESCRIBE_CLASS(ChangeJobOutfit, (Component), (), (), ())
};

/// Lets a character say something.
class ActorBarkSender : public Component {
public:
    void Trigger();
    void SetTimeLineName(JobTimeLineName name) { _timelineName = name; }

private:
    JobTimeLineName _timelineName{};

    BOOST_DESCRIBE_CLASS(ActorBarkSender, (Component), (Trigger), (), (_timelineName))
};

/// Says what is to be done now in the block above it. Who is praised in the same moment hears that first.
class TaskVoice : public Component {
public:
    void Tell();

private:
    void Begin();
    void Say() { Presentation::SoundManagerGame::PlayVoSingleMode(_sound, 0.2f); }

    Ref<KivCommon::SoundInfo> _sound;

    BOOST_DESCRIBE_CLASS(TaskVoice, (Component), (Tell), (), (_sound))
};

class ActorFeedbackSender : public Component {
public:
    void SendFeedback();

private:
    JobFeedback _feedBackType{};

    BOOST_DESCRIBE_CLASS(ActorFeedbackSender, (Component), (SendFeedback), (), (_feedBackType))
};

/// A machine that shows the way while "Hint" is set.
class AnimationHint : public Component {
public:
    void Activate(bool isActive) { if (_animator) _animator->Set("Hint", isActive); }

private:
    Ref<StateMachine> _animator;

    BOOST_DESCRIBE_CLASS(AnimationHint, (Component), (Activate), (), (_animator))
};

}
