#pragma once
#include "game/actions/InvokableGroup.h"

namespace KivoWorld::Playables {

/// Roams about the place where it stood when it was asked to, until its level ends.
class MoveRandomlyInArea : public InvokableGroup {
public:
    void InvokeAction() override;
    virtual void CachePosition();
    /// Also switches it off.
    void StopMovement();
    void TryKillTween() { _moveTween.Kill(); }

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    void OnEndLevelAction();
    Routine Roam();
    void MoveOnce();

    float _initialDelay = 0.5f, _moveTime = 0.75f, _minWaitTime = 1, _maxWaitTime = 2;     // seconds
    float _maxRange = 2;                            // to each side
    bool _useLocalPosition = false;
    Ease _easeType = USUAL_EASE;
    Ref<SceneObject> _child;                        // turns to where it goes; it is drawn looking left
    Vec3 _cachedPosition{0};
    Tween _moveTween;
    Routine _roaming;

    BOOST_DESCRIBE_CLASS(MoveRandomlyInArea, (InvokableGroup), (CachePosition, StopMovement, TryKillTween), (),
                         (_initialDelay, _moveTime, _minWaitTime, _maxWaitTime, _maxRange, _useLocalPosition, _easeType, _child))
};

}
