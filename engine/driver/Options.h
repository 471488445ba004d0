#pragma once
#include "App.h"
#include <span>

/// What a command line asks for.
struct Options : Start {
    std::filesystem::path script, shots = "shots";
    std::string speech;
    bool isHelp = false, isListing = false;

    static const char* const HELP;
    /// Throws a std::runtime_error that says what is wrong.
    static Options Parse(std::span<char* const> words);
};
