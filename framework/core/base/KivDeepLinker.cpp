/*
 * Takes the access point waiting in the settings and triggers the implementer that answers to it.
 * The listener tries at each change of focus, and the console command stores an access point and
 * tries at once. One that nobody answers to is held in memory until the backend's data has come,
 * and only then told through OnUnknownAccessPoint.
 */
#include "KivDeepLinker.h"
#include "KivBase.h"
#include "engine/console/Console.h"
#include "engine/data/Describe.h"
#include "engine/device/Settings.h"
#include "framework/core/data/KivBaseDataFetcher.h"
#include "framework/core/log/KivLogger.h"

COMPONENT(KivDeepLinkerListener);

static constexpr char TEST_COMMAND[] = "EditorTestRunAccessPoint";
static void LogLink(const std::string& message) { KivLogger::Log("<color=orange>KivDeepLinker</color>", message); }

void KivDeepLinker::Initialize() {
    World& world = World::Get();
    world.MakeObject(world.Root(), "KivDeepLinkerListener").Add<KivDeepLinkerListener>();
    Kiv::Base::Core::KivBaseDataFetcher::Instance()->OnDataFetchComplete.Add(this, &KivDeepLinker::DataFetched);
    // The check keeps a repeated Initialize from adding the command twice.
    if (!The<Console>().Find(TEST_COMMAND)) The<Console>().Add({TEST_COMMAND, "Opens what a link from outside would open.", &EditorTestRunAccessPoint});
    LogLink("\n" + ImplementedAccessPointsLog());
}

std::string KivDeepLinker::ImplementedAccessPointsLog() {
    std::string all = "Implemented AccessPoints:\n";
    // An object is made here just to ask for its access point, so an implementer's constructor
    // should do no opening of its own.
    for (const auto& gate : Kiv::Base::KivBaseReflectionHelper::GetInterfaceImplementers<IKivDeepLinker>())
        all += " Access point: " + gate.make()->AccessPoint() + " |  AccessPointClass: " + gate.name.substr(gate.name.rfind('.') + 1) + "\n";
    return all;
}

void KivDeepLinker::EditorTestRunAccessPoint(const std::string& accessPoint) {
    The<Settings>().Set(AccessPointKey, accessPoint);
    Instance().TryToRunAccessPoint();
}

void KivDeepLinkerListener::OnFocus(bool) {
    const bool hasData = KivDeepLinker::HasAccessPointData();
    KivLogger::Log("<color=orange>KivDeepLinkerListener</color>", std::string(" has access point data: ") + (hasData ? "True" : "False"));
    // The link stays in the settings while a module covers the game, so a later change of focus
    // can still open it.
    if (!hasData || Kiv::Base::KivBase::IsOnScreen()) return;
    KivLogger::Log("KivDeepLinkerListener", "Has access point data: True || " + The<Settings>().Text(KivDeepLinker::AccessPointKey));
    KivDeepLinker::Instance().TryToRunAccessPoint();
}

bool KivDeepLinker::HasAccessPointData() { return The<Settings>().Has(AccessPointKey); }

void KivDeepLinker::TryToRunAccessPoint() {
    if (!HasAccessPointData()) return;
    const std::string accessPoint = The<Settings>().Text(AccessPointKey);
    // Removed before anything is triggered, so a focus change caused by the opening finds no link
    // and can't run it again.
    The<Settings>().Remove(AccessPointKey);
    for (const auto& gate : Kiv::Base::KivBaseReflectionHelper::CreateInstance<IKivDeepLinker>())
        if (IsSameText(gate->AccessPoint(), accessPoint, true)) {
            gate->OnAccessPointTriggered();
            return LogLink("Found AccessPoint implementation for parameter " + accessPoint);
        }
    // Just one is remembered: a second unknown link before the data comes replaces the first, and
    // a single event follows.
    _unknownAccessPoint = accessPoint;
    _hasWrongAccessPointRequestPending = true;
    TellOfUnknownAccessPoint();
}

void KivDeepLinker::DataFetched(const std::string&) {
    _hasBackendData = true;
    TellOfUnknownAccessPoint();
}

void KivDeepLinker::TellOfUnknownAccessPoint() {
    // Called from both sides, as link and data may come in either order. Without data the exchange
    // isn't reached, so the request stays pending; with data it is cleared, so later fetches don't
    // repeat the event.
    if (!_hasBackendData || !std::exchange(_hasWrongAccessPointRequestPending, false)) return;
    LogLink("No AccessPoint implementation was found for parameter " + _unknownAccessPoint);
    OnUnknownAccessPoint();
}
