/*
 * Builds a playing field from level data, fills it with roles and runners, and lends them to the
 * steps that play the hunt. Initialize loads shelters and standing points first, then creates the
 * roles that draw on those points, and last the steps. SetMibu must follow before StartGame, since
 * hiding uses Mibu unchecked. Each update moves the roles if the window has turned, and then sorts
 * them between the shelters by their height on the screen. World and picture indices are static,
 * so they carry on from one level to the next.
 */
#include "HideAndSeekLevel.h"
#include "HideAndSeekFlow.h"
#include "engine/canvas/Portrait.h"
#include "engine/core/Random.h"
#include "engine/data/Describe.h"
#include "engine/draw/Stage.h"
#include "game/core/helpers/ListExtensions.h"
#include "game/playables/loop/MinigameController.h"

namespace KivoWorld::Playables::CategoryGames::HideAndSeek {

using namespace Core::StepManagement;

static constexpr float TALLEST = 16;                // units from the top of a window to its bottom

COMPONENT(HideAndSeekLevel);

// Setting up

void HideAndSeekLevel::Initialize(HideAndSeekConfiguration& configuration, const HideAndSeekLevelData& levelData, const HideAndSeekLevelParameter& levelParameter) {
    const auto game = MinigameController::Instance();
    if (!game || game->IsNewMiniGame()) {
        // The index is used first and moved on afterwards, for the next game. At Max it goes back
        // to 1, not 0. The picture index starts at -1 because it is raised before it is used,
        // which makes 0 the first picture.
        _hideAndSeekAssetsType = HideAndSeekAssetsType(AssetsTypeIndex);
        BackgroundIndex = -1;
        if (++AssetsTypeIndex >= int(HideAndSeekAssetsType::Max)) AssetsTypeIndex = 1;
    }
    if (_decorationParent) _decorationParent->SetActive(_hideAndSeekAssetsType == HideAndSeekAssetsType::Farm);
    _configuration = configuration;
    _levelParameter = levelParameter;
    Object().name = levelData.Name();
    LoadLevelData(levelData, -1, _hideAndSeekAssetsType);
    // Needs the loaded level: CreateRoleByConfig takes places from _randomRolePoints, which is
    // empty until ChoosePoints has run.
    SetUpLevel();
    SetSheltersTouchable(false);                        // nobody hides yet
    std::vector<std::unique_ptr<Step>> steps;
    steps.push_back(std::make_unique<Flow::HideAndSeekStep_Intro>(*this));
    steps.push_back(std::make_unique<Flow::HideAndSeekStep_Hide>(*this));
    steps.push_back(std::make_unique<Flow::HideAndSeekStep_Complete>(*this));
    _stepNavigator = std::make_unique<StepNavigator>(*this, std::move(steps));
}

void HideAndSeekLevel::Uninitialize() {
    if (_stepNavigator) _stepNavigator->Clean();
}

void HideAndSeekLevel::LoadLevelData(const HideAndSeekLevelData& levelData, int shelterNum, HideAndSeekAssetsType assetsType) {
    _hideAndSeekAssetsType = assetsType;
    for (const auto& shelter : _shelterParent->GetAllBelow<HideAndSeekShelter>(true)) shelter->Object().Destroy();
    LoadSheltersFromLevelData(levelData, shelterNum);
    LoadDecorationFromLevelData(levelData);
    _rolePoints = levelData.RolePoints;
    _mibuOriginPoint = levelData.MibuPoint;
    ChoosePoints();
    _titleBackground->art = GetAssetByAssetsType();
    const auto front = std::ranges::find(_frontBackgroundAssetsConfig, _hideAndSeekAssetsType, &HideAndSeekAssetsConfig::AssetsType);
    if (_frontBackground) _frontBackground->art = front == _frontBackgroundAssetsConfig.end() ? "" : front->Asset;
}

// Without upright role points a high window counts as wide, and everybody, Mibu too, keeps the
// places from the level's data.
bool HideAndSeekLevel::IsUpright() const { return The<Stage>().IsHigh() && !_uprightRolePoints.empty(); }

void HideAndSeekLevel::ChoosePoints() {
    _isUpright = IsUpright();
    _randomRolePoints.emplace(_isUpright ? _uprightRolePoints : _rolePoints);
}

template <class Data> static void Place(SceneObject& object, const Data& data) {
    object.position = data.LocalPosition;
    object.scale = data.LocalScale;
    object.rotation = data.LocalEulerAngles;
}

void HideAndSeekLevel::LoadSheltersFromLevelData(const HideAndSeekLevelData& levelData, int shelterNum) {
    auto drawn = levelData.ShelterDatas;
    // For 3 of 8 shelters the list is shuffled and cut to its first 3. A negative number, or one
    // not below the size, keeps all of them in the order of the data.
    if (shelterNum >= 0 && shelterNum < int(drawn.size())) {
        Core::Helpers::Extensions::ListExtensions::Shuffle(drawn);
        drawn.resize(std::size_t(shelterNum));
    }
    auto upright = _uprightShelterPoints.begin();
    for (const auto& data : drawn) {
        const auto* config = _configuration->GetShelterConfigByID(data.ShelterID, _hideAndSeekAssetsType);
        if (!config || !config->Prefab) continue;
        const auto shelter = config->Prefab->Object().Instantiate(&*_shelterParent, [&](SceneObject& made) {
            Place(made, data);
            // Upright places are given out in turn to the shelters that are really made, so one
            // skipped above uses none up. When the places run out, further shelters get no
            // Portrait.
            if (upright != _uprightShelterPoints.end()) made.Add<Portrait>()->position = Vec3(*upright++, 0);
        });
        shelter->Get<HideAndSeekShelter>()->SetJumpOutPoints(data.JumpOutPoints);
    }
    RefreshShelterList();
}

void HideAndSeekLevel::LoadDecorationFromLevelData(const HideAndSeekLevelData& levelData) {
    if (!_decorationParent) return;
    for (const auto& old : _decorationParent->Children()) old->Destroy();
    for (const auto& data : levelData.DecorationDatas) {
        SceneObject& decoration = World::Get().MakeObject(*_decorationParent, data.SVG);
        Place(decoration, data);
        decoration.Add<Sprite>()->art = data.SVG;
    }
}

void HideAndSeekLevel::RefreshShelterList() {
    _shelters = _shelterParent->GetAllBelow<HideAndSeekShelter>();
    std::ranges::stable_sort(_shelters, std::greater(), [](const auto& shelter) { return shelter->GetMinY(); });
    int order = SHELTER_ORDER_START;
    // The highest shelter is drawn first. Three shelters get the orders 1, 3 and 5, and the gaps
    // leave room for a role just behind or just in front of each.
    for (const auto& shelter : _shelters) shelter->SetOrderInLayer(float(std::exchange(order, order + SHELTER_ORDER_STEP)));
    ResetRandomShelters();
    if (_shelters.empty()) Log::Error("nobody can hide here", Object().Path());
}

VectorImage HideAndSeekLevel::GetAssetByAssetsType() const {
    const auto world = std::ranges::find(_titleBackgroundAssetsConfig, _hideAndSeekAssetsType, &HideAndSeekMultipleAssetsConfig::AssetsType);
    if (world == _titleBackgroundAssetsConfig.end() || world->Assets.empty()) return "";
    // After -1, three pictures come as 0, 1, 2 and then 0 again. The check against the size also
    // covers a list that is shorter than the one used before.
    if (++BackgroundIndex >= int(world->Assets.size())) BackgroundIndex = 0;
    return world->Assets[std::size_t(BackgroundIndex)];
}

void HideAndSeekLevel::SetUpLevel() {
    std::vector<HideAndSeekRoleConfig> there;
    const auto createNext = [&]() -> HideAndSeekRole& {
        // The list spans both loops, so NextRole is told of the hiding roles too when it chooses a
        // runner.
        there.push_back(_configuration->NextRole(there));
        return CreateRoleByConfig(there.back());
    };
    for (int i = 0; i < _levelParameter->RoleNum; ++i) {
        auto& role = createNext();
        role.InitParam(i, _configuration->RunSpeed, *_configuration);
        _roles.push_back(role);
    }
    for (int i = 0; i < _levelParameter->RunnerNum; ++i) {
        auto& runner = createNext();
        runner.InitParam(-1 - i, _configuration->RunnerRunSpeed, *_configuration);
        // Runners wait out of sight until the hiding step sends them; SendRunner draws a new
        // starting point each time.
        runner.Object().position = GetRunnerRandomStartEndPoint();
        runner.SetVisible(false);
        _runners.push_back(runner);
    }
}

HideAndSeekRole& HideAndSeekLevel::CreateRoleByConfig(const HideAndSeekRoleConfig& config) {
    auto& role = *config.Prefab->Object().Instantiate(&Object())->Get<HideAndSeekRole>();
    role.SetOriginPointInLevel(Vec3(_randomRolePoints->GetAny(), 0), false, 0);
    return role;
}

void HideAndSeekLevel::SetMibu(HideAndSeekRole& mibu, bool needMove) {
    _mibu = mibu;
    // Keeping the world place lets a run to the new home begin where Mibu stood on the screen,
    // while MibuPoint is in this level's space.
    mibu.Object().SetParent(Object(), Keep::WorldPlace);
    mibu.SetOriginPointInLevel(MibuPoint(), needMove, _configuration->MibuRunToNextLevelTime);
}

// The hunt

void HideAndSeekLevel::ReHide() {
    ResetRandomShelters();
    _mibu->OnReHide();
    _stepNavigator->Jump(0);
}

void HideAndSeekLevel::FinishLevel() {
    if (_onLevelComplete) _onLevelComplete(*this);
}

void HideAndSeekLevel::SetSheltersTouchable(bool isTouchable) {
    for (const auto& shelter : _shelters) shelter->SetTouchable(isTouchable);
}

void HideAndSeekLevel::ResetRandomShelters() { _randomShelters.emplace(_shelters); }

Ref<HideAndSeekShelter> HideAndSeekLevel::GetRandomShelter() { return _randomShelters->GetAny(); }

Ref<HideAndSeekShelter> HideAndSeekLevel::GetHiddenRoleShelter() const {
    // The shelters are sorted from the top, so the hint goes to the highest one that has somebody
    // inside.
    const auto found = std::ranges::find_if(_shelters, [](const auto& shelter) { return shelter->HasHiddenRole(); });
    return found == _shelters.end() ? nullptr : *found;
}

HideAndSeekRole::Path HideAndSeekLevel::GetRandomPath(int pointChance, int maxPointNum) {
    HideAndSeekRole::Path path;
    // The first draw that fails ends the path: with a chance of 50 and at most 3 points, about one
    // path in eight gets all three. An empty path is allowed and means running straight to the
    // goal. Each point also uses up one turn of the shared shelter list.
    while (int(path.size()) < maxPointNum && The<Random>().Between(0, 100) <= pointChance) {
        const auto shelter = GetRandomShelter();
        if (!shelter) break;
        path.push_back(shelter->GetRandomJumpoutPoint());
    }
    return path;
}

Vec3 HideAndSeekLevel::GetRunnerRandomStartEndPoint() const {
    // Start and end are drawn apart from each other, so a runner may leave on the side where it
    // came in.
    const float side = The<Random>().Chance(0.5f) ? 1.0f : -1.0f;
    return {side * _configuration->OutOfScreenX, The<Random>().Between(_configuration->ScreenMinY, _configuration->ScreenMaxY), 0};
}

/// When the window is turned, those who stand about have other places.
void HideAndSeekLevel::FollowWindow() {
    if (_isUpright == IsUpright()) return;
    ChoosePoints();
    // ChoosePoints has just begun a new turn with the places for this window. Roles that are
    // inactive inside a shelter ignore the call.
    for (const auto& role : _roles) role->StandAt(Vec3(_randomRolePoints->GetAny(), 0));
    if (_mibu) _mibu->StandAt(MibuPoint());
}

void HideAndSeekLevel::OnUpdate() {
    // Comes before the sorting, so that roles which were moved get their order from the new place
    // in the same update.
    FollowWindow();
    for (const auto& role : _roles) UpdateRoleSortOrder(*role);
    for (const auto& runner : _runners) UpdateRoleSortOrder(*runner);
    if (_mibu) UpdateRoleSortOrder(*_mibu);
}

/// Just in front of the nearest shelter that stands behind, and of all who run behind it.
void HideAndSeekLevel::UpdateRoleSortOrder(HideAndSeekRole& role) {
    if (!role.NeedUpdateOrder()) return;
    const float y = role.GetMinY();
    float order = 0;
    for (const auto& shelter : _shelters)
        if (shelter->GetMinY() > y) order = shelter->GetOrderInLayer() + 1;
    // The fraction puts lower roles in front: 0.25 at a height of 4, 0.5 at 0, 0.75 at -4. The
    // limit of 0.9 keeps it under the next shelter's whole number.
    role.SetOrderInLayer(order + std::clamp(0.5f - y / TALLEST, 0.0f, 0.9f));
}

}
