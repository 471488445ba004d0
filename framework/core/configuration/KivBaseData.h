#pragma once
#include "KivBaseRuntimeCoreData.h"
#include "engine/core/World.h"

namespace Kiv::Base::Data {

/// Reads the build's configuration.
class KivBaseData {
public:
    static constexpr char BaseRuntimeDataResource[] = "KivBaseRuntimeData";

    /// A record of the caller's own: what is written into it shows in no other. The defaults where the text is missing or broken.
    static KivBaseRuntimeCoreData GetRuntimeCoreData();
    /// What the phone says when an app asks for the identifier that advertisers know it by. It refuses, as a child's should, unless whoever
    /// brings the game to a phone sets another answer first.
    static DeviceInformationData& DeviceAnswer() { return The<DeviceInformationData>(); }
};

}
