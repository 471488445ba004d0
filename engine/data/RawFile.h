#pragma once
#include "Asset.h"
#include <boost/describe/class.hpp>

/// A file as it is, for whoever knows how to read it: a song, a long text. It goes by its whole name, "songs/march.mid".
class RawFile : public Asset {
public:
    std::string bytes;
    BOOST_DESCRIBE_CLASS(RawFile, (), (), (), ())
};
