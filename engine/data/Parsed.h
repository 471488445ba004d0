#pragma once
#include "engine/core/Math.h"
#include <map>
#include <nlohmann/json.hpp>

// JSON texts as the source files of this room know them.

using Json = nlohmann::ordered_json;

constexpr const char* IN_FILE = ": ";               ///< between a file's name and a place in it

/// Throws a DataError that names the place. A text of ours may say nothing twice.
Json ParseJson(const std::string& text, const std::string& place, bool isOurs);
/// What stands before the broken place, if whoever reads wants to know all faults.
Json ParseRemains(const std::string& text, const std::string& place);

/// The colours that data may name, from art/palette.json.
const std::map<std::string, Color, std::less<>>& Palette();
