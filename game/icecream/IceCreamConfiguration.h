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

enum class IceCreamRewardType { Cone = 0, Ingredient = 1, Pattern = 2, Garnish = 3, Addon = 4 };
BOOST_DESCRIBE_ENUM(IceCreamRewardType, Cone, Ingredient, Pattern, Garnish, Addon)

/// A cone, a pattern or something for the top, which may have to be won first.
struct IceCreamEntryConfig {
    bool IsNeedUnlock = false;
    Ref<SceneObject> ConePrefab;                            ///< a template
    VectorImage Image;                                      ///< the pattern's white tile, or what else is won
    BOOST_DESCRIBE_CLASS(IceCreamEntryConfig, (), (IsNeedUnlock, ConePrefab, Image), (), ())
};

/// Sizes are scales of a ball.
struct IceCreamBallConfig {
    float IceCreamBallBaseSize = 0.4f, IceCreamBallDefaultSize = 0.5f, IceCreamBallMaxSize = 0.58f;     ///< when it begins; when it will do; at most
    float IceCreamBallGrowFactor = 0.026f;                  ///< for each unit of fresh ice cream that it goes through
    float BallMoveSpeed = 14, ScaleIntoMouthDuration = 0.3f;
    BOOST_DESCRIBE_CLASS(IceCreamBallConfig, (),
        (IceCreamBallBaseSize, IceCreamBallDefaultSize, IceCreamBallMaxSize, IceCreamBallGrowFactor, BallMoveSpeed, ScaleIntoMouthDuration), (), ())
};

struct IceCreamReward;

/// All that the ice-cream game offers.
class IceCreamConfiguration : public Asset {
public:
    IceCreamBallConfig BallConfig;
    Ref<SceneObject> BallPrefab;                            ///< templates
    std::vector<Ref<SceneObject>> CustomRoles;
    std::vector<IceCreamBaseLayerConfig> BaseLayerConfigs;
    std::vector<IceCreamEntryConfig> ConeConfigs, PatternConfigs, AddonConfigs;     ///< only to be added to at their ends

    const std::vector<IceCreamEntryConfig>& EntriesOf(IceCreamRewardType type) const;
    bool IsUnlocked(IceCreamRewardType type, int index) const;
    /// Different ones in any order, those won last first.
    std::vector<IceCreamEntryConfig> Offer(IceCreamRewardType type, int count) const;
    std::vector<IceCreamReward> GetAllLocked() const;

    /// Each comes once before any comes again.
    KivCommon::RandomListInTurn<Ref<SceneObject>>& CustomRolesInTurn();

private:
    std::optional<KivCommon::RandomListInTurn<Ref<SceneObject>>> _customRolesInTurn;

    BOOST_DESCRIBE_CLASS(IceCreamConfiguration, (), (BallConfig, BallPrefab, CustomRoles, BaseLayerConfigs, ConeConfigs, PatternConfigs, AddonConfigs), (), ())
};

}
