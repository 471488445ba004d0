#pragma once
#include "engine/data/Value.h"
#include <boost/describe/class.hpp>

class Writer;

/// How a pose changes the parts of a puppet. Like the drawings it counts y downwards and turns clockwise; places count from the
/// part's own. A number alone is a turn.
struct Pose {
    struct Part {
        std::optional<float> turn;
        std::optional<Vec2> move, scale;
        std::optional<std::string> art;             ///< one of the part's looks; "" hides it
        std::optional<int> order;
    };
    std::map<std::string, Part> parts;
    std::map<std::string, Pose> only;               ///< parts that are different for a certain puppet

    /// All that it says of the parts of this puppet; what comes later counts.
    void Each(const std::string& puppet, const std::function<void(const std::string& name, const Part& part)>& visit) const;
};
void Read(const Value& value, Pose::Part& part);
void Read(const Value& value, Pose& pose);
void Write(Writer& writer, const Pose& pose);

/// Poses by name, shared by all puppets with the same parts.
class PoseBook : public Asset {
public:
    /// Throws a DataError if there is none.
    const Pose& Named(const std::string& name) const;

    std::map<std::string, Pose> poses;
    BOOST_DESCRIBE_CLASS(PoseBook, (), (poses), (), ())
};
