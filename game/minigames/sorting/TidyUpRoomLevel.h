/*
 * Declares the level with the rooms, its parameters and the generator that makes them. The switch
 * for the room names travels from the generator's data through the parameters into the level,
 * which applies it to each room it makes. The collider for the floor serves both as the source of
 * the random points and as the area for loose things.
 */
#pragma once
#include "SortingLevel.h"
#include "SortingLevelGenerator.h"
#include "TidyUpRoomConfiguration.h"

namespace KivoWorld::Playables::CategoryGames::TidyUpRoom {

struct TidyUpRoomLevelParameters : SortingLevelParameters {
    bool AppearRoomName = false;
};

/// The rooms of a doll's house. In each, all is where it belongs but one thing, which lies on the floor.
class TidyUpRoomLevel : public SortingLevel {
public:
    void Initialize(const TidyUpRoomLevelParameters& parameters);
    void Check(const SortingConfiguration::Tell& tell) const { _configuration->Check(tell); }

private:
    SortingPlace& MakePlace(int trashType, SceneObject& parent) override;
    void DealMore(const std::vector<int>& types) override;
    Vec2 RandomTrashPoint(float halfHeight) override;
    Box TrashArea() const override { return _itemsBornRect->Bounds(); }
    float SmallestGap(const std::vector<Vec3>& points) const;

    Ref<SceneObject> _itemsParent, _roomParent;
    std::vector<Ref<SceneObject>> _roomPoints;
    Ref<Collider> _itemsBornRect;
    Ref<TidyUpRoomConfiguration> _configuration;
    // In units. It is a wish and no guarantee: if no draw reaches it, the widest one found is
    // used.
    float _minDistanceBetweenTrashPoints = 3;

    bool _showsNames = false;
    // Filled by Initialize before dealing; RandomTrashPoint takes them in order, one for each
    // loose thing.
    std::vector<Vec3> _randomNotOverlappingTrashPositions;

    BOOST_DESCRIBE_CLASS(TidyUpRoomLevel, (SortingLevel), (), (), (_itemsParent, _roomParent, _roomPoints, _itemsBornRect, _configuration, _minDistanceBetweenTrashPoints))
};

class TidyUpRoomLevelGenerator : public SortingLevelGenerator {
public:
    void ConfigureLevel(PrefabComponentsCache& cache, const std::shared_ptr<const IMinigameParameters>& parameters) override;
    std::shared_ptr<const IMinigameParameters> GetRandomParameters(const PlayedMinigame& excluding) override;

private:
    bool AppearRoomName = false;

    BOOST_DESCRIBE_CLASS(TidyUpRoomLevelGenerator, (SortingLevelGenerator), (), (), (AppearRoomName))
};

}
