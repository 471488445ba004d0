#pragma once
#include "KivPrivacyPolicyPopupDataManager.h"
#include "engine/core/World.h"

/// Parents in some stores agree to the terms before anything else. Who says no is asked once more, and then the app ends.
class KivPrivacyPolicyPopupManager : public Tracked {
public:
    static KivPrivacyPolicyPopupManager& Instance() { return The<KivPrivacyPolicyPopupManager>(); }
    /// Whether nobody needs to be asked any more.
    static bool CanAccessGame() { return KivPrivacyPolicyPopupDataManager::CanAccessGame(); }
    /// Nothing if nobody needs to be asked. A template of the caller's fades in behind the questions.
    void ShowPopup(const Ref<SceneObject>& customBackground = nullptr);
    Event<> OnAgreePrivacyPolicy;

private:
    void Agree();
    void Quit();
    void OpenLink(const std::string& link);

    Ref<SceneObject> _popupUI;
};
