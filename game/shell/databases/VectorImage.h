#pragma once
#include <string>

class Value;
class Writer;

namespace KivoWorld {

/// The name of a drawing, "pictures/crown", as pictures and sprites take it; empty for none. The check of all assets finds names
/// without a drawing.
struct VectorImage : std::string {
    using std::string::string;
};
void Read(const Value& value, VectorImage& image);
void Write(Writer& writer, const VectorImage& image);

}
