#pragma once
#include <concepts>
#include <cstdint>
#include <vector>

class World;

/// Base of everything a Ref can name. Its ticket is void once it is gone.
class Tracked {
public:
    Tracked();
    Tracked(const Tracked&) = delete;
    Tracked& operator=(const Tracked&) = delete;
    virtual ~Tracked();

protected:
    /// From here on every Ref to this reads null.
    void Forget();

private:
    friend class World;
    template <class> friend class Ref;
    static inline std::vector<std::uint32_t> _generations;
    static inline std::vector<std::uint32_t> _free;
    std::uint32_t _slot;
    std::uint32_t _generation;
};

[[noreturn]] void ThrowNullRef(const char* where);

/// The only way to keep an object, component or asset: reads null once the thing is gone, and throws when a null one is used.
template <class T>
class Ref {
public:
    Ref(std::nullptr_t = nullptr) {}
    Ref(T* thing) { if (thing) *this = Ref(thing, *thing); }
    Ref(T& thing) : Ref(&thing) {}
    /// For interfaces, which are not Tracked themselves.
    Ref(T* thing, const Tracked& owner) : _thing(thing), _slot(owner._slot), _generation(owner._generation) {}
    template <class U> requires std::convertible_to<U*, T*>
    Ref(const Ref<U>& other) : _thing(other._thing), _slot(other._slot), _generation(other._generation) {}

    T* Get() const { return _thing && Tracked::_generations[_slot] == _generation ? _thing : nullptr; }
    T& operator*() const { return *operator->(); }
    T* operator->() const {
        if (T* thing = Get()) return thing;
        ThrowNullRef(__PRETTY_FUNCTION__);
    }
    explicit operator bool() const { return Get(); }
    bool operator==(const Ref& other) const { return Get() == other.Get(); }

private:
    template <class> friend class Ref;
    T* _thing = nullptr;
    std::uint32_t _slot = 0;
    std::uint32_t _generation = 0;
};
