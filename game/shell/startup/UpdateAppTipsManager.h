#pragma once
#include "framework/services/KivUpdater.h"

namespace KivoWorld::Core::StartUp {

/// Brings the news of a newer version to the game's own pop-up.
class UpdateAppTipsManager {
public:
    /// The news came in this launch.
    static bool& CanShowUpdateAppTips() { return The<UpdateAppTipsManager>()._canShowUpdateAppTips; }
    /// The pop-up has been seen.
    static bool& ShowUpdateAppTips() { return The<UpdateAppTipsManager>()._showUpdateAppTips; }
    static KivUpdaterData::AlertData& GameCustomisableData() { return The<UpdateAppTipsManager>()._gameCustomisableData; }

private:
    bool _canShowUpdateAppTips = false, _showUpdateAppTips = false;
    KivUpdaterData::AlertData _gameCustomisableData;
};

}
