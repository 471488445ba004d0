#pragma once
#include "ItemToReachInfo.h"
#include "engine/core/Component.h"

namespace KivoWorld::House {

/// Keeps a visit that can wait. It stands above the triggers that ask for it.
class MinorItemToReachInfoHolder : public Component {
public:
    std::optional<House::ItemToReachInfo> ItemToReachInfo;

private:
    BOOST_DESCRIBE_CLASS(MinorItemToReachInfoHolder, (Component), (), (), ())
};

}
