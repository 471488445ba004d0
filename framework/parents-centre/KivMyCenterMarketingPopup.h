#pragma once
#include "framework/core/base/KivBaseReflectionHelper.h"

/// What a product may show each time parents open their centre. The configuration must allow it; the first class in the list of implementers is
/// taken.
class KivMyCenterMarketingPopup : public Tracked {
public:
    Event<> OnPopupHidden;
    bool IsOnScreen() const { return _isOnScreen; }

    void Initialize() {
        OnPopupHidden.Add(this, &KivMyCenterMarketingPopup::HandleOnPopupHidden);
        HandleInitialize();
    }
    void ShowPopup() { if (!_isOnScreen) _isOnScreen = TryOpenPopup(); }
    /// Raises OnPopupHidden when it is gone.
    virtual void HidePopup() = 0;

protected:
    virtual void HandleInitialize() {}
    /// Whether it is on the screen now.
    virtual bool TryOpenPopup() = 0;

private:
    void HandleOnPopupHidden() { _isOnScreen = false; }
    bool _isOnScreen = false;
};
std::vector<Kiv::Base::Implementer<KivMyCenterMarketingPopup>> ImplementersOf(KivMyCenterMarketingPopup*);
