#pragma once
#include "KivBaseReflectionHelper.h"
#include "framework/core/configuration/KivBaseRuntimeCoreData.h"

namespace Kiv::Base::Runtime::Platforms {

/// The store or shop that a build is made for. Ask for its class: dynamic_cast<Huawei*>(platform.get()).
class IPlatform {
public:
    virtual ~IPlatform() = default;
};
std::vector<Implementer<IPlatform>> ImplementersOf(IPlatform*);

class Amazon : public IPlatform {};
class B2BWebsite : public IPlatform {};
class Google : public IPlatform {};
class Huawei : public IPlatform {};
class IOS : public IPlatform {};
class Oppo : public IPlatform {};
class SamsungKids : public IPlatform {};
class TencentAndroid : public IPlatform {};
class TencentIOS : public IPlatform {};
class Unknown : public IPlatform {};
class Xiaomi : public IPlatform {};

}

namespace Kiv::Base::Runtime {

class KivBaseRuntimePlatformHelper {
public:
    static KivBaseRuntimeCoreData GetRuntimeCoreData();
    static std::string GetTargetPlatformString() { return GetRuntimeCoreData().buildInformationData.platform; }
    /// Null when the configuration names none that we know.
    static std::shared_ptr<Platforms::IPlatform> GetTargetPlatform() {
        return GetClass<Platforms::IPlatform>("Kiv.Base.Runtime.Platforms." + GetTargetPlatformString());
    }
    /// A new object of the implementer with this full name, or null.
    template <class T> static std::shared_ptr<T> GetClass(std::string_view classNameWithNameSpace) {
        for (const auto& one : KivBaseReflectionHelper::GetInterfaceImplementers<T>())
            if (one.name == classNameWithNameSpace) return one.make();
        return nullptr;
    }
};

}
