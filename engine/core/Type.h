#pragma once
#include "World.h"
#include <span>
#include <unordered_map>
#include <variant>

class Part;
class Writer;
struct Explanations;

/// A plain value inside a described field, for what moves or reads fields by name.
using Slot = std::variant<std::monostate, float*, double*, int*, bool*, std::string*, Vec2*, Vec3*, Color*>;

/// Originals and their copies, while a tree is being copied.
struct Twins {
    std::unordered_map<const Tracked*, Tracked*> all;
    /// The thing's copy, or null if it is not part of the tree.
    Tracked* Of(const Tracked* original) const;
};

/// What can be done with fields of one type, whatever they belong to.
struct FieldKind {
    void (*read)(const Value& value, void* field);
    void (*assign)(void* field, const void* original);
    void (*adopt)(void* field, const Twins& twins); ///< null for what can't name a part of a tree
    void (*write)(Writer& writer, const void* field);
    Slot (*slot)(void* field, std::string_view path);
    void (*explain)(Explanations& all);             ///< says what it takes
};

/// What data files, copies and the frame need to know of a class.
struct Type {
    /// No code of its own, since there are thousands: its kind does all work.
    struct Field {
        std::string_view name;
        const FieldKind* kind;
        std::ptrdiff_t offset;                      ///< from the Tracked in its owner, or from the record's beginning

        void* In(void* owner) const { return static_cast<char*>(owner) + offset; }
        const void* In(const void* owner) const { return static_cast<const char*>(owner) + offset; }
        void Read(Tracked& owner, const Value& value) const { kind->read(value, In(&owner)); }
        void Copy(Tracked& owner, const Tracked& original, const Twins& twins) const;
        void Write(const Tracked& owner, Writer& writer) const { kind->write(writer, In(&owner)); }
        Slot SlotOf(Tracked& owner, std::string_view path) const { return kind->slot(In(&owner), path); }
    };
    struct Parameter {
        const std::type_info* type;
        std::shared_ptr<void> (*constant)(const Value& value);
        /// A constant as it stands in a copied tree; null for what can't name a part of it.
        std::shared_ptr<void> (*copy)(const void* constant, const Twins& twins);
        /// For references: the same thing as this parameter's type, null when it is of another class.
        std::shared_ptr<void> (*convert)(const Ref<Tracked>& thing);
        void (*explain)(Explanations& all);
    };
    struct Operation {
        using Function = void (Tracked::*)();       ///< of any type in truth, which 'call' knows
        std::string_view name;
        std::span<const Parameter> parameters;
        void (*call)(Tracked& target, Function function, const void* const* arguments);
        Function function;

        void Call(Tracked& target, const void* const* arguments) const { call(target, function, arguments); }
    };
    /// What a class overrides. Those up to LISTED are called over all components, the others along the tree.
    enum Hook : unsigned {
        PHYSICS_STEP = 1, UPDATE = 2, ANIMATE = 4, LATE_UPDATE = 8, PAUSE = 16, FOCUS = 32, LISTED = 63,
        ARRANGE = 64, RESIZE = 128, SHADE = 256, DRAW = 512, SEEN = 1024,
        PRESS = 2048, CLICK = 4096, DRAG = 8192, SUBMIT = 16384, CANCEL = 32768, CONTACT = 65536
    };

    std::string name;                               ///< none for what data can't make
    int order = 0;
    unsigned hooks = 0;
    std::size_t index = 0;                          ///< counts the classes
    std::unique_ptr<Component> (*make)() = nullptr;
    std::unique_ptr<Asset> (*makeAsset)() = nullptr;
    std::shared_ptr<Part> (*makePart)() = nullptr;
    /// For assets that are no JSON files; null from it: this one is.
    std::unique_ptr<Asset> (*load)(const std::string& path) = nullptr;
    std::vector<Field> fields;                      ///< with those of the bases, which come first
    std::vector<Operation> operations;
    std::vector<const std::type_info*> bases;       ///< whose members are still to be taken over, when the class is first asked for

    const Field* FindField(std::string_view name) const;
    static const Type& Of(const std::type_info& type);
    /// Null if there is none.
    static const Type* Find(const std::type_info& type);
    static const Type* Named(std::string_view name);
    /// Every class, by name.
    static std::vector<const Type*> All();
    /// A class's description, still empty; data know it by the name.
    static Type& Register(const std::type_info& type, const char* name = "", int order = 0);
    void Add(std::span<const Field> more);
    void Add(std::span<const Operation> more);
    void AddBase(const std::type_info& base);
};

/// The name of any class, registered or not: bare, or with some of the scopes around it, as far as there are any.
std::string ClassName(const std::type_info& type, int scopes = 0);
/// Whether a text names the class: bare, or as other programs write it, "Game.Data.Session, Game".
bool IsNameOf(const std::type_info& type, std::string_view text);

template <class... Args> bool Component::Call(void (Component::*hook)(Args...), std::type_identity_t<Args>... args) {
    try {
        (this->*hook)(std::forward<Args>(args)...);
        return true;
    } catch (...) {
        World::Report(std::current_exception(), this);
        return false;
    }
}

template <class... Args> void SceneObject::Tell(unsigned which, void (Component::*hook)(Args...), std::type_identity_t<Args>... args) const {
    if (!(_hooks & which)) return;
    for (std::size_t i = 0; i < _components.size(); ++i)        // a hook may add components
        if (Component& one = *_components[i]; one._type->hooks & which && !one._doomed && (which == Type::ARRANGE ? one._enabled : one._live))
            one.Call(hook, std::forward<Args>(args)...);        // what is asleep or being made can be measured
}

template <class... Args> void SceneObject::TellSleepers(unsigned which, void (Component::*hook)(Args...), std::type_identity_t<Args>... args) const {
    for (std::size_t i = 0; i < _components.size(); ++i)
        if (Component& one = *_components[i]; one._type->hooks & which && one._created) one.Call(hook, std::forward<Args>(args)...);
}
