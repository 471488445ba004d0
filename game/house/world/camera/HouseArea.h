#pragma once
#include "game/core/input/UserInput.h"
#include "game/shell/data/HouseTypes.h"

namespace KivoWorld::House {

enum class HouseAreaType { NONE = 0, KITCHEN = 1, LIVING_ROOM = 2, BEDROOM = 3, BATHROOM = 4 };
BOOST_DESCRIBE_ENUM(HouseAreaType, NONE, KITCHEN, LIVING_ROOM, BEDROOM, BATHROOM)

/// A room that the child may furnish. In messages a null one means no room.
class HouseArea : public Component {
public:
    using Directions = Core::Input::Directions;

    bool IsReadyForCustomize = true;                ///< not while the heroes are still on their way out

    HouseAreaType Type() const { return _houseSection; }
    Vec3 Center() const { return Object().WorldPosition(); }
    /// Where there are others, and which.
    Directions HouseDirections() const { return _houseDirections; }
    const Ref<HouseArea>& ContiguosArea() const { return _contiguousArea; }
    const Ref<HouseArea>& VerticalArea() const { return _verticalArea; }
    /// The camera shows it.
    void OnReachedArea();

    /// Null if there is none.
    static Ref<HouseArea> GetArea(HouseAreaType type);
    static HouseAreaType GetFurnitureArea(SwitchableFurniture furniture);

private:
    HouseAreaType _houseSection = HouseAreaType::NONE;
    Directions _houseDirections{};
    Ref<HouseArea> _contiguousArea, _verticalArea;

    BOOST_DESCRIBE_CLASS(HouseArea, (Component), (OnReachedArea), (), (_houseSection, _houseDirections, _contiguousArea, _verticalArea))
};

}
