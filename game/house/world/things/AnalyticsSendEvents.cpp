/*
 * Reports use of the house to analytics. A tap is added to the session's summary and also logged
 * at once with the object's name and floor. The menu's openings are counted and timed for a later
 * log, where showing starts the clock and hiding stops it.
 */
#include "AnalyticsSendEvents.h"
#include "engine/data/Describe.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/house/world/camera/CameraController.h"
#include "game/playables/blocks/BcTappable.h"
#include "game/shell/analytics/AnalHelper.h"

namespace KivoWorld::House {

using namespace Analytics;
using Core::Messaging::MessageCenter, Core::Messaging::MessageID;
COMPONENT(AnalyticsSendTapEvent);
COMPONENT(AnalyticsSendDockEvent);

void AnalyticsSendTapEvent::OnCreate() { Get<Playables::BcTappableBase>()->OnTapAndReleaseEvent.Add(this, &AnalyticsSendTapEvent::Tapped); }

void AnalyticsSendTapEvent::Tapped() {
    const World& world = World::Get();
    int floor = 0;                                  // counted from 1; 0 where there is no house
    // A movable thing takes the floor the camera shows, a fixed one the level nearest to it. Both
    // are counted from 0, so the lowest index 0 is reported as 1. A movable thing without a camera
    // stays at 0, as the second branch is only for fixed ones.
    if (const auto camera = _isMovable ? world.First<CameraController>() : nullptr) floor = camera->CurrentFloorLevelID() + 1;
    else if (const auto floors = world.First<CameraFloorLevelContainer>(); floors && !_isMovable) floor = floors->GetNearestLevelIndex(Object().WorldPosition()) + 1;
    AnalHelper::AccumulteMixPanelToLogLater(AnalEvent::Session_Summary, AnalParam::HouseInteractionName, Object().name);
    AnalHelper::Summarise(AnalParam::HouseInteractionNumber, CumulativeDataType::DataForMixPanel, 1);
    // Goes to all services but Appsflyer.
    AnalHelper::Log(AnalEvent::House_Interaction, {{AnalParam::SceneObjectName, Object().name}, {AnalParam::FloorNumber, std::to_string(floor)}},
                    AnalyticsType::All - AnalyticsType::Appsflyer);
}

void AnalyticsSendDockEvent::OnCreate() {
    MessageCenter::Instance().AddUniqueEventListener(MessageID::House_ShowGameMenu, this, &AnalyticsSendDockEvent::OnShowGameMenu);
    MessageCenter::Instance().AddUniqueEventListener(MessageID::House_HideGameMenu, this, &AnalyticsSendDockEvent::OnHideGameMenu);
}

void AnalyticsSendDockEvent::OnShowGameMenu() {
    AnalHelper::AccumulteToLogLater(AnalEvent::Dock_Opened, AnalParam::Count, CumulativeDataType::DataForNextSession, 1);
    AnalHelper::StartChronometer(AnalEvent::Dock_Opened, AnalParam::Time);
    _isShowGameMenu = true;
}

void AnalyticsSendDockEvent::OnHideGameMenu() {
    // The clock is stopped only if the menu was open, and once per opening. This matters because
    // OnDestroy calls this too: it closes the time of a menu still open, and does nothing after an
    // ordinary hide.
    if (std::exchange(_isShowGameMenu, false)) AnalHelper::StopChronometer(AnalEvent::Dock_Opened, AnalParam::Time, CumulativeDataType::DataForNextSession);
}

}
