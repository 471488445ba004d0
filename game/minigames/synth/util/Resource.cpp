/*
 * Opens the synthesizer's resources as streams, either from the bytes of an asset in memory or
 * from a file below the folder that Files names. Both kinds give the caller a stream of its own,
 * and a file that cannot be opened throws.
 */
#include "Resource.h"
#include "ByteHelpers.h"
#include "engine/core/World.h"
#include "engine/device/Files.h"
#include <fstream>
#include <sstream>

namespace MIDISynthesis::Util {

std::string TextAssetResource::GetName() const {
    static constexpr std::string_view ENDING = ".bytes";
    std::string name(_asset->Name());
    // Cuts the ending wherever it stands, not just at the end: "drum.bytes.mid" becomes
    // "drum.mid". The search goes on where the cut was made.
    for (auto at = name.find(ENDING); at != name.npos; at = name.find(ENDING, at)) name.erase(at, ENDING.size());
    return name;
}
std::unique_ptr<std::istream> TextAssetResource::OpenResourceForRead() const { return std::make_unique<std::istringstream>(_asset->bytes); }
std::unique_ptr<std::ostream> TextAssetResource::OpenResourceForWrite() { return std::make_unique<std::ostringstream>(_asset->bytes); }

template <class Stream> static std::unique_ptr<Stream> Open(const std::string& path, std::ios::openmode mode) {
    auto stream = std::make_unique<Stream>(The<Files>().Folder() / path, mode | std::ios::binary);
    if (!*stream) throw std::runtime_error("The file " + path + " could not be opened.");
    return stream;
}
std::string StreamingAssetResource::GetName() const { return IOHelper::GetFileNameWithExtension(_streamingAssetPath); }
std::unique_ptr<std::istream> StreamingAssetResource::OpenResourceForRead() const { return Open<std::ifstream>(_streamingAssetPath, std::ios::in); }
// Opening with out alone empties a file that exists already.
std::unique_ptr<std::ostream> StreamingAssetResource::OpenResourceForWrite() { return Open<std::ofstream>(_streamingAssetPath, std::ios::out); }

}
