#pragma once
#include "Enum.h"
#include "Value.h"
#include "Writer.h"

/// For an enumeration whose members are bits. In data a set is a list of names, or one name.
///     void Read(const Value& value, Colour& set) { ReadFlags(value, set); }
///     void Write(Writer& writer, const Colour& set) { WriteFlags(writer, set); }
template <class E> void ReadFlags(const Value& value, E& set) {
    std::int64_t bits = 0;
    const auto add = [&](const Value& one) {
        const auto flag = ParseEnum<E>(one.Text());
        if (!flag) one.Fail("none of the field's values" + Likely(one.Text(), NamesOf<E>(), &EnumName::name));
        bits |= std::int64_t(*flag);
    };
    if (value.IsText()) add(value);
    else
        for (std::size_t i = 0; i < value.Size(); ++i) add(value[i]);
    set = E(bits);
}

template <class E> void WriteFlags(Writer& writer, E set) {
    writer.OpenList();
    for (const EnumName& flag : NamesOf<E>())
        if (std::int64_t(set) & flag.value) writer.Text(flag.name);
    writer.CloseList();
}
