/*
 * Holds the data from which brick constructions are made. A table lists constructions, each
 * construction lists its entries, and an entry's shape is the key to a prefab in the library. The
 * data is filled in through the described members and is only read through the accessors here.
 */
#pragma once
#include "engine/core/SceneObject.h"
#include "engine/data/Asset.h"
#include "engine/data/Enum.h"

namespace KivoWorld::House {

// Only declared, because Brick.h includes this header and including it back would make a circle.
class Brick;

#define BRICK_SHAPES(SHAPE) \
    SHAPE(Cone, 0) SHAPE(Cylinder, 1) SHAPE(Ellipsoid, 2) SHAPE(Irregular, 3) SHAPE(Rectangle, 4) SHAPE(Sphere, 5) SHAPE(Square, 6) SHAPE(Triangle, 7)
ENUM_TABLE(BrickShape, BRICK_SHAPES)

struct BrickEntry {
    BrickShape Shape{};
    Color BrickColor;
    Vec3 LocalPosition{0};                          ///< of the middle of its lower side
    Scale LocalScale;
    BOOST_DESCRIBE_CLASS(BrickEntry, (), (Shape, BrickColor, LocalPosition, LocalScale), (), ())
};

/// Something built of bricks, in the order of building.
class BrickConfiguration : public Asset {
public:
    const std::vector<BrickEntry>& Entries() const { return _brickEntries; }

private:
    // The order matters: bricks are made, and later appear, in this sequence.
    std::vector<BrickEntry> _brickEntries;

    BOOST_DESCRIBE_CLASS(BrickConfiguration, (), (), (), (_brickEntries))
};

class BrickConfigurationTable : public Asset {
public:
    const std::vector<Ref<BrickConfiguration>>& BrickConfigurations() const { return _brickConfigurations; }

private:
    // A place may be null; the controller then takes its substitute.
    std::vector<Ref<BrickConfiguration>> _brickConfigurations;

    BOOST_DESCRIBE_CLASS(BrickConfigurationTable, (), (), (), (_brickConfigurations))
};

/// The template of each shape.
class BrickPrefabLibrary : public Asset {
public:
    /// Null if there is none.
    Ref<Brick> GetPrefab(BrickShape shape) const;

private:
    // Pairs one shape with its template.
    struct BrickPrefab { BrickShape Shape{}; Ref<Brick> Prefab; BOOST_DESCRIBE_CLASS(BrickPrefab, (), (Shape, Prefab), (), ()) };
    std::vector<BrickPrefab> _brickPrefabs;

    BOOST_DESCRIBE_CLASS(BrickPrefabLibrary, (), (), (), (_brickPrefabs))
};

}
