/*
 * Holds one on-screen flag for the game and tells the framework when it is set.
 */
#include "KivBaseGameProxy.h"
#include "framework/core/configuration/KivBaseModuleKeys.h"
#include "framework/core/events/KivFrameworkEvents.h"

namespace Kiv::Base {

using namespace EventAggregator;

void KivBaseGameProxy::SetIsModuleOnScreen(bool isOnScreen) {
    // Set before publishing, so that whoever asks IsModuleOnScreen during the event gets the new
    // state.
    The<Screen>().isModuleOnScreen = isOnScreen;
    KivBaseEventAggregator::GetEvent<OnModuleOnScreenEvent>().Publish(KivBaseModuleKeys::KivGameProxy, isOnScreen);
}

void KivBaseGameProxy::LoadAndInitializeModule() {
    // There is nothing to load, so it reports ready within the call.
    KivBaseEventAggregator::GetEvent<OnModuleInitializedEvent>().Publish(KivBaseModuleKeys::KivGameProxy);
}

std::string KivBaseGameProxy::GetModuleKey() const { return KivBaseModuleKeys::KivGameProxy; }

}
