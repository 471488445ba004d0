#pragma once
#include "Bones.h"
#include "Wound.h"
#include "common/tools/Pickers.h"
#include "game/jobs/runner/JobBlock.h"
#include "game/jobs/runner/JobSequence.h"

namespace KivoWorld::Jobs {

/// A patient, to whom a few things are done one after the other. Between them touches rest.
class GenericDoctorBlock : public JobBlockInteger {
public:
    void LaunchBlock(int input, const Handler<int>& onJobBlockEnds) override;
    /// The present task is done.
    void NextTask();

protected:
    virtual void StartNextTask();
    virtual void OnStartNextTask();
    /// Shows the things of this task alone, from 0.
    void SetTaskState(int task);
    int Task() const { return _currentTaskState; }
    void Play(const Ref<JobSequence>& sequence);

private:
    Ref<JobSequence> _nextTaskSequence;
    float _delayExitTaskTime = 0.5f;
    Ref<SceneObject> _task1Obj, _task2Obj;
    int _currentTaskState = 0;
    bool _isLeavingTask = false;

    BOOST_DESCRIBE_CLASS(GenericDoctorBlock, (JobBlockInteger), (NextTask), (), (_nextTaskSequence, _delayExitTaskTime, _task1Obj, _task2Obj))
};

/// Thermometer, medicine, and something cool for the forehead.
class FeverDoctorBlock : public GenericDoctorBlock {
public:
    void LaunchBlock(int input, const Handler<int>& onJobBlockEnds) override;

private:
    void StartNextTask() override;

    Ref<JobSequence> _task3Sequence;
    Ref<SceneObject> _task3Obj;

    BOOST_DESCRIBE_CLASS(FeverDoctorBlock, (GenericDoctorBlock), (), (), (_task3Sequence, _task3Obj))
};

/// Thorns come out, the wound is cleaned, and gets a plaster.
class WoundDoctorBlock : public GenericDoctorBlock {
public:
    void LaunchBlock(int input, const Handler<int>& onJobBlockEnds) override;
    void CleanWound() { _onCompleteTask(); }

private:
    void OnStartNextTask() override;
    void OnPullOutThorn();
    void OnPositionedItem(House::DraggableBase& item);

    Ref<SceneObject> _earStick, _bandAidItem;               // templates
    std::vector<Ref<ThornDragItem>> _thornItems;
    Ref<SceneObject> _stickParentPoint;
    std::vector<VectorImage> _bandAidAssets;
    std::vector<Ref<SceneObject>> _bandAidParentPoints;
    Ref<WoundArea> _woundArea;
    Event<> _onCompleteTask;
    int _thornCount = 0;

    BOOST_DESCRIBE_CLASS(WoundDoctorBlock, (GenericDoctorBlock), (CleanWound), (),
        (_earStick, _bandAidItem, _thornItems, _stickParentPoint, _bandAidAssets, _bandAidParentPoints, _woundArea, _onCompleteTask))
};

/// The right X-ray is found among others, and its broken bones are put back.
class XRayDoctorBlock : public GenericDoctorBlock {
public:
    void LaunchBlock(int input, const Handler<int>& onJobBlockEnds) override;
    /// A bone is back in its place.
    void CampareBones();

private:
    void OnBlockReady() override;
    void OnStartNextTask() override;

    Ref<XRayLibrary> _XRayLibrary;
    std::vector<Ref<XRayTap>> _XRayTap;
    Ref<SceneObject> _bonesPoint;
    int currentWrongAreaCount = 0;
    XRayBodyPart _correctlyBodyPart{};

    BOOST_DESCRIBE_CLASS(XRayDoctorBlock, (GenericDoctorBlock), (), (), (_XRayLibrary, _XRayTap, _bonesPoint))
};

}
