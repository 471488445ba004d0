#pragma once
#include "engine/core/Component.h"
#include "engine/data/Enum.h"
#include "game/core/helpers/Attributes.h"

class Value;
class Writer;

namespace KivoWorld::House {

/// Sets of kinds of things. In data a list of names, or one name.
#define DRAGGABLE_TYPES(KIND) \
    KIND(Food, 1) KIND(Actor, 2) KIND(ActivityItems, 4) KIND(Props, 8) KIND(Small, 16) KIND(Big, 32) KIND(Outfit, 64) KIND(Throwable, 128)
ENUM_TABLE(DraggableTypes, DRAGGABLE_TYPES)
void Read(const Value& value, DraggableTypes& types);
void Write(Writer& writer, const DraggableTypes& types);

/// Says what an item is. One without this may lie wherever anything may.
class ItemIdentification : public Component {
public:
    EnumFlagsAttribute() std::vector<DraggableTypes> ObjectTags;  ///< one that fits whole is enough

private:
    BOOST_DESCRIBE_CLASS(ItemIdentification, (Component), (ObjectTags), (), ())
};

}
