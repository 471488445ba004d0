#include "KivFrameworkHandler.h"
#include "KivUtilitiesAndModulesInitializer.h"
#include "engine/data/Describe.h"
#include "engine/device/Settings.h"
#include "framework/core/base/KivBase.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/shell/analytics/AnalHelper.h"

namespace KivoWorld::Core::StartUp {

using namespace Analytics;
using namespace Messaging;
COMPONENT(KivFrameworkHandler);

/// Once an installation.
static void ReportArrival(const std::string& key, AnalEvent event) {
    if (The<Settings>().Number(key) != 0) return;
    AnalHelper::LogIfFirstSession(event, AnalyticsType::Mixpanel);
    The<Settings>().Set(key, 1);
    The<Settings>().Save();
}

void KivFrameworkHandler::OnCreate() {
    KivUtilitiesAndModulesInitializer::Instance().Initialize(Handler<>(this, &KivFrameworkHandler::OnUtilitiesAndModulesInitialized),
                                                             Handler<>(this, &KivFrameworkHandler::OnInitialAccountModulesOutScreen));
}

void KivFrameworkHandler::OnDestroy() { KivUtilitiesAndModulesInitializer::Instance().StopInitializer(false); }

void KivFrameworkHandler::OnUtilitiesAndModulesInitialized() {
    _startScene->Initialize();
    if (!Kiv::Base::KivBase::IsOnScreen()) _sounds->SetActive(true);        // the account may take seconds to find out who is there
    ReportArrival("ArrivedToConnectionScreenKey", AnalEvent::ArrivedTo_ConnectionScreen);
}

/// On later visits the framework is ready at once, while the scene is still being created and nobody listens.
Routine KivFrameworkHandler::Announce() {
    AWAIT(NextFrame());
    MessageCenter::Instance().TriggerEvent(MessageID::SplashScreen_CompletedLoadKivFramework);
    ReportArrival("ArrivedToSplashScreenKey", AnalEvent::ArrivedTo_SplashScreen);
}

}
