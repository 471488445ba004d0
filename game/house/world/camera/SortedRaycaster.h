#pragma once
#include "game/core/helpers/SortedRaycaster.h"

namespace KivoWorld::House {

/// The rays of the house, and how far they go.
class SortedRaycaster : public Core::Helpers::SortedRaycaster {
public:
    static constexpr float BIG_DISTANCE = 100, SHORT_DISTANCE = 0.05f;
};

}
