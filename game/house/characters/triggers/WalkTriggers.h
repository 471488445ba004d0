#pragma once
#include "SignalTrigger.h"
#include "WaitTriggers.h"
#include "common/input/KivRaycastReceiver.h"

namespace KivoWorld::House {

class GoToItemState;
class RestingState;
class RestPlace;

/// After a while the actor strolls to another place that the child can see; soon if it stands before something that the child wanted to touch.
class WanderTrigger : public RandomWaitTrigger {
public:
    void TriggerStart(ActorDecision& actor) override { _actor = actor; }
    Ref<ActorState> TriggeredState() override;

private:
    void OnCreate() override;
    void OnTapped(KivRaycastHit hit);

    float _minWanderDistance = 0.3f;                // of the part of the picture where it strolls
    float _percentageOffScreen = 0.2f;              // of the picture at each side, where it does not
    Ref<ActorDecision> _actor;
    std::optional<float> _inTheWay;                 // the x of what it hides

    BOOST_DESCRIBE_CLASS(WanderTrigger, (RandomWaitTrigger), (), (), (_minWanderDistance, _percentageOffScreen))
};

/// After a while the actor passes the time with something, unless another does just that.
class PastimeTrigger : public RandomWaitTrigger {
public:
    Ref<ActorState> TriggeredState() override;

private:
    BOOST_DESCRIBE_CLASS(PastimeTrigger, (RandomWaitTrigger), (), (), ())
};

/// After a while the actor goes to a place in the picture where it can rest, if one is free.
class RestTrigger : public RandomWaitTrigger {
public:
    void TriggerStart(ActorDecision& actor) override { _actor = actor; }
    Ref<ActorState> TriggeredState() override;

private:
    void OnCreate() override;
    Ref<RestPlace> FindPlace() const;

    Ref<RestingState> _restingState;
    Ref<ActorDecision> _actor;

    BOOST_DESCRIBE_CLASS(RestTrigger, (RandomWaitTrigger), (), (), (_restingState))
};

/// The camera has moved, and the actor is no longer where the child sees it well: it walks there, in from the edge if it was far away or on
/// another floor.
class RemainInComfortZoneTrigger : public SignalTrigger {
public:
    Ref<ActorState> TriggeredState() override;

protected:
    void OnCreate() override;
    virtual void ComfortZoneCheck(int cameraFloor);

private:
    void Listen(bool isOn) override { Hear(isOn, MessageID::Gameplay_CameraMovingEnds, this, &RemainInComfortZoneTrigger::OnCameraMovingEnds); }
    void OnCameraMovingEnds(int cameraFloor) { ComfortZoneCheck(cameraFloor); }

    BOOST_DESCRIBE_CLASS(RemainInComfortZoneTrigger, (SignalTrigger), (), (), ())
};

/// The same for an actor who is called to something, unless the child can see that.
class RemainInComfortZoneWhileGoingToItemTrigger : public RemainInComfortZoneTrigger {
public:
    void TriggerStart(ActorDecision& actor) override;

private:
    void ComfortZoneCheck(int cameraFloor) override;

    Ref<GoToItemState> goToItemState;

    BOOST_DESCRIBE_CLASS(RemainInComfortZoneWhileGoingToItemTrigger, (RemainInComfortZoneTrigger), (), (), ())
};

}
