#include "KivDeepLinker.h"
#include "engine/data/Enum.h"
#include "engine/device/Settings.h"
#include "framework/core/data/KivBaseDataFetcher.h"

void KivDeepLinker::Initialize() { Kiv::Base::Core::KivBaseDataFetcher::Instance(); }

bool KivDeepLinker::HasAccessPointData() { return The<Settings>().Has(AccessPointKey); }

void KivDeepLinker::TryToRunAccessPoint() {
    const std::string accessPoint = The<Settings>().Text(AccessPointKey);
    The<Settings>().Remove(AccessPointKey);
    for (const auto& gate : Kiv::Base::KivBaseReflectionHelper::CreateInstance<IKivDeepLinker>())
        if (IsSameText(gate->AccessPoint(), accessPoint, true)) return gate->OnAccessPointTriggered();
}
