/*
 * Builds a balance level, weighs the stones on the pan and turns the beam. Setup makes the stones
 * but keeps them fixed until OnLevelStart. AddWeight and RemoveWeight keep the list of stones on
 * the scale, and each real change goes to HandleWeightsChanged, which works out the angle and
 * starts a turn that ends in OnBalanceAnimFinished. Once both sides are equal _balanced is set,
 * and further changes are ignored. The hints compare the same list with the stones of the answer.
 */
#include "BalanceControl.h"
#include "engine/data/Describe.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Stage.h"
#include "game/actions/InvokeExtensions.h"
#include "game/core/helpers/ListExtensions.h"
#include "game/playables/loop/HintSystem.h"

namespace KivoWorld::Playables::CategoryGames::Balance {

using InvokeExtensions::InvokeArray;

COMPONENT(BalanceControl);
COMPONENT(BalanceMinigameSettings);

static constexpr char ATTACH_POINT[] = "AttachPoint";
static constexpr float POINT = 0.01f;               // of the screen's height
static constexpr float LARGEST = 1.5f;              // times as large as usual: stones of a short row in a high window

// Building a level

void BalanceControl::Setup(int targetWeightsSide, const std::vector<int>& targetWeights, const std::vector<int>& answerWeights, const std::vector<int>& otherWeights,
                           bool hideInteractableNumbers, bool hideTargetNumbers, Ref<SceneObject> defaultWeightPrefab, Ref<SceneObject> defaultTargetWeightPrefab,
                           const Templates& weightPrefabs, const Templates& targetWeightPrfabs) {
    _targetWeightsSide = Sides(targetWeightsSide);
    _targetWeights = targetWeights;
    // The areas go onto their pans before stones are made, since the target stones hang below one
    // of them.
    PlaceAreas();
    _answerWeightItems = CreateDraggableWeights(answerWeights, defaultWeightPrefab, weightPrefabs, hideInteractableNumbers);
    _otherWeightItems = CreateDraggableWeights(otherWeights, defaultWeightPrefab, weightPrefabs, hideInteractableNumbers);
    Weights all = _answerWeightItems;
    all.insert(all.end(), _otherWeightItems.begin(), _otherWeightItems.end());
    // The stones of the answer and the others go into one row, where the shuffle hides which are
    // needed.
    ArrangeOutsideWeights(std::move(all));
    Weights targets;
    for (const int number : targetWeights)
        targets.push_back(MakeWeight("TargetWeight", number, *_targetWeightsArea, defaultTargetWeightPrefab, targetWeightPrfabs, hideTargetNumbers));
    ArrangeTargetWeights(targets);
    // Nothing can be dragged until OnLevelStart allows it.
    _weightsArea->DisableAllDraggables();
    UpdateWeightIndicators();
}

void BalanceControl::PlaceAreas() {
    // With any other side the areas stay where they are.
    if (_targetWeightsSide != Sides::ToTarget && _targetWeightsSide != Sides::ToFill) return;
    // ToTarget puts the target on the right pan and the stones to drag on the left; ToFill does
    // the reverse.
    const bool isTargetRight = _targetWeightsSide == Sides::ToTarget;
    const auto place = [](SceneObject& area, const SceneObject& pan) {
        area.SetParent(*pan.Find(ATTACH_POINT), Keep::WorldPlace);
        area.position = Vec3(0);
    };
    place(_weightsArea->Object(), isTargetRight ? *_leftWeightsPan : *_rightWeightsPan);
    place(*_targetWeightsArea, isTargetRight ? *_rightWeightsPan : *_leftWeightsPan);
}

/// One of the special templates already shows its size.
Ref<WeightControl> BalanceControl::MakeWeight(const std::string& kind, int number, SceneObject& parent, const Ref<SceneObject>& usual, const Templates& special,
                                              bool isNumberHidden) {
    // The special templates are for the numbers from 1 up, in order. With five of them, 5 takes
    // the one at index 4, while 0 and 6 take the usual one.
    const bool isUsual = number < 1 || number > int(special.size());
    SceneObject& object = *(isUsual ? usual : special[std::size_t(number - 1)])->Instantiate(&parent);
    object.name = kind + "[" + std::to_string(number) + "]";
    object.position = Vec3(0);
    const auto weight = object.Get<WeightControl>();
    weight->SetWeight(number, isUsual);
    if (!isUsual) object.scale = Vec3(1);
    if (isNumberHidden) weight->HideNumber();
    return weight;
}

BalanceControl::Weights BalanceControl::CreateDraggableWeights(const std::vector<int>& numbers, const Ref<SceneObject>& usual, const Templates& special, bool isNumberHidden) {
    Weights all;
    for (const int number : numbers) {
        all.push_back(MakeWeight("Weight", number, *_outsideWeightsRoot, usual, special, isNumberHidden));
        const auto stone = all.back()->Get<WeightDraggable>();
        stone->Scale = this;
        _weightsArea->AddOutSideDraggable(*stone);
    }
    return all;
}

void BalanceControl::ArrangeOutsideWeights(Weights weights) {
    Core::Helpers::Extensions::ListExtensions::Shuffle(weights);
    // The stones stand on the lower edge of the spawn area. A centre at 2 and a height of 4 give 0
    // in the world, which is then brought into the space of the root.
    const float bottom = _spawnArea->WorldPosition().y - _spawnArea->scale.y / 2, base = (_outsideWeightsRoot->FromWorld() * Vec2(0, bottom)).y;
    const float width = WeightsArea::Arrange(weights, _spaceBetweenWeights, base, [](WeightControl& weight, Vec2 place) { weight.Object().position = Vec3(place, 0); });
    // How much the stones may grow in a high window. If the upright row is 9 wide, a row of 7.5
    // gives 1.2, one of 3 stops at 1.5, and one of 12 stays at 1.
    _uprightStoneScale = std::clamp(_uprightRowWidth / width, 1.0f, LARGEST);
}

void BalanceControl::ArrangeTargetWeights(const Weights& weights) const {
    // The target stones rest on the lower edge of the area's collider and use the same spacing as
    // the stones dragged in.
    const auto box = _targetWeightsArea->Get<BoxCollider>();
    WeightsArea::Arrange(weights, _weightsArea->SpaceBetweenWeights(), box->Offset().y - box->Size().y / 2,
                         [](WeightControl& weight, Vec2 place) { weight.Object().position = Vec3(place, 0); });
}

// Weighing

int BalanceControl::TargetTotal() const {
    int total = 0;
    for (const int number : _targetWeights) total += number;
    return total;
}

int BalanceControl::AddedTotal() const {
    int total = 0;
    for (const auto& weight : _addedWeights) total += weight->Number();
    return total;
}

void BalanceControl::UpdateWeightIndicators() const {
    const bool isTargetRight = _targetWeightsSide == Sides::ToTarget;
    // With the target on the right its total goes to _balanceSideToTarget; with the target on the
    // left the two totals change places.
    _balanceSideToFill->Set(std::to_string(isTargetRight ? AddedTotal() : TargetTotal()));
    _balanceSideToTarget->Set(std::to_string(isTargetRight ? TargetTotal() : AddedTotal()));
}

void BalanceControl::HandleWeightsChanged() {
    if (_balanced) return;
    // At least 1, so that an empty target does not lead to a division by zero.
    const float target = float(std::max(1, TargetTotal()));
    // The difference counts as a share of the target. For a target of 8, a total of 6 gives -0.25
    // of the largest angle, none gives all of it, and 16 or more gives all of it the other way.
    // The sign of the side then turns this to suit the pan that holds the target.
    _angle = std::clamp((float(AddedTotal()) - target) / target * MAX_ROTATE_ANGLE, -MAX_ROTATE_ANGLE, MAX_ROTATE_ANGLE) * float(int(_targetWeightsSide));
    if (IsAbout(_angle, 0)) {
        // Set before the turn begins, so that no stone can come or go while the beam settles. The
        // level is complete only when the turn is done.
        _balanced = true;
        _weightsArea->DisableAllDraggables();
        _weightsArea->CheckHasDraggedItemsInside();
    }
    // A change during a turn takes the place of the turn under way.
    _sequence.Kill();
    _state = State::Anim;
    _sequence = TurnTo(*_centerPoint, Angles(_angle), ROTATE_ANIM_DURATION).Ease(Ease::OutBounce).OnDone(this, &BalanceControl::OnBalanceAnimFinished);
}

void BalanceControl::MovePans() const {
    // The pans take only the place of their anchor points and not their angle, so they hang
    // straight while the beam tilts.
    _leftWeightsPan->SetWorldPosition(_leftAnchorPoint->WorldPosition());
    _rightWeightsPan->SetWorldPosition(_rightAnchorPoint->WorldPosition());
}

void BalanceControl::OnLateUpdate() {
    if (_state == State::Anim) MovePans();
    // Looked up each time, so the stones follow when the window changes its shape.
    _outsideWeightsRoot->scale = Vec3(The<Stage>().IsHigh() ? _uprightStoneScale : 1);
}

void BalanceControl::OnBalanceAnimFinished() {
    // Moved once more for the final angle, because OnLateUpdate leaves the pans alone once the
    // state is idle.
    MovePans();
    _state = State::Idle;
    if (!_balanced) return _weightsArea->EnableAllDraggables();
    // The actions for a correct answer run before the event that completes the level.
    InvokeArray(_actionSlotReceivedObjectCorrect);
    if (_completeEvent) _completeEvent->InvokeAction();
}

void BalanceControl::AddWeight(WeightControl& weight) {
    if (_balanced) return;
    // A stone that is already there is not counted twice, but the actions and the signs below
    // still follow.
    if (std::ranges::find(_addedWeights, Ref(weight)) == _addedWeights.end()) {
        _addedWeights.push_back(weight);
        HandleWeightsChanged();
    }
    // Only the total decides, not whether the stone belongs to the answer. For a target of 8, a
    // total of 7 or 8 counts as correct and 9 as wrong.
    InvokeArray(AddedTotal() > TargetTotal() ? _OnWeightWrong : _OnWeightCorrect);
    UpdateWeightIndicators();
}

void BalanceControl::RemoveWeight(WeightControl& weight) {
    if (_balanced) return;
    if (std::erase(_addedWeights, Ref(weight)) > 0) HandleWeightsChanged();
    const bool belongsThere = std::ranges::find(_answerWeightItems, Ref(weight)) != _answerWeightItems.end();
    // If the rest still reaches the target, taking the stone away was right. With 5, 4 and 3
    // against 8, removing the 3 leaves 9 and counts as correct. Below the target, it is wrong to
    // remove a stone of the answer.
    if (AddedTotal() >= TargetTotal()) InvokeArray(_OnWeightCorrect);
    else if (belongsThere) InvokeArray(_OnWeightWrong);         // else it makes up for a mistake
    UpdateWeightIndicators();
}

void BalanceControl::OnLevelStart() {
    // Tips the beam before the first stone is laid: an empty pan against a target gives the full
    // angle.
    HandleWeightsChanged();
    _weightsArea->EnableAllDraggables();
    ResetHint(0);
}

void BalanceControl::ResetHint(float delay) {
    // One hint waits at a time; a new call starts the delay afresh.
    _hint.Stop();
    _hint = Start(ShowHint(delay));
}

Routine BalanceControl::ShowHint(float delay) {
    AWAIT(Seconds(delay));
    const auto hints = HintSystem::Instance();
    // Asked after the wait, since the level may have been solved meanwhile.
    if (!hints || _balanced) co_return;
    // What does not belong there has to go first.
    const auto wrong = std::ranges::find_if(_addedWeights, [&](const auto& weight) { return std::ranges::find(_answerWeightItems, weight) == _answerWeightItems.end(); });
    if (wrong != _addedWeights.end()) {
        hints->ClearHints();
        // Shows the way back from the pan to the row outside. The hint for a missing stone comes
        // only once no wrong one is left.
        hints->AddHintDrag(_outsideWeightsRoot, (*wrong)->Get<Collider>(), 0);
        co_return;
    }
    // Takes the first stone of the answer that is not on the scale yet; if all are there, no hint
    // is shown.
    const auto missing = std::ranges::find_if(_answerWeightItems, [&](const auto& weight) { return std::ranges::find(_addedWeights, weight) == _addedWeights.end(); });
    if (missing == _answerWeightItems.end()) co_return;
    hints->ClearHints();
    hints->AddHintDrag(Ref(_weightsArea->Object()), (*missing)->Get<Collider>(), 0);
}

// For developers

void BalanceControl::OnSketch(const Sketchbook& book) {
    // The area counts as a square of side 1 that its scale stretches, as when the stones are
    // placed.
    book.Outline(*_spawnArea, {Vec2(-0.5f), Vec2(0.5f)}, {1, 1, 1});
    for (const auto& point : {_centerPoint, _leftAnchorPoint, _rightAnchorPoint, _leftWeightsPan->Find(ATTACH_POINT), _rightWeightsPan->Find(ATTACH_POINT)})
        book.Point(point->WorldPosition(), POINT, {1, 0, 0});
    const auto pan = _weightsArea->Get<BoxCollider>();
    book.Outline(_weightsArea->Object(), {pan->Offset() - pan->Size() / 2.0f, pan->Offset() + pan->Size() / 2.0f}, {0, 1, 0});
    for (const auto& weight : Object().GetAllBelow<WeightControl>()) {
        // The outline is drawn in the stone's own space, so the scale is taken out of the size
        // first.
        const Vec2 half = weight->Size() / 2.0f / Vec2(weight->Object().scale);
        book.Outline(weight->Object(), {-half, half}, {1, 1, 0});
    }
}

// Settings

void BalanceMinigameSettings::Initialize() {
    if (!BeginInitialize()) return;
    // The first settings stay in force; a second one is reported and not registered.
    if (Instance()) return Log::Error("there can only be one BalanceMinigameSettings", Object().Path());
    Present<BalanceMinigameSettings>::Is(*this);
}

void BalanceMinigameSettings::InitializeScreenHelper(Core::Helpers::ScreenHelper& screenHelper) {
    // The camera is set first, so that Align works with the main one.
    screenHelper.CameraToAlignTo = Camera::Main();
    screenHelper.Align();
}

}
