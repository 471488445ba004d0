#pragma once
#include "engine/core/World.h"

/// What the panel needs of the device: which apps it has, and the way to their stores, which is for adults.
class CP3PlatformHelperManager : public Tracked {
public:
    Event<> OnParentsLockOpened, OnParentsLockClosed;

    static std::vector<std::string> QueryBundleIDsNotOnDevice(const std::vector<std::string>& idsToCheck);
    /// Nothing while another module has the screen.
    void OpenAppStore(const std::string& url);
    /// For the log: a list below its heading.
    static std::string GetCollectionString(const std::string& header, const std::vector<std::string>& collection);

private:
    static bool IsAppInstalled(const std::string& bundleId);
    void GateAnswered(bool isAdult);

    std::string _url;                                   // while the gate asks
};
