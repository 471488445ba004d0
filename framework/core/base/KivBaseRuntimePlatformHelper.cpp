/*
 * Supplies the platform classes that GetTargetPlatform chooses from. The match is exact, so
 * "Google" finds its class while "google" gives null.
 */
#include "KivBaseRuntimePlatformHelper.h"
#include "framework/core/configuration/KivBaseData.h"

namespace Kiv::Base::Runtime {

std::vector<Implementer<Platforms::IPlatform>> Platforms::ImplementersOf(IPlatform*) {
    return KivBaseReflectionHelper::ListOf<IPlatform, Amazon, B2BWebsite, Google, Huawei, IOS, Oppo, SamsungKids, TencentAndroid, TencentIOS, Unknown, Xiaomi>();
}

KivBaseRuntimeCoreData KivBaseRuntimePlatformHelper::GetRuntimeCoreData() { return Data::KivBaseData::GetRuntimeCoreData(); }

}
