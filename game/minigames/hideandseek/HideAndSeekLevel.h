#pragma once
#include "HideAndSeekConfiguration.h"
#include "engine/draw/Sprite.h"
#include "game/core/steps/StepNavigator.h"
#include "game/shell/databases/VectorImage.h"

namespace KivoWorld::Playables::CategoryGames::HideAndSeek {

struct HideAndSeekAssetsConfig {
    HideAndSeekAssetsType AssetsType = HideAndSeekAssetsType::Unassigned;
    VectorImage Asset;
    BOOST_DESCRIBE_CLASS(HideAndSeekAssetsConfig, (), (AssetsType, Asset), (), ())
};
struct HideAndSeekMultipleAssetsConfig {
    HideAndSeekAssetsType AssetsType = HideAndSeekAssetsType::Unassigned;
    std::vector<VectorImage> Assets;
    BOOST_DESCRIBE_CLASS(HideAndSeekMultipleAssetsConfig, (), (AssetsType, Assets), (), ())
};

/// A place with its shelters, and all who hide there.
class HideAndSeekLevel : public Component, public Core::StepManagement::IStepNavigatorListener {
public:
    using LevelCallback = std::function<void(HideAndSeekLevel& level)>;

    void Initialize(HideAndSeekConfiguration& configuration, const HideAndSeekLevelData& levelData, const HideAndSeekLevelParameter& levelParameter);
    void Uninitialize();
    /// So many shelters of the data, drawn at random, or all for -1, as they look in a world.
    void LoadLevelData(const HideAndSeekLevelData& levelData, int shelterNum, HideAndSeekAssetsType assetsType);
    void SetMibu(HideAndSeekRole& mibu, bool needMove);
    void SetCompleteCallback(LevelCallback callback) { _onLevelComplete = std::move(callback); }
    void StartGame() { _stepNavigator->Jump(0); }
    /// The same again in the same place.
    void ReHide();
    void FinishLevel();

    HideAndSeekConfiguration& Configuration() const { return *_configuration; }
    const HideAndSeekLevelParameter& LevelParameter() const { return *_levelParameter; }
    const std::vector<Ref<HideAndSeekRole>>& Roles() const { return _roles; }
    const std::vector<Ref<HideAndSeekRole>>& Runners() const { return _runners; }
    Ref<HideAndSeekRole> Mibu() const { return _mibu; }
    const std::vector<Ref<HideAndSeekShelter>>& Shelters() const { return _shelters; }

    void SetSheltersTouchable(bool isTouchable);
    void ResetRandomShelters();
    /// Each once before any comes again. Null in a place without shelters.
    Ref<HideAndSeekShelter> GetRandomShelter();
    /// The first with somebody inside; null when all are empty.
    Ref<HideAndSeekShelter> GetHiddenRoleShelter() const;
    /// Past so many shelters at most; the chance, in percent, is asked before each.
    HideAndSeekRole::Path GetRandomPath(int pointChance, int maxPointNum);
    /// Out of sight on one side, as the level sees it.
    Vec3 GetRunnerRandomStartEndPoint() const;

private:
    void OnUpdate() override;
    void OnDestroy() override { Uninitialize(); }
    void DoStepForward(Ref<Core::StepManagement::Step>, Ref<Core::StepManagement::Step>) override {}
    void DoStepBackward(Ref<Core::StepManagement::Step>, Ref<Core::StepManagement::Step>) override {}

    bool IsUpright() const;
    void ChoosePoints();
    Vec3 MibuPoint() const { return Vec3(_isUpright ? _uprightMibuPoint : _mibuOriginPoint, 0); }
    void FollowWindow();
    void LoadSheltersFromLevelData(const HideAndSeekLevelData& levelData, int shelterNum);
    void LoadDecorationFromLevelData(const HideAndSeekLevelData& levelData);
    void RefreshShelterList();
    VectorImage GetAssetByAssetsType() const;
    void SetUpLevel();
    HideAndSeekRole& CreateRoleByConfig(const HideAndSeekRoleConfig& config);
    void UpdateRoleSortOrder(HideAndSeekRole& role);

    static constexpr int SHELTER_ORDER_START = 1, SHELTER_ORDER_STEP = 2;
    // The worlds take turns from game to game, and their pictures from level to level.
    static inline int AssetsTypeIndex = int(HideAndSeekAssetsType::Beach), BackgroundIndex = 0;
    static inline HideAndSeekAssetsType _hideAndSeekAssetsType = HideAndSeekAssetsType::Unassigned;

    Ref<Sprite> _titleBackground, _frontBackground;
    std::vector<HideAndSeekMultipleAssetsConfig> _titleBackgroundAssetsConfig;
    std::vector<HideAndSeekAssetsConfig> _frontBackgroundAssetsConfig;
    Ref<SceneObject> _shelterParent, _decorationParent;
    std::vector<Vec2> _rolePoints;
    Vec2 _mibuOriginPoint{0};
    std::vector<Vec2> _uprightShelterPoints, _uprightRolePoints;    // in a window that is higher than wide, whatever the level's data
    Vec2 _uprightMibuPoint{0};
    bool _isUpright = false;

    Ref<HideAndSeekConfiguration> _configuration;
    std::optional<HideAndSeekLevelParameter> _levelParameter;
    std::vector<Ref<HideAndSeekShelter>> _shelters;                 // the highest on the screen first
    std::optional<KivCommon::RandomListInTurn<Ref<HideAndSeekShelter>>> _randomShelters;
    std::optional<KivCommon::RandomListInTurn<Vec2>> _randomRolePoints;
    std::vector<Ref<HideAndSeekRole>> _roles, _runners;
    Ref<HideAndSeekRole> _mibu;
    LevelCallback _onLevelComplete;
    std::unique_ptr<Core::StepManagement::StepNavigator> _stepNavigator;

    BOOST_DESCRIBE_CLASS(HideAndSeekLevel, (Component), (), (), (_titleBackground, _titleBackgroundAssetsConfig, _frontBackground, _frontBackgroundAssetsConfig, _shelterParent,
        _decorationParent, _rolePoints, _mibuOriginPoint, _uprightShelterPoints, _uprightRolePoints, _uprightMibuPoint))
};

}
