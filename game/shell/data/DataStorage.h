#pragma once
#include "JSONSerializer.h"
#include "engine/device/Files.h"

namespace KivoWorld::Core::DataManagement {

/// Keeps one record in a file. No fault of the disk or of the file reaches the caller. Included by source files only.
class DataStorage {
public:
    void SetPath(Files::Path path) { _dataStoragePath = std::move(path); }

    /// Nothing if there is no such file, or none that can be read.
    template <class T> std::optional<T> Load() {
        const auto text = Files::Read(_dataStoragePath);
        auto data = text ? Helpers::JSONSerializer::Unserialize<T>(*text) : std::nullopt;
        std::error_code error;
        const auto size = std::filesystem::file_size(_dataStoragePath, error);
        _isStrange = !data && !error && size > 0;
        return data;
    }
    /// What could not be read is kept under another name first. If the disk is full, the old file stays as it was.
    template <class T> void Save(const T& data) {
        if (std::exchange(_isStrange, false)) Files::SetAside(_dataStoragePath);
        if (!Files::Write(_dataStoragePath, Helpers::JSONSerializer::Serialize(data))) Log::Error("the file could not be written", _dataStoragePath);
    }

private:
    Files::Path _dataStoragePath;
    bool _isStrange = false;
};

}
