#pragma once
#include "common/tools/Pickers.h"
#include "engine/data/Asset.h"
#include "engine/data/Enum.h"
#include "engine/core/SceneObject.h"
#include "game/shell/databases/VectorImage.h"

namespace KivoWorld::IceCream {

/// How something tastes to customers.
#define ICE_CREAM_TASTES(MEMBER) MEMBER(None, 0) MEMBER(Sweet, 1) MEMBER(Spicy, 2) MEMBER(Sour, 3) MEMBER(Bitter, 4) MEMBER(Disco, 5) MEMBER(Disgusting, 6) MEMBER(Strange, 7)
ENUM_TABLE(IceCreamTasteType, ICE_CREAM_TASTES)

/// A flavour. Its place in the list never changes, since saved games may hold it.
struct IceCreamBaseLayerConfig {
    IceCreamTasteType TasteType{};
    Color ParticleColor;                                    ///< of all that drips, flies and stains
    VectorImage Image, VisualItem;                          ///< a tile, and what stands on the shelf
    BOOST_DESCRIBE_CLASS(IceCreamBaseLayerConfig, (), (TasteType, ParticleColor, Image, VisualItem), (), ())
};

/// Sizes are scales of a ball.
struct IceCreamBallConfig {
    float IceCreamBallBaseSize = 0.4f, IceCreamBallDefaultSize = 0.5f, IceCreamBallMaxSize = 0.58f;     ///< when it begins; when it will do; at most
    float IceCreamBallGrowFactor = 0.026f;                  ///< for each unit of fresh ice cream that it goes through
    float BallMoveSpeed = 14, ScaleIntoMouthDuration = 0.3f;
    BOOST_DESCRIBE_CLASS(IceCreamBallConfig, (),
        (IceCreamBallBaseSize, IceCreamBallDefaultSize, IceCreamBallMaxSize, IceCreamBallGrowFactor, BallMoveSpeed, ScaleIntoMouthDuration), (), ())
};

/// All that the ice-cream game offers.
class IceCreamConfiguration : public Asset {
public:
    IceCreamBallConfig BallConfig;
    Ref<SceneObject> BallPrefab;                            ///< templates, from here on
    std::vector<Ref<SceneObject>> ConeConfigs, CustomRoles;
    std::vector<IceCreamBaseLayerConfig> BaseLayerConfigs;
    std::vector<VectorImage> PatternConfigs;                ///< white tiles over a flavour

    // Each comes once before any comes again.
    KivCommon::RandomListInTurn<Ref<SceneObject>>& CustomRolesInTurn() { return InTurn(_customRolesInTurn, CustomRoles); }
    KivCommon::RandomListInTurn<Ref<SceneObject>>& ConeConfigsInTurnList() { return InTurn(_coneConfigsInTurn, ConeConfigs); }
    KivCommon::RandomListInTurn<VectorImage>& PatternConfigInTurnList() { return InTurn(_patternConfigInTurn, PatternConfigs); }

private:
    template <class T> static KivCommon::RandomListInTurn<T>& InTurn(std::optional<KivCommon::RandomListInTurn<T>>& list, const std::vector<T>& all) {
        if (!list) list.emplace(all);
        return *list;
    }

    std::optional<KivCommon::RandomListInTurn<Ref<SceneObject>>> _customRolesInTurn, _coneConfigsInTurn;
    std::optional<KivCommon::RandomListInTurn<VectorImage>> _patternConfigInTurn;

    BOOST_DESCRIBE_CLASS(IceCreamConfiguration, (), (BallConfig, BallPrefab, ConeConfigs, CustomRoles, BaseLayerConfigs, PatternConfigs), (), ())
};

}
