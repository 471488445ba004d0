/*
 * Lets one toy at a time run in the house. A start message carries a template; the manager stops
 * the current toy, places a copy of the template, hides what stands at its home, and calls Setup
 * and then Begin. StopActivity runs the toy's own hook and sends a stop message, on which the
 * manager forgets the toy and the starters show their parts again. The time between Begin and
 * StopActivity is logged.
 */
#include "BaseActivity.h"
#include "engine/data/Describe.h"
#include "engine/draw/Camera.h"
#include "game/core/helpers/CameraExtensions.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/house/world/camera/CameraController.h"
#include "game/house/world/items/DraggableBase.h"
#include "game/shell/analytics/AnalHelper.h"

namespace KivoWorld::House {

using namespace Analytics;
using namespace Core::Messaging;
using Core::Helpers::Extensions::Vector3Extensions::IsInsideCameraFrustum;

BASE(BaseActivity);
COMPONENT(ActivityStarter);

static constexpr float BEFORE_ALL = -1.5f;          // or fingers would meet a character who stands there
static constexpr float NEARLY = 0.1f;               // of the screen: half of it is seen at the edge

// Needs a CameraController and a main camera. With the camera at x = 10, the default offset of -4
// gives x = 6, at the height of the current floor.
Vec3 BaseActivity::SpawnPosition() const {
    const float floor = World::Get().First<CameraController>()->CurrentFloorLevel().Object().WorldPosition().y;
    return {Camera::Main()->Object().WorldPosition().x + SpawnOffset.x, floor + SpawnOffset.y, BEFORE_ALL};
}

void BaseActivity::Begin() {
    _isRunning = true;
    ActivityStarted();
    AnalHelper::DropChronometer(AnalEvent::Toys, AnalParam::Time);         // of a toy that was there when the child left the house
    AnalHelper::StartChronometer(AnalEvent::Toys, AnalParam::Time);
}

void BaseActivity::StopActivity() {
    // Cleared before the hook runs, so a second call, even from within the hook, does nothing.
    if (!std::exchange(_isRunning, false)) return;
    // The object's name is still read below, so the hook must not destroy it at once;
    // AnimatedActivity uses a delay for that.
    ActivityStopped();
    MessageCenter::Instance().TriggerEvent(MessageID::Gameplay_StopActivity);
    const float seconds = AnalHelper::StopAndRemoveChronometer(AnalEvent::Toys, AnalParam::Time);
    AnalHelper::Log(AnalEvent::Toys, {{AnalParam::ToysName, Object().name}, {AnalParam::Time, Writer::ToText(seconds)}}, AnalyticsType::Dividi);
}

ActivityManager::ActivityManager() {
    MessageCenter::Instance().AddUniqueEventListener(MessageID::Gameplay_StartActivity, this, &ActivityManager::StartActivity);
    MessageCenter::Instance().AddUniqueEventListener(MessageID::Gameplay_StopActivity, this, &ActivityManager::Forget);
}

void ActivityManager::StartActivity(Ref<BaseActivity> activity) {
    if (!activity) return Log::Error("An activity was to be started, but none was named.");
    // Has to come before the new toy is set up: the stop message clears _currentActivity and shows
    // the parts of every starter, which would undo the steps below.
    if (_currentActivity) _currentActivity->StopActivity();
    // A starter knows only its template. A running copy that asks to be started again, as
    // BallActivity does, isn't found by Of and brings its Home along.
    const auto home = activity->Home ? activity->Home : ActivityStarter::Of(*activity);
    const bool isHomeSeen = home && IsInsideCameraFrustum(home->Object().WorldPosition(), *Camera::Main(), -NEARLY);
    const Vec3 place = isHomeSeen ? Vec3(Vec2(home->Object().WorldPosition()), BEFORE_ALL) : activity->SpawnPosition();
    const auto copy = activity->Object().Instantiate(nullptr, [&](SceneObject& object) {
        // Placed before it is activated, as a template may stand inactive somewhere else.
        object.SetWorldPosition(place);
        object.SetActive(true);
    });
    _currentActivity = copy->Get<BaseActivity>();
    _currentActivity->Home = home;
    if (home) home->Show(false);
    // Comes before Begin, whose ActivityStarted relies on it: AnimatedActivity needs the scales
    // stored here.
    _currentActivity->Setup();
    _currentActivity->Begin();
    MessageCenter::Instance().TriggerEvent(MessageID::Gameplay_ActivityActor, _currentActivity);
}

// Where it stands

void ActivityStarter::OnCreate() {
    // Called only so that the manager exists and listens before a start message is sent.
    ActivityManager::Instance();
    MessageCenter::Instance().AddEventListener(MessageID::Gameplay_StopActivity, this, &ActivityStarter::OnStopActivity);
}

Ref<ActivityStarter> ActivityStarter::Of(const BaseActivity& activity) {
    // Compares addresses, so an equal copy of the template doesn't count.
    for (const auto& home : World::Get().All<ActivityStarter>())
        if (home->_activity.Get() == &activity) return home;
    return nullptr;
}

// Without an activity the manager logs an error and leaves the current toy running.
void ActivityStarter::Begin() { MessageCenter::Instance().TriggerEvent(MessageID::Gameplay_StartActivity, _activity); }

// Runs with true after the stop of any toy, not just its own; parts that already stand are simply
// activated again.
void ActivityStarter::Show(bool isStanding) {
    for (const auto& part : _standing) {
        if (!isStanding)                            // what is in the hand would hang in the air when it is back
            for (const auto& item : part->GetAllBelow<DraggableBase>()) item->ForceStopDragging();
        part->SetActive(isStanding);
    }
}

}
