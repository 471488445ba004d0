#pragma once
#include "Spline.h"

/// Moves its object along a path, by itself or by hand.
class SplineFollower : public Component {
public:
    Ref<Spline> spline;
    bool follows = true;                            ///< by itself
    float speed = 1;                                ///< units a second; below 0 backwards
    double from = 0, to = 1;                        ///< its stretch of the path
    bool loops = false;                             ///< begins anew at the end; otherwise it stays there
    bool turns = false;                             ///< looks where it goes
    Event<> arrived;

    double Share() const { return _share; }
    void SetShare(double share);
    /// So many units from the beginning of the path.
    void SetDistance(double distance) { SetShare(spline->Travel(0, distance)); }
    void Restart() { SetShare(speed < 0 ? to : from); }

private:
    void OnStart() override;
    void OnUpdate() override;

    double _share = -1;

    BOOST_DESCRIBE_CLASS(SplineFollower, (Component), (spline, follows, speed, from, to, loops, turns, arrived, SetShare, SetDistance, Restart), (), ())
};
