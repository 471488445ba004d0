#pragma once
#include "engine/device/Files.h"
#include <unistd.h>

/// A folder for one test. Nobody else has it, nothing is in it when the test begins, and nothing stays.
class OwnFolder : public std::filesystem::path {
public:
    OwnFolder() : path(std::filesystem::temp_directory_path() / ("kivo-test-" + std::to_string(getpid()) + "-" + std::to_string(_count++))) {
        Files::Delete(*this);
        std::filesystem::create_directories(*this);
    }
    ~OwnFolder() { Files::Delete(*this); }
    OwnFolder(const OwnFolder&) = delete;

private:
    static inline int _count = 0;
};
