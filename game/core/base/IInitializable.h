#pragma once
#include <utility>

namespace KivoWorld::Core::Base {

/// What is set up once, by whoever owns it.
class IInitializable {
public:
    virtual ~IInitializable() = default;
    /// A second call does nothing.
    virtual void Initialize() = 0;
    virtual bool IsInitialized() const = 0;
};

/// Remembers it. An Initialize of your own begins with: if (!BeginInitialize()) return;
class Initializable : public IInitializable {
public:
    void Initialize() override { BeginInitialize(); }
    bool IsInitialized() const override { return _isInitialized; }

protected:
    /// True the first time.
    bool BeginInitialize() { return !std::exchange(_isInitialized, true); }

private:
    bool _isInitialized = false;
};

}
