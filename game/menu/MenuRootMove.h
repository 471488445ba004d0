#pragma once
#include "engine/motion/Tween.h"
#include "game/core/base/IInitializable.h"

namespace KivoWorld::Menu {

/// Lifts the menu out of the view, so that the page of a series of films is seen, and lowers it again.
class MenuRootMove : public Component, public Core::Base::Initializable {
public:
    void Dispose() { _moveCameraTweener.Kill(); }

    void MoveUp() { Move(true); }
    void MoveDown() { Move(false); }
    bool IsRootUp() const { return _isRootUp; }
    bool IsOnItsWay() const { return _moveCameraTweener.Running(); }

private:
    void OnUpdate() override;
    void Move(bool isUp);
    static void OnCompleteMoveCamera(bool canShowVideo);

    Ref<SceneObject> _target, _upPosition, _downPosition;
    float _moveDuration = 0.5f;

    bool _isRootUp = false;
    float _height = 0;                              // 0 below, 1 above
    Tween _moveCameraTweener;

    BOOST_DESCRIBE_CLASS(MenuRootMove, (Component), (MoveUp, MoveDown), (), (_target, _upPosition, _downPosition, _moveDuration))
};

}
