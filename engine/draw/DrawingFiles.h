#pragma once
#include "engine/core/Math.h"
#include <memory>
#include <mutex>
#include <set>
#include <string>
#include <unordered_map>
#include <vector>

class Resources;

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
    /// Beside the game. Who needs one before its turn reads it.
    void ReadAhead(const std::set<std::string>& names);
    /// Its size in pixels when its longer side takes so many.
    static glm::ivec2 SizeOf(const File& file, int longest);
    /// Premultiplied RGBA, the upper row first, with so many clear pixels round it. A broken drawing gives nothing. Callable from any thread.
    static std::vector<std::uint8_t> Paint(const File& file, glm::ivec2 size, int rim = 0);
    static const File& StandIn();

private:
    struct Entry {
        File file;
        void Read(const std::string& name, const Resources& resources);
    private:
        std::once_flag _isRead;
    };
    std::unordered_map<std::string, std::shared_ptr<Entry>> _entries;
};

}
