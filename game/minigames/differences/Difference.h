#pragma once
#include "common/sound/SoundInfo.h"
#include "engine/motion/Tween.h"
#include "engine/physics/Collider.h"
#include "game/actions/Invokable.h"
#include "game/core/input/UserInput.h"

namespace KivoWorld::Presentation { class EffectController; }

namespace KivoWorld::Playables {
class BcUpdateGoal;
class SequenceScoreCounter;
}

namespace KivoWorld::Playables::CategoryGames::FindDifferences {

/// One place where the pictures differ. Found, it is ringed in both, and they look alike there.
class DifferenceFoundAnimation : public Invokable {
public:
    static constexpr float ShowTime = 0.55f, HideTime = 0.1f;               // seconds

    void InvokeAction() override;
    void DisableColliders(bool showCircle);
    /// It is none in this level.
    void ForceDisabled();

private:
    void OnEnable() override;
    void OnDestroy() override { _tapSequence.Kill(); }

    std::vector<Ref<Collider>> _collidersToDisable;                         // in both pictures
    Ref<SceneObject> _hideOnTap, _hiddenOnInit;
    Ref<Presentation::EffectController> _circlePrefab;                      // a template
    Ref<BcUpdateGoal> _goal;
    Tween _tapSequence;
    Vec3 _cachedScale{1};

    BOOST_DESCRIBE_CLASS(DifferenceFoundAnimation, (Invokable), (), (), (_collidersToDisable, _hideOnTap, _hiddenOnInit, _circlePrefab))
};

/// Hears of taps where there is nothing to find.
class DetectTouchNothing : public Component, public Core::Input::IUserInputListener {
public:
    void DoTouchDown(Vec2 position) override;
    void DoTouching(Vec2) override {}
    void DoTouchUp() override {}

private:
    void OnStart() override;
    void OnDestroy() override;
    void DoReachedGoal() { _triggerWrongAction = false; }
    void DoEndLevel() { _input.reset(); }

    Ref<KivCommon::SoundInfo> _wrongSound;
    bool _triggerWrongAction = false;
    std::unique_ptr<Core::Input::UserInput> _input;

    BOOST_DESCRIBE_CLASS(DetectTouchNothing, (Component), (), (), (_wrongSound, _triggerWrongAction))
};

/// A star flies from here to the row of those that were found.
class DifferenceFlyStar : public Component {
public:
    void SetSequenceScoreCounter(Ref<SequenceScoreCounter> counter) { _sequenceScoreCounter = counter; }
    void Trigger();

private:
    Ref<SequenceScoreCounter> _sequenceScoreCounter;

    BOOST_DESCRIBE_CLASS(DifferenceFlyStar, (Component), (Trigger), (), ())
};

/// Stands above the differences and beside the row of stars, and brings them together.
class DifferenceStarter : public Component {
public:
    void Setup();

private:
    void OnCreate() override;
    void OnDestroy() override;

    Ref<SequenceScoreCounter> _sequenceScoreCounter;

    BOOST_DESCRIBE_CLASS(DifferenceStarter, (Component), (Setup), (), ())
};

/// A state's behaviour: all who have it take turns through some animations.
class DifferenceAnimationSwither : public Component {
    void OnEnable() override;

    static inline int _times = 0;
    int _animationsCount = 1;
    std::string _integerParameter = "randomAnimation";

    BOOST_DESCRIBE_CLASS(DifferenceAnimationSwither, (Component), (), (), (_animationsCount, _integerParameter))
};

}
