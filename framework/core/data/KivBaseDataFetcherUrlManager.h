#pragma once
#include <string>

namespace Kiv::Base::Core {

/// The address of the data request. Where the backend is, is a setting of the build: the text KivBaseBackend.
class KivBaseDataFetcherUrlManager {
public:
    static std::string GetUrl();
};

}
