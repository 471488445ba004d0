/*
 * Tells apart the groups of flags packed into one TangramTypes value and compares values group by
 * group. TypesOf holds the lists, Flags wraps one of them, and the questions about a group go
 * through that wrapper. MatchShape2Slot puts them together to decide whether a piece lies rightly
 * in a place. Nothing here keeps state.
 */
#include "TangramTypes.h"
#include "engine/data/Flags.h"
#include "game/core/helpers/FlagGroup.h"

namespace KivoWorld::Playables::CategoryGames::Tangram {

using namespace Core::Helpers;
using enum TangramTypes;

void Read(const Value& value, TangramTypes& type) { ReadFlags(value, type); }
void Write(Writer& writer, const TangramTypes& type) { WriteFlags(writer, type); }

namespace TangramTypesHandler {

using Group = TangramMatchGroupType;

std::span<const TangramTypes> TypesOf(Group group) {
    // GetIndex gives places in these lists, and MatchShape2Slot takes the difference of two angle
    // places as steps of 45 degrees, so the angles must stay ascending and without gaps. Being
    // static, the lists outlive the returned span.
    static constexpr TangramTypes COLORS[] = {CBlue, CGreen, CPurple, CRed, CYellow, COrange, CPink, CLightGreen}, SHAPES[] = {STriangle, SSquares, SParallelogram, SParallelogram2},
                                  SIZES[] = {XSmall, XMiddle, XBig}, ANGLES[] = {A0, A45, A90, A135, A180, A225, A270, A315};
    switch (group) {
        case Group::Color: return COLORS;
        case Group::Shape: return SHAPES;
        case Group::Size: return SIZES;
        case Group::Angle: return ANGLES;
        default: return {};
    }
}

static FlagGroup<TangramTypes> Flags(Group group) { return {TypesOf(group)}; }

bool Has(TangramTypes type, Group group) { return Flags(group).IsIn(type); }
bool HasMultipleOf(TangramTypes type, Group group) { return GetTypes(type, group).size() > 1; }
// No flag of the group gives 0, the same as its first flag. So a type without an angle counts as
// A0.
int GetIndex(TangramTypes type, Group group) { return std::max(0, Flags(group).IndexIn(type)); }
// Has comes first because front() needs a list that is not empty.
TangramTypes GetType(TangramTypes type, Group group) { return Has(type, group) ? GetTypes(type, group).front() : Unassigned; }
std::vector<TangramTypes> GetTypes(TangramTypes type, Group group) { return Flags(group).AllIn(type); }
TangramTypes RemoveGroup(TangramTypes type, Group group) { return Flags(group).Without(type); }
bool MatchWithType(TangramTypes a, TangramTypes b, Group group) { return Has(a & b, group); }
bool MatchWithIgnoreType(TangramTypes a, TangramTypes b, Group group) { return RemoveGroup(a, group) == RemoveGroup(b, group); }
std::string GetDescription(TangramTypes type) { return DescribeFlags(type); }

bool MatchShape2Slot(TangramTypes slot, TangramTypes shape, bool isMatchColor) {
    // The angle is left out because the turn is judged by shape below. All that remains must be
    // equal, so size counts too, and colour only if asked for.
    const auto look = [&](TangramTypes type) { return RemoveGroup(isMatchColor ? type : RemoveGroup(type, Group::Color), Group::Angle); };
    if (look(slot) != look(shape)) return false;
    // A place at A270 (6) and a piece at A90 (2) give 4: that fits for squares and parallelograms,
    // not for triangles. A negative turn works as well, since only a remainder of 0 counts.
    const int turn = GetIndex(slot, Group::Angle) - GetIndex(shape, Group::Angle);      // in steps of 45 degrees
    switch (GetType(slot, Group::Shape)) {
        case STriangle: return turn == 0;
        case SSquares: return turn % 2 == 0;
        case SParallelogram:
        case SParallelogram2: return turn % 4 == 0;
        default: return false;
    }
}

}

}
