#pragma once
#include "engine/core/SceneObject.h"

namespace KivoWorld::House {

/// A present out of a talk: it comes out of the bubble that the child has tapped, and falls down.
class ItemSpawnAnimation : public Component {
public:
    void DoSpawn();
    /// Drops the item where it is.
    void InitializeItem();

private:
    BOOST_DESCRIBE_CLASS(ItemSpawnAnimation, (Component), (DoSpawn, InitializeItem), (), ())
};

}
