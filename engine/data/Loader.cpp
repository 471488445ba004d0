/*
 * Reads JSON files and builds scene objects, components, assets and parts from them. Value wraps a
 * piece of JSON together with the value above it and the object from which paths are looked up;
 * faults find their place by following these links upward. Loader first makes the whole tree and
 * then fills the fields, so a reference may point to anything in the same file. The World
 * functions keep finished templates and assets by name and call Loader for what is not there yet.
 * Values only point to their JSON and parent, so both must outlive them.
 */
#include "Ahead.h"
#include "Check.h"
#include "Describe.h"
#include "Parsed.h"

static constexpr int MOST_OF_A_TYPE = 100;                      // components of one class on one object

static const bool IS_REGISTERED = Register<SceneObject>("SceneObject");
BASE(Component);

// Value

static const Json& Of(const void* json) { return *static_cast<const Json*>(json); }

/// An object of the scene, or another record that has a name.
static const std::string* NameOf(const Json& json) {
    // Gives null for anything but a map with a text under "name"; get_ptr answers null for other
    // kinds.
    if (!json.is_object()) return nullptr;
    const auto name = json.find("name");
    return name == json.end() ? nullptr : name->get_ptr<const std::string*>();
}

// Without an object of its own a value takes over its parent's, at the moment it is made. Setting
// _from later does not reach values made before.
Value::Value(const void* json, const Value* parent, std::string key, SceneObject* from)
    : _json(json), _parent(parent), _key(std::move(key)), _from(from ? from : parent ? parent->_from : nullptr) {}

std::string Value::Place() const {
    if (!_parent) return _key;
    const Value* above = _parent;
    std::string key = _key;
    // An element of a list is called by its name if it has one, else by its index. The second
    // element named "Red" becomes "Red#2", and the step "children" is left out. The parent that
    // Later::For makes has no JSON, so that is checked first.
    if (const std::string* name = above->_json && Of(above->_json).is_array() ? NameOf(Of(_json)) : nullptr) {
        key = *name;
        int nth = 1;
        // Counts earlier elements of that name by walking the array up to this very element, so
        // _json has to point into the parent's array and not at a copy.
        for (const Json* other = &Of(above->_json).front(); other != _json; ++other)
            if (const std::string* same = NameOf(*other); same && *same == *name) ++nth;
        if (nth > 1) key += "#" + std::to_string(nth);
        if (above->_key == "children" && above->_parent) above = above->_parent;
    }
    const std::string place = above->Place();
    return place + (place.find(IN_FILE) == place.npos ? IN_FILE : "/") + key;
}
// Throws in every case; the accessors below rely on it and read the JSON without a further check.
void Value::Fail(std::string_view problem) const { throw DataError(Place() + ": " + std::string(problem)); }

bool Value::IsNull() const { return Of(_json).is_null(); }
bool Value::IsNumber() const { return Of(_json).is_number(); }
bool Value::IsText() const { return Of(_json).is_string(); }
bool Value::IsList() const { return Of(_json).is_array(); }
bool Value::IsMap() const { return Of(_json).is_object(); }
bool Value::Flag() const { return Of(_json).is_boolean() ? Of(_json).get<bool>() : (Fail("true or false expected"), false); }
double Value::Number() const { return Of(_json).is_number() ? Of(_json).get<double>() : (Fail("a number expected"), 0); }
// A number written with a fraction, even 3.0, is no whole number here. Unsigned numbers above the
// signed limit are refused, since the conversion would turn them negative.
std::int64_t Value::Whole() const {
    const Json& json = Of(_json);
    if (!json.is_number_integer()) Fail("a whole number expected");
    if (json.is_number_unsigned() && json.get<std::uint64_t>() > std::uint64_t(INT64_MAX)) Fail("the number is too large");
    return json.get<std::int64_t>();
}
const std::string& Value::Text() const {
    if (!Of(_json).is_string()) Fail("a text expected");
    return Of(_json).get_ref<const std::string&>();
}
std::size_t Value::Size() const { return Of(_json).is_array() ? Of(_json).size() : (Fail("a list expected"), 0); }
// The index has to be below Size(); it is not checked. The result points back to this value as its
// parent.
Value Value::operator[](std::size_t index) const { return {&Of(_json)[index], this, std::to_string(index), nullptr}; }
// Nothing comes back for a missing key or for something that isn't a map. A key that holds null is
// there, and its value is returned.
std::optional<Value> Value::Get(const std::string& key) const& {
    if (!Of(_json).is_object()) return std::nullopt;
    const auto found = Of(_json).find(key);
    return found == Of(_json).end() ? std::nullopt : std::optional(Value(&*found, this, key, nullptr));
}
// The value handed to 'visit' is a temporary, so nobody may keep its address beyond the call.
void Value::Each(const std::function<void(const std::string&, const Value&)>& visit) const {
    if (!Of(_json).is_object()) Fail("named values expected");
    for (const auto& [key, value] : Of(_json).items()) visit(key, {&value, this, key, nullptr});
}
// Bytes that are not valid UTF-8 are replaced instead of ending the call with an exception.
std::string Value::Written() const { return Of(_json).dump(-1, ' ', false, Json::error_handler_t::replace); }

// A map is a template written in place, "@Door" names a template, and any other text is a path
// seen from the holder. A fault in a template is raised again here, so the message begins with the
// place that refers to it.
SceneObject& Value::Object() const {
    if (IsMap()) return World::Get().Template(*this);
    const std::string& path = Text();
    if (path.starts_with('@')) try {
        return World::Get().Template(path.substr(1));
    } catch (const DataError& error) {
        Fail(error.what());
    }
    if (auto object = Holder().Find(path)) return *object;
    Fail("no object '" + path + "' seen from '" + _from->name + "'");
}

SceneObject& Value::Holder() const {
    if (!_from) Fail("a shared file can't name an object of a scene");
    return *_from;
}

/// While a scene is read: it comes with all that is whole, and a fault is only told.
static bool IS_SPARING = false;

/// A fault ends the reading, unless somebody wants to know them all or have the rest.
template <class Read> static void Note(const Read& read) {
    // LoadScene turns sparing on; otherwise Faults decides whether the fault is gathered or thrown
    // on.
    if (!IS_SPARING) return Faults::Note(read);
    try {
        read();
    } catch (const std::exception& fault) {
        Log::Error(fault.what());
    }
}

Asset& Value::Shared(const std::type_info& type) const {
    World& world = World::Get();
    if (IsMap()) return world.Load(type, *this);
    try {
        return world.Load(type, Text());
    } catch (const DataError& error) {
        const Type* wanted = Type::Find(type);
        // A blank needs a class that can be made without a file. If the class has a loader as
        // well, it also needs described fields.
        const bool canBeBlank = wanted && wanted->makeAsset && (!wanted->load || !wanted->fields.empty());
        if (!IS_SPARING || !canBeBlank) Fail(error.what());
        Log::Error(error.what());
        // The blank is kept under the key that the failed load used, so later requests for the
        // name get it at once and the fault is logged only this time.
        return world.Load({wanted->load ? type : typeid(Asset), Text()}, wanted->makeAsset);        // a clip at rest, a silent sound
    }
}

/// A described operation with what it is called with: constants from the file, or the event's arguments, some of them converted.
struct OperationCall final : DataCall {
    const Type::Operation* operation = nullptr;
    std::vector<std::shared_ptr<void>> constants;
    std::vector<ArgumentType> converted;                        // one an argument; without 'thing' it is handed on as it is
    // Answers null if no constant has a copy function, which lets AdoptEvent share this call.
    // Otherwise the first such constant brings about a copy, and only those constants are replaced
    // in it; the others stay shared.
    std::shared_ptr<const DataCall> CopyFor(const Twins& twins) const override {
        std::shared_ptr<OperationCall> copy;
        for (std::size_t i = 0; i < constants.size(); ++i)
            if (const auto copyOne = operation->parameters[i].copy) {
                if (!copy) copy = std::make_shared<OperationCall>(*this);
                copy->constants[i] = copyOne(constants[i].get(), twins);
            }
        return copy;
    }
    // Constants win: with them the event's arguments are not touched and may be null. Both arrays
    // have room for two, so an operation must not have more parameters.
    void Run(Tracked& target, const void* const* arguments) const override {
        const void* given[2] = {};
        // Keeps converted arguments alive until the operation returns, as 'given' only points to
        // them.
        std::shared_ptr<void> made[2];
        for (std::size_t i = 0; i < operation->parameters.size(); ++i) {
            if (!constants.empty()) given[i] = constants[i].get();
            else if (!converted[i].thing) given[i] = arguments[i];
            else given[i] = (made[i] = operation->parameters[i].convert(converted[i].thing(arguments[i]))).get();
        }
        operation->Call(target, given);
    }
};

// Loader

/// Builds the tree of one file: first every object and component, then every field, so references find their targets.
class Loader {
public:
    static std::unique_ptr<SceneObject> Load(const std::string& place) {
        std::unique_ptr<SceneObject> root;
        ReadAt(place, [&](const Value& value) { root = Load(value); });
        return root;
    }

    // Make collects the nodes with parents before their children, and the fields are filled in
    // that order. A node whose object could not be made has no _from and is passed over.
    static std::unique_ptr<SceneObject> Load(const Value& value) {
        Loader loader;
        auto root = loader.Make(value);
        for (const Value& node : loader._nodes)
            if (node._from) node.Each([&](const std::string& key, const Value& part) { Note([&] { Fill(*node._from, key, part); }); });
        return root;
    }

    /// An asset that begins as its template, if it names one. Its class is the template's, or the field's, unless it says "type".
    static std::unique_ptr<Asset> LoadAsset(const std::type_info& wanted, const Value& value) {
        // Made without a parent but with the full place as its key: faults are still named
        // properly, while a path to a scene object fails for want of a holder.
        const Value alone(value._json, nullptr, value.Place(), nullptr);        // it belongs to no scene, wherever it stands
        const auto base = alone.Get("template"), said = alone.Get("type");
        const Asset* original = base ? &base->Shared(wanted) : nullptr;
        const Type* type = said ? Type::Named(said->Text()) : Type::Find(original ? typeid(*original) : wanted);
        if (said && !type) said->Fail("no such class");
        if (!type || !type->makeAsset) alone.Fail("'type' names no asset");
        // Here 'said' is always set, because without it the class was taken from the template
        // itself and could not differ.
        if (original && type != Type::Find(typeid(*original))) said->Fail("its template is of another class");
        auto made = type->makeAsset();
        // The template's described fields come first, so that the keys of the file then replace
        // single ones.
        for (const auto& field : type->fields)
            if (original) field.Copy(*made, *original, {});
        alone.Each([&](const std::string& key, const Value& part) {
            const bool isField = key != "type" && key != "template" && (key != "name" || type->FindField(key));     // a name is for its place
            if (isField) Note([&] { Fill(*made, *type, key, part); });
        });
        return made;
    }

    /// A file's name with its ending, "data/Levels.json"; behind it may follow a place in the file.
    static std::string FullName(const std::string& name, const std::string& folder = "") {
        // "Door" with the folder "templates/" becomes "templates/Door.json", and "data/Levels:
        // easy" becomes "data/Levels.json: easy". A name that already ends in ".json" is returned
        // as it is, without the folder.
        const auto end = std::min(name.find(IN_FILE), name.size());
        return name.substr(0, end).ends_with(".json") ? name : folder + name.substr(0, end) + ".json" + name.substr(end);
    }

    /// Reads a file, or what stands at a place in it, named as errors name it: "data/Levels.json: easy/Red".
    static void ReadAt(const std::string& place, const std::function<void(const Value&)>& read) {
        static std::map<std::string, Json> open;            // files of which parts are read, until the first that asked has all
        static int depth = 0;
        ++depth;
        // The deleter runs even for a null pointer and also when an exception passes, so the count
        // goes down on each way out. Nested calls reuse the parsed files, which the outermost call
        // drops.
        const std::shared_ptr<void> done(nullptr, [](void*) { if (!--depth) open.clear(); });
        const auto end = std::min(place.find(IN_FILE), place.size());
        const std::string name = place.substr(0, end);
        const auto seek = [&](const Value& file) {
            if (!Seek(file, place, read)) throw DataError(place + ": nothing stands there");
        };
        if (end == place.size()) return ReadFile(name, seek);
        // Readers may come back to ReadAt for other files; a std::map leaves the entry in use
        // where it is when others are added.
        auto found = open.find(name);
        if (found == open.end()) found = open.emplace(name, Parsed(name)).first;
        Read(found->second, name, seek);
    }

    static Json Parsed(const std::string& file) {
        // A file that Ahead hands over is moved out and used as it is; any other is read and
        // parsed now.
        if (auto json = The<Ahead>().Take(file)) return *std::move(json);
        return ParseJson(Text(file), file, true);
    }

    static void Read(const Json& json, const std::string& place, const std::function<void(const Value&)>& read) { read({&json, nullptr, place, nullptr}); }
    static void Read(const std::string& text, const std::string& place, bool isOurs, const std::function<void(const Value&)>& read) {
        Read(ParseJson(text, place, isOurs), place, read);
    }

    static std::string Text(const std::string& file) {
        if (auto text = World::Get().resources.Read(file)) return *std::move(text);
        throw DataError(file + ": no such file");
    }

    // Gives a standing object one more component, whose class is the value's key. Its fields are
    // filled while _enabled is off, and Settle follows when all of them are read. Paths in the
    // fields are looked up from this object.
    static Component& Add(SceneObject& object, const Value& value) {
        const Type* type = Type::Named(value._key);
        if (!type || !type->make) NoComponent(value);
        Component& component = object.Attach(*type);
        component._enabled = false;
        const Value here(value._json, value._parent, value._key, &object);
        here.Each([&](const std::string& field, const Value& part) { Fill(component, *type, field, part); });
        component.Settle();
        return component;
    }

    static void Fill(Tracked& owner, const Type& type, const std::string& key, const Value& value) {
        const Type::Field* field = type.FindField(key);
        if (!field) value.Fail("'" + type.name + "' has no such field" + Likely(key, type.fields, &Type::Field::name));
        field->Read(owner, value);
        // The game goes on without a drawing, and says so when it would be seen; whoever asks for all faults hears of it here.
        if (Faults::AreNoted() && key == "art" && value.IsText() && !value.Text().empty() && !World::Get().resources.Has("art/" + value.Text() + ".svg"))
            value.Fail("no drawing '" + value.Text() + "'");
    }

    /// The thing that has the field, and what is left of the key: the field's name and parts.
    static std::pair<Tracked*, const Type*> Owner(SceneObject& object, std::string_view& key) {
        if (!IsComponent(key)) return {&object, &Type::Of(typeid(SceneObject))};
        Component* component = FindComponent(object, key.substr(0, key.find('.')));
        // Cuts the component and its dot away: "Text.size" leaves "size", and "Text" alone leaves
        // an empty key.
        key.remove_prefix(std::min(key.size(), std::min(key.find('.'), key.size()) + 1));
        return {component, component ? component->_type : nullptr};
    }

    static std::vector<std::string_view> OperationNames(const SceneObject& object) {
        std::vector<std::string_view> names;
        const auto add = [&](const Type& type) { for (const auto& operation : type.operations) names.push_back(operation.name); };
        add(Type::Of(typeid(SceneObject)));
        for (const auto& component : object._components) add(*component->_type);
        return names;
    }

    /// All of that name that data may call here, with their owners; "Sound#2.Play" is one component's.
    static std::vector<std::pair<Tracked*, const Type::Operation*>> Operations(SceneObject& object, std::string_view name) {
        std::vector<std::pair<Tracked*, const Type::Operation*>> all;
        const auto dot = name.find('.');
        // If the named component is missing this is null, which equals no component in the loop
        // below, so the result is empty. Without a dot, dot + 1 wraps around to 0 and the whole
        // name is compared.
        const Component* only = dot == name.npos ? nullptr : FindComponent(object, name.substr(0, dot));
        const auto search = [&](Tracked& thing, const Type& type) {
            for (const auto& operation : type.operations)
                if (operation.name == name.substr(dot + 1)) all.emplace_back(&thing, &operation);
        };
        if (dot == name.npos) search(object, Type::Of(typeid(SceneObject)));
        for (const auto& component : object._components)
            if (dot == name.npos || component.get() == only) search(*component, *component->_type);
        return all;
    }

private:
    [[noreturn]] static void NoComponent(const Value& value) {
        auto types = Type::All();
        std::erase_if(types, [](const Type* type) { return !type->make; });
        value.Fail("no such component" + Likely(value._key, types, &Type::name));
    }

    static bool Seek(const Value& value, const std::string& place, const std::function<void(const Value&)>& read) {
        const std::string here = value.Place();
        if (here == place) return read(value), true;
        // Branches whose place does not begin the wanted one are skipped. A "children" list is
        // entered regardless, because its own place has the step that the places of its elements
        // leave out.
        if (!place.starts_with(here) && value._key != "children") return false;
        bool isFound = false;
        if (value.IsMap()) value.Each([&](const std::string&, const Value& part) { isFound = isFound || Seek(part, place, read); });
        for (std::size_t i = 0, count = value.IsList() ? value.Size() : 0; i < count && !isFound; ++i) isFound = Seek(value[i], place, read);
        return isFound;
    }

    // The case of the first letter alone tells a component from a field, so fields of SceneObject
    // have to begin with a small letter to be reached.
    static bool IsComponent(std::string_view key) { return !key.empty() && key[0] >= 'A' && key[0] <= 'Z'; }

    std::unique_ptr<SceneObject> Make(Value value) {
        Value& node = _nodes.emplace_back(std::move(value));
        node._from = nullptr;                                    // until it stands
        std::unique_ptr<SceneObject> object;
        if (const auto base = node.Get("template"); !base) object = std::make_unique<SceneObject>();
        else try {
            // The object is a copy, so what this node changes does not reach the kept template.
            object = World::Copy(World::Get().Template(base->Text()));
        } catch (const DataError& error) {
            if (!IS_SPARING) node.Fail(error.what());
            Log::Error(error.what());
            object = std::make_unique<SceneObject>();            // others may name it
        }
        // Values made from the node take over _from when they are made, so it has to be set before
        // the keys and children are visited. The second pass in Load also finds the object through
        // it.
        node._from = object.get();
        node.Each([&](const std::string& key, const Value& part) { Note([&] {
            if (key == "name") object->name = part.Text();       // paths need it before the fields are read
            if (!IsComponent(key)) return;
            const auto hash = key.find('#');
            const Type* type = Type::Named(std::string_view(key).substr(0, hash));
            if (!type || !type->make) NoComponent(part);
            // Components are attached until the wanted one exists: "Collider#3" on an object with
            // one makes two more. The limit keeps a mistyped number from making them without end.
            if (hash != key.npos && std::atoi(key.c_str() + hash + 1) > MOST_OF_A_TYPE) part.Fail("too many components of one type");
            while (!FindComponent(*object, key)) object->Attach(*type);
        }); });
        if (const auto children = node.Get("children")) Note([&] {
            // The list is stored because the children's values point to it as their parent until
            // the fields are filled. Each child is noted singly, so where faults are collected or
            // logged, a broken one does not cost its siblings.
            const Value& list = _lists.emplace_back(*children);
            for (std::size_t i = 0; i < list.Size(); ++i) Note([&] { object->Attach(Make(list[i])); });
        });
        return object;
    }

    /// "Collider" is the first component of that type, "Collider#2" the second.
    static Component* FindComponent(const SceneObject& object, std::string_view key) {
        const auto hash = key.find('#');
        // "#0" or a text that is no number counts as the first.
        int nth = hash == key.npos ? 1 : std::max(1, std::atoi(std::string(key.substr(hash + 1)).c_str()));
        // The count goes down only for components of the right class, since the name is compared
        // first.
        for (const auto& component : object._components)
            if (component->_type->name == key.substr(0, hash) && --nth == 0) return component.get();
        return nullptr;
    }

    /// One key of a node, once all objects of the file are there.
    static void Fill(SceneObject& object, const std::string& key, const Value& value) {
        if (key == "template" || key == "children" || (IsComponent(key) && !FindComponent(object, key))) return;    // Make told it
        if (key != "set") return FillPart(object, key, value);
        // Each path is noted on its own, so one that leads nowhere does not stop the others where
        // faults are collected or logged.
        value.Each([&](const std::string& path, const Value& part) { Note([&] { Override(object, path, part); }); });
    }

    /// A field of the object, a component, or a component's field.
    static void FillPart(SceneObject& object, const std::string& key, const Value& value) {
        // The same JSON, but seen from the object that receives it. With "set" that may be an
        // object further down, and paths in the value start there.
        const Value here(value._json, value._parent, value._key, &object);
        if (!IsComponent(key)) return Fill(object, Type::Of(typeid(SceneObject)), key, here);
        // "Text.size" fills one field of the component, while "Text" takes a map of several.
        const auto dot = key.find('.');
        Component* component = FindComponent(object, std::string_view(key).substr(0, dot));
        if (!component) value.Fail("'" + object.name + "' has no such component");
        if (dot != key.npos) Fill(*component, *component->_type, key.substr(dot + 1), here);
        else here.Each([&](const std::string& field, const Value& part) { Note([&] { Fill(*component, *component->_type, field, part); }); });
    }

    /// "Panel/Label/Text.size": the path of an object below, then a key its own node could have. With "*" in the path, for all that have it.
    static void Override(SceneObject& object, const std::string& path, const Value& value) {
        // "Panel/Label/Text.size" splits at its last slash into the way "Panel/Label" and the key
        // "Text.size". Without a slash the way is empty and the key applies to the object itself.
        const auto slash = path.rfind('/');
        const std::string key = path.substr(slash + 1);
        const auto way = std::string_view(path).substr(0, slash == path.npos ? 0 : slash);
        std::vector<SceneObject*> found;
        Collect(object, way, found);
        // Behind a "*" objects without the component are passed over. On a plain path its absence
        // is a fault, which FillPart raises.
        if (way.find('*') != way.npos && IsComponent(key))
            std::erase_if(found, [&](const SceneObject* one) { return !FindComponent(*one, std::string_view(key).substr(0, key.find('.'))); });
        if (found.empty()) value.Fail("no such object in '" + object.name + "'");
        for (SceneObject* one : found) FillPart(*one, key, value);
    }

    /// What a path leads to; "*" are all children.
    static void Collect(SceneObject& from, std::string_view way, std::vector<SceneObject*>& found) {
        const auto star = way.starts_with('*') ? 0 : way.find("/*");
        const auto above = way.empty() || star == 0 ? Ref(from) : from.Find(way.substr(0, star));
        if (!above) return;
        if (star == way.npos) return found.push_back(above.Get());
        way.remove_prefix(std::min(way.size(), star == 0 ? 2 : star + 3));
        for (const auto& child : above->_children) Collect(*child, way, found);
    }

    // Values hold the addresses of their parents, and a deque does not move its elements when it
    // grows at the end. Both have to last until Load has filled the fields.
    std::deque<Value> _nodes, _lists;
};

void ReadFile(const std::string& file, const std::function<void(const Value&)>& read) {
    Loader::Read(Loader::Parsed(file), file, read);
}
void ReadText(const std::string& text, const std::string& place, const std::function<void(const Value&)>& read) { Loader::Read(text, place, false, read); }
void ReadRemains(const std::string& text, const std::string& place, const std::function<void(const Value&)>& read) { Loader::Read(ParseRemains(text, place), place, read); }

std::pair<Ref<Tracked>, std::shared_ptr<const DataCall>> Value::Call(std::span<const ArgumentType> arguments) const {
    Each([](const std::string& key, const Value& value) {
        if (key != "target" && key != "call" && key != "with") value.Fail("a call has 'target', 'call' and 'with'");
    });
    const auto target = Get("target"), name = Get("call"), with = Get("with");
    if (!name) Fail("'call' is missing");
    if (!target && !_from) Fail("'target' is missing");
    // Without a target the call goes to the object on which the value stands.
    SceneObject& object = target ? target->Object() : *_from;
    const auto found = Loader::Operations(object, name->Text());
    if (found.empty()) name->Fail("'" + object.name + "' has no operation '" + name->Text() + "'" + Likely(name->Text(), Loader::OperationNames(object)));
    // A bare name has to fit exactly one operation among the object and its components;
    // "Sound.Play" picks one.
    if (found.size() > 1) name->Fail("several components of '" + object.name + "' have it: write Component.Operation");
    const auto [thing, operation] = found[0];
    auto call = std::make_shared<OperationCall>();
    call->operation = operation;

    const auto& parameters = operation->parameters;
    if (with) {
        if (parameters.empty()) with->Fail("the operation takes no argument");
        // A single parameter takes the whole of "with", even if that is a list; two parameters
        // take one element each.
        if (parameters.size() == 1) call->constants.push_back(parameters[0].constant(*with));
        else {
            if (!with->IsList() || with->Size() != parameters.size()) with->Fail("the operation takes a list of two arguments");
            for (std::size_t i = 0; i < parameters.size(); ++i) call->constants.push_back(parameters[i].constant((*with)[i]));
        }
        return {*thing, call};
    }
    // Arguments are matched by position, and surplus ones of the event are ignored. An equal type
    // is handed on, which an empty ArgumentType marks; any other must be a thing that the
    // parameter can convert.
    for (std::size_t i = 0; i < parameters.size(); ++i) {
        const bool isSame = i < arguments.size() && *arguments[i].type == *parameters[i].type;
        if (!isSame && (i >= arguments.size() || !arguments[i].thing || !parameters[i].convert)) Fail("the event's argument does not fit the operation");
        call->converted.push_back(isSame ? ArgumentType{} : arguments[i]);
    }
    return {*thing, call};
}

// Calls every operation of that name on the object and its components, unlike a call in data,
// which must be unambiguous. One without parameters is called too and ignores the text.
void CallByName(SceneObject& object, const std::string& name, const std::string& text) {
    const auto found = Loader::Operations(object, name);
    if (found.empty()) throw std::runtime_error("'" + object.name + "' has no operation '" + name + "'");
    for (const auto& [thing, operation] : found) {
        const void* const given[] = {&text};
        const auto& parameters = operation->parameters;
        if (parameters.size() > 1 || (parameters.size() == 1 && *parameters[0].type != typeid(text)))
            throw std::runtime_error("operation '" + name + "' of '" + object.name + "' takes no text");
        operation->Call(*thing, given);
    }
}

Component& Value::Make(SceneObject& object) const { return Loader::Add(object, *this); }

// The counterpart of WritePart: "type" chooses the class, and every other key must be one of its
// fields. Fields that are not mentioned stay as the new part has them.
std::shared_ptr<Part> Value::MakePart() const {
    const auto name = Get("type");
    if (!name) Fail("'type' is missing");
    const Type* type = Type::Named(name->Text());
    if (!type || !type->makePart) name->Fail("no such class");
    auto part = type->makePart();
    Each([&](const std::string& key, const Value& value) { if (key != "type") Loader::Fill(*part, *type, key, value); });
    return part;
}

// What the world keeps of files

void World::LoadProject() {
    ReadFile("project.json", [this](const Value& value) {
        Read(value, project);
        // Sets of layers are 32 bits wide, and LayerNumber's result is used as a shift.
        if (project.layers.size() > 32) value.Fail("there are 32 layers at most");
    });
    Palette();                                                  // a game without it would be white on white: better it says why it ends
}

SceneObject& World::Template(const std::string& name) {
    const std::string place = Loader::FullName(name, "templates/");
    return Template(place, [&] { return Loader::Load(place); });
}

SceneObject& World::Template(const Value& here) { return Template(here.Place(), [&] { return Loader::Load(here); }); }

SceneObject& World::Template(const std::string& place, const std::function<std::unique_ptr<SceneObject>()>& load) {
    // The empty entry stands while the template is being loaded. If the loading asks for the same
    // place again it finds the entry without an object, which is how a template that contains
    // itself is noticed.
    const auto [at, isNew] = _templates.try_emplace(place);
    if (isNew) try {
        at->second = load();
    } catch (...) {
        // Without this the empty entry would remain after a failure, and the next request would be
        // told that the template contains itself.
        _templates.erase(place);
        throw;
    }
    if (!at->second) throw DataError(place + " contains itself");
    return *at->second;
}

std::vector<std::string> World::Templates() const {
    std::vector<std::string> names;
    for (const auto& [name, object] : _templates) names.push_back(name);
    return names;
}

std::unique_ptr<SceneObject> World::LoadScene(const std::string& scene) {
    const bool wasSparing = std::exchange(IS_SPARING, true);
    // Puts the former mode back on every way out, exceptions too, so a scene loaded within another
    // leaves the outer one sparing.
    const std::shared_ptr<void> done(nullptr, [wasSparing](void*) { IS_SPARING = wasSparing; });
    return Loader::Load(scene.ends_with(".json") ? scene : "scenes/" + scene + ".json");
}

void World::ThrowWrongType(const std::string& asset) { throw DataError("asset '" + asset + "' is of another type"); }

// Only a DataError becomes a warning; other exceptions pass on to the caller.
void World::Try(const std::function<void()>& load) {
    try {
        load();
    } catch (const DataError& problem) {
        Log::Warning(problem.what());
    }
}

Asset& World::Load(const std::type_info& wanted, const std::string& name) {
    const Type* type = Type::Find(wanted);
    const bool isFile = type && type->load;
    // Classes with a loader of their own are kept under their type, the rest under Asset, so one
    // name can stand for different loaded things. If the loader returns nothing, the name is read
    // as a JSON file.
    return Load({isFile ? wanted : typeid(Asset), name}, [&] {
        std::unique_ptr<Asset> made;
        if (isFile) made = type->load(name);
        if (!made) Loader::ReadAt(Loader::FullName(name), [&](const Value& value) { made = Loader::LoadAsset(wanted, value); });
        return made;
    });
}

Asset& World::Load(const std::type_info& wanted, const Value& here) {
    std::string name = here.Place();
    // Turns "data/Levels.json: easy" into "data/Levels: easy", the same key that a reference by
    // this name uses, so both share one asset.
    if (const auto ending = name.find(std::string(".json") + IN_FILE); ending != name.npos) name.erase(ending, 5);
    return Load({typeid(Asset), name}, [&] { return Loader::LoadAsset(wanted, here); });
}

Asset& World::Load(const AssetKey& key, const std::function<std::unique_ptr<Asset>()>& load) {
    auto& kept = _assets[key];
    // A failed load leaves an empty entry, so the next request tries again.
    if (!kept) {
        // Only unfinished assets stand in this list; meeting the key there means that its own
        // loading has asked for it.
        if (std::find(_loading.begin(), _loading.end(), key) != _loading.end()) throw DataError("asset '" + key.second + "' refers to itself");
        _loading.push_back(key);
        const std::shared_ptr<void> done(nullptr, [this](void*) { _loading.pop_back(); });
        auto made = load();
        made->_path = key.second;
        kept = std::move(made);
    }
    return *kept;
}

/// Only a posted call is sure that nobody is using it.
void World::Unload(Asset& asset) {
    Post([this, asset = Ref(asset)] {
        // The entry is sought by the asset's address, as one asset's key isn't handed over. If the
        // asset is gone by then, nothing happens.
        if (asset) std::erase_if(_assets, [&](const auto& one) { return one.second.get() == asset.Get(); });
    });
}

// Fields by name

static std::pair<Tracked*, const Type::Field*> Locate(SceneObject& from, std::string_view path, std::string_view& rest) {
    const auto slash = path.rfind('/');
    const auto object = slash == path.npos ? Ref(from) : from.Find(path.substr(0, slash));
    if (!object) return {};
    std::string_view key = path.substr(slash + 1);
    const auto [owner, type] = Loader::Owner(*object, key);
    if (!owner) return {};
    const auto dot = std::min(key.find('.'), key.size());
    rest = key.substr(std::min(dot + 1, key.size()));
    return {owner, type->FindField(key.substr(0, dot))};
}

FoundField FindField(SceneObject& from, std::string_view path) {
    std::string_view rest;
    const auto [owner, field] = Locate(from, path, rest);
    if (field && field->name == "rotation" && rest.empty()) rest = "z";         // one number is the angle in the picture
    return field ? FoundField{owner, field->SlotOf(*owner, rest)} : FoundField{};
}

std::optional<std::string> FieldText(SceneObject& from, std::string_view path) {
    std::string_view rest;
    const auto [owner, field] = Locate(from, path, rest);
    if (!field) return std::nullopt;
    Writer writer;
    // A whole field is written in its data form; a part of it goes through its slot, and one
    // without a slot gives nothing.
    if (rest.empty()) field->Write(*owner, writer);
    else if (!std::visit([&](auto value) {
        if constexpr (std::is_same_v<decltype(value), std::monostate>) return false;
        else { Write(writer, *value); return true; }
    }, field->SlotOf(*owner, rest))) return std::nullopt;
    return writer.Written();
}

void Read(const Value& value, TemplateName& name) {
    name = value.IsMap() ? value.Place() : value.Text();
    if (name.starts_with('@')) name.erase(0, 1);            // needed elsewhere, and allowed here
    // Loading the template now lets its faults be gathered with the others. Otherwise only its
    // name is kept here.
    if (Faults::AreNoted()) World::Get().Template(name);
}

// Parts of assets that wait for their object

void Read(const Value& value, Later& later) {
    // Copies the JSON, since the file's own may be gone when an object asks for it. Place and key
    // are kept as text so that faults can still be located.
    later._json = std::make_shared<Json>(Of(value._json));
    later._place = value._parent ? value._parent->Place() : "";
    later._key = value._key;
}

void Later::For(SceneObject& from, const std::function<void(const Value&)>& read) const {
    if (!_json) return;                                         // something before it could not be read, which the log has told
    // Stands in for the former parent: it has no JSON, only the place and the object from which
    // paths are looked up. It lives as long as the call of 'read'.
    const Value parent(nullptr, nullptr, _place, &from);
    read({_json.get(), &parent, _key, nullptr});
}

void Later::Call(SceneObject& from) const {
    For(from, [](const Value& value) {
        const auto [target, call] = value.Call();
        // No event is behind this call, so an operation with parameters needs "with". Run then
        // takes the constants and does not look at the null arguments.
        call->Run(*target, nullptr);
    });
}
