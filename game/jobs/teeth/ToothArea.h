#pragma once
#include "ToothbrushItem.h"
#include "game/jobs/runner/SceneHelpers.h"

namespace KivoWorld::Jobs {

/// A tooth. The longer bristles stay on it, the paler its dirt and the fewer its germs.
class ToothArea : public Component {
public:
    Event<ToothArea&> OnCleanTheTeeth;

    /// Brings as many germs as chance wills, down to none.
    void Initialized(const FrameAnimationData& frames, const SceneObject& germ);
    void CleanTeeth();
    int BacteriaCount() const { return int(_appearBacterias.size()); }

private:
    void OnContactEnter(const Contact& contact) override { Touched(contact, true); }
    void OnContactStay(const Contact& contact) override;
    void OnContactExit(const Contact& contact) override { Touched(contact, false); }
    void Touched(const Contact& contact, bool isTouching);

    ToothbrushState _toothbrushState{}, _toothbrushStateWhenLeave{};       // files name the second; a brush stays as it is between two teeth
    float _cleanTeethTime = 1;                              // a third of the seconds that it takes
    std::vector<Ref<SceneObject>> _bacterias;               // places for germs
    float _minBacteriaScale = 0.8f, _maxBacteriaScale = 1;
    Ref<Sprite> _dirtyTooth, _foam;
    Angles _toothbrushAngle;
    bool _finishBlockWhenKillAllBacteria = true;            // else it never becomes clean by brushing
    std::vector<Ref<ItemFrameAnimation>> _appearBacterias; // the last goes first
    float _deltaClean = 0, _originalCleanTime = 0;
    bool _isCompleteClean = false;

    BOOST_DESCRIBE_CLASS(ToothArea, (Component), (OnCleanTheTeeth, CleanTeeth), (),
        (_toothbrushState, _toothbrushStateWhenLeave, _cleanTeethTime, _bacterias, _minBacteriaScale, _maxBacteriaScale, _dirtyTooth, _foam, _toothbrushAngle,
         _finishBlockWhenKillAllBacteria))
};

}
