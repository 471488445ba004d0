#pragma once
#include <string>

namespace Kiv::Base {

/// A part of the framework that has a button in the parents' centre.
class IServiceImplementer {
public:
    virtual ~IServiceImplementer() = default;
    virtual std::string ServiceName() const = 0;
    /// Buttons stand in ascending order.
    virtual int ServiceOrder() const = 0;
};

}
