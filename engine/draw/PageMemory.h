#pragma once
#include <cstddef>

namespace draw {

/// Memory for large textures, where the graphics driver keeps them in the machine's own. A system may take longer to find what nobody has
/// had for a while than a picture lasts on the screen, so it is found beside the game and handed to the driver when that asks. Until one
/// has asked, nothing is kept.
class PageMemory {
public:
    /// From now on there is enough at hand for so many textures of this size.
    static void Keep(std::size_t count, std::size_t bytes);
    /// For one texture more, by the calling thread.
    static void Find(std::size_t bytes);
    /// Null if nothing that fits is at hand. The caller frees it.
    static void* Take(std::size_t alignment, std::size_t bytes);
};

}
