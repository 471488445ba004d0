// Loaded into the compiler: its memory, and the headers that were compiled before, come in large pages. Systems that give these only to
// who asks take a quarter less time for a source then.
#include <algorithm>
#include <cstdint>
#include <sys/mman.h>
#include <sys/syscall.h>
#include <unistd.h>

static constexpr std::size_t PAGE = 2 << 20, SMALL = 4096, POOL = 128 * PAGE;

static void* Map(void* place, std::size_t size, int access, int flags, int file = -1, off_t start = 0) {
    return reinterpret_cast<void*>(syscall(SYS_mmap, place, size, access, flags, file, start));
}

/// The compiler asks for two megabytes at a time: they are cut from a pool, which the system fills as it is used.
static void* Cut(std::size_t size, int access, int flags) {
    static thread_local char* next = nullptr;               // what calls the compiler may have threads
    static thread_local std::size_t left = 0;
    if (left < size) {
        char* const pool = static_cast<char*>(Map(nullptr, POOL + PAGE, access, flags | MAP_NORESERVE));
        if (pool == MAP_FAILED) return MAP_FAILED;
        next = pool + (PAGE - reinterpret_cast<std::uintptr_t>(pool) % PAGE) % PAGE;
        left = POOL;
        madvise(next, left, MADV_HUGEPAGE);
    }
    char* const cut = next;
    next += size;
    left -= size;
    return cut;
}

/// A file that would come page by page is read at once. Null if its place is taken or it ends too soon.
static void* Read(void* place, std::size_t size, int access, int file, off_t start) {
    char* const memory = static_cast<char*>(Map(place, size, access, MAP_PRIVATE | MAP_ANONYMOUS));
    if (memory == MAP_FAILED) return nullptr;
    madvise(memory, size, MADV_HUGEPAGE);
    std::size_t done = 0;
    if (memory == place)
        for (ssize_t part = 1; done < size && part > 0; done += std::size_t(part)) part = std::max<ssize_t>(0, pread(file, memory + done, size - done, start + off_t(done)));
    if (done == size) return memory;
    munmap(memory, size);
    return nullptr;
}

extern "C" void* mmap(void* place, std::size_t size, int access, int flags, int file, off_t start) noexcept {
    const bool isOwn = access == (PROT_READ | PROT_WRITE) && flags & MAP_PRIVATE && !(flags & ~(MAP_PRIVATE | MAP_ANONYMOUS));
    if (isOwn && flags & MAP_ANONYMOUS && !place && size >= 16 * SMALL && size <= 4 * PAGE) return Cut((size + SMALL - 1) / SMALL * SMALL, access, flags);
    if (isOwn && !(flags & MAP_ANONYMOUS) && place && size > 8 * PAGE)
        if (void* const memory = Read(place, size, access, file, start)) return memory;
    return Map(place, size, access, flags, file, start);
}

extern "C" void* mmap64(void* place, std::size_t size, int access, int flags, int file, off64_t start) noexcept { return mmap(place, size, access, flags, file, start); }
