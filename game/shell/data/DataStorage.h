#pragma once
#include "JSONSerializer.h"
#include "engine/device/KeptFile.h"

namespace KivoWorld::Core::DataManagement {

/// Keeps one record in a file. No fault of the disk or of the file reaches the caller. Included by source files only.
class DataStorage {
public:
    void SetPath(Files::Path path) { _file.emplace(std::move(path)); }

    /// Nothing if there is no such file, or none of which anything can be read. Of two damaged ones, that of which more is left.
    template <class T> std::optional<T> Load() {
        std::optional<T> data;
        const auto size = [](const std::optional<T>& one) { return one ? Helpers::JSONSerializer::Serialize(*one).size() : 0; };
        _file->Read([&](const std::string& text) {
            std::vector<std::string> faults;
            auto read = Helpers::JSONSerializer::Unserialize<T>(text, faults);
            if (faults.empty() || !data || size(read) > size(data)) data = std::move(read);
            return faults;
        });
        return data;
    }
    bool IsDamaged() const { return _file->IsDamaged(); }
    template <class T> void Save(const T& data) { _file->Write(Helpers::JSONSerializer::Serialize(data)); }

private:
    std::optional<KeptFile> _file;
};

}
