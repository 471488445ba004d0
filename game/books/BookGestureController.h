#pragma once
#include "common/input/KivInput.h"
#include "common/input/KivRaycastReceiver.h"

namespace KivoWorld::Books {

/// Tells where a finger drags on the book, also one that lands on something in its pictures. One finger at a time.
class BookGestureController : public Component {
public:
    static constexpr int FreeId = -1337;

    Event<float> StartFlip, Fliping, EndFlip;       ///< where the finger is, in pixels from the left

    /// A tap on one of the folded corners at the foot of an open book: it turns the page as a drag across the book does. Two quick ones turn
    /// one page.
    static bool IsCornerTap(const KivTouch& touch);

    void InitializeInput();
    void AddListener();
    void RemoveListener();

private:
    void OnDestroy() override { RemoveListener(); }
    void Begin(KivTouch& touch);
    void Move(KivTouch& touch);
    void Release(KivRaycastHit hit) { End(*hit.touch); }
    void End(KivTouch& touch);

    Ref<KivRaycastReceiver> _kivRaycastReceiver;
    int _touchingId = FreeId;
    double _lies = 0;                               // when the page that a tap has turned lies still

    BOOST_DESCRIBE_CLASS(BookGestureController, (Component), (), (), ())
};

}
