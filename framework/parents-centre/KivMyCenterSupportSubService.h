#pragma once
#include "KivMyCenterData.h"
#include "engine/core/Component.h"
#include "framework/core/modules/IServiceImplementer.h"

/// The parents' centre's way to the help pages.
class KivMyCenterSupportSubService : public Kiv::Base::IServiceImplementer, public Tracked {
public:
    /// Each time the centre is loaded.
    void Initialize();
    void ApplyBackendData(const KivMyCenterSupportData& data) { _supportData = data; }
    bool IsShowing() const { return _isShowing; }
    std::string ServiceName() const override { return "Support"; }
    int ServiceOrder() const override { return 40; }

private:
    void Open();
    void PageShown(const std::string& address);
    void PageClosed(const std::string& address);
    void Unload();

    KivMyCenterSupportData _supportData;
    std::string _currentWebViewURL;                     // that it has asked for
    bool _isShowing = false;
};
