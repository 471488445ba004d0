/*
 * Offers the support page as a secondary service of the centre and announces when that page comes
 * and goes. Open remembers the address it asks for, and web view events for other addresses are
 * ignored.
 */
#include "KivMyCenterSupportSubService.h"
#include "KivMyCenterAnalytics.h"
#include "engine/core/World.h"

using namespace Kiv::Base::EventAggregator;

void KivMyCenterSupportSubService::Initialize() {
    World& world = World::Get();
    On<OnAllServicesDisabled>().Subscribe(this, &KivMyCenterSupportSubService::Unload);
    On<OnWebViewShown>().Subscribe(this, &KivMyCenterSupportSubService::PageShown);
    On<OnWebViewClosed>().Subscribe(this, &KivMyCenterSupportSubService::PageClosed);
    On<OnSecondaryServiceInitialized>().Publish(ServiceName(), ServiceOrder(), world.Template("MyCenterSupportButtonContent").Instantiate(&world.Root()),
                                                Handler<>(this, &KivMyCenterSupportSubService::Open));
}

void KivMyCenterSupportSubService::Open() {
    SupportAnalytics::SendMyCenterSupportCenterTapEvent();
    // A copy, made before the request: PageShown compares with it, and new backend data may arrive
    // while the page is open.
    _currentWebViewURL = _supportData.supportURL;
    On<OnWebViewRequested>().Publish(_currentWebViewURL);
}

void KivMyCenterSupportSubService::PageShown(const std::string& address) {
    if (address != _currentWebViewURL) return;
    // Set before the event: the centre gives way on OnServiceOpened, and asks IsShowing when it
    // reports whether the module is still on screen.
    _isShowing = true;
    On<OnServiceOpened>().Publish(ServiceName());
}

void KivMyCenterSupportSubService::PageClosed(const std::string& address) {
    if (address != _currentWebViewURL) return;
    _isShowing = false;
    _currentWebViewURL.clear();
    On<OnServiceClosed>().Publish(ServiceName());
}

// Undoes each subscription of Initialize, which runs again at the next load of the centre.
void KivMyCenterSupportSubService::Unload() {
    On<OnAllServicesDisabled>().Unsubscribe(this, &KivMyCenterSupportSubService::Unload);
    On<OnWebViewShown>().Unsubscribe(this, &KivMyCenterSupportSubService::PageShown);
    On<OnWebViewClosed>().Unsubscribe(this, &KivMyCenterSupportSubService::PageClosed);
    _isShowing = false;
}
