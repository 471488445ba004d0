#pragma once
#include "engine/core/Ref.h"
#include <memory>
#include <nlohmann/json_fwd.hpp>
#include <optional>
#include <set>
#include <string>

/// Reads data files beside the game, before it needs them: The<Ahead>().
class Ahead : public Tracked {
public:
    Ahead();
    /// A scene's file and all that it names, unless it was read before. The templates are made over the next frames, so that the scene
    /// opens in a moment.
    void Read(const std::string& scene);
    /// What stands in a file, if it was read. From then on the game keeps what it makes of it.
    std::optional<nlohmann::ordered_json> Take(const std::string& file);

private:
    struct Shelf;
    void MakeTemplates();
    void Forget(const std::string& opened, bool isBeside);
    std::shared_ptr<Shelf> _shelf;
    std::set<std::string> _taken;
    std::size_t _size = 0;                          // of all that was taken, in bytes
};
