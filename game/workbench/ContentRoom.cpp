/*
 * Shows the islands of the catalogue one at a time, with a tile for each of their items, and sends
 * a tapped item through the game's own rewarding. Play counts the item and lets the reward system
 * decide; when a film begins or ends, a message reaches OnFilm. The room is hidden meanwhile, and
 * afterwards draws anew what a reward can change: stamps, heroes, closet and tiles. A remark and
 * any waiting gift come last.
 */
#include "ContentRoom.h"
#include "ClosetItem.h"
#include "common/math/MathTools.h"
#include "engine/data/Describe.h"
#include "engine/motion/Tween.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/house/rewards/RewardSystem.h"
#include "game/menu/rewards/RewardPopUp.h"
#include "game/shell/catalogue/GlobalKeys.h"
#include "game/shell/catalogue/GlobalVariables.h"
#include "game/shell/catalogue/World.h"
#include "game/shell/data/DataManager.h"
#include "game/shell/databases/PeriodicEventDatabase.h"
#include "game/shell/databases/Resource.h"
#include "game/shell/languages/LanguageManager.h"
#include "game/shell/languages/SpokenLine.h"

using namespace KivoWorld;
using namespace KivoWorld::House::Database;
using Core::Localization::LanguageManager, Core::Localization::LocalizeStringManager;
using Core::Messaging::MessageCenter, Core::Messaging::MessageID;
using Data::GameRewardPointType, Data::Manager::DataManager;

COMPONENT(ContentRoom);

static constexpr int AFTER_A_GAME = 2;                          // the list of events

// Gives a reference, so what Play counts lands in the shared data and not in a copy.
static Data::SavableDatas::SavableData& Progress() { return DataManager::Instance().CachedGameData(); }

static Color ToColor(const Vec3& rgb) { return {rgb.x, rgb.y, rgb.z}; }

void ContentRoom::OnStart() {
    LocalizeStringManager::Initialize();
    // Show is the handler of the loading, as it needs the language to translate the names.
    LanguageManager::Instance().LoadDeviceLanguage(LocalizeStringManager::LANGUAGE_PATH, Handler<>(this, &ContentRoom::Show));
    ShowStamps(int(Progress().FindGameRewardTicket(GameRewardPointType::MiniGame).size()));
    MessageCenter::Instance().AddUniqueEventListener(MessageID::GamePlay_RewardCartoonOnScreen, this, &ContentRoom::OnFilm);
}

void ContentRoom::Turn(int way) {
    const int count = int(Catalogue::World::CategoriesDatas().size());
    if (!count) return;
    // Goes round both ways. A plain % would leave -1 after a step back from 0; with five islands
    // it must be 4.
    _island = Core::Helpers::MathTools::Modulo(_island + way, count);
    Show();
    Say(ToText(Catalogue::World::CategoriesDatas()[std::size_t(_island)].IslandType));
}

void ContentRoom::Show() {
    if (Catalogue::World::CategoriesDatas().empty()) return;    // it could not be read
    // The scene can set _island and only Turn brings it into range, so its first value must be a
    // valid index.
    const Data::IslandData& island = Catalogue::World::CategoriesDatas()[std::size_t(_island)];
    _name->Set(LocalizeStringManager::Translate(ToText(island.IslandType)));
    _sign->art = "menu/bar/" + ToText(island.IslandType);
    for (const auto& tile : _tiles->Children()) tile->Destroy();
    for (const Data::MinigameData& item : island.Minigames) {
        // Each copy adds a child, so odd and even counts make the two colours take turns.
        const Vec3& back = _tiles->Children().size() % 2 ? island.BackgroundShapeColor : island.BackgroundColor;
        const auto tile = _tile->Instantiate(&*_tiles, [&](SceneObject& copy) { copy.name = ToText(item.Type); });
        tile->Get<ContentTile>()->Show(item.Type, ToColor(back));
    }
}

void ContentRoom::ShowStamps(int count) {
    // A count above the number of stamps simply fills them all.
    for (std::size_t i = 0; i < _stamps.size(); ++i) _stamps[i]->art = int(i) < count ? "ui/star" : "ui/star-empty";
}

void ContentRoom::Say(const std::string& name) {
    _voice->clip = Core::Localization::SpokenLine("menu/" + name);
    _voice->Play();
}

void ContentRoom::Play(ContentTile& tile) {
    Say(ToText(tile.Item()));
    // A quick second tap would otherwise leave the older tweens writing to the same rotation and
    // scale.
    KillTweens(tile.Object());
    // Sets the pose from which the tweens spring back: a locked tile starts tilted by 8 at its
    // usual size, an open one upright and 1.12 times as large.
    tile.Object().rotation = tile.IsLocked() ? 8.0f : 0.0f;
    tile.Object().scale = Vec3(tile.IsLocked() ? 1.0f : 1.12f);
    TurnTo(tile.Object(), 0, 0.5f).Ease(Ease::OutElastic);
    To<Vec3>(tile.Object(), tile.Object().scale, Vec3(1), 0.5f).Ease(Ease::OutElastic);
    // Ends here for a locked item, which is neither counted nor rewarded.
    if (tile.IsLocked()) return refused();
    // Counted before the check, so that the reward system finds this play in the data already.
    Progress().GamesPlayedCounter.IncreaseMinigamePlayedCount(tile.Item());
    House::RewardSystem::CheckRewardingPlayer(tile.Item(), {}, _film);
}

void ContentRoom::OnFilm(bool isOn) {
    // The message that ends the film must still arrive while this object is off, since it is what
    // turns it on again.
    Object().SetActive(!isOn);
    if (isOn) return;
    for (const auto& film : _film->Children()) film->Destroy();
    ShowStamps(int(Progress().FindGameRewardTicket(GameRewardPointType::MiniGame).size()));
    for (const auto& hero : World::Get().All<House::Dressed>()) hero->Refresh();
    for (const auto& item : World::Get().All<ClosetItem>()) item->Show();
    Show();
    auto* remarks = Resource::PeriodicEventDatabase()->Get(AFTER_A_GAME);
    // No list and no entry to pick both mean that nothing is said.
    if (const auto* remark = remarks ? remarks->GetRandomEntry() : nullptr) remark->TriggerEvent();
    // A variable that has no value counts as no gift.
    if (!House::Dialogue::GlobalVariables::Get<bool>(GlobalKeys::HasGift).value_or(false)) return;
    const auto presents = _presents->Instantiate(&Object())->Get<Menu::RewardPopUp>();       // as the menu does
    presents->Initialize();
    presents->Show();
}
