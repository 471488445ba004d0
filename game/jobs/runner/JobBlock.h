#pragma once
#include "JobTask.h"
#include "common/input/KivPlane.h"
#include "common/sound/SoundInfo.h"
#include "engine/draw/Camera.h"
#include "game/core/base/IInitializable.h"
#include "game/playables/loop/HintSystem.h"

namespace KivoWorld::Jobs {

class GenericTimeLine;
class JobSequence;

/// One scene of a job. The camera goes to its place, the intro is played, the tasks follow each other, and after the outro the runner gets a number
/// from it: as a rule that of a queue of the ItemCollector, with what the next block takes over.
class JobBlockBase : public Component {
public:
    /// The last task does it, or the block's own logic. Once: whatever comes later is ignored.
    virtual void EndBlock();
    /// Says what is to be done now; and again, in place of what it said before, with each third hand that has to show it.
    void Tell(const Handler<>& task);
    bool IsEnding() const { return _isEnding; }

protected:
    void OnCreate() override;
    void OnDestroy() override;
    void PlaceCamera();
    /// The order: the camera has come, the intro is over, the outro is over.
    virtual void OnPlaceCameraEnd();
    virtual void OnBlockReady();
    virtual void OnBlockEnded();

private:
    void CheckEndBlock();
    /// For a child that has not begun a moment after it could.
    Routine HintAtBeginning();
    void HandIsShown();
    void OnOutroTimelineEnd();
    void Hide() { Object().SetActive(false); }

    Ref<SceneObject> _cameraPosition;
    float _placingCameraTime = 1, _exitCameraSize = 7.5f;
    std::vector<Ref<JobTask>> _jobTasks;            // those that are still to begin
    bool _randomizeTaskSequence = false;
    Ref<JobSequence> _introSequence, _endSequence;
    Playables::HintSystem::Hint _hint;
    bool _canHideWhenEndBlock = false;
    float _delayHideTime = 0.5f;
    Sequence _cameraMoveTweener{nullptr};
    bool _isEnding = false;
    std::optional<Handler<>> _task;
    int _hands = 0;                                 // since the task was told

    BOOST_DESCRIBE_CLASS(JobBlockBase, (Component), (EndBlock), (), (_cameraPosition, _placingCameraTime, _exitCameraSize, _jobTasks, _randomizeTaskSequence,
        _introSequence, _endSequence, _hint, _canHideWhenEndBlock, _delayHideTime))
};

/// What all blocks derive from.
class JobBlockInteger : public JobBlockBase {
public:
    /// The input of a job's first block: nobody fed it.
    static constexpr int INITIAL_INPUT = INT32_MIN;
    Event<> OnLaunchBlock, OnPlaceCameraEndEvent;
    float DelayEndTime = 0;                         ///< seconds that some blocks wait before they end

    /// Own work of derived ones comes before or after this one's.
    virtual void LaunchBlock(int input, const Handler<int>& onJobBlockEnds);
    void EndBlock() override;
    void EndBlock(int jobOutput) { _jobOutput = jobOutput; EndBlock(); }
    int JobInput() const { return _jobInput; }
    int JobOutput() const { return _jobOutput; }
    Ref<KivPlane> DragPlane() const { return _dragPlane; }
    /// Of the characters that play in this block; null without.
    Ref<GenericTimeLine> BlockTimeLine() const { return _blockTimeLine; }
    /// To be initialised when the block is ready.
    void RegisterComponent(Ref<Component> component);

protected:
    void OnPlaceCameraEnd() override;
    void OnBlockReady() override;
    void OnBlockEnded() final;
    virtual void OnBlockEnded(int /*jobInput*/, int /*jobOutput*/) {}

private:
    Ref<KivCommon::SoundInfo> _endSound;
    Ref<KivPlane> _dragPlane;                       // else the first of the scene
    std::vector<Ref<Component>> _components;
    Ref<GenericTimeLine> _blockTimeLine;
    int _jobInput = 0, _jobOutput = 0;
    std::optional<Handler<int>> _onJobBlockEnds;

    BOOST_DESCRIBE_CLASS(JobBlockInteger, (JobBlockBase), (OnLaunchBlock, OnPlaceCameraEndEvent), (), (_endSound, _dragPlane))
};

/// Ends when it was told to as often as it has points.
class JobBlockPointCounter : public JobBlockInteger {
public:
    void EndBlock() override { if (--_points <= 0) JobBlockInteger::EndBlock(); }

private:
    int _points = 3;

    BOOST_DESCRIBE_CLASS(JobBlockPointCounter, (JobBlockInteger), (), (), (_points))
};

/// Ends its block when it is switched on, as clips do it.
class JobBlockEnd : public Component {
    void OnEnable() override { if (_block) _block->EndBlock(); }
    Ref<JobBlockBase> _block;

    BOOST_DESCRIBE_CLASS(JobBlockEnd, (Component), (), (), (_block))
};

}
