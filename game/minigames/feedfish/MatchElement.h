#pragma once
#include "MatchType.h"
#include "engine/core/SceneObject.h"
#include "engine/data/Asset.h"

namespace KivoWorld::Playables::CategoryGames::FeedFish {

struct ColorConfiguration {
    std::string colorName;
    Color colorValue{0, 0, 0, 1};
    BOOST_DESCRIBE_CLASS(ColorConfiguration, (), (colorName, colorValue), (), ())
};
struct ShapeConfiguration {
    std::string shapeName;
    Ref<SceneObject> shapeValue;                    ///< the template of a body
    BOOST_DESCRIBE_CLASS(ShapeConfiguration, (), (shapeName, shapeValue), (), ())
};
struct SizeConfiguration {
    std::string sizeName;
    float sizeValue = 0;
    BOOST_DESCRIBE_CLASS(SizeConfiguration, (), (sizeName, sizeValue), (), ())
};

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
/// The parent's collider takes the shape of the body's.
void PatchColliderShape(SceneObject& obj, SceneObject& child);

}

}
