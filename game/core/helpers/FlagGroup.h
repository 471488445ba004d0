#pragma once
#include "engine/data/Enum.h"
#include <algorithm>
#include <vector>

namespace KivoWorld::Core::Helpers {

/// Flags of one kind, such as all colours, in a word that holds several kinds.
template <class E> struct FlagGroup {
    std::span<const E> members;

    int Mask() const {
        int mask = 0;
        for (const E member : members) mask |= int(member);
        return mask;
    }
    bool IsIn(E word) const { return int(word) & Mask(); }
    /// The place of the word's first flag among the members; -1 if there is none.
    int IndexIn(E word) const {
        const auto found = std::ranges::find_if(members, [&](E member) { return int(word) & int(member); });
        return found == members.end() ? -1 : int(found - members.begin());
    }
    std::vector<E> AllIn(E word) const {
        std::vector<E> all;
        std::ranges::copy_if(members, std::back_inserter(all), [&](E member) { return int(word) & int(member); });
        return all;
    }
    E Without(E word) const { return E(int(word) & ~Mask()); }
};

/// The names of all its flags, without the letter of their kind: "RedStarBig".
template <class E> std::string DescribeFlags(E word) {
    std::string description;
    for (const EnumName& flag : NamesOf<E>())
        if (int(word) & int(flag.value)) description += flag.name.substr(1);
    return description;
}

}
