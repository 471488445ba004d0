/*
 * Runs a job block by block: OnStart settles the list of steps, LoadBlock instantiates one, and
 * OnFinishCurrentBlock, its callback, passes the block's output on as input of the next. After the
 * last block the reward check leads to EndJob and FinishedAllLevels, which report and save.
 * Common_GotoMenu ends a running job through AbortGame instead. _isFinishAllStep marks a job that
 * is over, so late block callbacks and menu messages do nothing.
 */
#include "GenericJob.h"
#include "ItemCollector.h"
#include "engine/data/Describe.h"
#include "engine/device/Settings.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/house/rewards/RewardSystem.h"
#include "game/playables/session/Playables.h"
#include "game/presentation/sound/SoundManagerGame.h"
#include "game/shell/analytics/AnalHelper.h"
#include "game/shell/catalogue/GameSession.h"
#include "game/shell/data/DataManager.h"

namespace KivoWorld::Jobs {

using namespace Analytics;
using Core::Messaging::MessageCenter, Core::Messaging::MessageID, Core::Messaging::MessageReceiverID;
using Data::Manager::GameSession;
COMPONENT(GenericJob);
COMPONENT(OnJobFinishGoToHouse);

// Besides naming the job in analytics, this text is the settings key of the rotation, so changing
// it starts the rotation afresh.
std::string GenericJob::JobName() const { return ToText(_jobType); }

std::string GenericJob::StepName() const {
    return _current < int(_realBlockSteps.size()) ? _realBlockSteps[std::size_t(_current)]->name : "step_null";
}

void GenericJob::OnStart() {
    if (const auto sounds = Presentation::SoundManagerGame::Instance()) sounds->Initialize();
    if (_soundsHandler) _soundsHandler->Instantiate(&Object());
    MessageCenter::Instance().AddEventListener(MessageID::Common_GotoMenu, this, &GenericJob::AbortGame);
    AnalHelper::StartChronometer(AnalEvent::GameSession_Job, AnalParam::Time);
    _current = _start;
    // A copy, because Rotate cuts and refills it while _blocks stays whole as the pool to draw
    // from.
    _realBlockSteps = _blocks;
    if (_isRandom) Rotate();
    if (_current >= int(_realBlockSteps.size())) return Log::Error("a job needs blocks", Object().Path());
    LoadBlock(INITIAL_INPUT);
    AnalHelper::Summarise(AnalParam::JobName, CumulativeDataType::DataForMixPanel, JobName());
}

void GenericJob::Rotate() {
    const int fixed = _startRandomIndex + 1, all = int(_blocks.size());
    if (all <= fixed) return Log::Error("no blocks are left to take turns", Object().Path());
    // With 5 blocks, a head of 2 and 2 others, the first visit has no stored index, starts at 2
    // and lists 0, 1, 2, 3. It stores 4, so the next visit lists 0, 1, 4, 2.
    _playedBlockIndex = int(The<Settings>().Number(JobName(), fixed));
    _realBlockSteps.resize(std::size_t(fixed));
    for (int i = 0; i < _randomCount; ++i) {
        // On wrapping, the index is set i too low so that index + i lands on the first block after
        // the head. In that second visit the wrap comes at i = 1: the index becomes 2 - 1 = 1,
        // block 2 is taken, and OnDestroy stores 1 + 2 = 3, the block that follows.
        if (_playedBlockIndex + i >= all || _playedBlockIndex < fixed - i) _playedBlockIndex = fixed - i;
        _realBlockSteps.push_back(_blocks[std::size_t(_playedBlockIndex + i)]);
    }
}

void GenericJob::LoadBlock(int input) {
    AnalHelper::StartChronometer(AnalEvent::GameSession_Job_Step, AnalParam::Time);
    const auto block = _realBlockSteps[std::size_t(_current)]->Instantiate(&Object())->Get<JobBlockInteger>();
    block->LaunchBlock(input, {this, &GenericJob::OnFinishCurrentBlock});
}

void GenericJob::OnFinishCurrentBlock(int outputOfLastBlock) {
    // A block may still finish after an abort or while the scene is being left; going on would
    // load another block into it.
    if (_isFinishAllStep || Playables::Playables::IsLeaving()) return;
    const float time = AnalHelper::StopAndRemoveChronometer(AnalEvent::GameSession_Job_Step, AnalParam::Time);
    if (!IsLastBlock()) {
        AnalHelper::Log(AnalEvent::GameSession_Job_Step, {{AnalParam::JobName, JobName()}, {AnalParam::LevelName, StepName()}, {AnalParam::Time, KivLogger::Message(time).text}});
        ++_current;
        return LoadBlock(outputOfLastBlock);
    }
    Presentation::SoundManagerGame::StopCurrentMusic();
    MessageCenter::Instance().TriggerEvent(MessageID::DES_HideBackButton, nullptr, MessageReceiverID::DES_MESSAGE);
    // The lambda takes its own copy of the handler, since this local may be gone by the time the
    // reward check answers.
    const Handler<bool> end(this, &GenericJob::EndJob);
    if (const auto& played = GameSession::LastMiniGamePlayed())
        House::RewardSystem::CheckRewardingPlayer(played->Type, [end](bool hasReward) { end(hasReward); }, _rewardScreenPoint);
    else EndJob(false);
}

void GenericJob::EndJob(bool hasReward) {
    // Set before the end event, because OnJobFinishGoToHouse answers a finished job with
    // Common_GotoMenu, which AbortGame would otherwise log as an abort.
    _isFinishAllStep = true;
    if (const auto& played = GameSession::LastMiniGamePlayed()) {
        Data::Manager::DataManager::Instance().CachedGameData().GameProgression.GameSkillMap[ToText(played->Type)] = 0;
        MessageCenter::Instance().TriggerEvent(_theEndEvent, hasReward);
    }
    FinishedAllLevels();
}

void GenericJob::FinishedAllLevels() {
    const float time = AnalHelper::StopAndRemoveChronometer(AnalEvent::GameSession_Job, AnalParam::Time);
    AnalHelper::Summarise(AnalParam::JobCompleted, CumulativeDataType::DataForMixPanel, JobName());
    AnalHelper::Log(AnalEvent::GameSession_Job_Completed, {{AnalParam::JobName, JobName()}, {AnalParam::Time, KivLogger::Message(time).text}});
    AnalHelper::Summarise(AnalParam::JobCount, CumulativeDataType::DataForNextSession, 1);
    AnalHelper::Summarise(AnalParam::JobTime, CumulativeDataType::DataForNextSession, time);
    AnalHelper::AccumulteToLogLater(AnalEvent::GameSession_Total_Job, AnalParam::Count, CumulativeDataType::DataForNextSession, 1,
        {std::make_shared<ParamEntry>(AnalParam::JobName, JobName())});
    auto& data = Data::Manager::DataManager::Instance();
    data.CachedGameData().GamesPlayedCounter.IncreaseMinigamePlayedCount(_jobType);
    data.SaveData();
}

void GenericJob::AbortGame() {
    if (std::exchange(_isFinishAllStep, true)) return;      // also when home is tapped twice
    AnalHelper::StopAndRemoveChronometer(AnalEvent::GameSession_Job_Step, AnalParam::Time);
    const float time = AnalHelper::StopAndRemoveChronometer(AnalEvent::GameSession_Job, AnalParam::Time);
    AnalHelper::Summarise(AnalParam::JobAbort, CumulativeDataType::DataForMixPanel, JobName());
    // The percentage is the share of steps already passed: leaving in the third of four gives 2 /
    // 4 = 0.5.
    AnalHelper::Log(AnalEvent::GameSession_Job_Aborted, {{AnalParam::JobName, JobName()}, {AnalParam::Time, KivLogger::Message(time).text}, {AnalParam::StepName, StepName()},
        {AnalParam::Percentage, KivLogger::Message(float(_current) / float(_realBlockSteps.size())).text}});
}

void GenericJob::OnDestroy() {
    ItemCollector::DestroySingleton();
    for (const AnalEvent event : {AnalEvent::GameSession_Job, AnalEvent::GameSession_Job_Step}) AnalHelper::DropChronometer(event, AnalParam::Time);     // left by the device's back key
    // The rotation advances only once a rotating block was reached. With _start 0 and
    // _startRandomIndex 1 that takes _current 2; leaving earlier brings the same blocks again next
    // time.
    if (!_isRandom || _current <= _start + _startRandomIndex) return;
    The<Settings>().Set(JobName(), _playedBlockIndex + _randomCount);
    The<Settings>().Save();
}

// The way out

void OnJobFinishGoToHouse::OnCreate() { MessageCenter::Instance().AddUniqueEventListener(MessageID::Jobs_Finished, this, &OnJobFinishGoToHouse::OnJobFinish); }
void OnJobFinishGoToHouse::OnJobFinish(bool) { After(_delayToGoToTheHouse, this, &OnJobFinishGoToHouse::GoToHouse); }
void OnJobFinishGoToHouse::GoToHouse() { MessageCenter::Instance().TriggerEvent(MessageID::Common_GotoMenu); }

}
