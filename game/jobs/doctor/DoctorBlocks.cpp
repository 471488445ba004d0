/*
 * Runs the doctor's patients as a chain of tasks. NextTask shuts off input, waits, shows the
 * things of the next task and plays its sequence if there is one; OnStartNextTask then gives input
 * back, and the subclasses use it to make what the new task needs. Pulled thorns and replaced
 * bones are counted down here, and the last step ends the block. Where a wound or X-ray block has
 * nothing to work with, it logs a warning and moves on instead of leaving the child stuck.
 */
#include "DoctorBlocks.h"
#include "common/input/KivInput.h"
#include "engine/core/Random.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Jobs {

using Playables::HintSystem;
COMPONENT(GenericDoctorBlock);
COMPONENT(FeverDoctorBlock);
COMPONENT(WoundDoctorBlock);
COMPONENT(XRayDoctorBlock);

static constexpr float DELAY_APPEAR_TIME = 0.2f;

void GenericDoctorBlock::LaunchBlock(int input, const Handler<int>& onJobBlockEnds) {
    JobBlockInteger::LaunchBlock(input, onJobBlockEnds);
    SetTaskState(0);
    // Items made later are not reached by this loop, so the stick, the plasters and the bones get
    // their plane when they are made.
    for (const auto& item : Object().GetAllBelow<House::DraggableItem>(true)) item->OverrideDragPlane = DragPlane();
}

// Either object may be absent. A state of 2 hides both, which the third fever task relies on.
void GenericDoctorBlock::SetTaskState(int task) {
    _currentTaskState = task;
    if (_task1Obj) _task1Obj->SetActive(task == 0);
    if (_task2Obj) _task2Obj->SetActive(task == 1);
}

void GenericDoctorBlock::NextTask() {
    if (std::exchange(_isLeavingTask, true)) return;        // two fingers may bring two medicines
    // Input stays off through the delay and the sequence, until OnStartNextTask enables it again
    // for the same owner.
    KivInput::Instance()->DisableInput(*this);
    After(_delayExitTaskTime, this, &GenericDoctorBlock::StartNextTask, Clock::Real);
}

void GenericDoctorBlock::StartNextTask() {
    SetTaskState(1);
    Play(_nextTaskSequence);
}

void GenericDoctorBlock::Play(const Ref<JobSequence>& sequence) {
    // The call is virtual on both ways, so a subclass gets its own OnStartNextTask whether or not
    // there is a sequence.
    if (sequence) sequence->PlaySequence({this, &GenericDoctorBlock::OnStartNextTask});
    else OnStartNextTask();
}

void GenericDoctorBlock::OnStartNextTask() {
    _isLeavingTask = false;
    KivInput::Instance()->EnableInput(*this);
}

// Fever

void FeverDoctorBlock::LaunchBlock(int input, const Handler<int>& onJobBlockEnds) {
    GenericDoctorBlock::LaunchBlock(input, onJobBlockEnds);
    // SetTaskState knows only the first two objects, so the third is hidden here.
    _task3Obj->SetActive(false);
}

void FeverDoctorBlock::StartNextTask() {
    // The first call goes from task 0 to 1 through the base, and the next one from 1 to 2 below.
    if (Task() == 0) return GenericDoctorBlock::StartNextTask();
    SetTaskState(2);
    _task3Obj->SetActive(true);
    Play(_task3Sequence);
}

// A wound

void WoundDoctorBlock::LaunchBlock(int input, const Handler<int>& onJobBlockEnds) {
    GenericDoctorBlock::LaunchBlock(input, onJobBlockEnds);
    // The count is set before anything can report a thorn. The shuffle below changes only the
    // order in which hints are added.
    _thornCount = int(_thornItems.size());
    for (const auto& thorn : _thornItems) thorn->OnPullOutThorn.Add(this, &WoundDoctorBlock::OnPullOutThorn);
    _woundArea->OnPositionedItem.Add(this, &WoundDoctorBlock::OnPositionedItem);
    The<Random>().Shuffle(std::span(_thornItems));
    if (const auto hints = HintSystem::Instance())
        for (const auto& thorn : _thornItems) hints->AddHintTap(thorn->Get<Collider>());
    if (!_thornItems.empty()) return;
    Log::Warning("there is no thorn to pull out", Object().Path());
    // With no thorns the count goes from 0 to -1, which passes the check there and brings the
    // stick straight away.
    OnPullOutThorn();
}

void WoundDoctorBlock::OnPullOutThorn() {
    // With three thorns the count goes 2, 1, 0, and only the third pull brings the stick.
    if (--_thornCount > 0) return;
    _onCompleteTask();
    const auto stick = _earStick->Instantiate(&*_stickParentPoint)->Get<EarStickDragItem>();
    stick->OverrideDragPlane = DragPlane();
    stick->AddHint(_woundArea->Object());
}

void WoundDoctorBlock::OnStartNextTask() {
    GenericDoctorBlock::OnStartNextTask();
    KivCommon::RandomList<VectorImage> pictures(_bandAidAssets);
    // The plasters pop up one after another: the first at once, the next after 0.2 and then 0.4
    // seconds.
    float delay = 0;
    for (const auto& point : _bandAidParentPoints) {
        const auto plaster = _bandAidItem->Instantiate(&*point)->Get<BandAidItem>();
        plaster->OverrideDragPlane = DragPlane();
        plaster->Appear(delay, pictures.GetAny());
        plaster->AddHint(_woundArea->Object());
        delay += DELAY_APPEAR_TIME;
    }
    if (!_bandAidParentPoints.empty()) return;
    Log::Warning("there is no plaster to choose", Object().Path());
    EndBlock();
}

void WoundDoctorBlock::OnPositionedItem(House::DraggableBase&) {
    if (const auto hints = HintSystem::Instance()) hints->ClearHints();
    _onCompleteTask();
    EndBlock();
}

// X-rays

void XRayDoctorBlock::LaunchBlock(int input, const Handler<int>& onJobBlockEnds) {
    GenericDoctorBlock::LaunchBlock(input, onJobBlockEnds);
    auto pictures = _XRayLibrary->GetXRayDatas(int(_XRayTap.size()));
    if (pictures.empty()) return;
    // Read before the shuffle, while the right picture is still in front. With an empty library it
    // stays None, and OnBlockReady ends the block.
    _correctlyBodyPart = pictures.front().BodyPart;
    The<Random>().Shuffle(std::span(pictures));
    for (std::size_t i = 0; i < _XRayTap.size(); ++i) _XRayTap[i]->SetXRayData(pictures[i], *this);
}

void XRayDoctorBlock::OnBlockReady() {
    GenericDoctorBlock::OnBlockReady();
    if (_correctlyBodyPart != XRayBodyPart::None) return;
    Log::Warning("there is no X-ray to find", Object().Path());
    EndBlock();
}

void XRayDoctorBlock::OnStartNextTask() {
    GenericDoctorBlock::OnStartNextTask();
    // The body part came from this same library, so the lookup finds its entry.
    const auto bones = _XRayLibrary->GetXRayData(_correctlyBodyPart)->BonesPrefab->Instantiate(&*_bonesPoint)->Get<BonesPartManage>();
    currentWrongAreaCount = bones->CreateAllBones(DragPlane(), *this);
}

void XRayDoctorBlock::CampareBones() {
    // The count holds only broken bones: with two of them, the second one put back ends the block.
    if (--currentWrongAreaCount <= 0) EndBlock();
}

}
