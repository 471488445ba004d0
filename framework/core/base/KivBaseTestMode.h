#pragma once
#include "KivBaseService.h"

enum class KivBaseTestModeTierType { Production = 0, Preview = 1, Staging = 2 };

/// A state for testers, in which the app says more and may talk to another backend.
class KivBaseTestMode : public Kiv::Base::KivBaseService<KivBaseTestMode> {
public:
    Event<bool> OnTestModeToggled;
    Event<> OnTestModeHidden;

    /// Tells at once whether it is on.
    void Initialize();
    bool IsEnabled() const { return _isEnabled; }
    KivBaseTestModeTierType TierType() const { return _tierType; }
    void Set(bool isEnabled, KivBaseTestModeTierType tierType);

private:
    bool _isEnabled = false;
    KivBaseTestModeTierType _tierType = KivBaseTestModeTierType::Production;

    BOOST_DESCRIBE_CLASS(KivBaseTestMode, (Component), (), (), ())
};
