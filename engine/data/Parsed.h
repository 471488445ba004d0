#pragma once
#include <nlohmann/json.hpp>

// JSON texts as the source files of this room know them.

using Json = nlohmann::ordered_json;

constexpr const char* IN_FILE = ": ";               ///< between a file's name and a place in it

/// Throws a DataError that names the place. A text of ours may say nothing twice.
Json ParseJson(const std::string& text, const std::string& place, bool isOurs);
