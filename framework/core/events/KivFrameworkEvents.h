#pragma once
#include "KivBaseEventAggregator.h"
#include <map>

class Button;

// Every event of the framework's modules. A key is a module's, from KivBaseModuleKeys; JSON is text.

namespace Kiv::Base::EventAggregator {

using TextDictionary = std::map<std::string, std::string>;

// The start, and what the backend sends for each module

class OnTestModeToggledEvent : public KivBaseEventBase<bool> {};                                        ///< whether it is on
class OnTestModeHiddenEvent : public KivBaseEventBase<> {};
class OnUtilitiesAndModulesLaunchedEvent : public KivBaseEventBase<> {};
class OnDataFetchStartedEvent : public KivBaseEventBase<> {};
class OnDataFetchNotAllowedEvent : public KivBaseEventBase<> {};
class OnDataFetchFailureEvent : public KivBaseEventBase<> {};
class OnDataReFetchRequestedEvent : public KivBaseEventBase<> {};                                       ///< a module wishes for fresh data
class OnAllDataReceivedEvent : public KivBaseEventBase<> {};
class OnUpdaterReceiveDataEvent : public KivBaseEventBase<const std::string&> {};
class OnMyCenterDataReceivedEvent : public KivBaseEventBase<const std::string&> {};
class OnCPReceiveDataEvent : public KivBaseEventBase<const std::string&> {};
class OnCP3ReceiveDataEvent : public KivBaseEventBase<const std::string&> {};
class OnCustomGameReceiveDataEvent : public KivBaseEventBase<const std::string&> {};
class OnAccountReceiveDataEvent : public KivBaseEventBase<const std::string&> {};
class OnWeChatReceiveDataEvent : public KivBaseEventBase<const std::string&> {};
class OnReferralReceiveDataEvent : public KivBaseEventBase<const std::string&> {};

// Modules and the screen

class OnModuleInitializedEvent : public KivBaseEventBase<const std::string&> {};                        ///< key
class OnModuleOnScreenEvent : public KivBaseEventBase<const std::string&, bool> {};                     ///< key, whether it came or went
class OnModuleScreenRequestEvent : public KivBaseEventBase<const std::string&> {};                      ///< key; one of the next two answers it
class OnModuleScreenGrantedEvent : public KivBaseEventBase<const std::string&> {};
class OnModuleScreenDeniedEvent : public KivBaseEventBase<const std::string&> {};

/// What parents do in a module, with its details; the analytics module hands it on.
class OnAnalyticsReported : public KivBaseEventBase<const std::string&, const TextDictionary&> {};

// The parents' centre: buttons and pages of other modules in it

class OnPrimaryServiceInitialized : public KivBaseEventBase<const std::string&, int, Ref<Button>> {};   ///< service, order, its button
/// Service, order, its content, what is called when it opens.
class OnSecondaryServiceInitialized : public KivBaseEventBase<const std::string&, int, Ref<SceneObject>, const Handler<>&> {};
class OnCustomSecondaryServiceInitialized : public KivBaseEventBase<const std::string&, int, Ref<Button>> {};
class OnServiceRemovalRequested : public KivBaseEventBase<const std::string&> {};                       ///< service
class OnServiceOpened : public KivBaseEventBase<const std::string&> {};
class OnServiceClosed : public KivBaseEventBase<const std::string&> {};
class OnServicesCanLoad : public KivBaseEventBase<> {};
class OnServicesCanUnload : public KivBaseEventBase<> {};
class OnAllServicesDisabled : public KivBaseEventBase<> {};
class OnAllServicesCanEnable : public KivBaseEventBase<> {};

class OnWebViewRequested : public KivBaseEventBase<const std::string&> {};                              ///< address
class OnWebViewShown : public KivBaseEventBase<const std::string&> {};
class OnWebViewClosed : public KivBaseEventBase<const std::string&> {};
class OnWebViewURLOpenedExternally : public KivBaseEventBase<const std::string&> {};                    ///< address
class OnWebViewMessageReceived : public KivBaseEventBase<const std::string&, const std::string&, const TextDictionary&> {};

// Binding an account to a social app: the account module asks, what speaks with the app answers

class OnAccountBindingStatusRequested : public KivBaseEventBase<const std::string&, const std::string&> {};
class OnAccountBindingQRCodeDataRequested : public KivBaseEventBase<const std::string&, const std::string&> {};
class OnAccountBindingRequested : public KivBaseEventBase<const std::string&, const std::string&> {};
class OnAccountUnBindingRequested : public KivBaseEventBase<const std::string&, const std::string&> {};
class OnAccountOpenSocialAppRequested : public KivBaseEventBase<const std::string&> {};
class OnAccountBindingEnabled : public KivBaseEventBase<const std::string&, const TextDictionary&> {};
class OnAccountBindingStatusUpdated : public KivBaseEventBase<const std::string&, bool> {};
class OnAccountBindingSDKNotInstalled : public KivBaseEventBase<const std::string&> {};
class OnAccountBindingQRCodeDataLoaded : public KivBaseEventBase<const std::string&, std::int64_t, const std::string&> {};///< the last are the picture's bytes
class OnAccountBindingScanQRCodeTimeLimitationDataLoaded : public KivBaseEventBase<const std::string&, int, int> {};
class OnAccountBindingQRCodeDataRequestFailed : public KivBaseEventBase<const std::string&> {};
class OnAccountBindingCanceled : public KivBaseEventBase<const std::string&> {};
class OnAccountBindingComplete : public KivBaseEventBase<const std::string&, bool> {};
class OnAccountUnBindingComplete : public KivBaseEventBase<const std::string&, bool> {};

}

namespace Kiv::Base::GameSettings {

enum class KivGameSettingsProxySetting { SFX = 0, Music = 1 };

class OnGameSettingShouldEnable : public EventAggregator::KivBaseEventBase<KivGameSettingsProxySetting> {};
class OnGameSettingShouldDisable : public EventAggregator::KivBaseEventBase<KivGameSettingsProxySetting> {};

}
