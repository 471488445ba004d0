/*
 * Reads and writes poses as maps from part names to changes, and hands a puppet's changes to a
 * visitor, the shared ones first and its own after them.
 */
#include "Pose.h"
#include "engine/data/Describe.h"

BOOST_DESCRIBE_STRUCT(Pose::Part, (), (turn, move, scale, art, order))
ASSET(PoseBook);

void Read(const Value& value, Pose::Part& part) {
    if (value.IsNumber()) Read(value, part.turn);
    else Read<Pose::Part>(value, part);
}

void Read(const Value& value, Pose& pose) {
    value.Each([&](const std::string& key, const Value& part) {
        // The key "only" is reserved in this map, so a part of that name would not be read as a
        // part.
        if (key == "only") Read(part, pose.only);
        else Read(part, pose.parts[key]);
    });
}

void Write(Writer& writer, const Pose& pose) {
    writer.OpenMap();
    for (const auto& [name, part] : pose.parts) {
        writer.Key(name);
        Write(writer, part);
    }
    if (!pose.only.empty()) {
        writer.Key("only");
        Write(writer, pose.only);
    }
    writer.CloseMap();
}

void Pose::Each(const std::string& puppet, const std::function<void(const std::string& name, const Part& part)>& visit) const {
    for (const auto& [name, part] : parts) visit(name, part);
    // Visited last, so a visitor that lets later values win ends with the puppet's own change
    // where both name the same part.
    if (const auto own = only.find(puppet); own != only.end()) own->second.Each(puppet, visit);
}

const Pose& PoseBook::Named(const std::string& name) const {
    const auto found = poses.find(name);
    if (found == poses.end()) throw DataError(Path() + ".json: no pose '" + name + "'");
    return found->second;
}

