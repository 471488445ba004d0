/*
 * Opens the adventure's scene. `StartScene` logs the first arrival and stores 1, so later visits
 * return early; `InitializeUI` then brings up the map through the `Adventure` singleton, which
 * must exist by then.
 */
#include "StageAdventure.h"
#include "Adventure.h"
#include "engine/data/Describe.h"
#include "engine/device/Settings.h"
#include "game/shell/analytics/AnalHelper.h"

namespace KivoWorld::Playables {

COMPONENT(StageAdventure);

void StageAdventure::StartScene() {
    Playables::StartScene();
    Settings& settings = The<Settings>();
    if (settings.Number(ARRIVED_TO_ADVENTURE_SCREEN_KEY) != 0) return;
    using namespace Analytics;
    AnalHelper::LogIfFirstSession(AnalEvent::ArrivedTo_Adventure, AnalParam::Count, "0", AnalyticsType::Mixpanel);
    settings.Set(ARRIVED_TO_ADVENTURE_SCREEN_KEY, 1);
    settings.Save();
}

void StageAdventure::InitializeUI() {
    _gameReady = true;
    Adventure::Instance()->Appear();
}

}
