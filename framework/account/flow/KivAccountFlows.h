#pragma once
#include "KivAccountFlow.h"

/// From the beginning until it is known which accounts there are.
class KivAccountFlowUnified : public KivAccountFlow {
public:
    void Initialize() override;
    std::string_view Start() override;
};

/// Parents sign in with an e-mail address.
class KivAccountFlowGlobal : public KivAccountFlow {
public:
    void Initialize() override;
    std::string_view Start() override;

private:
    std::span<const Way> Ways() const override;
};

/// Parents sign in with a mobile number or another service, and may bind the account to a social app.
class KivAccountFlowChina : public KivAccountFlow {
public:
    void Initialize() override;
    std::string_view Start() override;

private:
    std::span<const Way> Ways() const override;
};

/// There are no accounts, or nobody says which.
class KivAccountFlowNone : public KivAccountFlow {
public:
    void Initialize() override;
    std::string_view Start() override;
};
