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

/// Opens what a link from outside asked for: once the framework is launched, and later whenever the app comes back with one.
class KivDeepLinker : public Tracked {
public:
    static constexpr char AccessPointKey[] = "AccessPointKey";

    static KivDeepLinker& Instance() { return The<KivDeepLinker>(); }
    void Initialize();
    /// Whether a link waits in the settings.
    static bool HasAccessPointData();
    /// A link runs once at most.
    void TryToRunAccessPoint();
    /// As if a link had asked for it: a command of the console.
    static void EditorTestRunAccessPoint(const std::string& accessPoint);
    /// All that links can open.
    static std::string ImplementedAccessPointsLog();
    /// The link is of a newer version, and what the backend says has come.
    Event<> OnUnknownAccessPoint;

private:
    void DataFetched(const std::string&);
    void TellOfUnknownAccessPoint();

    std::string _unknownAccessPoint;
    bool _hasWrongAccessPointRequestPending = false, _hasBackendData = false;
};

/// Looks for a link whenever the app gains or loses the focus, unless a page of the framework is open.
class KivDeepLinkerListener : public Component {
    void OnFocus(bool hasFocus) override;

    BOOST_DESCRIBE_CLASS(KivDeepLinkerListener, (Component), (), (), ())
};
