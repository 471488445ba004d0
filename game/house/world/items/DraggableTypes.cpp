/*
 * Registers the identification component and passes reading and writing of kinds to the shared
 * flag helpers.
 */
#include "DraggableTypes.h"
#include "engine/data/Describe.h"
#include "engine/data/Flags.h"

namespace KivoWorld::House {

COMPONENT(ItemIdentification);

void Read(const Value& value, DraggableTypes& types) { ReadFlags(value, types); }
void Write(Writer& writer, const DraggableTypes& types) { WriteFlags(writer, types); }

}
