#include "KivMyCenterSupportSubService.h"
#include "engine/core/World.h"
#include "framework/core/events/KivFrameworkEvents.h"

using namespace Kiv::Base::EventAggregator;

void KivMyCenterSupportSubService::Initialize() {
    World& world = World::Get();
    KivBaseEventAggregator::GetEvent<OnSecondaryServiceInitialized>().Publish(
        ServiceName(), ServiceOrder(), world.Template("MyCenterSupportButtonContent").Instantiate(&world.Root()), Handler<>(this, &KivMyCenterSupportSubService::Open));
}

void KivMyCenterSupportSubService::Open() {
    KivBaseEventAggregator::GetEvent<OnAnalyticsReported>().Publish("MyCenter_SupportCenter_Tap", {});
    KivBaseEventAggregator::GetEvent<OnWebViewRequested>().Publish(_supportData.supportURL);
}
