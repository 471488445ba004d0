#pragma once
#include "engine/core/SceneObject.h"

namespace KivoWorld::Playables {

class InvokableGroup;

/// Places, for the designer with a label. Of a list of rows the k-th holds the places for k objects.
struct PositionRow {
    std::string Definition;
    std::vector<Vec3> Row;
    BOOST_DESCRIBE_CLASS(PositionRow, (), (Definition, Row), (), ())
};

/// Spots that are drawn, each once.
class PositionPool : public Component {
public:
    std::vector<Ref<SceneObject>> Positions;
    /// In the world. An error and the middle when none is left.
    Vec3 GetARandomPosition();

    BOOST_DESCRIBE_CLASS(PositionPool, (Component), (Positions), (), ())
};

/// Lays out what a level shows, when it is known how much that is. This one draws a spot for each object.
class PositionUpdater : public Component {
public:
    std::vector<Ref<SceneObject>> Objects;
    Ref<PositionPool> Positions;

    virtual void ApplyPositions();

protected:
    /// How many objects are switched on.
    int CountActive() const;
    /// The first objects take the places, whether they are on or off.
    void Place(const std::vector<Vec3>& places, int count, bool useLocalPosition) const;

    BOOST_DESCRIBE_CLASS(PositionUpdater, (Component), (Objects, Positions, ApplyPositions), (), ())
};

/// The places for so many objects.
class PositionUpdaterByCount : public PositionUpdater {
public:
    void ApplyPositions() override;

private:
    bool _useLocalPosition = false;
    std::vector<PositionRow> _levelRows;

    BOOST_DESCRIBE_CLASS(PositionUpdaterByCount, (PositionUpdater), (), (), (_useLocalPosition, _levelRows))
};

/// New destinations for a group that moves.
class PositionUpdaterByInvokableGroup : public PositionUpdater {
public:
    void ApplyPositions() override;

private:
    Ref<InvokableGroup> _invokableGroup;
    std::vector<PositionRow> _levelRows;

    BOOST_DESCRIBE_CLASS(PositionUpdaterByInvokableGroup, (PositionUpdater), (), (), (_invokableGroup, _levelRows))
};

struct RandomPositionRow {
    std::vector<Vec3> RandomSelection;
    BOOST_DESCRIBE_CLASS(RandomPositionRow, (), (RandomSelection), (), ())
};

/// The first row with exactly as many places as there are objects; a mixed one stays mixed.
class RandomPositionUpdaterByCount : public PositionUpdater {
public:
    void ApplyPositions() override;

private:
    bool _useLocalPosition = false, _shufflePositions = false;
    std::vector<RandomPositionRow> _positionData;

    BOOST_DESCRIBE_CLASS(RandomPositionUpdaterByCount, (PositionUpdater), (), (), (_useLocalPosition, _shufflePositions, _positionData))
};

}
