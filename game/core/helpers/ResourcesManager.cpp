/*
 * Shortens an asset's path by plain text search: "Assets/Resources/ui/a.png" gives "ui/a".
 */
#include "ResourcesManager.h"
#include <filesystem>

namespace KivoWorld::Core::Helpers {

std::string PathHelper::GetResourcePath(const std::string& assetPath) {
    static constexpr std::string_view FOLDER = "Resources";
    // Without a match 'from' wraps round, which does no harm because 'found' is tested first.
    const std::size_t found = assetPath.rfind(FOLDER), from = found + FOLDER.size() + 1;
    if (found == std::string::npos || from >= assetPath.size()) return "";
    return std::filesystem::path(assetPath.substr(from)).replace_extension().string();
}

}
