#include "MatchType.h"
#include "engine/core/Random.h"
#include "engine/data/Flags.h"

namespace KivoWorld::Playables::CategoryGames::FeedFish {

void Read(const Value& value, MatchType& type) { ReadFlags(value, type); }
void Write(Writer& writer, const MatchType& type) { WriteFlags(writer, type); }

namespace MatchTypesHandler {

struct Group { MatchType mask = MatchType::Unassigned; std::span<const MatchType> table; };

static Group GroupOf(MatchGroupType group) {
    switch (group) {
        case MatchGroupType::Color: return {AllColors, MatchColorTypes};
        case MatchGroupType::Shape: return {AllShapes, MatchShapeTypes};
        case MatchGroupType::Size: return {AllSizes, MatchSizeTypes};
        default: return {};
    }
}

static bool HasAny(MatchType type, MatchType flags) { return (type & flags) != MatchType::Unassigned; }

bool Has(MatchType type, MatchGroupType group) { return HasAny(type, GroupOf(group).mask); }

int GetIndex(MatchType type, MatchGroupType group) {
    const auto table = GroupOf(group).table;
    const auto found = std::ranges::find_if(table, [&](MatchType flag) { return HasAny(type, flag); });
    return found == table.end() ? -1 : int(found - table.begin());
}

std::vector<MatchType> GetTypes(MatchType type, MatchGroupType group) {
    std::vector<MatchType> types;
    std::ranges::copy_if(GroupOf(group).table, std::back_inserter(types), [&](MatchType flag) { return HasAny(type, flag); });
    return types;
}

MatchType RemoveGroup(MatchType type, MatchGroupType group) { return MatchType(int(type) & ~int(GroupOf(group).mask)); }

MatchType GetRandom(MatchType type) {
    MatchType drawn = MatchType::Unassigned;
    for (const MatchGroupType group : {MatchGroupType::Color, MatchGroupType::Shape, MatchGroupType::Size}) {
        const auto types = GetTypes(type, group);
        if (types.empty()) return MatchType::Unassigned;
        drawn = drawn | types[std::size_t(The<Random>().Between(0, int(types.size())))];
    }
    return drawn;
}

bool HasMultipleOf(MatchType type, MatchGroupType group) { return GetTypes(type, group).size() > 1; }

bool Match(MatchType a, MatchType b, MatchGroupType group) { return Has(a & b, group); }

std::string GetDescription(MatchType type) {
    std::string description;
    for (const EnumName& flag : NamesOf<MatchType>())
        if (int(type) & int(flag.value)) description += flag.name.substr(1);
    return description;
}

}

}
