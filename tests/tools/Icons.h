#pragma once
#include "Backend.h"
#include "engine/draw/Image.h"

/// Gives the backend's news their pictures. Needs a world that finds the art.
inline void ServeIcons(Backend& backend) {
    for (const char* name : {"airplane", "balloon", "bus", "locomotive", "octopus", "rocket", "teddy-bear", "violin"})
        backend.ServeFile(std::string("/icons/") + name + ".png", draw::Image::OfDrawing(std::string("pictures/") + name, 128).ToPng(), "image/png");
}
