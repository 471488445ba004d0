/*
 * Turns what Boost.Describe knows of a class into tables, through which fields can be read,
 * written, copied, explained and addressed without knowing the class. Register fills a Type, and
 * AddMembers gives it fields and operations, walking up through the bases. A field pairs an offset
 * with KIND<M>, the functions for its type M, and these lead to the overloads of Read, Write,
 * Adopt, SlotOf and Explain; records inside records go the same way through FieldsOf. Copying
 * takes two passes: fields are assigned first, then Adopt turns their references to the copied
 * tree.
 */
#pragma once
#include "Dictionary.h"
#include "Enum.h"
#include "Value.h"
#include "Writer.h"
#include "engine/core/DateTime.h"
#include <boost/describe/members.hpp>
#include <limits>
#include <unordered_set>

// Included by the source file of a component, never by its header.

template <class T> constexpr bool IS_REF = false;
template <class T> constexpr bool IS_REF<Ref<T>> = true;
template <class T> constexpr bool IS_LIST = false;
template <class T> constexpr bool IS_LIST<std::vector<T>> = true;
template <class T> constexpr bool IS_MAP = false;
template <class K, class T> constexpr bool IS_MAP<std::map<K, T>> = true;
template <class K, class T> constexpr bool IS_MAP<Dictionary<K, T>> = true;
template <class T> constexpr bool IS_EVENT = false;
template <class... Args> constexpr bool IS_EVENT<Event<Args...>> = true;
template <class T> constexpr bool IS_SHARED = false;
template <class T> constexpr bool IS_SHARED<std::shared_ptr<T>> = true;
template <class T> constexpr bool IS_OPTIONAL = false;
template <class T> constexpr bool IS_OPTIONAL<std::optional<T>> = true;
template <class T> constexpr bool IS_DESCRIBED = std::is_class_v<T> && boost::describe::has_describe_members<T>::value;

template <class T, unsigned Kind = 0>
using Members = boost::describe::describe_members<T, boost::describe::mod_any_access | boost::describe::mod_inherited | Kind>;

/// Fields are written without the underscore of private ones.
constexpr std::string_view DataName(const char* name) { return name + (*name == '_'); }

/// All fields of a record, with those of its bases. What is done with them is compiled once, in Fields.cpp.
template <class T> std::span<const Type::Field> FieldsOf();

// Reading. A type of your own is read by a function Read(const Value&, T&) beside it; so are these.

void Read(const Value& value, Vec2& v);
void Read(const Value& value, Vec3& v);
void Read(const Value& value, Vec4& v);
void Read(const Value& value, Angles& angles);
void Read(const Value& value, Scale& scale);
void Read(const Value& value, Box& box);
void Read(const Value& value, Color& color);
void Read(const Value& value, Layer& layer);
void Read(const Value& value, Layers& layers);
void Read(const Value& value, DateTime& date);
void Read(const Value& value, Later& later);
void Read(const Value& value, TemplateName& name);

[[noreturn]] void FailFor(const Value& value, const char* problem, const std::type_info& type);
[[noreturn]] void FailFor(const Value& value, const char* problem, const std::string& name, std::span<const EnumName> names);
void ReadRecord(const Value& value, void* record, std::span<const Type::Field> fields);

// The class of the field decides what the value means: a shared asset, a scene object, or a
// component that is looked up on the object. The assignment stands inside the test, so the
// reference is already null when FailFor throws.
template <class T> void Read(const Value& value, Ref<T>& ref) {
    if (value.IsNull()) { ref = nullptr; return; }
    if constexpr (std::derived_from<T, Asset>) {
        if (!(ref = dynamic_cast<T*>(&value.Shared(typeid(T))))) FailFor(value, "the asset is no ", typeid(T));
    } else if constexpr (std::is_same_v<T, SceneObject>) ref = value.Object();
    else if (!(ref = value.Object().Get<T>())) FailFor(value, "the object has no ", typeid(T));
}

template <class Argument> ArgumentType ArgumentOf() {
    if constexpr (!IS_REF<Argument>) return {&typeid(Argument), nullptr};
    else return {&typeid(Argument), [](const void* argument) -> Ref<Tracked> {
        return dynamic_cast<Tracked*>(static_cast<const Argument*>(argument)->Get());
    }};
}

// The old handlers go before the first entry is read, so they are lost even if an entry throws.
// Args lose const and reference first, because IS_REF matches Ref<T> but not const Ref<T>&.
template <class... Args> void Read(const Value& value, Event<Args...>& event) {
    const std::vector<ArgumentType> arguments{ArgumentOf<std::remove_cvref_t<Args>>()...};
    event.Clear();
    for (std::size_t i = 0; i < value.Size(); ++i) {
        auto [target, call] = value[i].Call(arguments);
        event.Add(Handler<Args...>(target, call));
    }
}

/// What the general way of reading returns. A type's own way returns nothing, which tells the two apart.
struct Generally {};

// Takes what no closer overload claims: a plain function for exactly this type wins over it, and
// so do the narrower templates for Ref and Event.
template <class T> Generally Read(const Value& value, T& field) {
    if constexpr (std::is_same_v<T, bool>) field = value.Flag();
    else if constexpr (std::is_floating_point_v<T>) {
        const double number = value.Number();
        // Tested before the cast, as a double beyond the range of float has no defined conversion:
        // 1e39 fails here, since float ends near 3.4e38.
        if (std::abs(number) > std::numeric_limits<T>::max()) value.Fail("the number is too large for the field");
        field = static_cast<T>(number);
    } else if constexpr (std::is_integral_v<T>) {
        const std::int64_t number = value.Whole();
        // The round trip finds lost bits: 300 in an 8-bit unsigned field becomes 44, which isn't
        // 300. In a 64-bit unsigned field -1 survives the trip, hence the second test.
        if (std::int64_t(T(number)) != number || (std::is_unsigned_v<T> && number < 0)) value.Fail("the number is too large for the field");
        field = static_cast<T>(number);
    } else if constexpr (std::is_enum_v<T>) {
        if (value.IsNumber()) { field = static_cast<T>(value.Whole()); return {}; }  // stored numbers may be older than the list
        const auto found = ParseEnum<T>(value.Text());
        if (!found) FailFor(value, "none of the field's values", value.Text(), NamesOf<T>());
        field = *found;
    } else if constexpr (std::is_same_v<T, std::string>) field = value.Text();
    else if constexpr (IS_LIST<T>) {
        field.clear();
        for (std::size_t i = 0, count = value.Size(); i < count; ++i) {
            // A fresh element each round, so nothing of the one before shows through. A local also
            // suits std::vector<bool>, whose elements can't be bound to a bool&.
            typename T::value_type element{};
            Read(value[i], element);
            field.push_back(std::move(element));
        }
    } else if constexpr (IS_MAP<T>) {
        // Unlike a list, a map isn't cleared: keys from the data are laid over those it has, and
        // an existing entry is read in place. { "b": 2 } read over a = 1 leaves both.
        value.Each([&](const std::string& key, const Value& part) {
            if constexpr (std::is_enum_v<typename T::key_type>) {
                const auto found = ParseEnum<typename T::key_type>(key);
                if (!found) FailFor(part, "none of the field's keys", key, NamesOf<typename T::key_type>());
                Read(part, field[*found]);
            } else Read(part, field[key]);
        });
    } else if constexpr (IS_OPTIONAL<T>) {
        if (value.IsNull()) field.reset();
        else Read(value, field ? *field : field.emplace());
    } else if constexpr (IS_SHARED<T>) {
        // The cast also gives null for a part of the wrong class, so the next line asks IsNull
        // again to tell a misfit from a null that the data meant.
        field = value.IsNull() ? nullptr : std::dynamic_pointer_cast<typename T::element_type>(value.MakePart());
        if (!field && !value.IsNull()) value.Fail("'type' is no class that fits here");
    } else ReadRecord(value, &field, FieldsOf<T>());
    return {};
}

// Writing, as data files do it.

void Write(Writer& writer, const Vec2& v);
void Write(Writer& writer, const Vec3& v);
void Write(Writer& writer, const Vec4& v);
void Write(Writer& writer, const Angles& angles);
void Write(Writer& writer, const Scale& scale);
void Write(Writer& writer, const Box& box);
void Write(Writer& writer, const Color& color);
void Write(Writer& writer, const Layer& layer);
void Write(Writer& writer, const Layers& layers);
void Write(Writer& writer, const DateTime& date);
inline void Write(Writer& writer, const Later&) { writer.Null(); }
inline void Write(Writer& writer, const TemplateName& name) { writer.Text(name); }
/// Objects by their path from the top, components by their object's, assets by theirs.
void WriteThing(Writer& writer, const Tracked* thing);
void WritePart(Writer& writer, const Part* part);
void WriteRecord(Writer& writer, const void* record, std::span<const Type::Field> fields);

// Closer overloads win here too, also for what lists, maps and optionals hold, as each element
// goes through Write again. An event gives just the number of its handlers, not their calls.
template <class T> void Write(Writer& writer, const T& field) {
    if constexpr (std::is_same_v<T, bool>) writer.Flag(field);
    else if constexpr (std::is_floating_point_v<T>) writer.Number(field);
    else if constexpr (std::is_integral_v<T>) writer.Whole(std::int64_t(field));
    else if constexpr (std::is_enum_v<T>) {
        if (const auto name = NameOf(field); !name.empty()) writer.Text(name);
        else writer.Whole(std::int64_t(field));
    } else if constexpr (std::is_same_v<T, std::string>) writer.Text(field);
    else if constexpr (IS_REF<T>) WriteThing(writer, dynamic_cast<const Tracked*>(field.Get()));
    else if constexpr (IS_LIST<T>) {
        writer.OpenList();
        for (const auto& element : field) Write(writer, element);
        writer.CloseList();
    } else if constexpr (IS_MAP<T>) {
        writer.OpenMap();
        for (const auto& [key, element] : field) {
            if constexpr (std::is_enum_v<typename T::key_type>) writer.Key(ToText(key));
            else writer.Key(key);
            Write(writer, element);
        }
        writer.CloseMap();
    } else if constexpr (IS_OPTIONAL<T>) {
        if (field) Write(writer, *field);
        else writer.Null();
    } else if constexpr (IS_SHARED<T>) WritePart(writer, field.get());
    else if constexpr (IS_EVENT<T>) writer.Whole(std::int64_t(field.All().size()));
    else WriteRecord(writer, &field, FieldsOf<T>());
}

// Copying.

/// The same record again, with all it holds.
std::shared_ptr<Part> CopyPart(const Part& part, const Twins& twins);
void AdoptEvent(AnyEvent& event, const Twins& twins);
void AdoptRecord(void* record, const Twins& twins, std::span<const Type::Field> fields);

/// Turns references into the copied tree, after a field was copied.
template <class T> void Adopt(T& field, const Twins& twins) {
    if constexpr (IS_REF<T>) {
        // Only a reference whose target was copied along has a twin to turn to; one that points
        // out of the copied tree keeps its target.
        if (Tracked* twin = twins.Of(dynamic_cast<const Tracked*>(field.Get()))) field = {dynamic_cast<decltype(field.Get())>(twin), *twin};
    } else if constexpr (IS_LIST<T>) {
        if constexpr (std::is_class_v<typename T::value_type>)
            for (auto& element : field) Adopt(element, twins);
    } else if constexpr (IS_MAP<T>) {
        if constexpr (std::is_class_v<typename T::mapped_type>)
            for (auto& element : field) Adopt(element.second, twins);
    } else if constexpr (IS_OPTIONAL<T>) {
        if (field) Adopt(*field, twins);
    } else if constexpr (IS_SHARED<T>) {
        // Assigning the field copied just the pointer, so up to here original and copy share one
        // part. CopyPart gives the copy its own, with the twins for the references inside.
        if (field) field = std::dynamic_pointer_cast<typename T::element_type>(CopyPart(*field, twins));
    } else if constexpr (IS_EVENT<T>) {
        AdoptEvent(field, twins);
    } else if constexpr (IS_DESCRIBED<T>) {
        AdoptRecord(&field, twins, FieldsOf<T>());
    }
}

// Finding a value inside a field.

Slot SlotInRecord(void* record, std::string_view path, std::span<const Type::Field> fields);

// Follows a dotted path name by name: each type takes the part it knows and passes on the rest. An
// empty path means the field itself, if Slot can hold its pointer. What fits nowhere gets the
// empty Slot at the end.
template <class T> Slot SlotOf(T& field, std::string_view path) {
    if constexpr (std::is_constructible_v<Slot, T*>) {
        if (path.empty()) return &field;
    }
    if constexpr (std::derived_from<T, Vec3> || std::derived_from<T, Vec2>) {
        if (path.empty()) {
            if constexpr (std::is_same_v<T, Angles>) return &field.z;
            else if constexpr (std::derived_from<T, Vec3>) return static_cast<Vec3*>(&field);
        }
        // 'x', 'y' and 'z' become 0, 1 and 2. A letter before 'x' wraps to a huge number and a
        // path of another length counts as 9, so both fail the test against length().
        const std::size_t axis = path.size() == 1 ? std::size_t(path[0] - 'x') : 9;
        if (axis < std::size_t(T::length())) return &field[int(axis)];
    } else if constexpr (std::is_same_v<T, Color>) {
        if (path == "r") return &field.r;
        if (path == "g") return &field.g;
        if (path == "b") return &field.b;
        if (path == "a") return &field.a;
    } else if constexpr (std::is_same_v<T, Box>) {
        // Both positions are clamped to the end: "from" gives dot 4 and an empty rest, "from.x"
        // gives "from" and "x". Unclamped, npos + 1 would wrap to 0 and pass the whole path on
        // again.
        const auto dot = std::min(path.find('.'), path.size());
        const std::string_view rest = path.substr(std::min(dot + 1, path.size()));
        if (path.substr(0, dot) == "from") return SlotOf(field.from, rest);
        if (path.substr(0, dot) == "to") return SlotOf(field.to, rest);
    } else if constexpr (IS_MAP<T>) {
        const auto dot = std::min(path.find('.'), path.size());
        // Only maps with text keys can be addressed. Asking for a missing key adds it with a
        // default value, as field[] makes it; a path that is empty or starts with a dot adds
        // nothing.
        if constexpr (std::is_same_v<typename T::key_type, std::string>)
            if (dot > 0) return SlotOf(field[std::string(path.substr(0, dot))], path.substr(std::min(dot + 1, path.size())));
    } else if constexpr (IS_DESCRIBED<T>) {
        return SlotInRecord(&field, path, FieldsOf<T>());
    }
    return {};
}

// Saying what a field takes, for who writes data and for the editor: "number", { "list": "text" }, { "record": "Hint" }.

struct Explanations {
    struct Record { const std::type_info* type; void (*tell)(Explanations&); };
    Writer writer;
    std::map<std::string, Record> records;                      ///< that were named, with what tells their fields

    /// Its bare name, or with scopes if another one has that.
    std::string Name(const Record& record);
};

void ExplainChoices(Explanations& all, std::span<const EnumName> names);
void ExplainClass(Explanations& all, const char* kind, const std::type_info& type);
void ExplainHolder(Explanations& all, const char* kind, void (*tell)(Explanations&));
void ExplainRecord(Explanations& all, const std::type_info& type, void (*tell)(Explanations&));
void ExplainFields(Explanations& all, std::span<const Type::Field> fields);

// The order matters. Ref and Event have a Read of their own, so they must be recognised before the
// test for Generally, which would give just their class name. Lists, maps and records with their
// own Read stop at that test, and their insides aren't told. Holders pass on a function for their
// element, so a list of lists comes through here once for each level.
template <class T> void Explain(Explanations& all) {
    if constexpr (std::is_same_v<T, bool>) all.writer.Text("flag");
    else if constexpr (std::is_integral_v<T>) all.writer.Text("whole");
    else if constexpr (std::is_floating_point_v<T>) all.writer.Text("number");
    else if constexpr (std::is_same_v<T, std::string>) all.writer.Text("text");
    else if constexpr (std::is_enum_v<T>) ExplainChoices(all, NamesOf<T>());
    else if constexpr (IS_REF<T>) ExplainClass(all, "thing", typeid(std::remove_pointer_t<decltype(T().Get())>));
    else if constexpr (IS_SHARED<T>) ExplainClass(all, "part", typeid(typename T::element_type));
    else if constexpr (IS_EVENT<T>) all.writer.Text("calls");
    else if constexpr (IS_OPTIONAL<T>) Explain<typename T::value_type>(all);
    else if constexpr (!std::is_same_v<decltype(Read(std::declval<const Value&>(), std::declval<T&>())), Generally>) all.writer.Text(ClassName(typeid(T)));
    else if constexpr (IS_LIST<T>) ExplainHolder(all, "list", &Explain<typename T::value_type>);
    else if constexpr (IS_MAP<T>) ExplainHolder(all, "map", &Explain<typename T::mapped_type>);
    else ExplainRecord(all, typeid(T), [](Explanations& all) { ExplainFields(all, FieldsOf<T>()); });
}

// Describing a class.

template <class M> void ReadField(const Value& value, void* field) { Read(value, *static_cast<M*>(field)); }
// These functions cast untyped pointers unchecked, which holds because FieldOf takes offset and
// KIND<M> from the same member. AssignField alone leaves references pointing into the original's
// tree, so AdoptField has to follow it.
template <class M> void AssignField(void* field, const void* original) { *static_cast<M*>(field) = *static_cast<const M*>(original); }
template <class M> void AdoptField(void* field, const Twins& twins) { Adopt(*static_cast<M*>(field), twins); }
template <class M> void WriteField(Writer& writer, const void* field) { Write(writer, *static_cast<const M*>(field)); }
template <class M> Slot SlotOfField(void* field, std::string_view path) { return SlotOf(*static_cast<M*>(field), path); }

// One table for each member type, shared by all fields of that type. The entry for AdoptField is
// null for text and for what is no class, so whoever copies must test it.
template <class M> constexpr FieldKind KIND{&ReadField<M>, &AssignField<M>, std::is_class_v<M> && !std::is_same_v<M, std::string> ? &AdoptField<M> : nullptr,
                                            &WriteField<M>, &SlotOfField<M>, &Explain<M>};

/// A field of T or its base, with its place seen from another base of T.
template <class T, class From, class Base, class M> Type::Field FieldOf(const char* name, M Base::*member) {
    // A member pointer converts to T by itself, but back to a base only by static_cast, hence two
    // steps. Its bits are then taken as an offset in bytes, which needs an ABI that stores it so:
    // a field 8 bytes into Base, with Base 16 bytes into T and From at T's start, gives 24.
    M T::*own = member;
    return {DataName(name), &KIND<M>, std::bit_cast<std::ptrdiff_t>(static_cast<M From::*>(own))};
}

// AddMembers passes Tracked as From, so its offsets count from the Tracked part of an object;
// FieldsOf passes T, and they count from the record's own address. The two must not be mixed.
template <class T, class From, template <class...> class List, class... Member> std::array<Type::Field, sizeof...(Member)> FieldsFrom(List<Member...>) {
    return {FieldOf<T, From>(Member::name, Member::pointer)...};
}

template <class T> std::span<const Type::Field> FieldsOf() {
    static const auto ALL = FieldsFrom<T, T>(Members<T>());
    return ALL;
}

// A constant lives behind std::shared_ptr<void>, which still destroys it as a Parameter because
// make_shared made it. copy and convert stay null for types that have no use for them, so callers
// must test both.
template <class Parameter> constexpr Type::Parameter ParameterOf() {
    Type::Parameter parameter{&typeid(Parameter), [](const Value& value) -> std::shared_ptr<void> {
        auto constant = std::make_shared<Parameter>();
        Read(value, *constant);
        return constant;
    }, nullptr, nullptr, &Explain<Parameter>};
    if constexpr (std::is_class_v<Parameter> && !std::is_same_v<Parameter, std::string>)
        parameter.copy = [](const void* constant, const Twins& twins) -> std::shared_ptr<void> {
            auto copy = std::make_shared<Parameter>(*static_cast<const Parameter*>(constant));
            Adopt(*copy, twins);
            return copy;
        };
    // Narrows a passed thing to the class that the parameter wants. A thing of another class, or
    // none, gives an empty Ref; *thing is touched only after the cast succeeded.
    if constexpr (IS_REF<Parameter>) parameter.convert = [](const Ref<Tracked>& thing) -> std::shared_ptr<void> {
        auto* fitting = dynamic_cast<decltype(Parameter().Get())>(thing.Get());
        return std::make_shared<Parameter>(fitting ? Parameter(fitting, *thing) : Parameter());
    };
    return parameter;
}

template <class... Parameters> constexpr std::array<Type::Parameter, sizeof...(Parameters)> PARAMETERS{ParameterOf<Parameters>()...};

// Undoes the cast of OperationOf, which passes the same Result and Parameters, so that the pointer
// has its true signature again. The caller must supply one pointer for each parameter, in order,
// to a value of its plain type. A returned Routine is started on the target, which therefore has
// to be a Component; other results are dropped.
template <class Result, class... Parameters> void CallAs(Tracked& target, Type::Operation::Function function, [[maybe_unused]] const void* const* arguments) {
    const auto operation = std::bit_cast<Result (Tracked::*)(Parameters...)>(function);
    const auto call = [&]<std::size_t... I>(std::index_sequence<I...>) -> Result {
        return (target.*operation)(*static_cast<const std::remove_cvref_t<Parameters>*>(arguments[I])...);
    };
    if constexpr (std::is_same_v<Result, Routine>) static_cast<Component&>(target).Start(call(std::index_sequence_for<Parameters...>()));
    else call(std::index_sequence_for<Parameters...>());
}

template <class T, class Result, class Class, class... Parameters>
Type::Operation OperationOf(const char* name, Result (Class::*operation)(Parameters...)) {
    static_assert(sizeof...(Parameters) <= 2, "an operation called from data takes two arguments at most");
    // Going through T lets the operation come from a base that isn't Tracked itself: from T the
    // cast to Tracked is possible, from such a base it isn't.
    Result (T::*own)(Parameters...) = operation;
    return {name, PARAMETERS<std::remove_cvref_t<Parameters>...>, &CallAs<Result, Parameters...>,
            std::bit_cast<Type::Operation::Function>(static_cast<Result (Tracked::*)(Parameters...)>(own))};
}

template <class T, template <class...> class List, class... Member> std::array<Type::Operation, sizeof...(Member)> OperationsOf(List<Member...>) {
    return {OperationOf<T>(Member::name, Member::pointer)...};
}

/// Whether T has a hook of its own (also a private one, which can't be named from here).
#define HAS_HOOK(T, hook) (!requires { requires std::is_same_v<decltype(&T::hook), decltype(&Component::hook)>; })

// &T::hook has the type of the class that declares it: a hook merely inherited from Component
// compares equal and gives 0, one overridden in T or in a class between gives 1. Multiplied, that
// is the flag or nothing. Hooks joined by || share a bit, so OnDrag alone is enough for DRAG.
template <class T> constexpr unsigned HooksOf() {
    return HAS_HOOK(T, OnPhysicsStep) * Type::PHYSICS_STEP | HAS_HOOK(T, OnUpdate) * Type::UPDATE | HAS_HOOK(T, OnAnimate) * Type::ANIMATE |
           HAS_HOOK(T, OnLateUpdate) * Type::LATE_UPDATE | HAS_HOOK(T, OnPause) * Type::PAUSE | HAS_HOOK(T, OnFocus) * Type::FOCUS |
           HAS_HOOK(T, OnArrange) * Type::ARRANGE | HAS_HOOK(T, OnResize) * Type::RESIZE | HAS_HOOK(T, OnShade) * Type::SHADE |
           HAS_HOOK(T, OnDraw) * Type::DRAW | HAS_HOOK(T, OnSeen) * Type::SEEN |
           (HAS_HOOK(T, OnPointerDown) || HAS_HOOK(T, OnPointerUp)) * Type::PRESS | HAS_HOOK(T, OnPointerClick) * Type::CLICK |
           (HAS_HOOK(T, OnBeginDrag) || HAS_HOOK(T, OnDrag) || HAS_HOOK(T, OnEndDrag)) * Type::DRAG |
           HAS_HOOK(T, OnSubmit) * Type::SUBMIT | HAS_HOOK(T, OnCancel) * Type::CANCEL |
           (HAS_HOOK(T, OnContactEnter) || HAS_HOOK(T, OnContactStay) || HAS_HOOK(T, OnContactExit)) * Type::CONTACT;
}

template <class T> consteval bool IsTemplate() {
    const std::string_view name = __PRETTY_FUNCTION__;          // "... [with T = Shelf<Toy>]"
    return name.find('<', name.find("T = ")) != name.npos;
}
/// A class that registers its own members, so that its heirs need not. Templates can't, nor what is not Tracked.
template <class T> constexpr bool IS_DESCRIBED_ALONE = std::derived_from<T, Tracked> && IS_DESCRIBED<T> && !IsTemplate<T>();

template <class T, class Visit> void EachBase(const Visit& visit) {
    boost::mp11::mp_for_each<boost::describe::describe_bases<T, boost::describe::mod_any_access>>([&](auto base) { visit(std::type_identity<typename decltype(base)::type>()); });
}

/// Adds what a class has of its own, and what those of its bases have that can't register.
template <class T, class Heir> void AddMembers(Type& type) {
    // A base that registers alone is only linked by its type. Any other described base is folded
    // in: for Toy : Shelf<Toy>, the members of Shelf<Toy> go into Toy's Type. Heir stays Toy all
    // the way up, as offsets and casts must fit the whole object.
    EachBase<T>([&]<class Base>(std::type_identity<Base>) {
        if constexpr (IS_DESCRIBED_ALONE<Base>) type.AddBase(typeid(Base));
        else if constexpr (IS_DESCRIBED<Base>) AddMembers<Base, Heir>(type);
    });
    // Without mod_inherited, since the bases were handled above; with it their members would be
    // added twice.
    constexpr auto ALL = boost::describe::mod_any_access;
    type.Add(FieldsFrom<Heir, Tracked>(boost::describe::describe_members<T, ALL>()));
    type.Add(OperationsOf<Heir>(boost::describe::describe_members<T, ALL | boost::describe::mod_function>()));
}

// Pointers are made as those of the base: std::make_unique<T> would cost each class a tenth of its time in the compiler.
template <class T> bool Register(const char* name, int order = 0, std::unique_ptr<Asset> (*load)(const std::string&) = nullptr) {
    // The result only serves to initialise a constant, which is what makes the registration run.
    // Makers are set just where they can work: an abstract component, or an asset without a
    // default constructor, is registered with its members but has none.
    Type& type = Type::Register(typeid(T), name, order);
    type.load = load;
    if constexpr (std::derived_from<T, Component>) {
        type.hooks = HooksOf<T>();
        if constexpr (!std::is_abstract_v<T>) type.make = [] () -> std::unique_ptr<Component> { return std::unique_ptr<Component>(new T()); };
    } else if constexpr (std::is_default_constructible_v<T>) {
        if constexpr (std::derived_from<T, Asset>) type.makeAsset = [] () -> std::unique_ptr<Asset> { return std::unique_ptr<Asset>(new T()); };
        if constexpr (std::derived_from<T, Part>) type.makePart = [] () -> std::shared_ptr<Part> { return std::make_shared<T>(); };
    }
    AddMembers<T, T>(type);
    return true;
}

// Gives no name, order or maker, only members, which heirs reach through the AddBase in
// AddMembers.
template <class T> bool RegisterBase() {
    AddMembers<T, T>(Type::Register(typeid(T)));
    return true;
}

/// The registration line in the source file of a component: its class, and its execution order if that matters. Data know a class by its
/// bare name, so the line's symbol has no namespace either: of two classes with one name the linker tells the files.
#define COMPONENT(Class, ...) \
    extern "C" const bool IS_##Class##_REGISTERED; \
    const bool IS_##Class##_REGISTERED = Register<Class>(#Class __VA_OPT__(,) __VA_ARGS__)
/// Of a class that data can't make, but whose members its heirs have.
#define BASE(Class) [[maybe_unused]] static const bool IS_##Class##_REGISTERED = RegisterBase<Class>()
/// Of a record whose class data files choose.
#define PART(Class) COMPONENT(Class)
/// Of an asset: its class, and for what is no JSON file the function that makes it from its path.
#define ASSET(Class, ...) COMPONENT(Class, 0 __VA_OPT__(,) __VA_ARGS__)
