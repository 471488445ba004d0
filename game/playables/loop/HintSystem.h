#pragma once
#include "common/input/KivInput.h"
#include "engine/core/Present.h"
#include "engine/motion/Spline.h"
#include "engine/physics/Collider.h"
#include "game/actions/Invokable.h"

namespace KivoWorld::Playables {

class HintEntry;
class MinigameController;

/// Shows a child that has stopped playing what to do. Games register what can be done now; after a while without touches the first hint that
/// still holds is shown, and the next touch hides it. One lives in each level, until the goal is reached.
class HintSystem : public Invokable {
public:
    static constexpr float InitialDelay = 7;

    struct Hint {
        bool toggle = true;
        float waitTime = 0;                             ///< seconds without a touch
        Ref<SceneObject> hintDragVisual, hintTapVisual, hintTraceVisual, hintSwipeVisual;      ///< templates
        BOOST_DESCRIBE_CLASS(Hint, (), (toggle, waitTime, hintDragVisual, hintTapVisual, hintTraceVisual, hintSwipeVisual), (), ())
    };

    Event<> OnShow;                                     ///< the hand is about to come: what it points at may still move there

    /// That of the present level.
    static Ref<HintSystem> Instance() { return Present<HintSystem>::Get(); }

    Event<> OnPlayHint;                                 ///< the hand begins to show something

    void InitHint(const Hint& hint);
    /// Begins to wait for idle moments.
    void InvokeAction() override;

    // What can be done now. Without a visual of the kind nothing is registered. All drags to a place share that of the last one.
    void AddHintDrag(const Vec3& slotPos, Ref<Collider> objectCollider, float zOffset);
    void AddHintDrag(Ref<SceneObject> slotTransform, Ref<Collider> objectCollider, float zOffset);
    /// It may wait some seconds longer than others.
    void AddHintTap(Ref<Collider> objectCollider, float patience = 0);
    void AddHintSwipe(Ref<Collider> objectCollider);
    void AddHintTrace(Ref<Spline> computer, double startPercent);
    void ResetTrace(double percent);
    void ClearHints();
    /// What a game has registered may still be on its way.
    bool CanHint() const { return bool(Next()); }

    void ResetTouchTime() { _waitTimeHint = 0; }
    void PlayHints();
    void HideHints();
    void InstantlyDisplayHint();
    static void PlayIdle();

    void DoTouch();
    void DoTouchDown(KivTouch& touch) { if (!touch.isOverUI) DoTouch(); }
    /// A thumb that only rests on the glass does not count.
    void DoTouching(KivTouch& touch);
    void DoTouchUp(KivTouch& touch) { DoTouchDown(touch); }

private:
    void OnLateUpdate() override;
    Routine WaitForIdleness();
    template <class T> Ref<T> AddEntry();
    /// The first that can be done now; others may have to wait, or are done.
    Ref<HintEntry> Next() const;

    Hint _hintConfig;                                   // with copies in place of the templates
    std::vector<Ref<HintEntry>> _hintEntries;
    Ref<HintEntry> _shown;
    float _waitTimeHint = 0;
    int _hands = 0;                                     // shown since anything changed
    Routine _loopCheckRoutine;
    bool _isHinting = false, _isListening = false;
    Ref<MinigameController> _currentMinigame;

    BOOST_DESCRIBE_CLASS(HintSystem, (Invokable), (PlayHints, HideHints, ClearHints, ResetTouchTime), (), ())
};

struct HintSystemHelper {
    /// A new system under the root; the last one ends.
    static void InstantiateHint(SceneObject& root, const HintSystem::Hint& hintData);
};

}
