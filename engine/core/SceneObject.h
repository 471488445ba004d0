#pragma once
#include "Component.h"
#include <string>
#include <typeinfo>

/// A layer of the project, by number; in data by name.
struct Layer {
    int index = 0;
    bool operator==(const Layer&) const = default;
};
/// A set of layers; in data a list of names, or a number for its bits.
struct Layers {
    std::uint32_t bits = ~0u;
    bool Has(Layer layer) const { return bits >> layer.index & 1; }
    bool operator==(const Layers&) const = default;
};

/// Place relative to the parent. It is a rectangle: 'position' leads from a point of the parent's rectangle, the anchor, to the
/// pivot of this one. Things of the world have size 0, and so their children start at their position. x right, y up, z away
/// from the viewer.
struct Transform {
    Vec3 position{0};
    Angles rotation;
    Scale scale;
    Vec2 size{0, 0};                        ///< on top of what the anchor spans
    Vec2 pivot{0.5f, 0.5f};
    Box anchor{{0.5f, 0.5f}, {0.5f, 0.5f}}; ///< shares of the parent's rectangle; a point, or a span to stretch with it
    BOOST_DESCRIBE_CLASS(Transform, (), (position, rotation, scale, size, pivot, anchor), (), ())
};

enum class Keep { LocalPlace, WorldPlace };

/// A node of the scene: a name, a place, components and children.
class SceneObject final : public Tracked, public Transform {
public:
    std::string name, tag;
    Layer layer;

    /// For messages: the names from the top of the scene to here.
    std::string Path() const;

    /// Itself and everything above it, up to the world.
    bool IsActive() const;
    /// Switched on itself, whatever is above it.
    bool IsActiveItself() const { return _active; }
    void SetActive(bool active);
    /// Marked as destroyed, itself or from above: gone at the end of this frame.
    bool IsEnding() const;

    Ref<SceneObject> Parent() const { return _parent; }
    void SetParent(SceneObject& parent, Keep keep = Keep::LocalPlace);
    bool IsBelow(const SceneObject& other) const;
    /// The top of the scene that this object stands in; itself below the world's root.
    SceneObject& Top() const;
    /// A copy of the list: safe to loop over whatever the loop does.
    std::vector<Ref<SceneObject>> Children() const;
    /// The active children, without a copy.
    template <class Visit> void EachActive(const Visit& visit) const {
        for (std::size_t i = 0; i < _children.size(); ++i)
            if (_children[i]->_active && !_children[i]->_doomed) visit(*_children[i]);
    }
    /// The place among the parent's children, from 0; a negative one counts from the end.
    int Index() const;
    void SetIndex(int index);

    /// "Panel/Label", "../Door", "/Director" from the top of the scene, "Star#3" for the third of that name.
    Ref<SceneObject> Find(std::string_view path) const;
    /// The first component of a class or interface on this object.
    template <class T> Ref<T> Get() const;
    template <class T> std::vector<Ref<T>> GetAll() const;
    /// The first one here or below, depth first.
    template <class T> Ref<T> GetBelow(bool alsoInactive = false) const;
    template <class T> std::vector<Ref<T>> GetAllBelow(bool alsoInactive = false) const;
    /// The nearest one here or above.
    template <class T> Ref<T> GetAbove() const;
    template <class T> Ref<T> Add() { return static_cast<T&>(Add(typeid(T))); }
    Component& Add(const std::type_info& type);
    template <class T> Ref<T> GetOrAdd() { const auto found = Get<T>(); return found ? found : Add<T>(); }

    /// Copies this template or live object, prepares the copy, then runs its OnCreate and OnEnable before returning. Only
    /// described fields are copied. Without a parent it stands at the top of the scene.
    Ref<SceneObject> Instantiate(SceneObject* parent = nullptr, const std::function<void(SceneObject&)>& prepare = {}) const;
    /// Gone at the end of the frame; until then only searches miss it.
    void Destroy();

    /// The real size: what the anchor spans and 'size' together.
    Vec2 Extent() const;
    /// The rectangle as seen from its own pivot.
    Box Bounds() const { const Vec2 all = Extent(); return {-pivot * all, (1.0f - pivot) * all}; }
    Matrix ToParent() const;
    Matrix ToWorld() const { return _parent ? _parent->ToWorld() * ToParent() : Matrix(1); }
    /// Below something of scale 0 every point is at the middle.
    Matrix FromWorld() const;
    Vec3 WorldPosition() const { return Vec3(ToWorld()[3]); }
    void SetWorldPosition(const Vec3& place);
    Quat WorldRotation() const;
    void SetWorldRotation(const Quat& turn);
    Vec3 WorldScale() const;
    void SetWorldScale(const Vec3& scale);

    /// Tells the components if the rectangle's size has changed since it was last asked.
    void NoteSize();
    /// Whether an enabled component overrides one of these hooks (Type::Hook).
    bool Hears(unsigned hooks) const;
    /// Calls a hook of all enabled components that override it.
    template <class... Args> void Tell(unsigned which, void (Component::*hook)(Args...), std::type_identity_t<Args>... args) const;
    /// The same for those too that are off or ending, if they ever lived.
    template <class... Args> void TellSleepers(unsigned which, void (Component::*hook)(Args...), std::type_identity_t<Args>... args) const;

private:
    friend class Component;
    friend class Loader;
    friend class Value;
    friend class World;
    Component& Attach(const Type& type);
    SceneObject& Attach(std::unique_ptr<SceneObject> child);
    std::unique_ptr<SceneObject> Detach();
    void Collect(std::vector<Component*>& all) const;
    void Settle();
    /// Visits what can be found from here; a visit that returns true ends the search.
    template <class T, class Visit> bool Search(bool alsoInactive, const Visit& visit) const;

    SceneObject* _parent = nullptr;
    std::vector<std::unique_ptr<Component>> _components;
    std::vector<std::unique_ptr<SceneObject>> _children;
    unsigned _hooks = 0;                            // all that a component here overrides, or has overridden
    Vec2 _notedSize{-1, -1};
    bool _active = true, _doomed = false, _gone = false;

    BOOST_DESCRIBE_CLASS(SceneObject, (Transform), (name, tag, layer, SetActive, Destroy), (), (_active))
};

/// Where in a component of one class its part T lies: found once for each pair of classes, so that searches cost no dynamic_cast.
class Parts {
public:
    template <class T> static T* Of(Component& component) {
        static const std::size_t PART = Next();
        const std::ptrdiff_t* known = Known(PART, component);
        if (!known) {
            T* part = dynamic_cast<T*>(&component);
            known = Learn(PART, component, part ? reinterpret_cast<char*>(part) - reinterpret_cast<char*>(&component) : NONE);
        }
        return *known == NONE ? nullptr : reinterpret_cast<T*>(reinterpret_cast<char*>(&component) + *known);
    }

private:
    static constexpr std::ptrdiff_t NONE = PTRDIFF_MIN;
    static std::size_t Next();
    static const std::ptrdiff_t* Known(std::size_t part, const Component& component);
    static const std::ptrdiff_t* Learn(std::size_t part, const Component& component, std::ptrdiff_t offset);
};

template <class T> Ref<T> SceneObject::Get() const {
    for (const auto& component : _components)
        if (!component->_doomed)
            if (T* found = Parts::Of<T>(*component)) return {found, *component};
    return nullptr;
}

template <class T> std::vector<Ref<T>> SceneObject::GetAll() const {
    std::vector<Ref<T>> all;
    for (const auto& component : _components)
        if (!component->_doomed)
            if (T* found = Parts::Of<T>(*component)) all.push_back({found, *component});
    return all;
}

template <class T, class Visit> bool SceneObject::Search(bool alsoInactive, const Visit& visit) const {
    if (_doomed || (!_active && !alsoInactive)) return false;
    for (const auto& component : _components)
        if (!component->_doomed)
            if (T* found = Parts::Of<T>(*component); found && visit(Ref<T>(found, *component))) return true;
    for (const auto& child : _children)
        if (child->Search<T>(alsoInactive, visit)) return true;
    return false;
}

template <class T> Ref<T> SceneObject::GetBelow(bool alsoInactive) const {
    Ref<T> result;
    Search<T>(alsoInactive, [&](const Ref<T>& found) { result = found; return true; });
    return result;
}

template <class T> std::vector<Ref<T>> SceneObject::GetAllBelow(bool alsoInactive) const {
    std::vector<Ref<T>> all;
    Search<T>(alsoInactive, [&](const Ref<T>& found) { all.push_back(found); return false; });
    return all;
}

template <class T> Ref<T> SceneObject::GetAbove() const {
    for (const SceneObject* at = this; at; at = at->_parent)
        if (const auto found = at->Get<T>()) return found;
    return nullptr;
}

template <class T> Ref<T> Component::Get() const { return _object->Get<T>(); }
