/*
 * Lets the parents' centre, permissions, analytics and settings of the framework be tried by hand
 * with made-up services and sample calls. A service copies its overlay and its button or content
 * from templates, tells of itself by a published event, and takes itself back in DisableService.
 * Of the components here, KivMyCenterExample is the one that launches the framework's utilities
 * and modules. The analytics and settings examples merely add a handler to
 * OnUtilitiesAndModulesLaunched and do their work once it is raised.
 */
#include "ServiceExamples.h"
#include "engine/data/Describe.h"
#include "framework/account/KivAccount.h"
#include "framework/analytics/KivAnalytics.h"
#include "framework/core/base/KivBase.h"
#include "framework/core/events/KivFrameworkEvents.h"
#include "framework/parents-centre/KivMyCenter.h"
#include "framework/services/RemoteSettings.h"
#include "framework/services/permissions/KivPermissionHandler.h"
#include "game/shell/startup/ParentsChoices.h"

using namespace Kiv::Base::EventAggregator;

COMPONENT(ExampleServiceOverlay);
COMPONENT(KivMyCenterExample);
COMPONENT(ExampleChangeSceneButton);
COMPONENT(KivPermissionExample);
COMPONENT(KivAnalyticsExample);
COMPONENT(KivGameSettingsExample);

// Gives a std::string and not a pointer, because callers join it with + to a plain literal, which
// two char pointers would not allow.
static std::string Word(bool isOn) { return isOn ? "True" : "False"; }

// Hides the page as soon as it has its name, so it stays out of sight until ShowServiceOverlay.
void ExampleServiceOverlay::Initialize(const std::string& name) {
    _serviceNameText->Set(name);
    Hide();
}

// Runs before the bodies of the derived constructors, so _id and the overlay are there when these
// load their buttons and publish their events.
ServiceExampleBase::ServiceExampleBase(std::string id) : _id(std::move(id)) {
    World& world = World::Get();
    _serviceOverlay = world.Template("ExampleServiceOverlay").Instantiate(&world.Root())->Get<ExampleServiceOverlay>();
    // It has to be _id here: id has already been moved from.
    _serviceOverlay->Initialize(_id);
    On<OnAllServicesDisabled>().Subscribe(this, &ServiceExampleBase::DisableService);
}

// Relies on _id, and on a child named "Label" with a Text in the template. The copy hangs at the
// world's root until someone moves it.
Ref<SceneObject> ServiceExampleBase::LoadServiceObject(const char* resource) const {
    World& world = World::Get();
    const auto object = world.Template(resource).Instantiate(&world.Root());
    object->Find("Label")->Get<Text>()->Set(_id);
    return object;
}

// May run twice for one example: by the event, and later by Remove, since the vector still holds
// it. That is why the overlay is tested before it is destroyed.
void ServiceExampleBase::DisableService() {
    On<OnAllServicesDisabled>().Unsubscribe(this, &ServiceExampleBase::DisableService);
    On<OnServiceRemovalRequested>().Publish(_id);
    if (_serviceOverlay) _serviceOverlay->Object().Destroy();
}

// Add counts from the vector's size: the first gets "Big Placeholder 1" and order 90, the third
// number 3 and order 92. If the third is removed, the next one gets number 3 and order 92 again.
PrimaryServiceExample::PrimaryServiceExample(const std::string& id, int order) : ServiceExampleBase(id) {
    const auto button = LoadServiceObject("ExamplePrimaryServiceButton")->Get<Button>();
    button->clicked.Add(this, &PrimaryServiceExample::ShowServiceOverlay);
    On<OnPrimaryServiceInitialized>().Publish(_id, order, button);
}

// No click is wired here. The content goes out together with a handler, and whoever receives the
// event can open the overlay through it.
SecondaryServiceExample::SecondaryServiceExample(const std::string& id, int order) : ServiceExampleBase(id) {
    On<OnSecondaryServiceInitialized>().Publish(_id, order, LoadServiceObject("ExampleSecondaryServiceContent"), Handler<>(this, &SecondaryServiceExample::ShowServiceOverlay));
}

// Wired like the primary one but published by an event of its own. KivMyCenterExample has no
// method to remove one of these, so they leave when OnAllServicesDisabled is raised.
CustomSecondaryServiceExample::CustomSecondaryServiceExample(const std::string& id, int order) : ServiceExampleBase(id) {
    const auto button = LoadServiceObject("ExampleCustomServiceButton")->Get<Button>();
    button->clicked.Add(this, &CustomSecondaryServiceExample::ShowServiceOverlay);
    On<OnCustomSecondaryServiceInitialized>().Publish(_id, order, button);
}

void KivMyCenterExample::OnStart() {
    The<RemoteSettings>().Fetch();                          // some services are only offered where these say so
    // The handler has to be added before the launch below, or it would miss an event raised during
    // that call.
    Kiv::Base::KivBase::Instance()->OnUtilitiesAndModulesLaunched.Add(this, &KivMyCenterExample::HandleOnUtilitiesAndModulesLaunched);
    Kiv::Base::KivBase::Instance()->LaunchUtilitiesAndModules();
}

void KivMyCenterExample::HandleOnUtilitiesAndModulesLaunched() {
    The<KivoWorld::Core::StartUp::ParentsChoices>().Begin();
    // The account is launched only if it has been initialized. The centre comes in either way.
    if (KivAccount::IsInitialized()) KivAccount::Instance()->Launch();
    AnimateInMyCenter();
}

// The centre is reached through Instance() and does not belong to this component, so it is
// unloaded explicitly when the component goes.
void KivMyCenterExample::OnDestroy() { KivMyCenter::Instance().UnloadMyCenter(); }
void KivMyCenterExample::AnimateInMyCenter() { KivMyCenter::Instance().ShowMyCenter(); }
void KivMyCenterExample::AnimateOutMyCenter() { KivMyCenter::Instance().HideMyCenter(); }
void KivMyCenterExample::OpenMyCenter() { KivMyCenter::Instance().TryOpenMyCenter(); }
void KivMyCenterExample::ShowMyCenterInstantly() { KivMyCenter::Instance().ShowMyCenterInstantly(); }
void KivMyCenterExample::HideMyCenterInstantly() { KivMyCenter::Instance().HideMyCenterInstantly(); }

void ExampleChangeSceneButton::GoToSceneScene(const std::string& scene) {
    // The answer is only logged. The scene opens whether it is True or False.
    Log::Info("KivBase IsOnScreen = " + Word(Kiv::Base::KivBase::IsOnScreen()));
    World::Get().Open(scene);
}

// The outcome of Ask arrives through these two events and not as a return value. Both handlers end
// in Write, which names the event that came.
void KivPermissionExample::OnCreate() {
    KivPermissionHandler::Instance().OnPermissionRequestAuthorized.Add(this, &KivPermissionExample::Authorized);
    KivPermissionHandler::Instance().OnPermissionRequestDenied.Add(this, &KivPermissionExample::Denied);
}

void KivPermissionExample::Ask(const std::string& permission) { KivPermissionHandler::Instance().RequestPermission(permission); }
// Unlike Ask, this and CanRequestPermission write their answer at once. All of them share _words,
// so each new text replaces the last.
void KivPermissionExample::HasPermission(const std::string& permission) {
    _words->Set("HasPermission " + permission + ": " + Word(KivPermissionHandler::Instance().HasPermission(permission)));
}
void KivPermissionExample::CanRequestPermission(const std::string& permission) {
    _words->Set("CanRequestPermission " + permission + ": " + Word(KivPermissionHandler::Instance().CanRequestPermission(permission)));
}
void KivPermissionExample::ShowSettings() { KivPermissionHandler::Instance().ShowAppSettings(); }
void KivPermissionExample::Write(const std::string& permission, const char* result) { _words->Set("Permission----> " + permission + " Result: " + result); }

// The buttons stay off until Launched, so no report can be sent by them before the framework is
// up.
void KivAnalyticsExample::OnStart() {
    for (const auto& button : _buttons) button->interactable = false;
    Kiv::Base::KivBase::Instance()->OnUtilitiesAndModulesLaunched.Add(this, &KivAnalyticsExample::Launched);
}

void KivAnalyticsExample::Launched() {
    KivAnalytics::Instance().EngineAnalytics.isInitialized = true;              // so that a computer's log shows its reports, too
    for (const auto& button : _buttons) button->interactable = true;
}

// Calls the report once for each service. The services are separate types, so the report must be a
// generic lambda, which is compiled anew for each of them.
static void TellAll(const auto& report) {
    KivAnalytics& services = KivAnalytics::Instance();
    report(services.DividisData);
    report(services.Flurry);
    report(services.EngineAnalytics);
    report(services.AppsFlyer);
    report(services.Mixpanel);
}

void KivAnalyticsExample::LogEvent() {
    TellAll([](auto& service) { service.LogEvent("TestEventWithoutParameters"); });
}

void KivAnalyticsExample::LogEventWithParameters() {
    const AnalyticsProperties parameters{{"Text", "Hello"}, {"Number", 3.16}, {"Flag", true}};
    TellAll([&](auto& service) {
        // Since the parameter is auto&, decltype gives a reference type, and the & in
        // FlurryManager& is needed for a match. The branch not taken is dropped at compile time,
        // so Flurry gets its values as strings while the others get the properties as they are.
        if constexpr (std::is_same_v<decltype(service), FlurryManager&>)
            service.LogEvent("TestEventWithParameters", KivAnalyticsRuntimeUtils::GetStringObjectDictAsStringString(parameters));
        else service.LogEvent("TestEventWithParameters", parameters);
    });
}

// Timed events go to three of the five services in TellAll. Stopping uses the same three and the
// same name, which is all that ties the two calls together.
void KivAnalyticsExample::StartTimedEvent() {
    KivAnalytics::Instance().DividisData.StartTimedEvent("TestTimeEvent");
    KivAnalytics::Instance().Flurry.StartTimedEvent("TestTimeEvent");
    KivAnalytics::Instance().Mixpanel.StartTimedEvent("TestTimeEvent");
}

void KivAnalyticsExample::StopTimedEvent() {
    KivAnalytics::Instance().DividisData.StopTimedEvent("TestTimeEvent");
    KivAnalytics::Instance().Flurry.StopTimedEvent("TestTimeEvent");
    KivAnalytics::Instance().Mixpanel.StopTimedEvent("TestTimeEvent");
}

void KivGameSettingsExample::OnStart() { Kiv::Base::KivBase::Instance()->OnUtilitiesAndModulesLaunched.Add(this, &KivGameSettingsExample::AddLines); }

// The first argument of each line is the id that comes back in Toggled or Tapped, so the texts
// there must match these exactly.
void KivGameSettingsExample::AddLines() {
    KivGameSettings& settings = KivGameSettings::Instance();
    settings.AddCustomSettingButton("ResetProgress1", "Reset Progress1", "");
    settings.AddCustomSettingButton("ResetProgress2", "Reset Progress2", "");
    settings.AddCustomToggleableSettingButton("Vegetarian", "Vegetarian", false, "pictures/green-salad");
    settings.OnCoreSettingToggled.Add(this, &KivGameSettingsExample::CoreToggled);
    settings.OnCustomSettingToggled.Add(this, &KivGameSettingsExample::Toggled);
    settings.OnCustomButtonTapped.Add(this, &KivGameSettingsExample::Tapped);
}

// The framework's own settings are told apart by an enum and not by an id, hence a handler apart
// from Toggled.
void KivGameSettingsExample::CoreToggled(KivCoreGameSettingType setting, bool isOn) { Log::Info("Toggle " + ToText(setting) + ": " + Word(isOn)); }

void KivGameSettingsExample::Toggled(const std::string& id, bool isOn) {
    if (id == "Vegetarian") Log::Info("Vegetarian Toggle Button State: " + Word(isOn));
}

// Both buttons arrive here and are told apart by id. An unknown id is passed over in silence.
void KivGameSettingsExample::Tapped(const std::string& id) {
    if (id == "ResetProgress1") Log::Info("Reset Progress Button 1 Tapped");
    if (id == "ResetProgress2") Log::Info("Reset Progress Button 2 Tapped");
}
