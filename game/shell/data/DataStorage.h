#pragma once
#include "JSONSerializer.h"
#include "engine/device/KeptFile.h"

namespace KivoWorld::Core::DataManagement {

/// Keeps one record in a file. No fault of the disk or of the file reaches the caller. Included by source files only.
class DataStorage {
public:
    void SetPath(Files::Path path) { _file.emplace(std::move(path)); }

    /// Nothing if there is no such file, or none of which anything can be read.
    template <class T> std::optional<T> Load() {
        std::optional<T> data;
        _file->Read([&](const std::string& text) {
            std::vector<std::string> faults;
            data = Helpers::JSONSerializer::Unserialize<T>(text, faults);
            return faults;
        });
        return data;
    }
    template <class T> void Save(const T& data) { _file->Write(Helpers::JSONSerializer::Serialize(data)); }

private:
    std::optional<KeptFile> _file;
};

}
