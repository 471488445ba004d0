#pragma once
#include "Files.h"
#include "engine/core/Delay.h"
#include <functional>

/// A file that survives what happens to disks. The one before it stays beside it as NAME.last and steps in when it is damaged, which is
/// set aside; what could not be written is tried again every second.
class KeptFile {
public:
    /// Takes what it can from a text, and only that; answers what is wrong with it.
    using Reader = std::function<std::vector<std::string>(const std::string& text)>;

    explicit KeptFile(Files::Path file) : _file(std::move(file)) {}
    KeptFile(const KeptFile&) = delete;
    /// Tries once more.
    ~KeptFile();

    /// Offers the newest text without faults, or else the newest. Faults are logged.
    void Read(const Reader& read);
    /// Until something is written.
    bool IsDamaged() const { return _isDamaged; }
    /// Whether it worked at once.
    bool Write(std::string text);

private:
    Files::Path Last() const { return _file.string() + ".last"; }
    bool Store();
    void Put();

    const Files::Path _file;
    std::string _text;
    bool _isDamaged = false, _hasFailed = false;
    Delay _again;
};
