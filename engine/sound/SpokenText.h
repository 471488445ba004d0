#pragma once
#include "engine/data/Asset.h"
#include <boost/describe/class.hpp>
#include <vector>

/// What a spoken line says, and when each of its words sounds. Lies beside the line's clip under the same name:
/// "speech/English/hello".
class SpokenText : public Asset {
public:
    struct Word {
        int at = 0, length = 0;                             ///< in the text, in characters, not bytes
        float from = 0, to = 0;                             ///< in the clip, in seconds
        BOOST_DESCRIBE_CLASS(Word, (), (at, length, from, to), (), ())
    };
    std::string language;                                   ///< as fonts are chosen: "German"
    std::string text;
    std::vector<Word> words;

    /// The number of the word begun last at this time of the clip; -1 before the first.
    int WordAt(double seconds) const;

    BOOST_DESCRIBE_CLASS(SpokenText, (), (language, text, words), (), ())
};
