/*
 * Takes a child from a place of choice into a catalogue entry. LeaveFor logs the start and
 * announces the choice, then begins the session and asks for the scene. What the next scene and
 * the way back rely on is shared state: the scene argument, the home scene, the session and the
 * loader's type, all of which are written before the switch is requested.
 */
#include "Departure.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/house/rewards/Dressed.h"
#include "game/shell/analytics/AnalHelper.h"
#include "game/shell/catalogue/GameSession.h"
#include "game/shell/data/JobOutfitEntry.h"
#include "game/shell/databases/JobDatabase.h"
#include "game/shell/databases/Resource.h"
#include "game/shell/scenes/KwLoader.h"
#include "game/shell/scenes/MinigameScreenLoaderHelper.h"
#include "game/shell/scenes/SceneSwitcher.h"

namespace KivoWorld::Playables {

using namespace Core::Messaging;
using namespace Core::SceneManagment;
using Data::Manager::GameSession;

struct HomeOfSessions { SceneID scene = SceneID::Menu; };
// Menu until the first departure, then whatever the last one passed in. It is a reference, so
// callers can also assign to it.
SceneID& Departure::Home() { return The<HomeOfSessions>().scene; }

static void ReportStart(const Data::MinigameEntry& entry, Data::MinigameEntryType source) {
    using namespace Analytics;
    const bool isChinese = entry.MenuCategory == GameMenuCategoryType::ChineseVideos;
    // The Chinese category counts only within the Tv stage: a book of that category is still
    // logged as Book_Start, and a game as GameSession_Minigame_Start.
    const AnalEvent event = entry.StageCategory == StageCategory::Books ? AnalEvent::Book_Start
                          : entry.StageCategory != StageCategory::Tv ? AnalEvent::GameSession_Minigame_Start
                          : isChinese ? AnalEvent::Chinese_Video_Start : AnalEvent::TV_MibuTime_Start;
    const std::string name = entry.MinigameName.empty() ? ToText(entry.Type) : entry.MinigameName;     // an invitation of the heroes brings none
    AnalHelper::Log(event, {{AnalParam::EntrySource, ToText(source)}, {AnalParam::MinigameName, name},
                            {AnalParam::StageCategory, ToText(entry.MenuCategory)}}, AnalyticsType::Dividi);
}

void Departure::DressForWork(Data::MinigameType job) {
    // Each outfit goes out as a message of its own, with its actor's id as the receiver. A job
    // without outfits sends none.
    for (const auto& outfit : House::Database::Resource::JobDatabase()->GetJobOutfits(job)) {
        const Data::JobOutfitEntry entry = Data::MinigameTypeConstants::ConvertToJobOutfitEntry(outfit);
        MessageCenter::Instance().TriggerEvent(MessageID::Gameplay_ChangeJobOutfit, entry, MessageReceiverID{outfit.ActorID});
    }
}

void Departure::LeaveFor(const Data::MinigameEntry& entry, Data::MinigameEntryType source, SceneID home) {
    ReportStart(entry, source);
    GameSession::LastCategoryEntered() = entry.MenuCategory;
    MessageCenter::Instance().TriggerEvent(MessageID::House_Confirm_GotoPlayables, entry);
    SceneArgs<Data::MinigameType>::Args() = entry.Type;             // the loader shows it
    const bool isJob = entry.StageCategory == StageCategory::Jobs, isGame = entry.StageCategory == StageCategory::Games;
    // By now the log, the last category, the announcement and the scene argument are done even for
    // an entry that leads nowhere. Home, session and loader stay untouched.
    if (entry.StageCategory == StageCategory::Unassigned || entry.StageCategory == StageCategory::ComingSoon) return;
    Home() = home;
    House::Dressed::TriedOn().clear();
    if (isJob) {
        DressForWork(entry.Type);
        GameSession::Instance().StartJobSession(entry.Path, entry.Type);
    } else GameSession::Instance().StartSession(entry.Path, entry.SessionArgs);
    // A job gets the picture painted ahead, the loader From_Menu_To_Game and the Jobs scene; a
    // game differs only in going to Playables. A book goes there too, but with the Generic loader
    // and nothing painted.
    if (isGame || isJob) MinigameScreenLoaderHelper::PaintAhead(entry.Type);
    KwLoader::StartLoading() = true;
    KwLoader::UseLoaderType() = isGame || isJob ? LoaderType::From_Menu_To_Game : LoaderType::Generic;
    MessageCenter::Instance().TriggerEvent(MessageID::Common_GoingOutOfTheHouse);
    SceneSwitcher::SwitchScene(isJob ? SceneID::Jobs : SceneID::Playables);
}

}
