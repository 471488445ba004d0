#include "PageMemory.h"
#include "engine/core/Workers.h"
#include "engine/core/World.h"
#include <algorithm>
#include <cerrno>
#include <cstring>
#include <malloc.h>

namespace draw {

static constexpr std::size_t ALIGNMENT = 64, LEAST = 1 << 20, SLACK = 64 << 10;         // bytes
static constexpr std::size_t MOST = 6;                      // blocks: a picture that was painted ahead may never be shown

namespace {
struct Stock {
    std::mutex lock;
    std::vector<void*> blocks;                              // the oldest first
    std::size_t coming = 0;
    bool wasAsked = false;
};
}

/// Drivers ask until the very end, so it outlives everything.
static Stock& All() { static Stock& all = *new Stock; return all; }

static bool Fits(void* block, std::size_t bytes) {
    const std::size_t size = malloc_usable_size(block);
    return size >= bytes && size - bytes < SLACK;
}

void PageMemory::Keep(std::size_t count, std::size_t bytes) {
    Stock& all = All();
    const std::lock_guard guard(all.lock);
    if (!all.wasAsked) return;
    const auto there = std::count_if(all.blocks.begin(), all.blocks.end(), [bytes](void* block) { return Fits(block, bytes); });
    for (; std::size_t(there) + all.coming < count; ++all.coming)
        The<Workers>().Ask([bytes, &all] {
            Find(bytes);
            const std::lock_guard guard(all.lock);
            --all.coming;
        });
}

void PageMemory::Find(std::size_t bytes) {
    Stock& all = All();
    std::unique_lock guard(all.lock);
    if (!all.wasAsked) return;
    guard.unlock();
    void* const block = memalign(ALIGNMENT, bytes);
    if (!block) return;
    std::memset(block, 0, bytes);                           // only now the system looks for it
    guard.lock();
    all.blocks.push_back(block);
    if (all.blocks.size() <= MOST) return;
    void* const oldest = all.blocks.front();
    all.blocks.erase(all.blocks.begin());
    guard.unlock();
    std::free(oldest);
}

void* PageMemory::Take(std::size_t alignment, std::size_t bytes) {
    if (bytes < LEAST || alignment > ALIGNMENT) return nullptr;
    Stock& all = All();
    const std::lock_guard guard(all.lock);
    all.wasAsked = true;
    const auto found = std::find_if(all.blocks.begin(), all.blocks.end(), [bytes](void* block) { return Fits(block, bytes); });
    if (found == all.blocks.end()) return nullptr;
    void* const block = *found;
    all.blocks.erase(found);
    return block;
}

}

#ifndef __SANITIZE_ADDRESS__                                // sanitizers bring their own
/// In place of the C library's: what drivers that paint in software call for their textures.
extern "C" int posix_memalign(void** place, std::size_t alignment, std::size_t bytes) noexcept {
    void* block = draw::PageMemory::Take(alignment, bytes);
    if (!block) block = memalign(alignment, bytes);
    if (!block) return ENOMEM;
    *place = block;
    return 0;
}
#endif
