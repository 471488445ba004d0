#pragma once
#include <boost/describe/enumerators.hpp>
#include <boost/mp11/algorithm.hpp>
#include <charconv>
#include <optional>
#include <span>
#include <string>
#include <string_view>

/// A member of an enumeration, as data files write it.
struct EnumName {
    std::string_view name;
    std::int64_t value;
};

/// Makes an enumeration and its table of names from one list, however long: ENUM_TABLE(Fruit, FRUITS) with
/// #define FRUITS(MEMBER) MEMBER(Apple, 1) MEMBER(Pear, 20). A member may have more columns for tables of your own.
#define ENUM_TABLE(Name, LIST) \
    enum class Name : int { LIST(ENUM_TABLE_MEMBER) }; \
    inline std::span<const EnumName> EnumTable(Name) { static constexpr EnumName ALL[] = {LIST(ENUM_TABLE_NAME)}; return ALL; }
#define ENUM_TABLE_MEMBER(name, value, ...) name = value,
#define ENUM_TABLE_NAME(name, value, ...) {#name, value},

/// All members in the order of declaration; also for what BOOST_DESCRIBE_ENUM describes.
template <class E> std::span<const EnumName> NamesOf() {
    if constexpr (requires { EnumTable(E{}); }) return EnumTable(E{});
    else {
        static const auto ALL = [] {
            std::array<EnumName, boost::mp11::mp_size<boost::describe::describe_enumerators<E>>::value> all;
            std::size_t at = 0;
            boost::mp11::mp_for_each<boost::describe::describe_enumerators<E>>([&](auto member) { all[at++] = {member.name, std::int64_t(member.value)}; });
            return all;
        }();
        return ALL;
    }
}

/// Empty for a number that is no member.
template <class E> std::string_view NameOf(E value) {
    for (const EnumName& one : NamesOf<E>())
        if (one.value == std::int64_t(value)) return one.name;
    return {};
}

/// The member's name, or the number.
template <class E> std::string ToText(E value) {
    const std::string_view name = NameOf(value);
    return name.empty() ? std::to_string(std::int64_t(value)) : std::string(name);
}

inline bool IsSameText(std::string_view a, std::string_view b, bool anyCase) {
    const auto lower = [](char c) { return c >= 'A' && c <= 'Z' ? char(c + 32) : c; };
    return anyCase ? std::equal(a.begin(), a.end(), b.begin(), b.end(), [&](char x, char y) { return lower(x) == lower(y); }) : a == b;
}

/// A member by name, or any number written as text.
template <class E> std::optional<E> ParseEnum(std::string_view text, bool anyCase = false) {
    for (const EnumName& one : NamesOf<E>())
        if (IsSameText(one.name, text, anyCase)) return E(one.value);
    std::underlying_type_t<E> number{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc{} && end == text.data() + text.size() ? std::optional(E(number)) : std::nullopt;
}
