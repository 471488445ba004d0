/*
 * Reads a file's bytes unchanged into a new RawFile; a missing file ends in a DataError.
 */
#include "RawFile.h"
#include "Describe.h"

ASSET(RawFile, [](const std::string& name) -> std::unique_ptr<Asset> {
    auto bytes = World::Get().resources.Read(name);
    if (!bytes) throw DataError(name + ": no such file");
    auto file = std::make_unique<RawFile>();
    file->bytes = *std::move(bytes);
    return file;
});
