#pragma once
#include "JobBlock.h"
#include "game/core/messaging/MessageID.h"
#include "game/presentation/sound/GameSoundsHandler.h"
#include "game/shell/data/ContentTypes.h"

namespace KivoWorld::Jobs {

/// The runner of a job, on the root of its template: plays the blocks one after the other, hands a number from each to the next, and sees to reward
/// and progress at the end.
class GenericJob : public Component {
public:
    static constexpr int INITIAL_INPUT = JobBlockInteger::INITIAL_INPUT;

    /// The callback of each block.
    void OnFinishCurrentBlock(int outputOfLastBlock);
    void AbortGame();

private:
    void OnStart() override;
    void OnDestroy() override;
    void LoadBlock(int input);
    void EndJob(bool hasReward);
    void FinishedAllLevels();
    /// A fixed head, and a few of the others in turn from visit to visit.
    void Rotate();
    bool IsLastBlock() const { return _current + 1 >= int(_realBlockSteps.size()); }
    std::string JobName() const;
    std::string StepName() const;

    Core::Messaging::MessageID _theEndEvent{};              // tells whether there was a reward
    std::vector<Ref<SceneObject>> _blocks;                  // templates
    int _start = 0;
    Ref<SceneObject> _soundsHandler;                        // a template
    Data::MinigameType _jobType{};
    bool _isRandom = false;
    int _startRandomIndex = 1, _randomCount = 2;            // the last block of the head; how many others follow it
    Ref<SceneObject> _rewardScreenPoint;

    int _current = 0, _playedBlockIndex = 0;
    std::vector<Ref<SceneObject>> _realBlockSteps;
    bool _isFinishAllStep = false;

    BOOST_DESCRIBE_CLASS(GenericJob, (Component), (), (), (_theEndEvent, _blocks, _start, _soundsHandler, _jobType, _isRandom, _startRandomIndex, _randomCount, _rewardScreenPoint))
};

/// Leaves the scene some time after the end of the job.
class OnJobFinishGoToHouse : public Component {
    void OnCreate() override;
    void OnJobFinish(bool hasReward);
    void GoToHouse();

    float _delayToGoToTheHouse = 0;                         // seconds

    BOOST_DESCRIBE_CLASS(OnJobFinishGoToHouse, (Component), (), (), (_delayToGoToTheHouse))
};

}
