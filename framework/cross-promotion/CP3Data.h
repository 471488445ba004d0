#pragma once
#include "engine/core/Random.h"
#include <boost/describe/class.hpp>
#include <functional>
#include <span>
#include <string>
#include <vector>

// What the backend says of the maker's other apps.

struct CP3IconFeatureType { static constexpr char None[] = "None", New[] = "New", Update[] = "Update", Sale[] = "Sale", AlwaysShow[] = "AlwaysShow"; };

struct CP3IconData {
    std::string appBundleId;
    std::string featureType, featureLabelText;          ///< why it is shown, and the badge that says so
    bool isPremiumApp = false;
    std::string iconDownloadUrl, appStoreUrl;

    bool IsPlain() const { return featureType.empty() || featureType == CP3IconFeatureType::None; }
    bool HasBadge() const { return !IsPlain() && featureType != CP3IconFeatureType::AlwaysShow && !featureLabelText.empty(); }

    BOOST_DESCRIBE_CLASS(CP3IconData, (), (appBundleId, featureType, featureLabelText, isPremiumApp, iconDownloadUrl, appStoreUrl), (), ())
};

/// With the bytes of its picture's file.
struct CP3LoadedIcon { CP3IconData data; std::string pictureBytes; };

struct CP3PanelConfigData {
    int numberOfIconsToShow = 0;
    bool randomizeIcons = false;

    BOOST_DESCRIBE_CLASS(CP3PanelConfigData, (), (numberOfIconsToShow, randomizeIcons), (), ())
};

struct CP3Data {
    CP3PanelConfigData panelConfigData;
    std::vector<CP3IconData> iconDatas;

    BOOST_DESCRIBE_CLASS(CP3Data, (), (panelConfigData, iconDatas), (), ())
};

namespace CP3DataUtils {
/// Those worth a place: what is new or plain only if the device lacks it. In the backend's order, or as RandomizeIconDataList has it.
std::vector<CP3IconData> GetIconDatasToProcess(const std::vector<CP3IconData>& iconDatas, int maxIcons, bool randomize, const std::function<bool(const std::string& bundleId)>& isInstalled,
                                               Random& random);
/// Those with a feature first, and chance for the rest. Where there are too many of the first, chance decides among them alone.
void RandomizeIconDataList(std::vector<CP3IconData>& list, int maxIcons, Random& random);
/// So many of them, in any order.
template <class T> std::vector<T> GetRandomElements(std::vector<T> elements, std::size_t elementsCount, Random& random) {
    random.Shuffle(std::span(elements));
    elements.resize(std::min(elements.size(), elementsCount));
    return elements;
}
}
