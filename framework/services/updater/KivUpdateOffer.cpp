/*
 * Leads from an unknown deep link to the store in three steps: a popup asks, a yes brings up the
 * parents' gate, and passing the gate opens the address. A no at either question ends it with
 * nothing opened.
 */
#include "KivUpdateOffer.h"
#include "KivDeepLinkerMessages.h"
#include "engine/data/Blank.h"
#include "framework/core/base/KivBase.h"
#include "framework/core/base/KivDeepLinker.h"
#include "framework/core/log/KivLogger.h"
#include "framework/services/KivParentsLockManager.h"
#include "framework/services/OpenOutside.h"
#include "framework/services/popup/KivGenericPopupManager.h"

using Kiv::Base::KivBase;

// Listening starts with construction, so an object must exist before the link is followed.
KivUpdateOffer::KivUpdateOffer() { KivDeepLinker::Instance().OnUnknownAccessPoint.Add(this, &KivUpdateOffer::Offer); }

void KivUpdateOffer::Offer() {
    using Messages = KivDeepLinkerMessages;
    KivGenericPopupManager::ShowPopup(KivGenericPopupConfiguration(Messages::GetLocalizedMessage(Messages::MessageNewVersionAvailable), Messages::GetLocalizedMessage(Messages::Yes),
                                                                   Messages::GetLocalizedMessage(Messages::No), HeaderIcons::None, "", true, false),
                                      Handler<bool>(this, &KivUpdateOffer::Answered));
}

void KivUpdateOffer::Answered(bool isWanted) {
    if (isWanted) KivParentsLockManager::Show({this, &KivUpdateOffer::GateAnswered});
}

void KivUpdateOffer::GateAnswered(bool isAdult) {
    if (!isAdult) return;
    const std::string& store = KivBase::Instance()->RuntimeCoreData().gameInformationData.storeURL;
    // The address is read only once the gate is passed. One from the runtime data goes first; a
    // blank one gives way to the built-in page, and the log tells which was used.
    const bool isNamed = !IsBlank(store);
    const std::string address = isNamed ? store : KivoURL;
    KivLogger::Log("<color=orange>KivDeepLinker</color>", (isNamed ? " StoreURL set in CMS: " : " StoreURL set in framework:") + address);
    OpenOutside(address);
}
