#pragma once
#include "engine/core/Ref.h"
#include <string>

/// Something made from a file, loaded once and shared by identity; fields refer to it by Ref. It may keep run-time state and is
/// never written back. Described assets are data files, { "type": "SoundInfo", ... }; others say in their source file how they are read.
class Asset : public Tracked {
public:
    ~Asset() override;
    /// Its file below the assets, without the ending: "sounds/pop". What stands inside another file goes by its place there,
    /// "data/Levels.json: easy/hint".
    const std::string& Path() const { return _path; }
    /// The last part of it: "pop".
    std::string_view Name() const { return std::string_view(_path).substr(_path.rfind('/') + 1); }

private:
    friend class World;
    std::string _path;
};

/// A template that is read when it is first needed; in data its name, or the template itself, which then goes by its place.
struct TemplateName : std::string {
    using std::string::string;
    using std::string::operator=;
};

/// A record inside a data file whose class the file chooses: fields hold std::shared_ptr<Base>, the file says "type".
class Part : public Tracked {};
