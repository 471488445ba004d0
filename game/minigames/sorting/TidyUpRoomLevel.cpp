/*
 * Sets up a level of rooms in which one thing of each chosen type lies loose. Initialize first
 * finds well-spread floor points and only then deals; MakePlace builds a room, RandomTrashPoint
 * hands out the points and DealMore furnishes the rooms with what is not loose. These overrides
 * read what Initialize has stored, so it has to run first. The generator at the end draws the
 * parameters and passes them to the level.
 */
#include "TidyUpRoomLevel.h"
#include "engine/data/Check.h"
#include "engine/data/Describe.h"
#include "framework/core/log/KivLogger.h"
#include "game/playables/blocks/PositioningUtils.h"
#include "game/playables/loop/PrefabComponentsCache.h"

namespace KivoWorld::Playables::CategoryGames::TidyUpRoom {

COMPONENT(TidyUpRoomLevel);
ASSET(TidyUpRoomLevelGenerator);

static constexpr int DRAWS = 30;                    // the best is taken
static constexpr float HALF_A_THING = 0.55f;        // units

/// Between things that will lie there.
float TidyUpRoomLevel::SmallestGap(const std::vector<Vec3>& points) const {
    // With no point or just one there is no pair to measure, so the result stays at the largest
    // float and counts as wide enough.
    float least = std::numeric_limits<float>::max();
    for (auto one = points.begin(); one != points.end(); ++one)
        for (auto other = points.begin(); other != one; ++other) least = std::min(least, distance(Above(Vec2(*one), HALF_A_THING), Above(Vec2(*other), HALF_A_THING)));
    return least;
}

void TidyUpRoomLevel::Initialize(const TidyUpRoomLevelParameters& parameters) {
    _showsNames = parameters.AppearRoomName;
    const int count = std::min(parameters.TrashTypeNum, _configuration->TypeCount());
    float widest = -1;
    // A draw that reaches the wanted distance ends the search; otherwise the widest of all draws
    // is kept. With a distance of 3, gaps of 1.2, 2.4 and 3.1 stop at the third draw. As widest
    // starts at -1, the first draw is taken even if its gap is 0.
    for (int draw = 0; draw < DRAWS && widest < _minDistanceBetweenTrashPoints; ++draw) {
        auto points = PositioningUtils::GetRandomPointsInCollider(*_itemsBornRect, count, _minDistanceBetweenTrashPoints);
        if (const float gap = SmallestGap(points); gap > widest) widest = gap, _randomNotOverlappingTrashPositions = std::move(points);
    }
    for (const Vec3& point : _randomNotOverlappingTrashPositions) KivLogger::LogWarning("TidyUpRoomLevel", "RANDOM POINT " + std::to_string(point.x) + ", " + std::to_string(point.y));
    // MakePlace needs _showsNames and RandomTrashPoint needs the points, so both are set before
    // anything is dealt.
    Deal({_itemsParent, _roomParent, _roomPoints}, *_configuration, parameters.TrashTypeNum, parameters.MovingTrashNum);
}

SortingPlace& TidyUpRoomLevel::MakePlace(int trashType, SceneObject& parent) {
    const RoomConfig& entry = *_configuration->GetRoomByType(trashType);
    const auto room = entry.Prefab->Object().Instantiate(&parent)->Get<TidyUpRooms>();
    room->Initialize(trashType, entry.TypeVoice);
    room->AppearRoomName(_showsNames);
    return *room;
}

/// Everything else is in its place.
void TidyUpRoomLevel::DealMore(const std::vector<int>&) {
    for (const auto* places : {&InScreen(), &OutOfScreen()})
        for (const auto& place : *places)
            for (const auto& original : _configuration->GetItemsType(place->TrashType())->Prefabs) {
                // A loose thing must not also stand in its place. If a room has things for
                // positions 0, 1 and 2 and the one for 1 is loose, only 0 and 2 are put in. The
                // type is compared too, because another room may use the same position number.
                if (std::ranges::any_of(Trashs(), [&](const auto& loose) {
                        return loose->TrashType() == place->TrashType() && loose->PositionId == original->PositionId;
                    })) continue;
                const auto thing = original->Object().Instantiate(&place->Object())->Get<TrashSortingTrash>();
                thing->Initialize(place->TrashType());
                // The cast holds because MakePlace puts nothing but TidyUpRooms into the level.
                static_cast<TidyUpRooms&>(*place).AttachItemImmediately(*thing);
            }
}

// The number of things already dealt is the index: with two there, the next gets the third point.
// So there must be more points than things dealt so far.
Vec2 TidyUpRoomLevel::RandomTrashPoint(float halfHeight) { return Above(Vec2(_randomNotOverlappingTrashPositions[Trashs().size()]), halfHeight); }

// The generator

std::shared_ptr<const IMinigameParameters> TidyUpRoomLevelGenerator::GetRandomParameters(const PlayedMinigame&) {
    const auto drawn = std::make_shared<TidyUpRoomLevelParameters>();
    Draw(*drawn);
    drawn->AppearRoomName = AppearRoomName;
    return drawn;
}

void TidyUpRoomLevelGenerator::ConfigureLevel(PrefabComponentsCache& cache, const std::shared_ptr<const IMinigameParameters>& parameters) {
    // Parameters of another kind make the cast throw std::bad_cast.
    cache.Get<TidyUpRoomLevel>()->Initialize(dynamic_cast<const TidyUpRoomLevelParameters&>(*parameters));
}

[[maybe_unused]] static const bool IS_CHECKED = AddAssetRule([](const auto& tell) {
    EachTemplate([&](const std::string& place, const SceneObject& original) {
        if (const auto level = original.Get<TidyUpRoomLevel>()) level->Check([&](const std::string& fault) { tell(place + ": " + fault); });
    });
});

}
