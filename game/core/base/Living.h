#pragma once
#include "engine/core/Component.h"

namespace KivoWorld::Core::Base {

/// The component, unless it is already ending. For the one that a class keeps as its Instance(): what is built in the frame in which
/// the old one dies finds the place free.
template <class T> Ref<T> Living(const Ref<T>& component) { return component && !component->IsEnding() ? component : nullptr; }

}
