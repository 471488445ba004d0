#pragma once
#include "Component.h"

/// The one of a class that is there now, for whoever asks by the class alone; usually its Instance() hands it out. It says so itself,
/// and the last who said so counts. (The<T> makes what is missing and keeps it; this only knows what others have made.)
template <class T> class Present {
public:
    static void Is(T& one) { _one = one; }
    /// Null when there is none, or when it is ending: what is built in the frame in which the old one ends finds the place free.
    static Ref<T> Get() {
        if constexpr (std::derived_from<T, Component>)
            if (_one && _one->IsEnding()) return nullptr;
        return _one;
    }
    /// No longer, if it was.
    static void IsNot(T& one) { if (_one == Ref<T>(one)) _one = nullptr; }

private:
    static inline Ref<T> _one;
};
