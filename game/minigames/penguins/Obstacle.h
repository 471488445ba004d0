#pragma once
#include "engine/draw/Sprite.h"
#include "engine/motion/Tween.h"
#include "game/presentation/effects/EffectController.h"
#include "game/shell/databases/VectorImage.h"

namespace KivoWorld::Playables::CategoryGames::PuffyPinguin {

/// Stands on the ice. Whoever bumps into it loses some of its food.
class Obstacle : public Component {
public:
    static constexpr float ScaleTime = 0.2f;        // seconds

    void Setup(int lostOnCollision, const VectorImage& graphic);
    void OnReachGoal();
    void PlayAnimation();

private:
    void OnContactEnter(const Contact& contact) override;

    Ref<Presentation::EffectController> _effectController;
    Ref<Sprite> _visualSvg;
    int _lostOnCollision = 0;
    Tween _cachedSequence, _tweenScale;

    BOOST_DESCRIBE_CLASS(Obstacle, (Component), (PlayAnimation), (), (_effectController, _visualSvg, _lostOnCollision))
};

/// Pushes penguins out from under what lies over the picture.
class UIObstacle : public Component {
    void OnContactStay(const Contact& contact) override;

    Ref<SceneObject> _repositionTransform;

    BOOST_DESCRIBE_CLASS(UIObstacle, (Component), (), (), (_repositionTransform))
};

/// Stands where something of the user interface is seen, if that is there.
class MoveToUIElementByTag : public Component {
    void OnCreate() override;
    void OnUpdate() override;
    void Forget() { _window = Vec2(0); }

    std::string _tag;
    Vec2 _window{0};                                // in which it found its place

    BOOST_DESCRIBE_CLASS(MoveToUIElementByTag, (Component), (), (), (_tag))
};

}
