/*
 * Picks the folder for pictures: the app's own when unwatched, else XDG_PICTURES_DIR unless unset
 * or empty, else Pictures below HOME, or below the working directory without one.
 */
#include "KivGallery.h"
#include "engine/core/World.h"
#include "engine/device/Files.h"
#include "engine/draw/Stage.h"
#include <cstdlib>

std::filesystem::path KivGallery::Folder() {
    if (The<Stage>().isUnwatched) return The<Files>().Folder() / "Pictures";
    if (const char* pictures = std::getenv("XDG_PICTURES_DIR"); pictures && *pictures) return pictures;
    const char* home = std::getenv("HOME");
    return std::filesystem::path(home ? home : ".") / "Pictures";
}
