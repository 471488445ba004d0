#pragma once
#include "engine/motion/Tween.h"

namespace KivoWorld::Playables::CategoryGames::PuffyPinguin {

class Food;

/// Stands on the place of a food and moves that about, until somebody sucks it in.
class CookieAnimation : public Component {
public:
    Ref<PuffyPinguin::Food> Food;
    bool Started = false;

    /// Once.
    virtual void StartAnim(float delay);
    virtual void StopAnim();

protected:
    void OnUpdate() override;
    void OnDisable() override { _cacheTween.Kill(); }
    virtual Tween Move() = 0;
    Vec3 PlaceAt(const SceneObject& point) const;

private:
    Tween _cacheTween;
    Vec3 _from{0};

    BOOST_DESCRIBE_CLASS(CookieAnimation, (Component), (), (), ())
};

/// Round a way through points, which begins at the food's place.
class CookiePathAnimation : public CookieAnimation {
public:
    enum class LoopType { Restart, Yoyo, Incremental };
    BOOST_DESCRIBE_NESTED_ENUM(LoopType, Restart, Yoyo, Incremental)
    enum class PathType { Linear, CatmullRom };
    BOOST_DESCRIBE_NESTED_ENUM(PathType, Linear, CatmullRom)

    float speed = 2;                                ///< seconds of one pass
    LoopType loopType = LoopType::Yoyo;
    PathType pathType = PathType::CatmullRom;       ///< round the corners, or straight from point to point

private:
    Tween Move() override;

    std::vector<Ref<SceneObject>> _points;

    BOOST_DESCRIBE_CLASS(CookiePathAnimation, (CookieAnimation), (speed, loopType, pathType), (), (_points))
};

/// To another place and back.
class CookieTweenAnimation : public CookieAnimation {
    Tween Move() override;

    Ref<SceneObject> _endingPoint;

    BOOST_DESCRIBE_CLASS(CookieTweenAnimation, (CookieAnimation), (), (), (_endingPoint))
};

}
