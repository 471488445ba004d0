/*
 * Fills the level with bins and rubbish and lets bins react to dragging. OnCreate varies the
 * points where bins stand; Initialize stores the configuration and counts, deals, and then listens
 * to the things if help is wanted. MakePlace builds a bin, DealMore adds things up to the wanted
 * number, and RandomTrashPoint keeps them apart.
 */
#include "TrashSortingLevel.h"
#include "TrashSortingConfiguration.h"
#include "engine/data/Describe.h"
#include "game/core/helpers/ListExtensions.h"

namespace KivoWorld::Playables::CategoryGames::TrashSorting {

COMPONENT(TrashSortingLevel);

void TrashSortingLevel::OnCreate() {
    for (const auto& point : _binPoints) {
        // One share drives both size and height, so they fit together: 0.5 gives a scale of 1.0
        // and a shift of -0.5, and 1 gives 1.2 and -1.
        const float share = The<Random>().Between(0.0f, 1.0f);
        point->scale = Vec3(Blend(MinTrashBinScale, MaxTrashBinScale, share));
        // Added to the height from the data, so a second run would shift the point again.
        point->position.y += share * MaxTrashBinYOffset;
    }
}

void TrashSortingLevel::Initialize(TrashSortingConfiguration& configuration, const TrashSortingLevelParameters& parameters) {
    _configuration = configuration;
    _parameters = parameters;
    // MakePlace and DealMore read the two fields above, so these are set first. The things exist
    // only after dealing, which is why the loop below follows it.
    Deal({_trashParent, _binParent, _binPoints}, configuration, parameters.TrashTypeNum, parameters.MovingTrashNum);
    if (!parameters.NeedHelper) return;
    for (const auto& trash : Trashs()) {
        trash->OnDragStartEvent.Add(this, &TrashSortingLevel::HandleTrashDragStartEvent);
        trash->OnDragEndEvent.Add(this, &TrashSortingLevel::HandleTrashDragEndEvent);
    }
}

SortingPlace& TrashSortingLevel::MakePlace(int trashType, SceneObject& parent) {
    const TrashBinConfig& entry = *_configuration->GetTrashBinByType(trashType);
    const auto bin = entry.Prefab->Object().Instantiate(&parent)->Get<TrashSortingTrashBin>();
    bin->Initialize(trashType, entry.MainImage, entry.TypeVoice);
    return *bin;
}

void TrashSortingLevel::DealMore(const std::vector<int>& types) {
    if (types.empty()) return;
    // One thing for each type counts as dealt already. With 6 resting, 2 moving and 3 types, 5
    // more are made, each of a type drawn at random, so a type may come up several times.
    for (int left = _parameters.TrashNum + _parameters.MovingTrashNum - int(types.size()); left > 0; --left)
        CreateTrash(Core::Helpers::Extensions::ListExtensions::RandomEntry(types));
}

Vec2 TrashSortingLevel::RandomTrashPoint(float halfHeight) {
    // The things dealt so far, in world coordinates; the new one is given a point with regard to
    // them.
    std::vector<Vec2> others;
    for (const auto& trash : Trashs()) others.push_back(Vec2(trash->Object().WorldPosition()));
    return LonelyPoint(halfHeight, others);
}

// A bin opens its mouth for what it likes, also when it is only on its way

static void EachBinOf(const TrashSortingTrash& trash, const SortingLevel& level, void (TrashSortingTrashBin::*what)()) {
    for (const auto* places : {&level.InScreen(), &level.OutOfScreen()})
        for (const auto& place : *places)
            if (place->TrashType() == trash.TrashType()) (static_cast<TrashSortingTrashBin&>(*place).*what)();
}

void TrashSortingLevel::HandleTrashDragStartEvent(TrashSortingTrash& trash) { EachBinOf(trash, *this, &TrashSortingTrashBin::PlayOpenMouth); }
void TrashSortingLevel::HandleTrashDragEndEvent(TrashSortingTrash& trash) { EachBinOf(trash, *this, &TrashSortingTrashBin::PlayCloseMouth); }

}
