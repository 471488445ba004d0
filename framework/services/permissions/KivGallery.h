#pragma once
#include <filesystem>

/// Where this machine keeps its user's pictures. What plays without a person has a folder of its own for them.
struct KivGallery {
    static std::filesystem::path Folder();
};
