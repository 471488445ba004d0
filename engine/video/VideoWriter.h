#pragma once
#include "engine/draw/Image.h"
#include <filesystem>
#include <fstream>
#include <memory>

/// Makes an OGV file of pictures, all of one size.
class VideoWriter {
public:
    /// Throws when the file can't be written.
    VideoWriter(const std::filesystem::path& file, int width, int height, int rate);
    ~VideoWriter();
    void Add(const draw::Image& image);
    /// Without this the file has no proper end.
    void Close();

private:
    struct Encoder;
    void Write(bool isAll);

    std::unique_ptr<Encoder> _encoder;
    std::ofstream _file;
};
