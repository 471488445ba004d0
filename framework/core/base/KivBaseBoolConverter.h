#pragma once
#include "engine/data/Enum.h"
#include <stdexcept>

namespace Kiv::Base {

class KivBaseBoolConverter {
public:
    /// "true", "t" or "1", and "false", "f", "0" or nothing, in any case. Throws for all else.
    static bool ToBoolean(std::string_view text) {
        for (const char* yes : {"true", "t", "1"})
            if (IsSameText(text, yes, true)) return true;
        for (const char* no : {"false", "f", "0", ""})
            if (IsSameText(text, no, true)) return false;
        throw std::invalid_argument("You can't cast a weird value to a bool!");
    }
};

}
