/*
 * Takes a block from launch to end as a chain of callbacks: camera move, intro, OnBlockReady, the
 * tasks one by one, EndBlock, outro, OnBlockEnded. JobBlockBase holds the chain, and
 * JobBlockInteger hooks into it to keep the input, prepare its components and report the output to
 * whoever launched it. A missing intro or outro is skipped by calling the next step directly, so
 * steps can follow each other within one call.
 */
#include "JobBlock.h"
#include "JobSequence.h"
#include "common/input/KivDrag.h"
#include "common/input/KivInput.h"
#include "engine/core/Random.h"
#include "engine/data/Describe.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/playables/blocks/BcCachePosition.h"
#include "game/presentation/sound/SoundManagerGame.h"

namespace KivoWorld::Jobs {

using Core::Messaging::MessageCenter, Core::Messaging::MessageID;
using Playables::HintSystem, Playables::HintSystemHelper;
BASE(JobBlockBase);
COMPONENT(JobBlockInteger);
COMPONENT(JobBlockPointCounter);
COMPONENT(JobBlockEnd);

static constexpr double BEGINS = 3.5;               // seconds
static constexpr int HANDS_A_WORD = 3;

void JobBlockBase::OnCreate() {
    if (_hint.toggle) {
        HintSystemHelper::InstantiateHint(Object(), _hint);
        HintSystem::Instance()->OnPlayHint.Add(this, &JobBlockBase::HandIsShown);
    } else if (const auto old = HintSystem::Instance()) old->Object().Destroy();
}

void JobBlockBase::OnDestroy() { _cameraMoveTweener.Kill(); }

void JobBlockBase::PlaceCamera() {
    const auto camera = Camera::Main();
    _cameraMoveTweener = Sequence(Object());
    _cameraMoveTweener.Append(MoveTo(camera->Object(), _cameraPosition->WorldPosition(), _placingCameraTime).Ease(Ease::OutExpo));
    // Inserted at 0, the zoom runs along with the move and takes half its time: 0.5 s of 1 s.
    _cameraMoveTweener.Insert(0, To<float>(*camera, camera->size, _exitCameraSize, _placingCameraTime * 0.5f));
    _cameraMoveTweener.OnDone(this, &JobBlockBase::OnPlaceCameraEnd);
}

void JobBlockBase::OnPlaceCameraEnd() {
    if (_introSequence) _introSequence->PlaySequence({this, &JobBlockBase::OnBlockReady});
    else OnBlockReady();
}

void JobBlockBase::OnBlockReady() {
    Start(HintAtBeginning());
    // CheckEndBlock takes an empty list for the end, so a block without tasks has to stop here and
    // wait for its own logic to call EndBlock.
    if (_jobTasks.empty()) return;
    if (_randomizeTaskSequence) The<Random>().Shuffle(std::span(_jobTasks));
    CheckEndBlock();
}

Routine JobBlockBase::HintAtBeginning() {
    const double now = World::Get().time.now;
    const auto isTouched = [] { return !KivInput::Touches().empty(); };
    const auto canHint = [] { const auto hints = HintSystem::Instance(); return hints && hints->CanHint(); };
    // Without a usable hint system only a touch ends the wait. A touch also wins when both come
    // together, since it is checked once more before the hint is shown.
    AWAIT(Until([=] { return isTouched() || (World::Get().time.now - now > BEGINS && canHint()); }));
    if (!isTouched()) HintSystem::Instance()->InstantlyDisplayHint();
}

void JobBlockBase::Tell(const Handler<>& task) {
    _task = task;
    _hands = 0;
    task();
}

void JobBlockBase::HandIsShown() {
    // Hands 1 and 2 pass in silence and the third repeats the task, then the sixth, until Tell
    // resets the count.
    if (++_hands % HANDS_A_WORD == 0 && _task) (*_task)();
}

/// The next task, or the end. A task may end while it is being started.
void JobBlockBase::CheckEndBlock() {
    // This is the virtual EndBlock, so in a JobBlockPointCounter the end of the task list takes
    // off one point and need not end the block.
    if (_jobTasks.empty()) return EndBlock();
    const auto task = _jobTasks.front();
    // Removed before it starts: a task that ends at once calls back into this method, which must
    // then find the next one in front.
    _jobTasks.erase(_jobTasks.begin());
    task->StartTask({this, &JobBlockBase::CheckEndBlock});
}

void JobBlockBase::EndBlock() {
    if (std::exchange(_isEnding, true)) return;
    KivInput::Instance()->DisableInput(*this);              // until the outro is over, or the block is gone
    if (const auto hints = HintSystem::Instance()) hints->ClearHints();
    if (_endSequence) _endSequence->PlaySequence({this, &JobBlockBase::OnOutroTimelineEnd});
    else OnOutroTimelineEnd();
}

void JobBlockBase::OnOutroTimelineEnd() {
    KivInput::Instance()->EnableInput(*this);
    OnBlockEnded();
}

void JobBlockBase::OnBlockEnded() {
    if (_canHideWhenEndBlock) After(_delayHideTime, this, &JobBlockBase::Hide, Clock::Real);
}

void JobBlockInteger::LaunchBlock(int input, const Handler<int>& onJobBlockEnds) {
    _jobInput = input;
    _onJobBlockEnds = onJobBlockEnds;
    PlaceCamera();
    _blockTimeLine = Get<GenericTimeLine>();
    MessageCenter::Instance().TriggerEvent(MessageID::Jobs_Kitchen_LaunchBlock);
    if (!_dragPlane) _dragPlane = World::Get().First<KivPlane>();
    OnLaunchBlock();
}

void JobBlockInteger::RegisterComponent(Ref<Component> component) {
    if (!component || std::ranges::find(_components, component) != _components.end()) return Log::Error("a block takes each component once", Object().Path());
    _components.push_back(component);
}

void JobBlockInteger::OnPlaceCameraEnd() {
    // Without an intro this already runs OnBlockReady and starts the first task, so listeners of
    // the event must not count on coming before them.
    JobBlockBase::OnPlaceCameraEnd();
    OnPlaceCameraEndEvent();
}

void JobBlockInteger::OnBlockReady() {
    for (const auto& component : _components)
        if (auto* initializable = dynamic_cast<Core::Base::IInitializable*>(component.Get())) initializable->Initialize();
    // Done after the intro and before the base starts the tasks, so the cached places are those
    // where the intro left things.
    for (const auto& place : Object().GetAllBelow<Playables::BcCachePosition>()) place->CachePosition();
    JobBlockBase::OnBlockReady();
}

void JobBlockInteger::EndBlock() {
    // The base ignores repeated calls only later, so without this check each of them would play
    // the sound again.
    if (!IsEnding() && _endSound) Presentation::SoundManagerGame::PlaySfx(_endSound, Object());
    JobBlockBase::EndBlock();
}

void JobBlockInteger::OnBlockEnded() {
    JobBlockBase::OnBlockEnded();
    OnBlockEnded(_jobInput, _jobOutput);
    for (const auto& left : Object().GetAllBelow<KivCommon::KivDrag>()) left->SetEnabled(false);   // the next block begins while it is still in view
    if (_onJobBlockEnds) (*_onJobBlockEnds)(_jobOutput);
}

}
