#include "Image.h"
#include "DrawingFiles.h"
#include "engine/core/World.h"
#include <csetjmp>
#include <cstdio>
#include <cstring>
#include <jpeglib.h>
#include <png.h>

namespace draw {

/// Larger files are refused: no graphics chip need take them, and a few of them would fill a phone's memory.
static bool IsTooLarge(unsigned width, unsigned height) {
    static constexpr unsigned LONGEST = 4096;               // pixels
    return width > LONGEST || height > LONGEST;
}

void Image::TurnOver() {
    const std::size_t row = std::size_t(width) * 4;
    for (int y = 0; y < height / 2; ++y) std::swap_ranges(At(0, y), At(0, y) + row, At(0, height - 1 - y));
}

void Image::Straighten() {
    for (std::size_t i = 0; i < pixels.size(); i += 4)
        if (const int alpha = pixels[i + 3]; alpha > 0 && alpha < 255)
            for (std::size_t k = i; k < i + 3; ++k) pixels[k] = std::uint8_t(std::min(255, (pixels[k] * 255 + alpha / 2) / alpha));
}

static Image FromPng(const std::string& bytes) {
    png_image file{};
    file.version = PNG_IMAGE_VERSION;
    if (!png_image_begin_read_from_memory(&file, bytes.data(), bytes.size())) return {};
    file.format = PNG_FORMAT_RGBA;
    Image image;
    if (!IsTooLarge(file.width, file.height)) image = Image(int(file.width), int(file.height));
    // The lowest row comes first, so the rows are read backwards.
    const bool isGood = !image.IsEmpty() && png_image_finish_read(&file, nullptr, image.pixels.data(), -image.width * 4, nullptr);
    png_image_free(&file);
    return isGood ? image : Image();
}

namespace {
constexpr int MOST_SCANS = 100;

struct JpegErrors : jpeg_error_mgr { std::jmp_buf back; };

/// The library jumps out of here when a file is broken, so nothing in it may need an end of its own.
bool ReadJpeg(jpeg_decompress_struct& file, JpegErrors& errors, const std::string& bytes, Image& image) {
    if (setjmp(errors.back)) return false;
    jpeg_create_decompress(&file);
    // A dozen times a file may go over its picture. One that does so for ever would hold the game up.
    jpeg_progress_mgr progress{};
    progress.progress_monitor = [](j_common_ptr common) {
        if (reinterpret_cast<j_decompress_ptr>(common)->input_scan_number > MOST_SCANS) common->err->error_exit(common);
    };
    file.progress = &progress;
    jpeg_mem_src(&file, reinterpret_cast<const unsigned char*>(bytes.data()), bytes.size());
    jpeg_read_header(&file, TRUE);
    if (IsTooLarge(file.image_width, file.image_height)) return false;          // before anything is made of that size
    file.out_color_space = JCS_EXT_RGBA;
    jpeg_start_decompress(&file);
    image = Image(int(file.output_width), int(file.output_height));
    while (file.output_scanline < file.output_height) {
        JSAMPROW row = image.At(0, image.height - 1 - int(file.output_scanline));
        jpeg_read_scanlines(&file, &row, 1);
    }
    return true;
}
}

static Image FromJpeg(const std::string& bytes) {
    jpeg_decompress_struct file{};
    JpegErrors errors;
    file.err = jpeg_std_error(&errors);
    errors.error_exit = [](j_common_ptr file) { std::longjmp(static_cast<JpegErrors*>(file->err)->back, 1); };
    errors.emit_message = [](j_common_ptr, int) {};
    Image image;
    const bool isGood = ReadJpeg(file, errors, bytes, image);
    jpeg_destroy_decompress(&file);
    return isGood ? image : Image();
}

Image Image::FromFile(const std::string& bytes) { return bytes.starts_with("\xff\xd8") ? FromJpeg(bytes) : FromPng(bytes); }

Image Image::OfDrawing(const std::string& name, int longest) {
    const DrawingFiles::File& file = The<DrawingFiles>().Get(name);
    const glm::ivec2 size = DrawingFiles::SizeOf(file, longest);
    Image image(size.x, size.y);
    image.pixels = DrawingFiles::Paint(file, size);
    if (image.pixels.empty()) {
        Log::Error("the drawing is broken", "art/" + name + ".svg");
        image.pixels = DrawingFiles::Paint(DrawingFiles::StandIn(), size);
    }
    image.TurnOver();
    image.Straighten();
    return image;
}

std::string Image::ToPng() const {
    if (IsEmpty()) return {};
    png_image file{};
    file.version = PNG_IMAGE_VERSION;
    file.width = png_uint_32(width);
    file.height = png_uint_32(height);
    file.format = PNG_FORMAT_RGBA;
    file.flags = PNG_IMAGE_FLAG_FAST;
    png_alloc_size_t size = PNG_IMAGE_PNG_SIZE_MAX(file);
    const std::unique_ptr<char[]> bytes(new char[size]);    // many more than it takes in the end, so they are not cleared
    if (!png_image_write_to_memory(&file, bytes.get(), &size, 0, pixels.data(), -width * 4, nullptr)) throw std::runtime_error(file.message);
    return {bytes.get(), size};
}

}
