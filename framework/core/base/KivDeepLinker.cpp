#include "KivDeepLinker.h"
#include "KivBase.h"
#include "engine/data/Describe.h"
#include "engine/device/Settings.h"
#include "framework/core/data/KivBaseDataFetcher.h"

COMPONENT(KivDeepLinkerListener);

void KivDeepLinker::Initialize() {
    World& world = World::Get();
    world.MakeObject(world.Root(), "KivDeepLinkerListener").Add<KivDeepLinkerListener>();
    Kiv::Base::Core::KivBaseDataFetcher::Instance()->OnDataFetchComplete.Add(this, &KivDeepLinker::DataFetched);
}

void KivDeepLinkerListener::OnFocus(bool) {
    if (!Kiv::Base::KivBase::IsOnScreen()) KivDeepLinker::Instance().TryToRunAccessPoint();
}

bool KivDeepLinker::HasAccessPointData() { return The<Settings>().Has(AccessPointKey); }

void KivDeepLinker::TryToRunAccessPoint() {
    if (!HasAccessPointData()) return;
    const std::string accessPoint = The<Settings>().Text(AccessPointKey);
    The<Settings>().Remove(AccessPointKey);
    for (const auto& gate : Kiv::Base::KivBaseReflectionHelper::CreateInstance<IKivDeepLinker>())
        if (IsSameText(gate->AccessPoint(), accessPoint, true)) return gate->OnAccessPointTriggered();
    _hasWrongAccessPointRequestPending = true;
    TellOfUnknownAccessPoint();
}

void KivDeepLinker::DataFetched(const std::string&) {
    _hasBackendData = true;
    TellOfUnknownAccessPoint();
}

void KivDeepLinker::TellOfUnknownAccessPoint() {
    if (_hasBackendData && std::exchange(_hasWrongAccessPointRequestPending, false)) OnUnknownAccessPoint();
}
