#pragma once
#include "engine/data/Enum.h"
#include <vector>

class Value;
class Writer;

namespace KivoWorld::Playables::CategoryGames::Tangram {

/// What a piece or its place looks like: one flag each of colours (C), shapes (S), sizes (X) and angles (A). In data a list of names.
#define TANGRAM_TYPES(MEMBER) \
    MEMBER(Unassigned, 0) MEMBER(CBlue, 0x1) MEMBER(CGreen, 0x2) MEMBER(CPurple, 0x4) MEMBER(CRed, 0x8) MEMBER(CYellow, 0x10) MEMBER(COrange, 0x20) \
    MEMBER(CPink, 0x40) MEMBER(CLightGreen, 0x80) MEMBER(STriangle, 0x1000) MEMBER(SSquares, 0x2000) MEMBER(SParallelogram, 0x4000) \
    MEMBER(SParallelogram2, 0x8000) MEMBER(XSmall, 0x10000) MEMBER(XMiddle, 0x20000) MEMBER(XBig, 0x40000) MEMBER(A0, 0x100000) MEMBER(A45, 0x200000) \
    MEMBER(A90, 0x400000) MEMBER(A135, 0x800000) MEMBER(A180, 0x1000000) MEMBER(A225, 0x2000000) MEMBER(A270, 0x4000000) MEMBER(A315, 0x8000000)
ENUM_TABLE(TangramTypes, TANGRAM_TYPES)
#define TANGRAM_GROUPS(MEMBER) MEMBER(UnAssigned, 0) MEMBER(Color, 1) MEMBER(Shape, 2) MEMBER(Size, 3) MEMBER(Angle, 4)
ENUM_TABLE(TangramMatchGroupType, TANGRAM_GROUPS)

constexpr TangramTypes operator|(TangramTypes a, TangramTypes b) { return TangramTypes(int(a) | int(b)); }
constexpr TangramTypes operator&(TangramTypes a, TangramTypes b) { return TangramTypes(int(a) & int(b)); }
void Read(const Value& value, TangramTypes& type);
void Write(Writer& writer, const TangramTypes& type);

namespace TangramTypesHandler {

/// All flags of a group, in the order of its looks.
std::span<const TangramTypes> TypesOf(TangramMatchGroupType group);
bool Has(TangramTypes type, TangramMatchGroupType group);
bool HasMultipleOf(TangramTypes type, TangramMatchGroupType group);
/// The place of its first flag in the group; the first one's when it has none.
int GetIndex(TangramTypes type, TangramMatchGroupType group);
TangramTypes GetType(TangramTypes type, TangramMatchGroupType group);
std::vector<TangramTypes> GetTypes(TangramTypes type, TangramMatchGroupType group);
TangramTypes RemoveGroup(TangramTypes type, TangramMatchGroupType group);
/// Whether they share a flag of the group.
bool MatchWithType(TangramTypes a, TangramTypes b, TangramMatchGroupType group);
/// Whether they are equal but for the group.
bool MatchWithIgnoreType(TangramTypes a, TangramTypes b, TangramMatchGroupType group);
/// "BlueTriangleSmall45".
std::string GetDescription(TangramTypes type);
/// Whether a piece fits into a place as it lies. What looks the same after a turn fits in several angles.
bool MatchShape2Slot(TangramTypes slot, TangramTypes shape, bool isMatchColor);

}

}
