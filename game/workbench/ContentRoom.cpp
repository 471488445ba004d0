#include "ContentRoom.h"
#include "ClosetItem.h"
#include "engine/data/Describe.h"
#include "engine/motion/Tween.h"
#include "game/shell/catalogue/World.h"
#include "game/shell/data/DataManager.h"
#include "game/shell/databases/GameRewardDatabase.h"
#include "game/shell/databases/PeriodicEventDatabase.h"
#include "game/shell/databases/PlayableDatabase.h"
#include "game/shell/databases/Resource.h"
#include "game/shell/databases/RewardDatabase.h"
#include "game/shell/languages/LanguageManager.h"
#include "game/shell/languages/LanguageUtility.h"

using namespace KivoWorld;
using namespace KivoWorld::House::Database;
using Core::Localization::LanguageManager, Core::Localization::LanguageUtility, Core::Localization::LocalizeStringManager;
using Data::GameRewardPointType, Data::GameRewardType, Data::Manager::DataManager;

COMPONENT(ContentRoom);

static constexpr int STAMPS_FOR_A_BOX = 3;
static constexpr int AFTER_A_GAME = 2;                          // the list of events

static Data::SavableDatas::SavableData& Progress() { return DataManager::Instance().CachedGameData(); }

static Color ToColor(const Vec3& rgb) { return {rgb.x, rgb.y, rgb.z}; }

void ContentRoom::OnStart() {
    LocalizeStringManager::Initialize();
    LanguageManager::Instance().LoadDeviceLanguage(LocalizeStringManager::LANGUAGE_PATH, Handler<>(this, &ContentRoom::Show));
    ShowStamps(int(Progress().FindGameRewardTicket(GameRewardPointType::MiniGame).size()));
}

void ContentRoom::Turn(int way) {
    const int count = int(Catalogue::World::CategoriesDatas().size());
    _island = (_island + way + count) % count;
    Show();
    Say(ToText(Catalogue::World::CategoriesDatas()[std::size_t(_island)].IslandType));
}

void ContentRoom::Show() {
    const Data::IslandData& island = Catalogue::World::CategoriesDatas()[std::size_t(_island)];
    _name->Set(LocalizeStringManager::Translate(ToText(island.IslandType)));
    _sign->art = "menu/bar/" + ToText(island.IslandType);
    for (const auto& tile : _tiles->Children()) tile->Destroy();
    for (const Data::MinigameData& item : island.Minigames) {
        const Vec3& back = _tiles->Children().size() % 2 ? island.BackgroundShapeColor : island.BackgroundColor;
        const auto tile = _tile->Instantiate(&*_tiles, [&](SceneObject& copy) { copy.name = ToText(item.Type); });
        tile->Get<ContentTile>()->Show(item.Type, ToColor(back));
    }
}

void ContentRoom::ShowStamps(int count) {
    for (std::size_t i = 0; i < _stamps.size(); ++i) _stamps[i]->art = int(i) < count ? "ui/star" : "ui/star-empty";
}

void ContentRoom::Say(const std::string& name) {
    _voice->clip = World::Get().TryLoad<AudioClip>("speech/" + ToText(LanguageUtility::CurrentLanguage()) + "/menu/" + name);
    _voice->Play();
}

void ContentRoom::Play(ContentTile& tile) {
    Say(ToText(tile.Item()));
    KillTweens(tile.Object());
    tile.Object().rotation = tile.IsLocked() ? 8.0f : 0.0f;
    tile.Object().scale = Vec3(tile.IsLocked() ? 1.0f : 1.12f);
    TurnTo(tile.Object(), 0, 0.5f).Ease(Ease::OutElastic);
    To<Vec3>(tile.Object(), tile.Object().scale, Vec3(1), 0.5f).Ease(Ease::OutElastic);
    if (tile.IsLocked()) return refused();

    Progress().GamesPlayedCounter.IncreaseMinigamePlayedCount(tile.Item());
    if (const auto* playable = Resource::PlayableDatabase()->Find(tile.Item())) {
        const int stamps = Progress().BeatGame(tile.Item());
        ShowStamps(stamps);
        stamped();
        SceneObject& newest = _stamps[std::size_t(std::min(stamps, STAMPS_FOR_A_BOX)) - 1]->Object();
        KillTweens(newest);
        newest.scale = Vec3(1.6f);
        To<Vec3>(newest, newest.scale, Vec3(1), 0.6f).Ease(Ease::OutBounce);
        if (stamps >= STAMPS_FOR_A_BOX) {
            Progress().ClearRewardPoints(tile.Item());
            OpenBox(playable->GameRewardPointType);
        }
    }
    DataManager::Instance().SaveData();
}

/// The next one that the child does not own: from the list of what was played, else from one that helps out. Null if all are given.
static Base::GameRewardEntry* NextBox(GameRewardPointType pointType) {
    const auto boxes = Resource::GameRewardDatabase();
    const std::pair<GameRewardType, std::vector<int>> owned[] = {{GameRewardType::ActorReward, Progress().GetUnlockedActorRewardIDs()},
                                                                 {GameRewardType::Unlockable, Progress().GetUnlockedUnlockableIDs()}};
    bool sequenced = false;
    for (const auto& [type, ids] : owned)
        if (const auto found = boxes->GetAllRewardsExcept(pointType, type, ids, sequenced); !found.empty()) return found.front();
    for (const auto& [type, ids] : owned)
        if (const auto found = boxes->GetAllRewardsFromFailbackExcept(type, ids); !found.empty()) return found.front();
    return nullptr;
}

static std::string IconOf(const Base::GameRewardEntry& box) {
    if (box.Type == GameRewardType::Unlockable) return Resource::UnlockableDatabase()->FindByID(box.ContentID)->Icon;
    const auto reward = Resource::RewardDatabase()->FindByID(box.ContentID);
    return reward.Hat ? reward.Hat->HatIcon : reward.Clothes ? reward.Clothes->ClothesIcon : reward.Furniture->Icon;
}

void ContentRoom::OpenBox(GameRewardPointType pointType) {
    const Base::GameRewardEntry* box = NextBox(pointType);
    if (!box) return;
    Progress().Reward(*box);
    _gift->art = IconOf(*box);
    CompleteTweens(_gift->Object());
    Punch(_gift->Object(), _gift->Object().scale, Vec3(0.5f), 0.8f);
    won();
    for (const auto& item : World::Get().All<ClosetItem>()) item->Show();
    Show();
    Resource::PeriodicEventDatabase()->Get(AFTER_A_GAME)->GetRandomEntry()->TriggerEvent();
}
