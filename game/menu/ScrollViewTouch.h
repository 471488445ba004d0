#pragma once
#include "engine/core/Component.h"

namespace KivoWorld::Menu {

/// Tells how a finger pushes the scroll view that it stands on.
class ScrollViewTouch : public Component {
public:
    Event<> OnBeginDragEvent, OnDragEvent, OnEndDragEvent;

private:
    void OnBeginDrag(Touch&) override { OnBeginDragEvent(); }
    void OnDrag(Touch&) override { OnDragEvent(); }
    void OnEndDrag(Touch&) override { OnEndDragEvent(); }

    BOOST_DESCRIBE_CLASS(ScrollViewTouch, (Component), (OnBeginDragEvent, OnDragEvent, OnEndDragEvent), (), ())
};

}
