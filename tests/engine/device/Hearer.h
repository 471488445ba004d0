/*
 * Appends what it is told to a single string, so that a test sees which calls came and in what
 * order.
 */
#pragma once
#include "engine/core/World.h"

/// Hears what the phone answers.
class Hearer : public Component {
public:
    void Hear(std::string text) { heard += text; }
    void Close() { heard += " closed"; }

    std::string heard;
    // Hear and Close are listed here so that they can be found by name.
    BOOST_DESCRIBE_CLASS(Hearer, (Component), (Hear, Close), (), ())
};
