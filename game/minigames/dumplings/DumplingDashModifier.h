#pragma once
#include "game/playables/loop/DifficultyModifier.h"

namespace KivoWorld::Playables {

/// A sum to build, and the numbers to build it of. Editors of scenes know records by their bare names, and DumplingDashLevelBuilder has a DumpDashValues, too.
struct ModifierDumpDashValues {
    RangeAttribute(0, 12) std::vector<int> SlotValue;
    RangeAttribute(0, 8) std::vector<int> PlateValues;
    BOOST_DESCRIBE_CLASS(ModifierDumpDashValues, (), (SlotValue, PlateValues), (), ())
};
using DumpDashValues = ModifierDumpDashValues;

class DumplingDashModifier : public DifficultyModifier {
public:
    void ApplyModifier(PrefabComponentsCache& level) override;

private:
    Ref<SpriteLibrary> _foodLibrary;
    std::vector<DumpDashValues> _possiblesValues;
    BOOST_DESCRIBE_CLASS(DumplingDashModifier, (DifficultyModifier), (), (), (_foodLibrary, _possiblesValues))
};

}
