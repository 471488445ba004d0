#pragma once

namespace Kiv::Base {

/// By which configuration sections, module proxies, language files and cache folders are found.
struct KivBaseModuleKeys {
    static constexpr char KivBase[] = "KivBase", KivAdvertisement[] = "KivAdvertisement", KivAnalytics[] = "KivAnalytics",
                          KivCrosspromotion[] = "KivCrosspromotion", KivCrosspromotion3[] = "KivCrosspromotion3", KivAccount[] = "KivAccount",
                          KivUpdater[] = "KivUpdater", KivWeChat[] = "KivWeChat", KivGameSettings[] = "KivGameSettings",
                          KivMyCenter[] = "KivMyCenter", KivReferral[] = "KivReferral", KivHuawei[] = "KivHuawei", KivGameProxy[] = "KivGameProxy";
};

}
