#pragma once
#include "engine/core/Component.h"
#include "engine/data/Describe.h"

struct Touch;

/// While it is seen, one finger counts: a second one presses nothing, so that two buttons never open two pages at once. Nor does the second half of a
/// double tap that brought it or took it away: that was not meant for what now lies below the finger.
class OneFinger : public Component {
    void OnEnable() override;
    void OnDisable() override;
    void Hush(Touch& touch);

    double _seenSince = 0;

    BOOST_DESCRIBE_CLASS(OneFinger, (Component), (), (), ())
};
