#pragma once
#include "KivBaseRuntimeCoreData.h"

namespace Kiv::Base::Data {

/// Reads the build's configuration.
class KivBaseData {
public:
    static constexpr char BaseRuntimeDataResource[] = "KivBaseRuntimeData";

    /// A record of the caller's own: what is written into it shows in no other. The defaults where the text is missing or broken.
    static KivBaseRuntimeCoreData GetRuntimeCoreData();
};

}
