#pragma once
#include "GenericDatabase.h"
#include "engine/motion/Timeline.h"

namespace KivoWorld::House::Database {
namespace Base {

struct Timeline {
    std::string Name;
    Ref<::Timeline> Playable;
    BOOST_DESCRIBE_CLASS(Timeline, (), (Name, Playable), (), ())
};

/// A character's body, by names.
struct Actor {
    std::string Name = "new Actor";
    std::vector<std::string> AnimatorStates;        ///< what its machine can do; others name one by its position
    std::vector<std::string> Emotes;
    std::vector<Timeline> Timelines;
    BOOST_DESCRIBE_CLASS(Actor, (), (Name, AnimatorStates, Emotes, Timelines), (), ())
};

}

/// The characters. A record's position is the character's actor id; the first is nobody.
class ActorDatabase : public ListGenericDatabase<Base::Actor> {
public:
    static constexpr char DB_NAME[] = "Actor";

    std::optional<Names> ListEntryNames() const override { return NamesBy([](const auto& one) { return one.Name; }); }
    std::string ObjectName() const override { return DB_NAME; }

    BOOST_DESCRIBE_CLASS(ActorDatabase, (ListGenericDatabase<Base::Actor>), (), (), ())
};

}
