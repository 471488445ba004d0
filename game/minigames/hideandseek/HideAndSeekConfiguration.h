#pragma once
#include "HideAndSeekShelter.h"
#include "common/tools/Pickers.h"
#include "game/playables/loop/LevelGenerator.h"
#include "game/shell/databases/VectorImage.h"

namespace KivoWorld::Playables::CategoryGames::HideAndSeek {

/// The worlds. Farm is the garden behind the house, Beach the attic, where the beach things are kept.
#define HIDE_AND_SEEK_ASSETS(TYPE) TYPE(Unassigned, 0) TYPE(Farm, 1) TYPE(Beach, 2) TYPE(Max, 3)
ENUM_TABLE(HideAndSeekAssetsType, HIDE_AND_SEEK_ASSETS)

struct HideAndSeekShelterConfig {
    std::string Name;
    Ref<HideAndSeekShelter> Prefab;
    BOOST_DESCRIBE_CLASS(HideAndSeekShelterConfig, (), (Name, Prefab), (), ())
};
struct HideAndSeekSheltersConfig {
    HideAndSeekAssetsType AssetsType = HideAndSeekAssetsType::Unassigned;
    std::vector<HideAndSeekShelterConfig> Shelters;
    BOOST_DESCRIBE_CLASS(HideAndSeekSheltersConfig, (), (AssetsType, Shelters), (), ())
};
struct HideAndSeekRoleConfig {
    std::string Name;
    Ref<HideAndSeekRole> Prefab;
    bool operator==(const HideAndSeekRoleConfig& other) const { return Prefab == other.Prefab; }
    BOOST_DESCRIBE_CLASS(HideAndSeekRoleConfig, (), (Name, Prefab), (), ())
};

/// Who plays, where they can hide, and how fast everything goes.
class HideAndSeekConfiguration : public Asset {
public:
    std::vector<HideAndSeekSheltersConfig> Shelters;
    HideAndSeekRoleConfig Mibu;
    std::vector<HideAndSeekRoleConfig> Roles;
    // Percent: whether they hide once more in the same place, and how often at most.
    int BaseRehideChance = 0, IncreaseRehideChance = 0, MaxRehideTimesInLevel = 3;
    float RunSpeed = 3, RunnerRunSpeed = 5;         ///< units a second
    float MibuRunToNextLevelTime = 2, HideAnimationDuration = 0.5f, IntroTime = 0.5f, WaitRunnerTime = 1;       ///< seconds
    float OutOfScreenX = 12, ScreenMinY = -5, ScreenMaxY = 2.5f;        ///< where runners come from, on either side

    /// In turn, from level to level; another one than these as long as there are others.
    HideAndSeekRoleConfig NextRole(const std::vector<HideAndSeekRoleConfig>& there);
    /// The world's first one for an id that it doesn't have; null in a world without shelters.
    const HideAndSeekShelterConfig* GetShelterConfigByID(int id, HideAndSeekAssetsType assetsType) const;

private:
    std::optional<KivCommon::RandomListInTurn<HideAndSeekRoleConfig>> _rolesRandomList;

    BOOST_DESCRIBE_CLASS(HideAndSeekConfiguration, (), (Shelters, Mibu, Roles, BaseRehideChance, IncreaseRehideChance, MaxRehideTimesInLevel, RunSpeed, RunnerRunSpeed,
        MibuRunToNextLevelTime, HideAnimationDuration, IntroTime, WaitRunnerTime, OutOfScreenX, ScreenMinY, ScreenMaxY), (), ())
};

struct HideAndSeekShelterData {
    int ShelterID = 0;
    Vec3 LocalPosition{0}, LocalScale{1}, LocalEulerAngles{0};
    std::vector<Vec2> JumpOutPoints;                ///< as the shelter sees them
    BOOST_DESCRIBE_CLASS(HideAndSeekShelterData, (), (ShelterID, LocalPosition, LocalScale, LocalEulerAngles, JumpOutPoints), (), ())
};
struct HideAndSeekDecorationData {
    VectorImage SVG;
    Vec3 LocalPosition{0}, LocalScale{1}, LocalEulerAngles{0};
    BOOST_DESCRIBE_CLASS(HideAndSeekDecorationData, (), (SVG, LocalPosition, LocalScale, LocalEulerAngles), (), ())
};

/// What stands where. Fits every world.
class HideAndSeekLevelData : public Asset {
public:
    std::vector<HideAndSeekShelterData> ShelterDatas;
    std::vector<HideAndSeekDecorationData> DecorationDatas;
    std::vector<Vec2> RolePoints;
    Vec2 MibuPoint{0};

    BOOST_DESCRIBE_CLASS(HideAndSeekLevelData, (), (ShelterDatas, DecorationDatas, RolePoints, MibuPoint), (), ())
};

struct HideAndSeekLevelParameter : IMinigameParameters {
    int RoleNum, RunnerNum;                         ///< who hide beside Mibu, and who only run by
    int AdditionPathChance, MaxAdditionPathNum;     ///< percent for each detour on the way, and how many at most
    Ref<HideAndSeekLevelData> LevelData;
    HideAndSeekLevelParameter(int roles, int runners, int pathChance, int mostPaths)
        : RoleNum(roles), RunnerNum(runners), AdditionPathChance(pathChance), MaxAdditionPathNum(mostPaths) {}
};

class HideAndSeekLevelGenerator : public LevelGenerator {
public:
    int ConfigurationCount() const override { return int(LevelDatas.size()); }
    bool AreSingleLevelGenerators() const override { return false; }
    void ConfigureLevel(PrefabComponentsCache& cache, const std::shared_ptr<const IMinigameParameters>& parameters) override;
    /// Only the layout is new, as long as there are others.
    std::shared_ptr<const IMinigameParameters> GetRandomParameters(const PlayedMinigame& excluding) override;
    /// Now and then one looks out. Without that the child has to remember.
    bool DoHidersPeep() const { return HidersPeep; }
    /// What is wrong with its layouts.
    void Check(const HideAndSeekConfiguration& configuration, const std::function<void(std::string fault)>& tell) const;

private:
    std::vector<int> RoleNums, RunnerNums;
    int AdditionPathChance = 10, MaxAdditionPathNum = 2;
    bool HidersPeep = false;
    std::vector<Ref<HideAndSeekLevelData>> LevelDatas;
    std::optional<KivCommon::RandomListInTurn<Ref<HideAndSeekLevelData>>> _randomLevelDatas;

    BOOST_DESCRIBE_CLASS(HideAndSeekLevelGenerator, (LevelGenerator), (), (), (RoleNums, RunnerNums, AdditionPathChance, MaxAdditionPathNum, HidersPeep, LevelDatas))
};

}
