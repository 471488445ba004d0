#pragma once
#include <string_view>

/// Empty, or nothing to see in it.
inline bool IsBlank(std::string_view text) { return text.find_first_not_of(" \t\r\n\f\v") == text.npos; }
