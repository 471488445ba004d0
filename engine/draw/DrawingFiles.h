#pragma once
#include "engine/core/Math.h"
#include <string>
#include <unordered_map>
#include <vector>

namespace draw {

/// The texts of vector drawings by name, "pictures/red-apple": The<DrawingFiles>(). Known also where nothing is drawn. What is missing
/// is said once in the log, and a bright board with a question mark stands in for it.
class DrawingFiles {
public:
    struct File {
        std::string text;
        Box box;                            ///< its own, in its units, y downwards
        bool isShape = false;               ///< one colour and its outline: as good when it is enlarged
    };
    const File& Get(const std::string& name);
    /// Its size in pixels when its longer side takes so many.
    static glm::ivec2 SizeOf(const File& file, int longest);
    /// Premultiplied RGBA, the upper row first, with so many clear pixels round it. A broken drawing gives nothing. Callable from any thread.
    static std::vector<std::uint8_t> Paint(const File& file, glm::ivec2 size, int rim = 0);
    static const File& StandIn();

private:
    std::unordered_map<std::string, File> _files;
};

}
