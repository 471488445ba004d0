#include "CP3Data.h"
#include <algorithm>
#include <span>

std::vector<CP3IconData> CP3DataUtils::GetIconDatasToProcess(const std::vector<CP3IconData>& icons, int maxIcons, bool randomize,
                                                             const std::function<bool(const std::string& bundleId)>& isInstalled, Random& random) {
    using Type = CP3IconFeatureType;
    std::vector<CP3IconData> featured, plain;
    for (const CP3IconData& icon : icons) {
        const bool isShownAnyway = icon.featureType == Type::AlwaysShow || icon.featureType == Type::Update || (icon.featureType == Type::Sale && !icon.isPremiumApp);
        if (isShownAnyway || !isInstalled(icon.appBundleId)) (randomize && icon.IsPlain() ? plain : featured).push_back(icon);
    }
    const std::size_t places = std::size_t(std::max(0, maxIcons));
    if (randomize) {
        if (featured.size() > places) random.Shuffle(std::span(featured));
        random.Shuffle(std::span(plain));
        featured.insert(featured.end(), plain.begin(), plain.end());
    }
    featured.resize(std::min(featured.size(), places));
    return featured;
}
