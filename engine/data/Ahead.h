#pragma once
#include "engine/core/Event.h"
#include <memory>
#include <nlohmann/json_fwd.hpp>
#include <optional>
#include <set>
#include <string>

class SceneObject;

/// Reads data files beside the game, before it needs them: The<Ahead>().
class Ahead : public Tracked {
public:
    Ahead();
    /// A scene's file and all that it names, unless it was read before. The templates are made over the next frames, so that the scene
    /// opens in a moment.
    void Read(const std::string& scene);
    /// For a source file whose assets are many, all in a folder of their own: they are made before the templates that need them.
    static bool AlsoMake(std::string_view folder, void (*make)(const std::string& name));
    Event<const SceneObject&> made;                 ///< a template
    /// Until all templates are made.
    bool IsBusy() const { return _isBusy; }
    /// What stands in a file, if it was read. From then on the game keeps what it makes of it.
    std::optional<nlohmann::ordered_json> Take(const std::string& file);

private:
    struct Shelf;
    void Make();
    void Forget(const std::string& opened, bool isBeside);
    std::shared_ptr<Shelf> _shelf;
    bool _isBusy = false;
    std::set<std::string> _taken;
    std::size_t _size = 0;                          // of all that was taken, in bytes
};
