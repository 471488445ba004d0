#pragma once
#include "MatchType.h"
#include "engine/data/Asset.h"
#include "game/playables/blocks/PieceLooks.h"

namespace KivoWorld::Playables::CategoryGames::FeedFish {

/// How fish and nets look. Each list has the order of the group's flags.
class PickCorrectConfiguration : public Asset {
public:
    std::vector<ColorConfiguration> colorConfiguration;
    std::vector<ShapeConfiguration> objectShapeConfiguration, slotShapeConfiguration;
    std::vector<SizeConfiguration> sizeConfiguration;

    /// On all axes.
    Vec3 ScaleOf(MatchType type) const;

    BOOST_DESCRIBE_CLASS(PickCorrectConfiguration, (), (colorConfiguration, objectShapeConfiguration, slotShapeConfiguration, sizeConfiguration), (), ())
};

/// Builds the body of a fish or a net.
namespace MatchElement {

/// Draws one flag of each group and gives it back; Unassigned, and no body, when a group has none. The body shows the first flags of each.
MatchType Create(const std::string& name, const PickCorrectConfiguration& config, MatchType matchType, bool isSlot, SceneObject& parent, bool patchCollider);
/// The places below "points" are where the slot puts its pieces.
void CopySlotPoints(SceneObject& slot, const SceneObject& child);

}

}
