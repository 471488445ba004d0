/*
 * Reads look flags one group at a time. GroupOf maps a group to its table of flags, and the
 * queries by group rest on it; GetRandom and HasMultipleOf build on the lists from GetTypes.
 */
#include "MatchType.h"
#include "engine/core/Random.h"
#include "engine/data/Flags.h"
#include "game/core/helpers/FlagGroup.h"

namespace KivoWorld::Playables::CategoryGames::FeedFish {

using namespace Core::Helpers;

void Read(const Value& value, MatchType& type) { ReadFlags(value, type); }
void Write(Writer& writer, const MatchType& type) { WriteFlags(writer, type); }

namespace MatchTypesHandler {

static FlagGroup<MatchType> GroupOf(MatchGroupType group) {
    switch (group) {
        case MatchGroupType::Color: return {MatchColorTypes};
        case MatchGroupType::Shape: return {MatchShapeTypes};
        case MatchGroupType::Size: return {MatchSizeTypes};
        // Unassigned gets a group without flags.
        default: return {};
    }
}

bool Has(MatchType type, MatchGroupType group) { return GroupOf(group).IsIn(type); }
int GetIndex(MatchType type, MatchGroupType group) { return GroupOf(group).IndexIn(type); }
std::vector<MatchType> GetTypes(MatchType type, MatchGroupType group) { return GroupOf(group).AllIn(type); }
MatchType RemoveGroup(MatchType type, MatchGroupType group) { return GroupOf(group).Without(type); }

MatchType GetRandom(MatchType type) {
    MatchType drawn = MatchType::Unassigned;
    // From CBlue, CRed, SStar and XBig (1 + 8 + 32 + 512) it draws 1 or 8 for the colour and has
    // no choice in the rest, so the result is 545 or 552.
    for (const MatchGroupType group : {MatchGroupType::Color, MatchGroupType::Shape, MatchGroupType::Size}) {
        const auto types = GetTypes(type, group);
        if (types.empty()) return MatchType::Unassigned;
        drawn = drawn | types[std::size_t(The<Random>().Between(0, int(types.size())))];
    }
    return drawn;
}

bool HasMultipleOf(MatchType type, MatchGroupType group) { return GetTypes(type, group).size() > 1; }

// A red star and a red oval have only CRed in common: they match by Color but not by Shape.
bool Match(MatchType a, MatchType b, MatchGroupType group) { return Has(a & b, group); }

std::string GetDescription(MatchType type) { return DescribeFlags(type); }

}

}
