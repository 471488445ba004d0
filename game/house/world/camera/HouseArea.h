#pragma once
#include "engine/core/SceneObject.h"

namespace KivoWorld::House {

enum class HouseAreaType { NONE = 0, KITCHEN = 1, LIVING_ROOM = 2, BEDROOM = 3, BATHROOM = 4 };
BOOST_DESCRIBE_ENUM(HouseAreaType, NONE, KITCHEN, LIVING_ROOM, BEDROOM, BATHROOM)

/// A room that the child may furnish. In messages a null one means no room.
class HouseArea : public Component {
public:
    HouseAreaType Type() const { return _houseSection; }
    Vec3 Center() const { return Object().WorldPosition(); }
    /// The camera shows it.
    void OnReachedArea();

private:
    HouseAreaType _houseSection = HouseAreaType::NONE;

    BOOST_DESCRIBE_CLASS(HouseArea, (Component), (OnReachedArea), (), (_houseSection))
};

}
