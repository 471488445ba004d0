/*
 * Builds the configuration record from a text of the app and then adds what the device says. It
 * also registers an asset rule that reads the same text strictly, if there is one.
 */
#include "KivBaseData.h"
#include "AppText.h"
#include "engine/data/Check.h"
#include "framework/core/log/KivLogger.h"

namespace Kiv::Base::Data {

static constexpr char baseDataLogTag[] = "<color=orange>KivBaseData</color>";

[[maybe_unused]] static const bool IS_CHECKED = AddAssetRule([](const auto&) {
    const std::string file = std::string("texts/") + KivBaseData::BaseRuntimeDataResource + ".json";
    KivBaseRuntimeCoreData coreData;
    if (World::Get().resources.Has(file)) ReadFile(file, [&](const Value& value) { Read(value, coreData); });       // allows no unknown key
});

KivBaseRuntimeCoreData KivBaseData::GetRuntimeCoreData() {
    KivLogger::Log(baseDataLogTag, "Reading runtime core data.");
    KivBaseRuntimeCoreData coreData;
    ReadAppText(BaseRuntimeDataResource, coreData);
    KivLogger::Log(baseDataLogTag, "Reading device information data.");
    // Comes after the text has been read, so the device's answer replaces any device section that
    // the text may contain.
    coreData.deviceInformationData = DeviceAnswer();
    return coreData;
}

}
