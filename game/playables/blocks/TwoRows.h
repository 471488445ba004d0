#pragma once
#include "BcCachePosition.h"

namespace KivoWorld::Playables {

/// Pieces that lie in a long row. In a window that is higher than wide it breaks into two short ones.
class TwoRows : public Component {
    void OnUpdate() override;

    std::vector<Ref<BcCacheLocalPosition>> _pieces;
    float _apart = 2, _down = 1.5f;                 // units between two, and from row to row
    int _most = 3;                                  // in a row
    std::vector<std::pair<Ref<BcCacheLocalPosition>, Vec2>> _longRow;       // from left to right, while it is broken

    BOOST_DESCRIBE_CLASS(TwoRows, (Component), (), (), (_pieces, _apart, _down, _most))
};

}
