#pragma once
#include <string_view>

class Value;
class Writer;

/// One of the project's drawing layers, far to near; in data by name.
struct DrawingLayer {
    int index;
    DrawingLayer(std::string_view name = "Default");
    bool operator==(const DrawingLayer&) const = default;
};
void Read(const Value& value, DrawingLayer& layer);
void Write(Writer& writer, const DrawingLayer& layer);
