#include "KivUpdateOffer.h"
#include "KivUpdater.h"
#include "framework/core/base/KivBase.h"
#include "framework/core/base/KivDeepLinker.h"
#include "framework/core/languages/KivBaseLanguageManager.h"
#include "framework/core/log/KivLogger.h"
#include "framework/services/KivParentsLockManager.h"
#include "framework/services/OpenOutside.h"
#include "framework/services/popup/KivGenericPopupManager.h"

using Kiv::Base::KivBase;
using Kiv::Base::KivBaseModuleKeys;

static std::string Words(const char* text) { return KivBaseLanguageManager::Instance().GetModuleLocalizedText(KivBaseModuleKeys::KivBase, text); }

KivUpdateOffer::KivUpdateOffer() { KivDeepLinker::Instance().OnUnknownAccessPoint.Add(this, &KivUpdateOffer::Offer); }

void KivUpdateOffer::Offer() {
    KivGenericPopupManager::ShowPopup(KivGenericPopupConfiguration(Words("A new version is available. Do you want to update now?"), Words("Yes"), Words("No"),
                                                                   HeaderIcons::None, "", true, false), Handler<bool>(this, &KivUpdateOffer::Answered));
}

void KivUpdateOffer::Answered(bool isWanted) {
    if (isWanted) KivParentsLockManager::Show({this, &KivUpdateOffer::GateAnswered});
}

void KivUpdateOffer::GateAnswered(bool isAdult) {
    if (!isAdult) return;
    const std::string& store = KivBase::Instance()->RuntimeCoreData().gameInformationData.storeURL;
    const bool isNamed = store.find_first_not_of(' ') != store.npos;
    const std::string address = isNamed ? store : KivoURL;
    KivLogger::Log("<color=orange>KivDeepLinker</color>", (isNamed ? " StoreURL set in CMS: " : " StoreURL set in framework:") + address);
    OpenOutside(address);
}
