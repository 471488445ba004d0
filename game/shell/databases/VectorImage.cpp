/*
 * Reads and writes a drawing's name as plain text; a name without its SVG fails only while faults
 * are noted.
 */
#include "VectorImage.h"
#include "engine/data/Check.h"
#include "engine/data/Describe.h"

namespace KivoWorld {

void Read(const Value& value, VectorImage& image) {
    image.assign(value.Text());
    if (Faults::AreNoted() && !image.empty() && !World::Get().resources.Has("art/" + image + ".svg")) value.Fail("no such drawing");
}

void Write(Writer& writer, const VectorImage& image) { writer.Text(image); }

}
