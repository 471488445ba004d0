/*
 * Picks the apps that get a place on the panel. First it drops what the device has already, unless
 * its feature calls for showing it anyway; then either the given order or chance fills the places.
 */
#include "CP3Data.h"
#include <algorithm>

std::vector<CP3IconData> CP3DataUtils::GetIconDatasToProcess(const std::vector<CP3IconData>& iconDatas, int maxIcons, bool randomize,
                                                             const std::function<bool(const std::string& bundleId)>& isInstalled, Random& random) {
    using Type = CP3IconFeatureType;
    std::vector<CP3IconData> chosen;
    for (const CP3IconData& icon : iconDatas) {
        // Only the fixed order may stop early; chance needs all candidates to draw from.
        if (!randomize && int(chosen.size()) >= maxIcons) break;
        // A premium app on sale is left out where it is installed.
        const bool isShownAnyway = icon.featureType == Type::AlwaysShow || icon.featureType == Type::Update || (icon.featureType == Type::Sale && !icon.isPremiumApp);
        if (isShownAnyway || !isInstalled(icon.appBundleId)) chosen.push_back(icon);
    }
    if (randomize) RandomizeIconDataList(chosen, maxIcons, random);
    return chosen;
}

void CP3DataUtils::RandomizeIconDataList(std::vector<CP3IconData>& list, int maxIcons, Random& random) {
    const std::size_t places = std::size_t(std::max(0, maxIcons));
    std::vector<CP3IconData> plain;
    std::ranges::copy_if(list, std::back_inserter(plain), &CP3IconData::IsPlain);
    std::erase_if(list, [](const CP3IconData& icon) { return icon.IsPlain(); });
    // With 4 places, 1 featured and 5 plain icons, the featured one stays and 3 plain ones are
    // drawn to follow it.
    if (list.size() > places) list = GetRandomElements(std::move(list), places, random);
    else std::ranges::move(GetRandomElements(std::move(plain), places - list.size(), random), std::back_inserter(list));
}
