#pragma once
#include "engine/core/Present.h"
#include "engine/core/World.h"

namespace KivoWorld::Core::Base {

/// Finds or makes what ComponentSingleton hands out.
Component* MakeSingleton(const std::type_info& type);

/// A component that exists once. Asked for, it is the active one in the open scenes, which lives and dies with its scene; if there is
/// none, a new one on an object of its own that outlives scenes. Null while the game is quitting.
template <class T> class ComponentSingleton : public Component {
public:
    static Ref<T> Instance() {
        if (!Present<T>::Get()) {
            Ref<T> one = World::Get().First<T>();
            if (!one && !World::Get().isQuitting) one = static_cast<T*>(MakeSingleton(typeid(T)));
            if (one) Present<T>::Is(*one);
        }
        return Present<T>::Get();
    }
    static void DestroySingleton() {
        if (const auto one = Present<T>::Get()) one->Object().Destroy();
    }

    BOOST_DESCRIBE_CLASS(ComponentSingleton, (Component), (), (), ())
};

/// A plain object that exists once, from the first time it is asked for.
template <class T> class Singleton {
public:
    virtual ~Singleton() = default;
    static T& Instance() { return GetIntance(); }
    static T& GetIntance() {
        auto& kept = The<Kept>().instance;
        if (!kept) {
            kept = std::make_unique<T>();
            kept->Initialize();                     // may ask for the instance again
        }
        return *kept;
    }
    static void DestroySingleton() {
        auto& kept = The<Kept>().instance;
        if (kept) kept->Unintialize();
        kept.reset();
    }

protected:
    virtual void Initialize() = 0;
    virtual void Unintialize() = 0;

private:
    struct Kept { std::unique_ptr<T> instance; };
};

}
