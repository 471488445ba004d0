#pragma once
#include "Spline.h"

/// Uses a stretch of a path: a drawn line, a row of things. Moving 'to' from 0 to 1 reveals it from its beginning to its end.
class SplineUser : public Component {
public:
    Ref<Spline> spline;                             ///< that of its own object, unless another is set
    double from = 0, to = 1;

    const Spline& Path() const;
    /// Brings it up to date at once; otherwise that happens once a frame, if its ends have moved.
    void Rebuild();

protected:
    virtual void Lay() = 0;

private:
    void OnEnable() override { Rebuild(); }
    void OnLateUpdate() override;
    double _shownFrom = -1, _shownTo = -1;

    BOOST_DESCRIBE_CLASS(SplineUser, (Component), (spline, from, to, Rebuild), (), ())
};
