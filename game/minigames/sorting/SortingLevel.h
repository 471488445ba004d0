#pragma once
#include "SortingConfiguration.h"
#include "SortingPlace.h"
#include "TrashSortingCharacter.h"
#include "TrashSortingMoveCatcher.h"
#include "engine/core/Delay.h"

namespace KivoWorld::Playables::CategoryGames::TrashSorting {

/// Things lie about, and the child brings each to its place. Four places fit on the screen; others wait above it, and take the place of one
/// that has just got something. Critters carry things around, and a helper holds some out.
class SortingLevel : public Component {
public:
    static constexpr int IN_SCREEN_TRASHBIN_NUM = 4;
    static constexpr Vec3 TRASHBIN_OUTSCREEN_POINT{0, 10, 0};       // above a point of the screen
    static constexpr int SORTING_ORDER_TRASH_BEGIN = 2;

    const std::vector<Ref<SortingPlace>>& InScreen() const { return _inScreen; }
    const std::vector<Ref<SortingPlace>>& OutOfScreen() const { return _outOfScreen; }
    const std::vector<Ref<TrashSortingTrash>>& Trashs() const { return _trashs; }
    /// Whether something of that type is still to be sorted.
    bool IsHaveTrashByType(int trashType) const;
    /// Calls the first place that waits and has something to get, in place of this one.
    void CheckChangeBin(SortingPlace& current);

protected:
    /// Where things lie, where places wait, and where they stand on the screen.
    struct Board {
        Ref<SceneObject> things, waiting;
        std::vector<Ref<SceneObject>> points;
    };

    void Deal(const Board& board, SortingConfiguration& configuration, int trashTypeNum, int movingTrashNum);
    /// One below the parent of those that wait.
    virtual SortingPlace& MakePlace(int trashType, SceneObject& parent) = 0;
    /// What is dealt when all places stand and have one thing each.
    virtual void DealMore(const std::vector<int>& types) = 0;
    /// Higher by half a thing's height if it would stand out below the area.
    Vec2 Above(Vec2 point, float halfHeight) const { return point + Vec2(0, point.y - halfHeight < TrashArea().from.y ? halfHeight : 0); }
    /// The loneliest of some: a thing under another one is hard to see and to take.
    Vec2 LonelyPoint(float halfHeight, const std::vector<Vec2>& others) const;
    /// Where the next thing falls, in the world.
    virtual Vec2 RandomTrashPoint(float halfHeight) = 0;
    /// Where things may lie, in the world.
    virtual Box TrashArea() const = 0;

    TrashSortingTrash& CreateTrash(int trashType);
    void ResetHint();

private:
    void OnUpdate() override;
    void FollowArea();
    void Seat(SortingPlace& place);
    void DealCritters(int count);
    /// To and fro: where it leads, and how far it stays from what lies there.
    struct Way { Vec3 from{0}, to{0}; float free = -1; };
    Way RandomWay(TrashSortingTrash& carried, const Vec3& back) const;
    void SortTrashsSortingOrder(std::vector<TrashSortingSortable*> list, int startOrder);
    void HandleAttachFinish(SortingPlace& place);
    void HandleSpitOutFinish(SortingPlace& place);
    void HandleReturned(TrashSortingTrash&) { ResetHint(); }

    void RandomDelayHelp();
    void CheckCharacterPickupTrash();

    Ref<TrashSortingCharacter> _character;
    Core::Helpers::MinMaxRange _characterHelpSpanTime{8, 12};       // seconds before it comes to help

    Board _board;
    Ref<SortingConfiguration> _configuration;
    std::vector<Ref<SortingPlace>> _inScreen, _outOfScreen;
    std::vector<Ref<TrashSortingTrash>> _trashs;
    std::vector<Ref<TrashSortingMoveCatcher>> _critters;
    std::vector<Ref<TrashSortingSortable>> _sortingList;            // of what moves
    Box _area;                                                      // where things lie now, below their parent
    float _trashMinZ = 0;

    BOOST_DESCRIBE_CLASS(SortingLevel, (Component), (), (), (_character, _characterHelpSpanTime))
};

}
