#pragma once
#include <string>

namespace Kiv::Base::Core {

/// The address of the data request. Where the backend is, is a setting of the build: the text KivBaseBackend.
class KivBaseDataFetcherUrlManager {
public:
    static std::string GetUrl();
    /// The address for the present tier in a text that has one for each, as KivBaseBackend has. Empty without one.
    static std::string GetBaseAddress(const std::string& text);
};

}
