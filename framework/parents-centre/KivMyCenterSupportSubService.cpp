#include "KivMyCenterSupportSubService.h"
#include "KivMyCenterAnalytics.h"
#include "engine/core/World.h"

using namespace Kiv::Base::EventAggregator;

void KivMyCenterSupportSubService::Initialize() {
    World& world = World::Get();
    KivBaseEventAggregator::GetEvent<OnSecondaryServiceInitialized>().Publish(
        ServiceName(), ServiceOrder(), world.Template("MyCenterSupportButtonContent").Instantiate(&world.Root()), Handler<>(this, &KivMyCenterSupportSubService::Open));
}

void KivMyCenterSupportSubService::Open() {
    SupportAnalytics::SendMyCenterSupportCenterTapEvent();
    KivBaseEventAggregator::GetEvent<OnWebViewRequested>().Publish(_supportData.supportURL);
}
