#pragma once
#include "BcDraggable.h"

namespace KivoWorld::Playables {

/// Pieces that lie in a long row. In a window that is higher than wide it breaks into two short ones.
class TwoRows : public Component {
    void OnUpdate() override;
    static void Bring(BcDraggable& piece, const Vec3& home);

    std::vector<Ref<BcDraggable>> _pieces;
    float _apart = 2, _down = 1.5f;                 // units between two, and from row to row
    int _most = 3;                                  // in a row
    std::vector<std::pair<Ref<BcDraggable>, Vec3>> _longRow;        // from left to right, while it is broken

    BOOST_DESCRIBE_CLASS(TwoRows, (Component), (), (), (_pieces, _apart, _down, _most))
};

}
