#pragma once
#include "Asset.h"
#include "engine/core/Type.h"
#include <optional>
#include <span>

/// A broken data file; says which file, where in it, and what is wrong.
struct DataError : std::runtime_error { using runtime_error::runtime_error; };

/// "head/mouth/Look.art", "position.x": a field as seen from an object, written like the keys of "set".
struct FoundField { Ref<Tracked> owner; Slot slot; };
FoundField FindField(SceneObject& from, std::string_view path);
/// What such a field holds, as data files would write it; nothing if there is no such field.
std::optional<std::string> FieldText(SceneObject& from, std::string_view path);
/// Calls an operation that data may call, of the object or one of its components: "SetActive", "Actor.Talk". It gets the text if it
/// takes one. Throws if there is none.
void CallByName(SceneObject& object, const std::string& operation, const std::string& text = {});

/// Behind the complaint about a name: the one of those that fit which is most like it, " (strength?)", or all if they are few.
std::string Likely(std::string_view wrong, const std::vector<std::string_view>& names);
template <class All, class Name> std::string Likely(std::string_view wrong, const All& all, Name nameOf) {
    std::vector<std::string_view> names;
    for (const auto& one : all) names.push_back(std::invoke(nameOf, one));
    return Likely(wrong, names);
}

class Later;

/// What an event hands to its handlers, as far as calls from data must know.
struct ArgumentType {
    const std::type_info* type;
    /// For references, which also fit operations that ask for a base or a derived class.
    Ref<Tracked> (*thing)(const void* argument);
};

/// A value in a data file. The JSON library stays behind it, in Loader.cpp.
class Value {
public:
    bool Flag() const;
    double Number() const;
    std::int64_t Whole() const;
    const std::string& Text() const;
    bool IsNull() const;
    bool IsNumber() const;
    bool IsText() const;
    bool IsList() const;
    bool IsMap() const;
    std::size_t Size() const;
    Value operator[](std::size_t index) const;
    /// A named part, if it is there. Like all parts it needs this value as long as it lives, to say where it stands.
    std::optional<Value> Get(const std::string& key) const&;
    std::optional<Value> Get(const std::string& key) const&& = delete;
    void Each(const std::function<void(const std::string& key, const Value& value)>& visit) const;
    /// The object a path leads to, seen from the object whose field is being read; "@ui/Button" is a template, and so is an object
    /// that stands here itself.
    SceneObject& Object() const;
    /// The object whose field is being read.
    SceneObject& Holder() const;
    /// The shared asset that the text names, or that stands here itself.
    Asset& Shared(const std::type_info& type) const;
    /// A call of a described operation by an event with these arguments.
    std::pair<Ref<Tracked>, std::shared_ptr<const DataCall>> Call(std::span<const ArgumentType> arguments = {}) const;
    /// Adds the component that a capitalised key stands for, with these fields, disabled.
    Component& Make(SceneObject& object) const;
    /// The record of a class that "type" names, with its fields.
    std::shared_ptr<Part> MakePart() const;
    /// The value as compact JSON text.
    std::string Written() const;
    [[noreturn]] void Fail(std::string_view problem) const;

private:
    friend class Loader;
    friend class Later;
    friend class World;
    friend void Read(const Value& value, Later& later);
    friend void Read(const Value& value, TemplateName& name);
    Value(const void* json, const Value* parent, std::string key, SceneObject* from);
    /// "scenes/Workbench.json: Things/Yoyo/Sprite/art"
    std::string Place() const;

    const void* _json;
    const Value* _parent;
    std::string _key;
    SceneObject* _from;
};

/// Part of a shared asset that can only be read once the object it is seen from is known: a call, a component.
class Later {
public:
    void For(SceneObject& from, const std::function<void(const Value& value)>& read) const;
    /// Runs a described operation: { "target": "Body", "call": "Sound.Play", "with": "soft" }.
    void Call(SceneObject& from) const;
    explicit operator bool() const { return _json != nullptr; }
    friend void Read(const Value& value, Later& later);

private:
    std::shared_ptr<const void> _json;
    std::string _place, _key;
};

/// Reads a data file that is no scene.
void ReadFile(const std::string& file, const std::function<void(const Value& value)>& read);
/// Takes apart a JSON text that came from elsewhere, where the last of equal keys counts; 'place' names it in errors.
void ReadText(const std::string& text, const std::string& place, const std::function<void(const Value& value)>& read);
