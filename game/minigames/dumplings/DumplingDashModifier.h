/*
 * Lets a difficulty bring its own sums to a level. The DumpDashValues here is another type than
 * the level builder's, and just the namespace keeps them apart.
 */
#pragma once
#include "game/playables/loop/DifficultyModifier.h"

namespace KivoWorld::Playables {

/// A sum to build, and the numbers to build it of.
struct DumpDashValues {
    RangeAttribute(0, 12) std::vector<int> SlotValue;
    RangeAttribute(0, 8) std::vector<int> PlateValues;
    BOOST_DESCRIBE_CLASS(DumpDashValues, (), (SlotValue, PlateValues), (), ())
};

// Each call draws anew, so the same sum may come again.
class DumplingDashModifier : public DifficultyModifier {
public:
    void ApplyModifier(PrefabComponentsCache& level) override;

private:
    Ref<SpriteLibrary> _foodLibrary;
    std::vector<DumpDashValues> _possiblesValues;
    BOOST_DESCRIBE_CLASS(DumplingDashModifier, (DifficultyModifier), (), (), (_foodLibrary, _possiblesValues))
};

}
