#include "KivMyCenterUtils.h"
#include "engine/data/Describe.h"
#include "engine/device/Host.h"

COMPONENT(KivMyCenterUtils_GenericNativeCallbackHandler);

static constexpr char LAUNCHER[] = "com.kivo.kivmycenter.utilities.applauncher.KivMyCenterUtils_AppLauncherHelperAndroid";

struct CallbackObjects { int count = 0; };

KivMyCenterUtils_AppLauncher::KivMyCenterUtils_AppLauncher() {
    World& world = World::Get();
    _callbackObject = world.MakeObject(world.Root(), "KivMyCenterUtils_GenericNativeCallbackHandler_" + std::to_string(++The<CallbackObjects>().count));
    const auto callbacks = _callbackObject->Add<KivMyCenterUtils_GenericNativeCallbackHandler>();
    callbacks->OnSuccess.Add(this, &KivMyCenterUtils_AppLauncher::Succeeded);
    callbacks->OnFailed.Add(this, &KivMyCenterUtils_AppLauncher::Failed);
    The<Host>().Call(LAUNCHER, "Initialize", {_callbackObject->name, "HandleOnSuccess", "HandleOnFailed"});
}

KivMyCenterUtils_AppLauncher::~KivMyCenterUtils_AppLauncher() { if (_callbackObject) _callbackObject->Destroy(); }
void KivMyCenterUtils_AppLauncher::LaunchApp(const std::string& appIdentifier) { The<Host>().Call(LAUNCHER, "LaunchApp", {appIdentifier}); }

/// This machine has no other apps of a phone: every launch fails.
[[maybe_unused]] static const bool LAUNCHES = Host::StandIn(LAUNCHER, [object = std::make_shared<std::string>()](const std::string& member, const auto& arguments) -> HostValue {
    if (member == "Initialize") *object = arguments.at(0).Text();
    else Host::Reply(*object, "HandleOnFailed", arguments.at(0).Text());
    return {};
});
