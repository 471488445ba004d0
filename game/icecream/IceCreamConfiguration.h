#pragma once
#include "common/tools/Pickers.h"
#include "engine/core/SceneObject.h"
#include "engine/data/Asset.h"
#include "engine/data/Enum.h"
#include "game/shell/databases/VectorImage.h"

namespace KivoWorld::IceCream {

/// How something tastes: the flavour to customers, its ingredient, and what is strewn on top. Each kind has its own bits.
#define ICE_CREAM_TASTES(MEMBER) \
    MEMBER(None, 0) MEMBER(Sweet, 1) MEMBER(Spicy, 2) MEMBER(Sour, 3) MEMBER(Bitter, 4) MEMBER(Disco, 5) MEMBER(Disgusting, 6) MEMBER(Strange, 7) \
    MEMBER(AlienSnot, 16) MEMBER(Banana, 32) MEMBER(Blueberry, 48) MEMBER(Cheese, 64) MEMBER(Chocolate, 80) MEMBER(Cococnut, 96) MEMBER(Dragonfruit, 112) \
    MEMBER(Durian, 128) MEMBER(Kiwi, 144) MEMBER(Lemon, 160) MEMBER(Liquerice, 176) MEMBER(Nuts, 192) MEMBER(Onion, 208) MEMBER(Orange, 224) \
    MEMBER(Peanuts, 240) MEMBER(Pepper, 256) MEMBER(Pistacchio, 272) MEMBER(Strawberry, 288) MEMBER(Vanilla, 304) MEMBER(Violetflower, 320) \
    MEMBER(Watermelon, 336) MEMBER(Socks, 352) MEMBER(Pumpkin, 368) MEMBER(Pear, 384) MEMBER(Peach, 400) MEMBER(Grape, 512) MEMBER(Corn, 528) \
    MEMBER(Cola, 544) MEMBER(Cake, 560) MEMBER(Avocado, 576) MEMBER(Carrot, 592) MEMBER(Cookie, 608) MEMBER(Donut, 624) MEMBER(Dorritos, 640) \
    MEMBER(Lettuce, 656) MEMBER(Seaweed, 768) MEMBER(Soap, 784) MEMBER(SockGreen, 800) MEMBER(SockPink, 816) MEMBER(Tomato, 832) MEMBER(CoffeeBeans, 848) \
    MEMBER(Garnish_Cherry, 4096) MEMBER(Garnish_Fishes, 8192) MEMBER(Garnish_Flowers, 12288) MEMBER(Garnish_Footprint, 16384) MEMBER(Garnish_Fruits, 20480) \
    MEMBER(Garnish_Poopies, 24576) MEMBER(Garnish_Rainbow, 28672) MEMBER(Garnish_Snow, 32768) MEMBER(Garnish_Stars, 36864) MEMBER(Garnish_Waterdrops, 40960) \
    MEMBER(Garnish_Normal, 45056)
ENUM_TABLE(IceCreamTasteType, ICE_CREAM_TASTES)
inline constexpr int BaseMask = 0xF, IngredientMask = 0xFF0, GarnishMask = 0xFF000;          ///< the bits of each kind of taste

enum class IceCreamLayerType { Base = 0, Ingredient = 1, Pattern = 2, Garnish = 3, Addon = 4 };
BOOST_DESCRIBE_ENUM(IceCreamLayerType, Base, Ingredient, Pattern, Garnish, Addon)

/// An ingredient is a flavour here.
enum class IceCreamRewardType { Cone = 0, Ingredient = 1, Pattern = 2, Garnish = 3, Addon = 4 };
BOOST_DESCRIBE_ENUM(IceCreamRewardType, Cone, Ingredient, Pattern, Garnish, Addon)

/// What can be dragged at the stand.
enum class IceCreamDraggableType { Ingredient = 0, Bucket = 1, Ball = 2, BallSlot = 3, Cone = 4, Garnish = 5 };
BOOST_DESCRIBE_ENUM(IceCreamDraggableType, Ingredient, Bucket, Ball, BallSlot, Cone, Garnish)

/// Something that the stand offers. Its place in its list never changes, since saved games hold it.
struct IceCreamIngredientConfig {
    bool IsNeedUnlock = false;                              ///< it must be won first
    IceCreamTasteType TasteType{};
    Color ParticleColor;                                    ///< of all that drips, flies and stains
    Ref<SceneObject> ShownItem;                             ///< a template: what is in the present
    VectorImage CollectionGotIcon, CollectionMissIcon;
    BOOST_DESCRIBE_CLASS(IceCreamIngredientConfig, (), (IsNeedUnlock, TasteType, ParticleColor, ShownItem, CollectionGotIcon, CollectionMissIcon), (), ())
};

struct IceCreamConeConfig : IceCreamIngredientConfig {
    static constexpr auto KIND = IceCreamRewardType::Cone;
    Ref<SceneObject> ConeOption, ConePrefab;                ///< templates: what is offered, and what is chosen with it
    BOOST_DESCRIBE_CLASS(IceCreamConeConfig, (IceCreamIngredientConfig), (ConeOption, ConePrefab), (), ())
};

/// A flavour. Images are tiles that fit to each other on all sides.
struct IceCreamBaseLayerConfig : IceCreamIngredientConfig {
    static constexpr auto KIND = IceCreamRewardType::Ingredient;
    VectorImage Image, FakePattern, FrontImage;             ///< the pattern while none is chosen; the edge of a finished ball, in the flavour's colour
    IceCreamTasteType IngredientType{};
    Ref<SceneObject> VisualItem;                            ///< a template: what it is made of
    BOOST_DESCRIBE_CLASS(IceCreamBaseLayerConfig, (IceCreamIngredientConfig), (Image, FakePattern, FrontImage, IngredientType, VisualItem), (), ())
};

struct IceCreamPatternConfig : IceCreamIngredientConfig {
    static constexpr auto KIND = IceCreamRewardType::Pattern;
    VectorImage PatternImage;
    int DefaultBaseLayerIndex = -1;                         ///< the flavour below it when there was none; else any
    BOOST_DESCRIBE_CLASS(IceCreamPatternConfig, (IceCreamIngredientConfig), (PatternImage, DefaultBaseLayerIndex), (), ())
};

struct IceCreamGarnishConfig : IceCreamIngredientConfig {
    static constexpr auto KIND = IceCreamRewardType::Garnish;
    std::vector<VectorImage> ItemTextures;                  ///< each piece is one of them
    Ref<SceneObject> BottlePrefab;
    int MinDropCountPerShake = 1, MaxDropCountPerShake = 1;
    float RandomAngle = 30;                                 ///< degrees to each side that pieces leave the bottle
    bool IsSauce = false;                                   ///< flows over the ball, in its colour
    BOOST_DESCRIBE_CLASS(IceCreamGarnishConfig, (IceCreamIngredientConfig), (ItemTextures, BottlePrefab, MinDropCountPerShake, MaxDropCountPerShake, RandomAngle, IsSauce), (), ())
};

struct IceCreamAddonConfig : IceCreamIngredientConfig {
    static constexpr auto KIND = IceCreamRewardType::Addon;
    Ref<SceneObject> ItemPrefab;
    BOOST_DESCRIBE_CLASS(IceCreamAddonConfig, (IceCreamIngredientConfig), (ItemPrefab), (), ())
};

/// What the magic round an ice cream is mixed from: a way to fly, a shape, a colour.
struct IceCreamParticleConfig {
    struct IceCreamParticleIngredientConfig {
        VectorImage Icon;
        BOOST_DESCRIBE_CLASS(IceCreamParticleIngredientConfig, (), (Icon), (), ())
    };
    struct IceCreamParticleBaseConfig : IceCreamParticleIngredientConfig {
        Ref<SceneObject> ParticlePrefab;                    ///< a template
        BOOST_DESCRIBE_CLASS(IceCreamParticleBaseConfig, (IceCreamParticleIngredientConfig), (ParticlePrefab), (), ())
    };
    struct IceCreamParticleTextureConfig : IceCreamParticleIngredientConfig {
        VectorImage MainTexture;
        IceCreamTasteType TasteType{};
        BOOST_DESCRIBE_CLASS(IceCreamParticleTextureConfig, (IceCreamParticleIngredientConfig), (MainTexture, TasteType), (), ())
    };
    struct IceCreamParticleColorConfig : IceCreamParticleIngredientConfig {
        Color MainColor;
        BOOST_DESCRIBE_CLASS(IceCreamParticleColorConfig, (IceCreamParticleIngredientConfig), (MainColor), (), ())
    };
    std::vector<IceCreamParticleBaseConfig> BaseConfigs;
    std::vector<IceCreamParticleTextureConfig> TextureConfigs;
    std::vector<IceCreamParticleColorConfig> ColorConfigs;
    BOOST_DESCRIBE_CLASS(IceCreamParticleConfig, (), (BaseConfigs, TextureConfigs, ColorConfigs), (), ())
};

/// Sizes are scales of a ball.
struct IceCreamBallConfig {
    float IceCreamBallBaseSize = 0.7f, IceCreamBallDefaultSize = 0.8f, IceCreamBallMaxSize = 1.06f;     ///< when it begins; when it will do; at most
    float BallCircleShowSize = 0.8f;                        ///< one that is let go smaller than this shows how to go on
    float IceCreamBallGrowFactor = 0.018f;                  ///< for each unit of fresh ice cream that it goes through
    float BallMoveToSlotSpeed = 30, BallMoveSpeed = 30;     ///< units a second: into a mouth; into a dish
    float ScaleIntoMouthDuration = 0.5f;
    int IceCreamMinBallCount = 3;                           ///< an ice cream has so many
    float MakeBallOffsetY = 1;                              ///< above the finger
    float DressBallSizeFactor = 1.1f, DressBallSizeDuration = 1;    ///< picked up for the cone
    int GarnishBottleDropCount = 15, EveryBallMaxGarnishNum = 25;   ///< with 0 bottles are empty; of more the oldest fall off
    int ConeImbalanceBallCount = 6;                         ///< with more than these the cone begins to sway
    float ConeImbalanceFactor = -1;                         ///< for each unit that a ball lands beside the middle
    Ref<SceneObject> BallPrefab, MakingBallPrefab;          ///< templates
    BOOST_DESCRIBE_CLASS(IceCreamBallConfig, (), (IceCreamBallBaseSize, IceCreamBallDefaultSize, IceCreamBallMaxSize, BallCircleShowSize, IceCreamBallGrowFactor,
        BallMoveToSlotSpeed, BallMoveSpeed, ScaleIntoMouthDuration, IceCreamMinBallCount, MakeBallOffsetY, DressBallSizeFactor, DressBallSizeDuration,
        GarnishBottleDropCount, EveryBallMaxGarnishNum, ConeImbalanceBallCount, ConeImbalanceFactor, BallPrefab, MakingBallPrefab), (), ())
};

struct IceCreamReward;

/// All that the ice-cream game offers. Lists may only be added to at their ends.
class IceCreamConfiguration : public Asset {
public:
    IceCreamBallConfig BallConfig;
    Ref<SceneObject> ScreenShotPrefab, GarnishPrefab, IngredientPrefab, ParticleIngredientPrefab, CollectionPage;     ///< templates
    std::vector<Ref<SceneObject>> CustomRoles;
    std::vector<VectorImage> BucketMask;                    ///< shapes of the ice cream in the bucket
    std::vector<IceCreamConeConfig> ConeConfigs;
    std::vector<IceCreamBaseLayerConfig> BaseLayerConfigs;
    std::vector<IceCreamPatternConfig> PatternConfigs;
    std::vector<IceCreamGarnishConfig> GarnishConfigs;
    std::vector<IceCreamAddonConfig> AddonConfigs;
    IceCreamParticleConfig ParticleConfig;

    using Entry = const IceCreamIngredientConfig*;
    using Entries = KivCommon::ListInTurn<Entry>;
    /// All of a kind, by their numbers.
    std::vector<Entry> EntriesOf(IceCreamRewardType type) const;
    bool IsUnlocked(IceCreamRewardType type, int index) const;
    /// In the order of the kinds.
    std::vector<IceCreamReward> GetAllLocked() const;
    /// What can be had now, each in its turn.
    Entries& InTurn(IceCreamRewardType type);
    /// After something was won.
    void ResetAllUnlockedList() { _inTurn.clear(); }

    // The same with the kind's own type. They give null when there is nothing.
    template <class Config> const Config* GetByIndex(int index) const {
        const auto all = EntriesOf(Config::KIND);
        return index >= 0 && index < int(all.size()) ? static_cast<const Config*>(all[std::size_t(index)]) : nullptr;
    }
    template <class Config> const Config* GetAny() { return static_cast<const Config*>(InTurn(Config::KIND).GetAny()); }
    template <class Config> const Config* GetNext() { return static_cast<const Config*>(InTurn(Config::KIND).GetNext()); }
    /// What was won last and never offered before, if there is such a thing. It is new no more.
    template <class Config> const Config* GetNew() { return static_cast<const Config*>(TakeNew(Config::KIND)); }

    KivCommon::RandomListInTurn<Ref<SceneObject>>& CustomRolesInTurn();
    VectorImage GetRandomBucketMask();

private:
    Entry TakeNew(IceCreamRewardType type);

    std::map<IceCreamRewardType, Entries> _inTurn;
    std::optional<KivCommon::RandomListInTurn<Ref<SceneObject>>> _customRolesInTurn;
    std::optional<KivCommon::RandomListInTurn<VectorImage>> _bucketMaskRandomList;

    BOOST_DESCRIBE_CLASS(IceCreamConfiguration, (), (BallConfig, ScreenShotPrefab, GarnishPrefab, IngredientPrefab, ParticleIngredientPrefab, CollectionPage, CustomRoles,
        BucketMask, ConeConfigs, BaseLayerConfigs, PatternConfigs, GarnishConfigs, AddonConfigs, ParticleConfig), (), ())
};

}
