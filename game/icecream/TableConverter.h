#pragma once
#include "game/presentation/tweens/TransformByFactor.h"

namespace KivoWorld::IceCream {

/// Goes from the counter with the customer down to the work table, and up again.
class TableConverter : public Component {
public:
    Event<> OnMoveToBottom, OnArriveBottom, OnMoveToTop, OnArriveTop;

    void MoveToBottom() { Move(1, OnMoveToBottom, OnArriveBottom); }
    void MoveToTop() { Move(0, OnMoveToTop, OnArriveTop); }

private:
    void Move(float factor, const Event<>& begin, const Event<>& end) {
        begin();
        _changeScene->UpdateToFactor(factor, [&end] { end(); });
    }

    Ref<Presentation::TransformByFactor> _changeScene;

    BOOST_DESCRIBE_CLASS(TableConverter, (Component), (OnMoveToBottom, OnArriveBottom, OnMoveToTop, OnArriveTop, MoveToBottom, MoveToTop), (), (_changeScene))
};

}
