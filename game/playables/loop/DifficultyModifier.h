#pragma once
#include "engine/core/Ref.h"
#include "engine/data/Asset.h"
#include "game/core/helpers/Attributes.h"
#include <boost/describe/class.hpp>
#include <vector>

namespace KivoWorld::Playables {

class PrefabComponentsCache;
class SpriteLibrary;

/// How the names of new files begin.
inline constexpr char MODIFIER_COUNT[] = "Modifier_Count_", DumplingDashModifierName[] = "Dumpling_Dash_", IcebreakerModifierName[] = "Icebreaker_",
                      ModifierSpriteAssets[] = "Modifier_SpriteAssets_";

/// Adjusts a level that was just built.
class DifficultyModifier : public Asset {
public:
    virtual void ApplyModifier(PrefabComponentsCache&) {}
    BOOST_DESCRIBE_CLASS(DifficultyModifier, (), (), (), ())
};

/// How many slots, pieces and groups take part.
class CountsModifier : public DifficultyModifier {
public:
    RangeAttribute(0, 15) int SlotAmount = 1, ObjectAmount = 1, GroupAmount = 1;
    void ApplyModifier(PrefabComponentsCache& level) override;
    BOOST_DESCRIBE_CLASS(CountsModifier, (DifficultyModifier), (SlotAmount, ObjectAmount, GroupAmount), (), ())
};

/// The themes that a level draws its pictures from.
class SpriteAssetsModifier : public DifficultyModifier {
public:
    void ApplyModifier(PrefabComponentsCache& level) override;

private:
    Ref<SpriteLibrary> _objectSpriteLibrary, _slotSpriteLibrary;
    BOOST_DESCRIBE_CLASS(SpriteAssetsModifier, (DifficultyModifier), (), (), (_objectSpriteLibrary, _slotSpriteLibrary))
};

}
