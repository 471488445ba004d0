#pragma once
#include <string>
#include <vector>

/// What the first group of a regular expression finds in a text, one place after the other. Letters beyond ASCII are bytes to it.
std::vector<std::string> FindAll(const std::string& text, const char* pattern);
/// The first of them, or nothing.
std::string FindFirst(const std::string& text, const char* pattern);
