#pragma once
#include "engine/net/HttpRequest.h"
#include "framework/services/updater/KivUpdater.h"
#include "game/core/messaging/MessageCenter.h"

namespace KivoWorld::Core::StartUp {

/// Brings the news of a newer version to the game's own pop-up.
class UpdateAppTipsManager {
public:
    /// The news came in this launch.
    static bool& CanShowUpdateAppTips() { return The<UpdateAppTipsManager>()._canShowUpdateAppTips; }
    /// The pop-up has been seen.
    static bool& ShowUpdateAppTips() { return The<UpdateAppTipsManager>()._showUpdateAppTips; }
    /// Shows the pop-up if there is news that nobody has seen; what is required comes again and again. Without a network no store could be reached.
    static bool Offer(Ref<SceneObject> popUp) {
        using namespace Messaging;
        if (!CanShowUpdateAppTips() || ShowUpdateAppTips() || !The<Network>().isThere()) return false;
        ShowUpdateAppTips() = !GameCustomisableData().isRequired;
        MessageCenter::Instance().TriggerEvent(MessageID::DES_PopUp, popUp, MessageReceiverID::DES_MESSAGE);
        return true;
    }
    static KivUpdaterData::AlertData& GameCustomisableData() { return The<UpdateAppTipsManager>()._gameCustomisableData; }

private:
    bool _canShowUpdateAppTips = false, _showUpdateAppTips = false;
    KivUpdaterData::AlertData _gameCustomisableData;
};

}
