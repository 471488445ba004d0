/*
 * Gives pieces and slots their theme by writing it into their object names, then has the sprite,
 * child and property updaters dress themselves to suit. While enabled, the component also listens
 * for the level reset, when it can turn the active pieces or slots into goals. The base class
 * draws one theme for everything, whereas the derived one draws per slot and lets each updater
 * read the name of its own object.
 */
#include "MatchUpdater.h"
#include "BcUpdateGoal.h"
#include "Updaters.h"
#include "engine/data/Describe.h"
#include "game/core/helpers/ListExtensions.h"
#include "game/playables/loop/FilterPool.h"
#include "game/playables/loop/MinigameController.h"
#include "game/playables/loop/PropertyLoader.h"

namespace KivoWorld::Playables {

COMPONENT(MatchUpdater);
COMPONENT(RandomMultipleMachUpdater);

using Things = std::vector<Ref<SceneObject>>;

// Works on its own copy of the list, so the configured one keeps its inactive members.
static Things ActiveOf(Things objects) {
    std::erase_if(objects, [](const auto& object) { return !object->IsActive(); });
    return objects;
}

static void ResetLibraries(const Things& objects, const Ref<SpriteLibrary>& library) {
    for (const auto& object : objects)
        for (const auto& updater : object->GetAllBelow<SpriteUpdater>(true)) updater->ResetLibrary(library);
}

void MatchUpdater::OnEnable() {
    if (const auto controller = MinigameController::Instance()) controller->OnResetLevelAction.Add(this, &MatchUpdater::AddGoals);
}

void MatchUpdater::ClearListeners() {
    if (const auto controller = MinigameController::Instance()) controller->OnResetLevelAction.Remove(this, &MatchUpdater::AddGoals);
}

void MatchUpdater::AddGoals() {                     // they count in the setup of the goals that comes next
    // GetOrAdd reuses a goal that is already there, so repeated level resets don't pile up goals
    // on one object.
    if (AddGoalOnSlots)
        for (const auto& slot : ActiveOf(Slots)) slot->GetOrAdd<BcUpdateGoal>();
    if (AddGoalOnObjects)
        for (const auto& object : ActiveOf(Objects)) object->GetOrAdd<BcUpdateGoal>();
}

void MatchUpdater::ResetObjectSpriteLibrary(Ref<SpriteLibrary> library) { ResetLibraries(Objects, library); }
void MatchUpdater::ResetSlotSpriteLibrary(Ref<SpriteLibrary> library) { ResetLibraries(Slots, library); }

void MatchUpdater::ApplyFilters() {
    // Drawn once before the loops, as a draw inside them could give the pieces different themes.
    const std::string theme = Filters->GetARandomFilter();
    for (const auto& object : Objects) object->name = theme;
    for (const auto& slot : Slots) slot->name = theme;
    for (const auto& updater : Sprites) updater->SwapSprites(theme);
    for (const auto& updater : ChildUpdaters) updater->SwapChild(theme);
    for (const auto& loader : Properties) loader->Load(theme);
}

void RandomMultipleMachUpdater::ApplyFilters() {
    const Things objects = ActiveOf(Objects), slots = ActiveOf(Slots);
    // Each active slot needs a piece of its own. With too few, nothing is renamed or dressed.
    if (objects.size() < slots.size())
        return Log::Error("should not have less objects than slots enabled to use RandomMultipleMachUpdater", Object().Path());
    for (std::size_t i = 0; i < slots.size(); ++i) objects[i]->name = slots[i]->name = Filters->GetARandomFilter();
    // With 3 slots and 5 objects, objects 0 to 2 pair with the slots, and objects 3 and 4 each
    // copy the name of a random slot. Without slots there is no name to copy.
    if (!slots.empty())
        for (std::size_t i = slots.size(); i < objects.size(); ++i)
            objects[i]->name = Core::Helpers::Extensions::ListExtensions::RandomEntry(slots)->name;
    // Must come after the renaming, because the theme is read back from the object's name.
    for (const auto& updater : Sprites) updater->SwapSprites(updater->Object().name);
    for (const auto& updater : ChildUpdaters) updater->SwapChild(updater->Object().name);
}

}
