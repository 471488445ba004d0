/*
 * Builds the body of a fish or a net from look flags and a configuration. Create draws the type
 * that its caller is to keep, instantiates a shape below the parent and colours it; a net also
 * gets its points and its scale here. The index of a flag within its group selects the entry in
 * the configuration's lists.
 */
#include "MatchElement.h"
#include "engine/data/Describe.h"
#include "engine/physics/Shapes.h"
#include "game/playables/blocks/BcSlotVariants.h"
#include "game/playables/blocks/Updaters.h"

namespace KivoWorld::Playables::CategoryGames::FeedFish {

ASSET(PickCorrectConfiguration);

Vec3 PickCorrectConfiguration::ScaleOf(MatchType type) const {
    // XSmall takes entry 0 and XBig entry 1. The type must have a size flag, as the index would be
    // -1 without one.
    return Vec3(sizeConfiguration[std::size_t(MatchTypesHandler::GetIndex(type, MatchGroupType::Size))].sizeValue);
}

MatchType MatchElement::Create(const std::string& name, const PickCorrectConfiguration& config, MatchType matchType, bool isSlot, SceneObject& parent,
                               bool patchCollider) {
    const MatchType drawn = MatchTypesHandler::GetRandom(matchType);
    // Leaves before anything is instantiated. Past this line each group has a flag, so none of the
    // indices below is -1.
    if (drawn == MatchType::Unassigned) return drawn;
    const auto index = [&](MatchGroupType group) { return std::size_t(MatchTypesHandler::GetIndex(matchType, group)); };
    const auto& shapes = isSlot ? config.slotShapeConfiguration : config.objectShapeConfiguration;
    SceneObject& body = *shapes[index(MatchGroupType::Shape)].shapeValue->Instantiate(&parent);
    if (isSlot) CopySlotPoints(parent, body);
    for (const auto& updater : body.GetAllBelow<ColorUpdater>()) updater->ReceiveColor(config.colorConfiguration[index(MatchGroupType::Color)].colorValue);
    // A fish isn't scaled here: DraggableToMatchGroup grows it to its ChosenScale.
    if (isSlot) parent.scale = config.ScaleOf(matchType);
    body.name = name;
    if (patchCollider && !PatchColliderShape(parent, body)) Log::Info("FAILED TO UPDATE COLLIDERS", parent.Path());
    return drawn;
}

void MatchElement::CopySlotPoints(SceneObject& slot, const SceneObject& child) {
    const auto points = child.Find("points");
    const auto multiple = slot.Get<BcSlotMultiple>();
    if (!points || !multiple) return Log::Info("FAILED TO UPDATE Points", slot.Path());
    std::vector<Ref<SceneObject>> all;
    // Takes a point before those below it. An inactive point drops out together with its whole
    // branch.
    const std::function<void(const SceneObject&)> collect = [&](const SceneObject& above) {
        above.EachActive([&](SceneObject& point) {
            all.push_back(point);
            collect(point);
        });
    };
    collect(*points);
    multiple->InjectPoints(std::move(all));
}

}
