#pragma once
#include "engine/core/Component.h"
#include "engine/data/Describe.h"

struct Touch;

/// While it is seen, one finger counts: a second one presses nothing, so that two buttons never open two pages at once.
class OneFinger : public Component {
    void OnEnable() override;
    void OnDisable() override;
    void Hush(Touch& touch);

    BOOST_DESCRIBE_CLASS(OneFinger, (Component), (), (), ())
};
