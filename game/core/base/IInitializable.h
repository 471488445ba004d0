#pragma once

namespace KivoWorld::Core::Base {

/// What is set up once, by whoever owns it.
class IInitializable {
public:
    virtual ~IInitializable() = default;
    /// A second call does nothing.
    virtual void Initialize() = 0;
    virtual bool IsInitialized() const = 0;
};

}
