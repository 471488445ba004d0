#pragma once
#include "TrashSortingMoveCatcher.h"
#include "common/tools/Pickers.h"
#include "engine/data/Asset.h"
#include "game/core/helpers/Chance.h"

namespace KivoWorld::Playables::CategoryGames::TrashSorting {

/// A kind of things. Its place in the list is its number.
struct TrashTypeConfig {
    std::string Name;
    BOOST_DESCRIBE_CLASS(TrashTypeConfig, (), (Name), (), ())
};

/// What there is to sort. What was dealt lately comes again last, also in later levels.
class SortingConfiguration : public Asset {
public:
    int TypeCount() const { return int(_trashTypes.size()); }
    /// None twice until all had their turn, counted from the last Reset.
    KivCommon::RandomListInTurn<int>& RandomTrashType();
    int GetRandomTrashType() { return RandomTrashType().GetAny(); }
    /// Null if there is nothing of that type.
    Ref<TrashSortingTrash> GetRandomTrashByType(int type);
    Ref<TrashSortingMoveCatcher> GetRandomMoveCatcher() const;

    float GetChangeTrashBinDuration() const { return _changeTrashBinDuration; }
    int GetRandomRotationAngle() const { return _randomRotationAngle.GetRandomValue(); }
    float GetRandomMoveRadius() const { return _randomMoveRadius.GetRandomValue(); }
    float GetRandomMoveSpeed() const { return std::max(_randomMoveSpeed.GetRandomValue(), 0.01f); }
    const Curve& GetRandomMoveCurve() const { return _randomMoveCurve; }
    /// Nothing outside the list.
    std::optional<TrashTypeConfig> GetTrashType(int index) const;

    using Tell = std::function<void(std::string fault)>;
    /// What keeps a level from being dealt or won.
    virtual void Check(const Tell& tell) const;

protected:
    virtual std::vector<Ref<TrashSortingTrash>> TrashsOf(int type) const = 0;
    virtual bool HasPlaceFor(int type) const = 0;

private:
    Core::Helpers::MinMaxIntRange _randomRotationAngle{0, 0};       // degrees
    Core::Helpers::MinMaxRange _randomMoveRadius{1, 2}, _randomMoveSpeed{1, 1};
    float _changeTrashBinDuration = 1;              // seconds: a half to go, a half to come
    std::vector<Ref<TrashSortingMoveCatcher>> _moveCatchers;
    Curve _randomMoveCurve;
    std::vector<TrashTypeConfig> _trashTypes;
    std::optional<KivCommon::RandomListInTurn<int>> _randomTrashType;
    std::map<int, KivCommon::RandomListInTurn<Ref<TrashSortingTrash>>> _cacheRandomTrashList;

    BOOST_DESCRIBE_CLASS(SortingConfiguration, (), (), (), (_randomRotationAngle, _randomMoveRadius, _randomMoveSpeed, _changeTrashBinDuration, _moveCatchers,
        _randomMoveCurve, _trashTypes))
};

}
