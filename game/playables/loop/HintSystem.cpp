/*
 * Runs the wait for idle moments and the showing and hiding of hints. InitHint copies the
 * templates and starts WaitForIdleness, which shares _waitTimeHint and _isHinting with the touch
 * handlers: frames add to the time, touches set it back to 0. Each entry is a component on a child
 * object made by AddEntry. Next picks the first valid one whenever it is asked, so the order of
 * registration is the order of rank. InitHint must come before the Add methods, which do nothing
 * without their visual.
 */
#include "HintSystem.h"
#include "HintEntry.h"
#include "LevelGoalTracker.h"
#include "MinigameController.h"
#include "engine/data/Describe.h"
#include "engine/draw/Stage.h"
#include "game/presentation/sound/GameSoundsHandler.h"
#include "game/presentation/sound/SoundManagerFeedBack.h"
#include "game/shell/analytics/AnalHelper.h"

namespace KivoWorld::Playables {

COMPONENT(HintSystem);

static constexpr float HINT_SECONDS = 3, SOONER_AFTER_CHANGE = 4;
static constexpr int HANDS_A_WORD = 3;
static constexpr float RESTS = 0.02f;                       // of the window's width, from where it landed

void HintSystemHelper::InstantiateHint(SceneObject& root, const HintSystem::Hint& hintData) {
    if (const auto last = HintSystem::Instance()) last->Object().Destroy();
    SceneObject& object = World::Get().MakeObject(root, "HintSystem");
    object.Add<HintSystem>()->InitHint(hintData);
}

void HintSystem::InitHint(const Hint& hint) {
    Present<HintSystem>::Is(*this);
    _hintConfig.toggle = hint.toggle;
    _hintConfig.waitTime = hint.waitTime;
    // Goes through the four visuals by member pointer. Each copy becomes a child of this object,
    // with place and scale reset so that the template's own do not shift it.
    for (const auto visual : {&Hint::hintTapVisual, &Hint::hintDragVisual, &Hint::hintTraceVisual, &Hint::hintSwipeVisual}) {
        if (!(hint.*visual)) continue;
        const auto copy = (hint.*visual)->Instantiate(&Object());
        copy->position = Vec3(0);
        copy->scale = Vec3(1);
        _hintConfig.*visual = copy;
    }
    if (!_loopCheckRoutine.Running()) InvokeAction();
}

void HintSystem::InvokeAction() {
    if (!_hintConfig.toggle || _loopCheckRoutine.Running()) return;
    _loopCheckRoutine = Start(WaitForIdleness());
    // The loop can be started again after it has ended, but the touch handlers must be added once,
    // or each touch would be handled twice.
    if (std::exchange(_isListening, true)) return;
    KivInput& input = *KivInput::Instance();
    input.OnTouchDown.Add(this, &HintSystem::DoTouchDown);
    input.OnTouching.Add(this, &HintSystem::DoTouching);
    input.OnTouchUp.Add(this, &HintSystem::DoTouchUp);
}

Routine HintSystem::WaitForIdleness() {
    AWAIT(Seconds(InitialDelay));
    // Time counted during the initial delay is dropped: the first hint takes these seven seconds
    // and the full wait after them.
    _waitTimeHint = 0;
    for (;;) {
        // Ends the coroutine once the goal is reached; InvokeAction can start another.
        if (const auto tracker = LevelGoalTracker::Instance(); tracker && tracker->ScoreLeft() <= 0) co_return;
        // The hand has its three seconds before waiting goes on. A touch clears the flag but does
        // not shorten a pause already begun.
        if (_isHinting) {
            AWAIT(Seconds(HINT_SECONDS));
            _isHinting = false;
        }
        _waitTimeHint += float(World::Get().time.delta);
        AWAIT(NextFrame());
        const auto next = Next();
        // Asked anew each frame, as the valid entry and its patience may change. With a wait of 5
        // and a patience of 3, the time must exceed 8 seconds.
        if (_waitTimeHint <= _hintConfig.waitTime + (next ? next->patience : 0)) continue;
        _isHinting = true;
        // If nothing is valid, no hand comes, yet the time starts again from 0.
        PlayHints();
        _waitTimeHint = 0;
    }
}

// What can be done now

template <class T> Ref<T> HintSystem::AddEntry() {
    SceneObject& object = World::Get().MakeObject(Object(), "_hint" + std::to_string(_hintEntries.size()));
    const auto entry = object.Add<T>();
    _hintEntries.push_back(entry);
    return entry;
}

void HintSystem::AddHintDrag(const Vec3& slotPos, Ref<Collider> objectCollider, float zOffset) {
    if (!_hintConfig.hintDragVisual) return;
    const auto end = _hintConfig.hintDragVisual->Get<HintDragVisual>()->_directionEnd;
    // Moves the one end object that all drags to a place use, so earlier ones now point here too.
    end->SetWorldPosition(slotPos);
    AddHintDrag(end, objectCollider, zOffset);
}

void HintSystem::AddHintDrag(Ref<SceneObject> slotTransform, Ref<Collider> objectCollider, float zOffset) {
    if (!_hintConfig.hintDragVisual) return;
    AddEntry<HintDrag>()->SetHint(slotTransform, objectCollider, _hintConfig.hintDragVisual->Get<HintDragVisual>(), zOffset);
}

void HintSystem::AddHintTap(Ref<Collider> objectCollider, float patience) {
    if (!_hintConfig.hintTapVisual) return;
    const auto entry = AddEntry<HintTap>();
    entry->SetHint(objectCollider, _hintConfig.hintTapVisual->Get<HintTapVisual>());
    entry->patience = patience;
}

void HintSystem::AddHintSwipe(Ref<Collider> objectCollider) {
    if (_hintConfig.hintSwipeVisual) AddEntry<HintSwipe>()->SetHint(objectCollider, _hintConfig.hintSwipeVisual->Get<HintSwipeVisual>());
}

void HintSystem::AddHintTrace(Ref<Spline> computer, double startPercent) {
    if (_hintConfig.hintTraceVisual) AddEntry<HintTrace>()->SetHint(computer, startPercent, _hintConfig.hintTraceVisual->Get<HintTraceVisual>());
}

void HintSystem::ResetTrace(double percent) {
    // Looks at the first entry alone; a trace registered behind another kind is not reached.
    if (_hintEntries.empty() || !_hintEntries.front()) return;
    if (const auto trace = _hintEntries.front()->Get<HintTrace>()) trace->Visual()->ResetTrace(percent);
}

void HintSystem::ClearHints() {
    for (const auto& entry : Object().GetAllBelow<HintEntry>(true)) {
        // Hidden before it is destroyed, as the visuals belong to the system and would stay on the
        // screen.
        entry->HideHint();
        entry->Object().Destroy();
    }
    _hintEntries.clear();
    // PlayHints repeats the introduction at every third hand, so the count begins again with the
    // new set of hints.
    _hands = 0;
    // Leaves at most 4 seconds to wait: a wait of 10 starts at 6, one of 3 starts at 0. The inner
    // max keeps the upper bound from falling below the lower, which std::clamp does not allow.
    _waitTimeHint = std::clamp(_hintConfig.waitTime - SOONER_AFTER_CHANGE, 0.0f, std::max(0.0f, _hintConfig.waitTime));
}

// Showing

Ref<HintEntry> HintSystem::Next() const {
    const auto next = std::ranges::find_if(_hintEntries, [](const auto& entry) { return entry && entry->IsValid(); });
    return next == _hintEntries.end() ? nullptr : *next;
}

void HintSystem::PlayHints() {
    // Raised before the choice, since listeners may move things and so change which entry is
    // valid.
    OnShow();
    _shown = Next();
    if (!_shown) return;
    _shown->PlayHint();
    OnPlayHint();
    if (!_currentMinigame) _currentMinigame = MinigameController::Instance();
    if (!_currentMinigame) return;                              // a job has none
    // Later levels may look different from what the introduction says.
    if (++_hands % HANDS_A_WORD == 0 && _currentMinigame->SessionCompletionPercentage() == 0) Presentation::GameSoundsBaseHandler::RepeatIntro();
    using namespace Analytics;
    AnalHelper::Log(AnalEvent::GameSession_Minigame_Guide,
                    {{AnalParam::MinigameName, _currentMinigame->SaveName()}, {AnalParam::LevelName, std::string(_currentMinigame->LevelGenerator()->Name())},
                     {AnalParam::DifficultyLevel, std::to_string(_currentMinigame->DifficultyLevel())}}, AnalyticsType::Dividi);
}

void HintSystem::HideHints() {
    // Emptied before the call, so a second HideHints does nothing.
    if (_shown) std::exchange(_shown, nullptr)->HideHint();
}

/// What the hand shows may vanish under it.
void HintSystem::OnLateUpdate() {
    if (_shown && !_shown->IsValid()) HideHints();
}

void HintSystem::InstantlyDisplayHint() {
    // The old loop would go on counting beside the new one. The new one begins with the initial
    // delay again, so this hint is not followed at once by another.
    _loopCheckRoutine.Stop();
    _waitTimeHint = 0;
    PlayHints();
    _loopCheckRoutine = Start(WaitForIdleness());
}

void HintSystem::PlayIdle() { Presentation::SoundManagerFeedBack::PlayFeedbackIdle(); }

void HintSystem::DoTouch() {
    HideHints();
    _waitTimeHint = 0;
    _isHinting = false;
}

void HintSystem::DoTouching(KivTouch& touch) {
    // In a window 1000 wide, a finger must be more than 20 from where it landed. Going through
    // DoTouchDown leaves out touches over the UI.
    if (touch.touchPhase == TouchPhase::Moved && distance(touch.touchPosition, touch.startPosition) > RESTS * The<Stage>().size.x) DoTouchDown(touch);
}

}
