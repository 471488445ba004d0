/*
 * Declares the component that runs the scale, and a small one for screen helpers. The level
 * generator hands over numbers and templates through Setup. From then on the child's pan reports
 * stones through AddWeight and RemoveWeight, while pan and stones ask back whether the scale is
 * balanced, where loose stones belong, and for the hint to be reset after a drag.
 */
#pragma once
#include "engine/core/Present.h"
#include "Weights.h"
#include "engine/console/Sketchbook.h"
#include "game/actions/Invokable.h"
#include "game/core/helpers/ScreenHelper.h"

namespace KivoWorld::Playables::CategoryGames::Balance {

/// A scale with two pans: one holds what is to be weighed, the child puts stones onto the other until both are equal.
class BalanceControl : public Component, public Sketched {
public:
    static constexpr float MAX_ROTATE_ANGLE = 20, ROTATE_ANIM_DURATION = 0.6f;      // degrees, seconds
    enum class State { Idle = 0, Anim = 1 };
    // The values matter: Setup takes the side as a plain int, and the generator passes -1 or 1 by
    // casting one of these.
    enum class Sides { ToFill = -1, ToTarget = 1 };         ///< where the targets lie: on the left or on the right
    // An enumerator added above has to be listed here too, or code that reads the Boost
    // descriptions won't find it.
    BOOST_DESCRIBE_NESTED_ENUM(Sides, ToFill, ToTarget)
    using Templates = std::vector<Ref<SceneObject>>;        // for the numbers from 1 on

    void Setup(int targetWeightsSide, const std::vector<int>& targetWeights, const std::vector<int>& answerWeights, const std::vector<int>& otherWeights,
               bool hideInteractableNumbers, bool hideTargetNumbers, Ref<SceneObject> defaultWeightPrefab, Ref<SceneObject> defaultTargetWeightPrefab,
               const Templates& weightPrefabs, const Templates& targetWeightPrfabs);
    void OnLevelStart();
    // WeightsArea::Attach calls this last, when the stone already has its new parent and its place
    // in the pan's list.
    void AddWeight(WeightControl& weight);
    // WeightsArea::Detach calls this even for a stone that wasn't attached, so a call alone
    // doesn't prove that the stone was on the pan.
    void RemoveWeight(WeightControl& weight);
    void ResetHint(float delay);
    // While this is true, the pan turns down further stones in CanItemTriggerArea.
    bool IsBalanced() const { return _balanced; }
    State GetState() const { return _state; }
    // Stones that leave the pan become children of this object and keep their place in the world.
    Ref<SceneObject> OutsideWeightsRoot() const { return _outsideWeightsRoot; }
    WeightsArea& Area() const { return *_weightsArea; }
    const std::vector<Ref<WeightControl>>& AnswerWeights() const { return _answerWeightItems; }
    const std::vector<Ref<WeightControl>>& OtherWeights() const { return _otherWeightItems; }
    float Angle() const { return _angle; }
    void OnSketch(const Sketchbook& book) override;

private:
    using Weights = std::vector<Ref<WeightControl>>;
    using Actions = std::vector<Ref<Invokable>>;
    void OnLateUpdate() override;
    // The animation must not outlive the component that it works on.
    void OnDestroy() override { _sequence.Kill(); }
    void PlaceAreas();
    static Ref<WeightControl> MakeWeight(const std::string& kind, int number, SceneObject& parent, const Ref<SceneObject>& usual, const Templates& special, bool isNumberHidden);
    Weights CreateDraggableWeights(const std::vector<int>& numbers, const Ref<SceneObject>& usual, const Templates& special, bool isNumberHidden);
    void ArrangeOutsideWeights(Weights weights);
    void ArrangeTargetWeights(const Weights& weights) const;
    int TargetTotal() const;
    int AddedTotal() const;
    void UpdateWeightIndicators() const;
    void HandleWeightsChanged();
    void OnBalanceAnimFinished();
    void MovePans() const;
    Routine ShowHint(float delay);

    Ref<SceneObject> _centerPoint;
    Ref<WeightsArea> _weightsArea;
    Ref<SceneObject> _targetWeightsArea, _leftAnchorPoint, _rightAnchorPoint, _leftWeightsPan, _rightWeightsPan, _outsideWeightsRoot, _spawnArea;
    float _spaceBetweenWeights = 0;
    float _uprightRowWidth = 0;                     // of the stones below the scale in a high window, where they become larger to fill it
    Ref<Text> _balanceSideToFill, _balanceSideToTarget;
    Actions _actionSlotReceivedObjectCorrect, _OnWeightCorrect, _OnWeightWrong;
    Ref<Invokable> _completeEvent;

    float _uprightStoneScale = 1;
    std::vector<int> _targetWeights;
    Sides _targetWeightsSide = Sides::ToTarget;
    Weights _addedWeights, _answerWeightItems, _otherWeightItems;
    Tween _sequence;
    State _state = State::Idle;
    float _angle = 0;
    bool _balanced = false;
    Routine _hint;

    // Only the references and settings are described. What changes during play, such as _state,
    // _angle and _balanced, is left out, so reflection doesn't see it.
    BOOST_DESCRIBE_CLASS(BalanceControl, (Component), (OnLevelStart), (), (_centerPoint, _weightsArea, _targetWeightsArea, _leftAnchorPoint, _rightAnchorPoint,
        _leftWeightsPan, _rightWeightsPan, _outsideWeightsRoot, _spawnArea, _spaceBetweenWeights, _uprightRowWidth, _balanceSideToFill, _balanceSideToTarget,
        _actionSlotReceivedObjectCorrect, _OnWeightCorrect, _OnWeightWrong, _completeEvent))
};

/// Looks after the screen helpers of the game.
class BalanceMinigameSettings : public Component, public Core::Base::Initializable {
public:
    static Ref<BalanceMinigameSettings> Instance() { return Present<BalanceMinigameSettings>::Get(); }
    void Initialize() override;
    static void InitializeScreenHelper(Core::Helpers::ScreenHelper& screenHelper);

private:
    // Initialize is public as well, so it can run again after creation if another caller uses it.
    void OnCreate() override { Initialize(); }

    BOOST_DESCRIBE_CLASS(BalanceMinigameSettings, (Component), (), (), ())
};

}
