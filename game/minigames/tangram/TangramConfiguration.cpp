/*
 * Builds the visible body of a piece or a place from its type flags. Each group of flags gives an
 * index into one list of the configuration, and the entries found there set the template, colour,
 * turn and size.
 */
#include "TangramConfiguration.h"
#include "engine/data/Describe.h"
#include "game/playables/blocks/Updaters.h"

namespace KivoWorld::Playables::CategoryGames::Tangram {

using Group = TangramMatchGroupType;

ASSET(TangramConfiguration);

SceneObject& TangramElementGenerator::Create(const std::string& name, const TangramConfiguration& configuration, TangramTypes type, bool isSlot, SceneObject& parent,
                                             float fitShapeScale) {
    // Since at() throws for an index outside the list, each list needs an entry for every flag in
    // use.
    const auto lookIn = [&](const auto& looks, Group group) { return looks.at(std::size_t(TangramTypesHandler::GetIndex(type, group))); };
    SceneObject& body = *lookIn(isSlot ? configuration.slotShapeConfiguration : configuration.objectShapeConfiguration, Group::Shape).shapeValue->Instantiate(&parent);
    Color color = lookIn(configuration.colorConfiguration, Group::Color).colorValue;
    if (isSlot) color.a = configuration.EmptySlotColor.a;
    for (const auto& updater : body.GetAllBelow<ColorUpdater>()) updater->ReceiveColor(color);
    body.rotation = Angles(0, 0, lookIn(configuration.angleConfiguration, Group::Angle).angleValue);
    body.scale = Vec3(lookIn(configuration.sizeConfiguration, Group::Size).sizeValue * fitShapeScale);
    body.name = name;
    // A failed patch is only logged: the body is still returned, and the parent's collider may not
    // match it.
    if (!PatchColliderShape(parent, body)) Log::Error("FAILED TO UPDATE COLLIDERS", parent.Path());
    return body;
}

}
