#pragma once
#include "engine/core/Ref.h"
#include "engine/data/Asset.h"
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
    int SlotAmount = 1, ObjectAmount = 1, GroupAmount = 1;
    void ApplyModifier(PrefabComponentsCache& level) override;
    BOOST_DESCRIBE_CLASS(CountsModifier, (DifficultyModifier), (SlotAmount, ObjectAmount, GroupAmount), (), ())
};

/// A sum to build, and the numbers to build it of.
struct DumpDashValues {
    std::vector<int> SlotValue, PlateValues;
    BOOST_DESCRIBE_CLASS(DumpDashValues, (), (SlotValue, PlateValues), (), ())
};
class DumplingDashModifier : public DifficultyModifier {
public:
    void ApplyModifier(PrefabComponentsCache& level) override;

private:
    Ref<SpriteLibrary> _foodLibrary;
    std::vector<DumpDashValues> _possiblesValues;
    BOOST_DESCRIBE_CLASS(DumplingDashModifier, (DifficultyModifier), (), (), (_foodLibrary, _possiblesValues))
};

/// A word whose letters are frozen in, as the game about it builds one into its levels.
class IIcebreakerWord {
public:
    virtual ~IIcebreakerWord() = default;
    virtual void Reset(const std::string& word, int breakCount) = 0;
};
/// One of its words, and how many taps an ice cube takes.
class IcebreakerModifier : public DifficultyModifier {
public:
    void ApplyModifier(PrefabComponentsCache& level) override;

private:
    std::vector<std::string> _words;
    int _breakCount = 1;
    Ref<SpriteLibrary> _spriteLib;                  // files have these two; the words need neither
    int _optionCount = 1;
    BOOST_DESCRIBE_CLASS(IcebreakerModifier, (DifficultyModifier), (), (), (_words, _breakCount, _spriteLib, _optionCount))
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
