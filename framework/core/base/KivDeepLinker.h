#pragma once
#include "KivBaseReflectionHelper.h"

/// What a link from outside can open: its access point, and what happens then.
class IKivDeepLinker {
public:
    virtual ~IKivDeepLinker() = default;
    virtual std::string AccessPoint() const = 0;
    virtual void OnAccessPointTriggered() = 0;
};
std::vector<Kiv::Base::Implementer<IKivDeepLinker>> ImplementersOf(IKivDeepLinker*);

/// Opens what a link from outside asked for, once the framework is launched.
class KivDeepLinker : public Tracked {
public:
    static constexpr char AccessPointKey[] = "AccessPointKey";

    static KivDeepLinker& Instance() { return The<KivDeepLinker>(); }
    void Initialize();
    /// Whether a link waits in the settings.
    static bool HasAccessPointData();
    /// A link runs once at most.
    void TryToRunAccessPoint();
};
