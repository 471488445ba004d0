#pragma once
#include "engine/core/SceneObject.h"
#include "game/core/base/IInitializable.h"

namespace KivoWorld::Playables {

using Core::Base::IInitializable;

class IInvokable {
public:
    virtual ~IInvokable() = default;
    virtual void InvokeAction() = 0;
};

/// An action that scene data sets up and others fire, without knowing what it does. It returns at once; what lasts goes on by itself.
class Invokable : public Component, public IInitializable, public IInvokable {
public:
    /// An override begins with: if (!BeginInitialize()) return;
    void Initialize() override { BeginInitialize(); }
    bool IsInitialized() const override { return _isInitialized; }
    void InvokeAction() override {}

protected:
    /// True the first time.
    bool BeginInitialize() { return !std::exchange(_isInitialized, true); }

private:
    bool _isInitialized = false;

    BOOST_DESCRIBE_CLASS(Invokable, (Component), (Initialize, InvokeAction), (), ())
};

}
