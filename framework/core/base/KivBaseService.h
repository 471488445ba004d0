#pragma once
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
        if ((!_instance || _instance->IsEnding()) && !World::Get().isQuitting) {
            _instance = static_cast<T&>(MakeService(typeid(T)));
            if (initialize) ((*_instance).*initialize)();
        }
        return _instance;
    }
    static const Ref<T>& IfMade() { return _instance; }

private:
    static inline Ref<T> _instance;

    BOOST_DESCRIBE_CLASS(KivBaseService, (Base), (), (), ())
};

}
