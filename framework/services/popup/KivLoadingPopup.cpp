/*
 * Keeps the names in a set, so asking twice under one name still takes a single release.
 */
#include "KivLoadingPopup.h"
#include "framework/core/log/KivLogger.h"

void KivLoadingPopup::ShowPopup(const std::string& accessPoint) {
    auto& self = The<KivLoadingPopup>();
    if (!self._loadingPopup) {
        // Names from an earlier screen must not keep this one open.
        self._currentAccessPointList.clear();
        self._loadingPopup = World::Get().Template(KivLoadingPopupResourcePath).Instantiate(&World::Get().Root());
    }
    self._currentAccessPointList.insert(accessPoint);
}

void KivLoadingPopup::ClosePopup(const std::string& accessPoint) {
    auto& self = The<KivLoadingPopup>();
    if (!self._loadingPopup) return;
    // An unknown name is logged but changes nothing while other names are still held.
    if (!self._currentAccessPointList.erase(accessPoint))
        KivLogger::LogError("KivLoadingPopup", "Can't close popup as access point " + accessPoint + " is not in the list");
    if (!self._currentAccessPointList.empty()) return;
    self._loadingPopup->Destroy();
    self._loadingPopup = nullptr;
}
