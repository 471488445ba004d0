#pragma once
#include "engine/core/Present.h"
#include "common/input/KivInput.h"
#include "common/input/KivRaycastReceiver.h"

namespace KivoWorld::Playables {

/// Tells of taps: touches that are lifted about where they began. All tappables of a scene share one rest between two taps.
class BcTappableBase : public Component {
public:
    static constexpr float MAX_TOUCH_OFFSET = 0.5f;
    Event<> OnTapAndReleaseEvent;

protected:
    void OnStart() override { InitializeTap(); }
    virtual void InitializeTap() {}
    virtual void OnTouchAndRelease(KivRaycastHit hit);
    virtual void OnKivInputTouching(KivTouch&) {}

    void Listen(KivRaycastReceiver& receiver);
    void Forget(KivRaycastReceiver& receiver);

private:
    BOOST_DESCRIBE_CLASS(BcTappableBase, (Component), (OnTapAndReleaseEvent), (), ())
};

/// With the receiver on its own object.
class BcTappable : public BcTappableBase {
public:
    /// The helping hand may show it, as long as it can be touched.
    void AddHint();

protected:
    void InitializeTap() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    Ref<KivRaycastReceiver> _receiver;

    BOOST_DESCRIBE_CLASS(BcTappable, (BcTappableBase), (AddHint), (), ())
};

/// A tap on any of its receivers counts.
class BcMultipleColliderTappable : public BcTappableBase {
protected:
    void InitializeTap() override;
    void OnDestroy() override;

private:
    std::vector<Ref<KivRaycastReceiver>> _receiver;

    BOOST_DESCRIBE_CLASS(BcMultipleColliderTappable, (BcTappableBase), (), (), (_receiver))
};

/// With one of these in the scene no tap counts in the second after another.
class TappableGlobalCoolDown : public Component {
public:
    static constexpr float TimeCd = 1;
    static bool IsReady() {
        const auto coolDown = Present<TappableGlobalCoolDown>::Get();
        return !coolDown || coolDown->_ready;
    }
    static void Use();

private:
    void OnCreate() override { Present<TappableGlobalCoolDown>::Is(*this); }
    void OnUpdate() override;
    bool _ready = true;
    float _currentTime = 0;

    BOOST_DESCRIBE_CLASS(TappableGlobalCoolDown, (Component), (), (), ())
};

}
