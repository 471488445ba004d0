#pragma once
#include "engine/core/Present.h"
#include "framework/core/base/KivBaseReflectionHelper.h"

namespace Kiv::Base {

/// Lets callers reach a module that they don't know: forwards to the first implementer of its interface, and answers neutrally when there
/// is none. Only the first manager of a kind has it; any other stays empty.
template <class Manager, class Proxy> class KivBaseProxyManager : public Tracked {
public:
    /// Null until the framework has started.
    static Ref<Manager> Instance() { return Present<Manager>::Get(); }

protected:
    /// All implementers; none when there is a manager already.
    std::vector<std::shared_ptr<Proxy>> SelectProxy() {
        if (Instance()) return {};
        Present<Manager>::Is(static_cast<Manager&>(*this));
        const auto all = KivBaseReflectionHelper::CreateInstance<Proxy>();
        if (!all.empty()) proxy = all.front();
        return all;
    }

    std::shared_ptr<Proxy> proxy;
};

}
