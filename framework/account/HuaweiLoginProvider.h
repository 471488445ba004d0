/*
 * Declares the provider that signs in through the phone's own account and keeps the answer of the
 * last successful sign-in as text until the parent logs out.
 */
#pragma once
#include "IThirdPartyLoginProvider.h"

/// The account of Huawei's phones.
class HuaweiLoginProvider : public IThirdPartyLoginProvider {
public:
    std::string LoginProviderName() const override { return KivAccountThirdPartyLoginProviders::Huawei; }
    const std::string& ThirdPartyLoginProviderData() const override { return _data; }
    void Initialize() override;
    void TryLogIn() override;
    void CancelLogIn() override;
    void HandleLogOut() override;
    void HandleCancelAuthorization() override;

private:
    void HandleSignIn(const std::string& result, bool hasWorked);
    std::string _data;
};
