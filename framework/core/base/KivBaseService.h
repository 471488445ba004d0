#pragma once
#include "engine/core/Present.h"
#include "engine/core/World.h"

namespace Kiv::Base {

/// The new component, on a new object that bears its class's name and outlives scenes.
Component& MakeService(const std::type_info& type);

/// A part of the framework that exists once, from the first time it is asked for. Null while the game quits.
template <class T, std::derived_from<Component> Base = Component> class KivBaseService : public Base {
public:
    static Ref<T> Instance() { return Instance(nullptr); }

protected:
    using Base::Base;
    /// For one that has to begin with something. It can be asked for meanwhile.
    static Ref<T> Instance(void (T::*initialize)()) {
        if (!IfMade() && !World::Get().isQuitting) {
            Present<T>::Is(static_cast<T&>(MakeService(typeid(T))));
            if (initialize) ((*IfMade()).*initialize)();
        }
        return IfMade();
    }
    static Ref<T> IfMade() { return Present<T>::Get(); }

    BOOST_DESCRIBE_CLASS(KivBaseService, (Base), (), (), ())
};

}
