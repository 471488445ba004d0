#include "Image.h"
#include <cstring>
#define STB_IMAGE_IMPLEMENTATION
#define STB_IMAGE_STATIC
#define STBI_ONLY_PNG
#define STBI_ONLY_JPEG
#define STBI_NO_STDIO
#define STB_IMAGE_WRITE_IMPLEMENTATION
#define STB_IMAGE_WRITE_STATIC
#define STBI_WRITE_NO_STDIO
#pragma GCC diagnostic push
#pragma GCC diagnostic ignored "-Wunused-function"
#pragma GCC diagnostic ignored "-Wmissing-field-initializers"
#include <stb/stb_image.h>
#include <stb/stb_image_write.h>
#pragma GCC diagnostic pop

namespace draw {

static void TurnOver(Image& image) {
    const std::size_t row = std::size_t(image.width) * 4;
    for (int y = 0; y < image.height / 2; ++y) std::swap_ranges(image.At(0, y), image.At(0, y) + row, image.At(0, image.height - 1 - y));
}

Image Image::FromFile(const std::string& bytes) {
    int width = 0, height = 0, channels = 0;
    stbi_uc* found = stbi_load_from_memory(reinterpret_cast<const stbi_uc*>(bytes.data()), int(bytes.size()), &width, &height, &channels, 4);
    if (!found) return {};
    Image image(width, height);
    std::memcpy(image.pixels.data(), found, image.pixels.size());
    stbi_image_free(found);
    TurnOver(image);
    return image;
}

std::string Image::ToPng() const {
    std::string bytes;
    if (IsEmpty()) return bytes;
    const auto append = [](void* to, void* data, int size) { static_cast<std::string*>(to)->append(static_cast<const char*>(data), std::size_t(size)); };
    Image turned = *this;
    TurnOver(turned);
    stbi_write_png_to_func(append, &bytes, width, height, 4, turned.pixels.data(), width * 4);
    return bytes;
}

}
