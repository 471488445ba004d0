#pragma once
#include "engine/data/Enum.h"
#include <array>
#include <vector>

class Value;
class Writer;

namespace KivoWorld::Playables::CategoryGames::FeedFish {

/// What a fish or a net looks like: flags for colours, shapes (S) and sizes (X), often several to choose from. In data a list of names.
#define MATCH_TYPES(MEMBER) \
    MEMBER(Unassigned, 0) MEMBER(CBlue, 1) MEMBER(CGreen, 2) MEMBER(CPurple, 4) MEMBER(CRed, 8) \
    MEMBER(SOval, 16) MEMBER(SStar, 32) MEMBER(STriangle, 64) MEMBER(XSmall, 256) MEMBER(XBig, 512)
ENUM_TABLE(MatchType, MATCH_TYPES)
#define MATCH_GROUP_TYPES(MEMBER) MEMBER(Unassigned, 0) MEMBER(Color, 1) MEMBER(Shape, 2) MEMBER(Size, 3)
ENUM_TABLE(MatchGroupType, MATCH_GROUP_TYPES)

constexpr MatchType operator|(MatchType a, MatchType b) { return MatchType(int(a) | int(b)); }
constexpr MatchType operator&(MatchType a, MatchType b) { return MatchType(int(a) & int(b)); }
void Read(const Value& value, MatchType& type);
void Write(Writer& writer, const MatchType& type);

namespace MatchTypesHandler {

inline constexpr std::array MatchColorTypes{MatchType::CBlue, MatchType::CGreen, MatchType::CPurple, MatchType::CRed};
inline constexpr std::array MatchShapeTypes{MatchType::SOval, MatchType::SStar, MatchType::STriangle};
inline constexpr std::array MatchSizeTypes{MatchType::XSmall, MatchType::XBig};

bool Has(MatchType type, MatchGroupType group);
/// The place of its first flag in the group's table, which is that of its look in the configuration; -1 if there is none.
int GetIndex(MatchType type, MatchGroupType group);
MatchType RemoveGroup(MatchType type, MatchGroupType group);
/// Its flags of the group, one by one.
std::vector<MatchType> GetTypes(MatchType type, MatchGroupType group);
/// One flag of each group, drawn; Unassigned when a group has none.
MatchType GetRandom(MatchType type);
bool HasMultipleOf(MatchType type, MatchGroupType group);
/// Whether they share a flag of the group.
bool Match(MatchType a, MatchType b, MatchGroupType group);
/// "RedStarBig".
std::string GetDescription(MatchType type);

}

}
