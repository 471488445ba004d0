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

template <class T> std::vector<std::string_view> FieldNames() {
    std::vector<std::string_view> names;
    boost::mp11::mp_for_each<Members<T>>([&](auto member) { names.push_back(DataName(member.name)); });
    return names;
}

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

template <class T> void Read(const Value& value, Ref<T>& ref) {
    if (value.IsNull()) { ref = nullptr; return; }
    if constexpr (std::derived_from<T, Asset>) {
        if (!(ref = dynamic_cast<T*>(&value.Shared(typeid(T))))) value.Fail("the asset is no " + ClassName(typeid(T)));
    } else if constexpr (std::is_same_v<T, SceneObject>) ref = value.Object();
    else if (!(ref = value.Object().Get<T>())) value.Fail("the object has no " + ClassName(typeid(T)));
}

template <class Argument> ArgumentType ArgumentOf() {
    if constexpr (!IS_REF<Argument>) return {&typeid(Argument), nullptr};
    else return {&typeid(Argument), [](const void* argument) -> Ref<Tracked> {
        return dynamic_cast<Tracked*>(static_cast<const Argument*>(argument)->Get());
    }};
}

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

template <class T> Generally Read(const Value& value, T& field) {
    if constexpr (std::is_same_v<T, bool>) field = value.Flag();
    else if constexpr (std::is_floating_point_v<T>) {
        const double number = value.Number();
        if (std::abs(number) > std::numeric_limits<T>::max()) value.Fail("the number is too large for the field");
        field = static_cast<T>(number);
    } else if constexpr (std::is_integral_v<T>) {
        const std::int64_t number = value.Whole();
        if (!std::in_range<T>(number)) value.Fail("the number is too large for the field");
        field = static_cast<T>(number);
    } else if constexpr (std::is_enum_v<T>) {
        if (value.IsNumber()) { field = static_cast<T>(value.Whole()); return {}; }  // stored numbers may be older than the list
        const auto found = ParseEnum<T>(value.Text());
        if (!found) value.Fail("none of the field's values" + Likely(value.Text(), NamesOf<T>(), &EnumName::name));
        field = *found;
    } else if constexpr (std::is_same_v<T, std::string>) field = value.Text();
    else if constexpr (IS_LIST<T>) {
        field.clear();
        for (std::size_t i = 0, count = value.Size(); i < count; ++i) {
            typename T::value_type element{};
            Read(value[i], element);
            field.push_back(std::move(element));
        }
    } else if constexpr (IS_MAP<T>) {
        value.Each([&](const std::string& key, const Value& part) {
            if constexpr (std::is_enum_v<typename T::key_type>) {
                const auto found = ParseEnum<typename T::key_type>(key);
                if (!found) part.Fail("none of the field's keys" + Likely(key, NamesOf<typename T::key_type>(), &EnumName::name));
                Read(part, field[*found]);
            } else Read(part, field[key]);
        });
    } else if constexpr (IS_OPTIONAL<T>) {
        if (value.IsNull()) field.reset();
        else Read(value, field ? *field : field.emplace());
    } else if constexpr (IS_SHARED<T>) {
        field = value.IsNull() ? nullptr : std::dynamic_pointer_cast<typename T::element_type>(value.MakePart());
        if (!field && !value.IsNull()) value.Fail("'type' is no class that fits here");
    } else {
        value.Each([&](const std::string& key, const Value& part) {
            bool known = false;
            boost::mp11::mp_for_each<Members<T>>([&](auto member) {
                if (DataName(member.name) == key) { Read(part, field.*member.pointer); known = true; }
            });
            if (!known) part.Fail("no such field" + Likely(key, FieldNames<T>()));
        });
    }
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
    else {
        writer.OpenMap();
        boost::mp11::mp_for_each<Members<T>>([&](auto member) {
            writer.Key(DataName(member.name));
            Write(writer, field.*member.pointer);
        });
        writer.CloseMap();
    }
}

// Copying.

/// The same record again, with all it holds.
std::shared_ptr<Part> CopyPart(const Part& part, const Twins& twins);

/// Turns references into the copied tree, after a field was copied.
template <class T> void Adopt(T& field, const Twins& twins) {
    if constexpr (IS_REF<T>) {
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
        if (field) field = std::dynamic_pointer_cast<typename T::element_type>(CopyPart(*field, twins));
    } else if constexpr (IS_EVENT<T>) {
        T copy;
        for (const auto& handler : field.All())
            if (handler.Data()) {                               // what code added listens to the original only
                Ref<Tracked> target = handler.Target();
                Adopt(target, twins);
                const auto call = handler.Data()->CopyFor(twins);
                copy.Add({target, call ? call : handler.Data()});
            }
        field = copy;
    } else if constexpr (IS_DESCRIBED<T>) {
        boost::mp11::mp_for_each<Members<T>>([&](auto member) { Adopt(field.*member.pointer, twins); });
    }
}

// Finding a value inside a field.

template <class T> Slot SlotOf(T& field, std::string_view path) {
    if constexpr (std::is_constructible_v<Slot, T*>) {
        if (path.empty()) return &field;
    }
    if constexpr (std::derived_from<T, Vec3> || std::derived_from<T, Vec2>) {
        if (path.empty()) {
            if constexpr (std::is_same_v<T, Angles>) return &field.z;
            else if constexpr (std::derived_from<T, Vec3>) return static_cast<Vec3*>(&field);
        }
        const std::size_t axis = path.size() == 1 ? std::size_t(path[0] - 'x') : 9;
        if (axis < std::size_t(T::length())) return &field[int(axis)];
    } else if constexpr (std::is_same_v<T, Color>) {
        if (path == "r") return &field.r;
        if (path == "g") return &field.g;
        if (path == "b") return &field.b;
        if (path == "a") return &field.a;
    } else if constexpr (std::is_same_v<T, Box>) {
        const auto dot = std::min(path.find('.'), path.size());
        const std::string_view rest = path.substr(std::min(dot + 1, path.size()));
        if (path.substr(0, dot) == "from") return SlotOf(field.from, rest);
        if (path.substr(0, dot) == "to") return SlotOf(field.to, rest);
    } else if constexpr (IS_MAP<T>) {
        const auto dot = std::min(path.find('.'), path.size());
        if constexpr (std::is_same_v<typename T::key_type, std::string>)
            if (dot > 0) return SlotOf(field[std::string(path.substr(0, dot))], path.substr(std::min(dot + 1, path.size())));
    } else if constexpr (IS_DESCRIBED<T>) {
        Slot slot;
        const auto dot = std::min(path.find('.'), path.size());
        boost::mp11::mp_for_each<Members<T>>([&](auto member) {
            if (DataName(member.name) == path.substr(0, dot)) slot = SlotOf(field.*member.pointer, path.substr(std::min(dot + 1, path.size())));
        });
        return slot;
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

template <class T> void Explain(Explanations& all) {
    Writer& writer = all.writer;
    const auto single = [&](const char* kind, const auto& tell) {
        writer.OpenMap();
        writer.Key(kind);
        tell();
        writer.CloseMap();
    };
    if constexpr (std::is_same_v<T, bool>) writer.Text("flag");
    else if constexpr (std::is_integral_v<T>) writer.Text("whole");
    else if constexpr (std::is_floating_point_v<T>) writer.Text("number");
    else if constexpr (std::is_same_v<T, std::string>) writer.Text("text");
    else if constexpr (std::is_enum_v<T>) single("choices", [&] {
        writer.OpenList();
        for (const EnumName& one : NamesOf<T>()) writer.Text(one.name);
        writer.CloseList();
    });
    else if constexpr (IS_REF<T>) single("thing", [&] { writer.Text(ClassName(typeid(std::remove_pointer_t<decltype(T().Get())>))); });
    else if constexpr (IS_SHARED<T>) single("part", [&] { writer.Text(ClassName(typeid(typename T::element_type))); });
    else if constexpr (IS_EVENT<T>) writer.Text("calls");
    else if constexpr (IS_OPTIONAL<T>) Explain<typename T::value_type>(all);
    else if constexpr (!std::is_same_v<decltype(Read(std::declval<const Value&>(), std::declval<T&>())), Generally>) writer.Text(ClassName(typeid(T)));
    else if constexpr (IS_LIST<T>) single("list", [&] { Explain<typename T::value_type>(all); });
    else if constexpr (IS_MAP<T>) single("map", [&] { Explain<typename T::mapped_type>(all); });
    else single("record", [&] {
        writer.Text(all.Name({&typeid(T), [](Explanations& all) {
            all.writer.OpenMap();
            boost::mp11::mp_for_each<Members<T>>([&](auto member) {
                all.writer.Key(DataName(member.name));
                Explain<std::remove_cvref_t<decltype(std::declval<T&>().*member.pointer)>>(all);
            });
            all.writer.CloseMap();
        }}));
    });
}

// Describing a class.

template <class T, class Member> Type::Field FieldOf() {
    return {DataName(Member::name),
            [](Tracked& owner, const Value& value) { Read(value, static_cast<T&>(owner).*Member::pointer); },
            [](Tracked& owner, const Tracked& original, const Twins& twins) {
                auto& field = static_cast<T&>(owner).*Member::pointer;
                field = static_cast<const T&>(original).*Member::pointer;
                Adopt(field, twins);
            },
            [](const Tracked& owner, Writer& writer) { Write(writer, static_cast<const T&>(owner).*Member::pointer); },
            [](Tracked& owner, std::string_view path) { return SlotOf(static_cast<T&>(owner).*Member::pointer, path); },
            &Explain<std::remove_cvref_t<decltype(std::declval<T&>().*Member::pointer)>>};
}

template <class Parameter> Type::Parameter ParameterOf() {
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
    if constexpr (IS_REF<Parameter>) parameter.convert = [](const Ref<Tracked>& thing) -> std::shared_ptr<void> {
        auto* fitting = dynamic_cast<decltype(Parameter().Get())>(thing.Get());
        return std::make_shared<Parameter>(fitting ? Parameter(fitting, *thing) : Parameter());
    };
    return parameter;
}

template <class T, class Member, class Result, class Class, class... Parameters>
Type::Operation OperationOf(Result (Class::*)(Parameters...)) {
    static_assert(sizeof...(Parameters) <= 2, "an operation called from data takes two arguments at most");
    return {Member::name, {ParameterOf<std::remove_cvref_t<Parameters>>()...}, [](Tracked& target, [[maybe_unused]] const void* const* arguments) {
        T& object = static_cast<T&>(target);
        const auto call = [&]<std::size_t... I>(std::index_sequence<I...>) -> Result {
            return (object.*Member::pointer)(*static_cast<const std::remove_cvref_t<Parameters>*>(arguments[I])...);
        };
        if constexpr (std::is_same_v<Result, Routine>) object.Start(call(std::index_sequence_for<Parameters...>()));
        else call(std::index_sequence_for<Parameters...>());
    }};
}

/// Whether T has a hook of its own (also a private one, which can't be named from here).
#define HAS_HOOK(T, hook) (!requires { requires std::is_same_v<decltype(&T::hook), decltype(&Component::hook)>; })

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
    EachBase<T>([&]<class Base>(std::type_identity<Base>) {
        if constexpr (IS_DESCRIBED_ALONE<Base>) type.bases.push_back(&typeid(Base));
        else if constexpr (IS_DESCRIBED<Base>) AddMembers<Base, Heir>(type);
    });
    constexpr auto ALL = boost::describe::mod_any_access;
    boost::mp11::mp_for_each<boost::describe::describe_members<T, ALL>>([&](auto member) { type.fields.push_back(FieldOf<Heir, decltype(member)>()); });
    boost::mp11::mp_for_each<boost::describe::describe_members<T, ALL | boost::describe::mod_function>>([&](auto member) {
        type.operations.push_back(OperationOf<Heir, decltype(member)>(member.pointer));
    });
}

template <class T> bool Register(const char* name, int order = 0, std::unique_ptr<Asset> (*load)(const std::string&) = nullptr) {
    Type type;
    type.name = name;
    type.order = order;
    type.load = load;
    if constexpr (std::derived_from<T, Component>) {
        type.hooks = HooksOf<T>();
        if constexpr (!std::is_abstract_v<T>) type.make = [] () -> std::unique_ptr<Component> { return std::make_unique<T>(); };
    } else if constexpr (std::is_default_constructible_v<T>) {
        if constexpr (std::derived_from<T, Asset>) type.makeAsset = [] () -> std::unique_ptr<Asset> { return std::make_unique<T>(); };
        if constexpr (std::derived_from<T, Part>) type.makePart = [] () -> std::shared_ptr<Part> { return std::make_shared<T>(); };
    }
    AddMembers<T, T>(type);
    return Type::Register(typeid(T), std::move(type));
}

template <class T> bool RegisterBase() {
    Type type;
    AddMembers<T, T>(type);
    return Type::Register(typeid(T), std::move(type));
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
