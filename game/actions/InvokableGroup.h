#pragma once
#include "Invokable.h"
#include "engine/motion/Tween.h"

namespace KivoWorld::Playables {

struct PositionRow;

/// An action on several targets that knows how long it lasts: a row of groups waits for each before it fires the next.
class InvokableGroup : public Invokable {
public:
    /// Stops what the last action left running.
    void InvokeAction() override { KillAllCachedTweens(); }
    /// Other destinations, by the number of targets that are active.
    virtual void ResetDestinationPositions(const std::vector<PositionRow>&) {}
    /// Seconds.
    virtual float GetInvokableTime() const { return 0; }
    float DelayTimeToInvokeNext() const { return CustomDelayTimeToInvokeNext ? _delayTimeToInvokeNext : GetInvokableTime(); }
    void KillAllCachedTweens();

    bool CustomDelayTimeToInvokeNext = false;

protected:
    void OnDestroy() override { KillAllCachedTweens(); }
    std::vector<Tween> CachedTweeens;

private:
    float _delayTimeToInvokeNext = 0;

    BOOST_DESCRIBE_CLASS(InvokableGroup, (Invokable), (CustomDelayTimeToInvokeNext, KillAllCachedTweens), (), (_delayTimeToInvokeNext))
};

/// Lets a plain action stand where groups are asked for.
class InvokableToGroup : public InvokableGroup {
public:
    void InvokeAction() override;

private:
    Ref<Invokable> _invokable;

    BOOST_DESCRIBE_CLASS(InvokableToGroup, (InvokableGroup), (), (), (_invokable))
};

}
