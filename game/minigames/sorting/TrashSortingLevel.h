/*
 * Declares the level with the bins. It keeps its configuration and parameters as fields, because
 * the overrides that make bins and further things are given only types. The area for the rubbish
 * is a rectangle in local units that is turned into world coordinates when asked for.
 */
#pragma once
#include "SortingLevel.h"
#include "SortingLevelGenerator.h"

namespace KivoWorld::Playables::CategoryGames::TrashSorting {

class TrashSortingConfiguration;
using TrashSortingLevelParameters = SortingLevelParameters;

/// Rubbish on the ground, and hungry bins. The farther away a bin stands, the smaller it is.
class TrashSortingLevel : public SortingLevel {
public:
    // The offset is negative: the larger a bin, the lower it stands, and so the nearer it seems.
    static constexpr float MinTrashBinScale = 0.8f, MaxTrashBinScale = 1.2f, MaxTrashBinYOffset = -1;

    void Initialize(TrashSortingConfiguration& configuration, const TrashSortingLevelParameters& parameters);

private:
    void OnCreate() override;
    SortingPlace& MakePlace(int trashType, SceneObject& parent) override;
    void DealMore(const std::vector<int>& types) override;
    Vec2 RandomTrashPoint(float halfHeight) override;
    // Worked out at each call, so it follows its space when that is moved or scaled.
    Box TrashArea() const override { return (_trashBornSpace ? *_trashBornSpace : Object()).ToWorld() * _trashBornRect; }
    void HandleTrashDragStartEvent(TrashSortingTrash& trash);
    void HandleTrashDragEndEvent(TrashSortingTrash& trash);

    Ref<SceneObject> _trashParent, _binParent;
    std::vector<Ref<SceneObject>> _binPoints;
    Box _trashBornRect{{-5, -3}, {5, -2}};
    Ref<SceneObject> _trashBornSpace;               // what the rect is measured in, else the level

    Ref<TrashSortingConfiguration> _configuration;
    // A copy of what Initialize was given; DealMore takes its counts from here.
    TrashSortingLevelParameters _parameters;

    BOOST_DESCRIBE_CLASS(TrashSortingLevel, (SortingLevel), (), (), (_trashParent, _binParent, _binPoints, _trashBornRect, _trashBornSpace))
};

}
