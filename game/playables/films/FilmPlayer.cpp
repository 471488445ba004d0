/*
 * Loads a film and its sound, plays them, and reports how far the child came. HandleArgs starts
 * it; from there the player's end or failure leads back to the menu, and destruction closes what
 * is left. The flag _isWatched ties these ways together, so that one start gives one report at
 * most.
 */
#include "FilmPlayer.h"
#include "common/sound/SoundPlayer.h"
#include "engine/data/Json.h"
#include "game/core/helpers/ResourcesManager.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/shell/analytics/AnalHelper.h"
#include "game/shell/catalogue/GameSession.h"

namespace KivoWorld::Playables {

using namespace Core::Messaging;
namespace ResourcesManager = Core::Helpers::ResourcesManager;
using namespace Analytics;
COMPONENT(FilmPlayer);

void FilmPlayer::HandleArgs(std::string minigameArgs) {
    try {
        FromJson(minigameArgs, _film);
    } catch (const DataError& error) {
        Log::Error(error.what(), Object().Path());
    }
    // Attached before Play, so that an early failure is heard too.
    _player->ended.Add(this, &FilmPlayer::Ended);
    _player->failed.Add(this, &FilmPlayer::Failed);
    _player->clip = _clip = ResourcesManager::Load<VideoClip>(_film.VideoUrl);
    _player->sound->clip = ResourcesManager::Load<AudioClip>(_film.VideoUrl);
    // Read once here: a change of the setting during the film has no effect on it.
    _player->sound->mute = !KivCommon::SoundPlayer::SfxGameSettingsState();
    _isWatched = true;
    _player->Play();
}

/// A film is large, and another one comes next.
void FilmPlayer::OnDestroy() {
    // Must come before the unloading, because the report reads the clip's length. After a film
    // that ended it does nothing.
    Report(false);
    ResourcesManager::UnloadAsset(_clip);
}

void FilmPlayer::Ended() {
    Report(true);
    MessageCenter::Instance().TriggerEvent(MessageID::Common_GotoMenu);
}

void FilmPlayer::Failed(const std::string& problem) {
    // Nothing is reported here. The flag stays set, so OnDestroy counts the film as aborted, with
    // the seconds reached.
    Log::Error("'" + _film.VideoUrl + "' can't be played: " + problem, Object().Path());
    MessageCenter::Instance().TriggerEvent(MessageID::Common_GotoMenu);
}

void FilmPlayer::Report(bool isCompleted) {
    if (!std::exchange(_isWatched, false)) return;
    const bool isChinese = Data::Manager::GameSession::LastCategoryEntered() == GameMenuCategoryType::ChineseVideos;
    const AnalEvent event = isCompleted ? isChinese ? AnalEvent::Chinese_Video_Completed : AnalEvent::TV_MibuTime_Completed
                                        : isChinese ? AnalEvent::Chinese_Video_Aborted : AnalEvent::TV_MibuTime_Aborted;
    AnalHelper::Parameters parameters{{AnalParam::MinigameName, _film.Title}, {AnalParam::Time, Writer::ToText(_seconds)}};
    if (!isCompleted) {
        const double length = _clip ? _clip->Length() : 0;
        // A share from 0 to 1, not a percentage: 45 s of a 60 s film give 0.75. Without a clip or
        // a length it is 0, which avoids a division by zero.
        parameters[AnalParam::Percentage] = Writer::ToText(length > 0 ? std::min(_seconds / float(length), 1.0f) : 0);
        parameters[AnalParam::Count] = "0";             // who sees it again comes from the menu
    }
    AnalHelper::Log(event, parameters, AnalyticsType::Dividi);
    // The type that has just received the film's own event is taken out here, so no type gets
    // both.
    AnalHelper::Log(isCompleted ? AnalEvent::GameSession_Minigame_Completed : AnalEvent::GameSession_Minigame_Aborted, parameters,
                    AnalyticsType::All - AnalyticsType::Dividi);
    if (!isCompleted) return;
    using enum CumulativeDataType;
    // Only completed films count towards the session's sums.
    AnalHelper::AccumulteToLogLater(AnalEvent::Session_Summary, AnalParam::VideoCount, DataForNextSession, 1);
    AnalHelper::AccumulteToLogLater(AnalEvent::Session_Summary, AnalParam::VideoTime, DataForNextSession, _seconds);
    AnalHelper::AccumulteToLogLater(AnalEvent::Session_Summary, AnalParam::VideoCompleted, DataForMixPanel, _film.Title);
}

}
