#pragma once
#include "engine/data/Asset.h"
#include <boost/describe/class.hpp>
#include <memory>
#include <vector>

/// Moving pictures from an OGV file; data names it without the ending: "videos/intro". The sound is a clip of its own beside it.
class VideoClip : public Asset {
public:
    struct Packet { std::vector<unsigned char> bytes; bool isKey; };

    /// From a file's bytes. A broken one has no pictures, and a problem.
    explicit VideoClip(const std::string& bytes);

    int width = 0, height = 0;
    double rate = 0;                        ///< pictures a second
    std::string problem;                    ///< why it can't be played; empty for a good one
    std::vector<std::vector<unsigned char>> headers;
    std::vector<Packet> pictures;

    double Length() const { return rate > 0 ? double(pictures.size()) / rate : 0; }

private:
    void Read(const std::string& bytes);

    BOOST_DESCRIBE_CLASS(VideoClip, (), (), (), ())
};
