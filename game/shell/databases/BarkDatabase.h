#pragma once
#include "LocalizedTimeline.h"
#include "VoiceDatabases.h"

namespace KivoWorld::House::Database {
namespace Base {

/// A line with a movement.
struct BarkEntry {
    Ref<VoiceGroupDatabase> Db;
    std::string LocalizationKey;                    ///< of the line in that group
    int AnimationIndex = 0;                         ///< among the character's AnimatorStates
    bool MouthBlendShape = false;                   ///< the mouth moves with it
    float Length = 2;
    BOOST_DESCRIBE_CLASS(BarkEntry, (), (Db, LocalizationKey, AnimationIndex, MouthBlendShape, Length), (), ())
};

struct TimelineBark {
    Ref<::Timeline> Asset;
    BOOST_DESCRIBE_CLASS(TimelineBark, (), (Asset), (), ())
};

/// A short remark: one of several lines by chance, or a timeline.
struct Bark {
    enum class AnimationType { Classic = 0, Timeline = 1 };
    BOOST_DESCRIBE_NESTED_ENUM(AnimationType, Classic, Timeline)

    std::string Name = "New bark";
    std::vector<BarkEntry> Animations;
    TimelineBark Timeline;                          ///< for languages without one of their own
    std::vector<Base::LocalizedTimeline> LocalizedAssets;
    std::string Description = "where is it used?";
    int ActorId = 0;
    AnimationType Mode{};

    /// In the language of the game.
    TimelineBark LocalizedTimeline() const;

    BOOST_DESCRIBE_CLASS(Bark, (), (Name, Animations, Timeline, LocalizedAssets, Description, ActorId, Mode), (), ())
};

}

class BarkDatabase : public ListGenericDatabase<Base::Bark> {
public:
    static constexpr char DB_NAME[] = "Bark";

    std::optional<Names> ListEntryNames() const override { return NamesBy([](const auto& one) { return one.Name; }); }
    std::string ObjectName() const override { return DB_NAME; }

    BOOST_DESCRIBE_CLASS(BarkDatabase, (ListGenericDatabase<Base::Bark>), (), (), ())
};

}
