#pragma once
#include "Check.h"
#include "Describe.h"

// Described records as the JSON texts that are stored, sent and received. Keys are the fields' names as they stand in the class,
// underscores too; enumerations are numbers; a key of a dictionary is the member's name, or its number. What a text lacks keeps its
// value, what a record lacks is passed over. Source files include this, headers do not.

enum class Dialect {
    Compact,                                        ///< all described fields, no white space
    Save                                            ///< public fields, then what described questions answer; a line for each
};

/// An operation of a record that takes nothing and changes nothing: its answer is written, and ignored on reading.
template <class T> constexpr bool IS_QUESTION = false;
template <class T, class Answer> constexpr bool IS_QUESTION<Answer (T::*)() const> = !std::is_void_v<Answer>;
/// What may be absent, then null in the text.
template <class T> constexpr bool IS_ABSENTABLE = IS_OPTIONAL<T> || IS_SHARED<T>;
template <class T> constexpr bool IS_AXES = std::is_same_v<T, Vec2> || std::is_same_v<T, Vec3>;

template <class T> void WriteJson(Writer& writer, const T& value, Dialect dialect) {
    if constexpr (std::is_enum_v<T>) writer.Whole(std::int64_t(value));
    else if constexpr (IS_AXES<T>) {
        writer.OpenMap();
        for (int axis = 0; axis < T::length(); ++axis) {
            writer.Key(std::string_view("xyz").substr(std::size_t(axis), 1));
            writer.Number(value[axis]);
        }
        writer.CloseMap();
    } else if constexpr (IS_LIST<T>) {
        writer.OpenList();
        for (const auto& element : value) WriteJson(writer, element, dialect);
        writer.CloseList();
    } else if constexpr (IS_MAP<T>) {
        writer.OpenMap();
        for (const auto& [key, element] : value) {
            if constexpr (std::is_enum_v<typename T::key_type>) writer.Key(ToText(key));
            else writer.Key(key);
            WriteJson(writer, element, dialect);
        }
        writer.CloseMap();
    } else if constexpr (IS_ABSENTABLE<T>) {
        static_assert(!std::is_polymorphic_v<std::remove_cvref_t<decltype(*value)>>, "what is stored is of the class that its field names");
        if (value) WriteJson(writer, *value, dialect);
        else writer.Null();
    } else if constexpr (IS_DESCRIBED<T>) {
        using namespace boost::describe;
        writer.OpenMap();
        const auto write = [&](const char* name, const auto& field) {
            writer.Key(name);
            WriteJson(writer, field, dialect);
        };
        if (dialect == Dialect::Compact) {
            boost::mp11::mp_for_each<Members<T>>([&](auto member) { write(member.name, value.*member.pointer); });
        } else {
            boost::mp11::mp_for_each<describe_members<T, mod_public | mod_inherited>>([&](auto member) { write(member.name, value.*member.pointer); });
            boost::mp11::mp_for_each<describe_members<T, mod_public | mod_inherited | mod_function>>([&](auto member) {
                if constexpr (IS_QUESTION<std::remove_cv_t<decltype(member.pointer)>>) write(member.name, (value.*member.pointer)());
            });
        }
        writer.CloseMap();
    } else Write(writer, value);
}

/// Whether one byte makes the one of the other.
inline bool IsAlmost(std::string_view one, std::string_view other) {
    const auto [at, there] = std::ranges::mismatch(one, other);
    return one.size() == other.size() && at != one.end() && std::equal(at + 1, one.end(), there + 1);
}

template <class T> void ReadJson(const Value& json, T& value, Dialect dialect) {
    if constexpr (IS_ABSENTABLE<T>) {
        if (json.IsNull()) { value = {}; return; }
        std::remove_cvref_t<decltype(*value)> made{};
        if (value) made = *value;
        ReadJson(json, made, dialect);
        if constexpr (IS_SHARED<T>) value = std::make_shared<typename T::element_type>(std::move(made));
        else value = std::move(made);
    } else if constexpr (std::is_same_v<T, std::string>) value = json.IsNull() ? "" : json.Text();
    else if constexpr (IS_AXES<T>) {
        for (int axis = 0; axis < T::length(); ++axis)
            if (const auto part = json.Get(std::string(1, "xyz"[axis]))) Read(*part, value[axis]);
    } else if constexpr (IS_LIST<T>) {
        if (dialect == Dialect::Compact) value.clear();         // a save fills up what its record began with
        for (std::size_t i = 0, count = json.IsNull() ? 0 : json.Size(); i < count; ++i) {
            if (IS_SHARED<typename T::value_type> && json[i].IsNull()) continue;        // nobody looks for a record that isn't there
            typename T::value_type element{};
            Faults::Note([&] {
                ReadJson(json[i], element, dialect);
                value.push_back(std::move(element));
            });
        }
    } else if constexpr (IS_MAP<T>) {
        if (json.IsNull()) return;
        json.Each([&](const std::string& key, const Value& part) { Faults::Note([&] {
            if constexpr (std::is_enum_v<typename T::key_type>) {
                const auto found = ParseEnum<typename T::key_type>(key);
                if (!found) part.Fail("none of the dictionary's keys");
                ReadJson(part, value[*found], dialect);
            } else ReadJson(part, value[key], dialect);
        }); });
    } else if constexpr (IS_DESCRIBED<T>) {
        using namespace boost::describe;
        if (json.IsNull()) return;
        if (const auto type = json.Get("$type"); type && dialect == Dialect::Save && !IsNameOf(typeid(T), type->Text())) type->Fail("not the class that belongs here");
        json.Each([&](const std::string& key, const Value& part) { Faults::Note([&] {
            const auto read = [&](auto member) {
                if (key == member.name) ReadJson(part, value.*member.pointer, dialect);
                else if (dialect == Dialect::Save && IsAlmost(key, member.name) && !json.Get(member.name)) part.Fail("damaged: " + std::string(member.name));
            };
            if (dialect == Dialect::Compact) boost::mp11::mp_for_each<Members<T>>(read);
            else boost::mp11::mp_for_each<describe_members<T, mod_public | mod_inherited>>(read);
        }); });
    } else Read(json, value);
}

template <class T> std::string ToJson(const T& value, Dialect dialect = Dialect::Compact) {
    Writer writer(dialect == Dialect::Compact ? 0 : 2);
    WriteJson(writer, value, dialect);
    return writer.Written();
}

/// False for an empty text or null, which change nothing; so does a broken text, which throws a DataError.
template <class T> bool FromJson(const std::string& text, T& value, Dialect dialect = Dialect::Compact) {
    bool isThere = false;
    if (text.find_first_not_of(" \t\r\n") != text.npos) ReadText(text, "JSON text", [&](const Value& json) {
        if (json.IsNull()) return;
        T read = value;
        ReadJson(json, read, dialect);
        value = std::move(read);
        isThere = true;
    });
    return isThere;
}
