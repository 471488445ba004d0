#pragma once
#include "engine/core/SceneObject.h"
#include "game/core/base/IInitializable.h"

namespace KivoWorld::Playables {

using Core::Base::IInitializable, Core::Base::Initializable;

class IInvokable {
public:
    virtual ~IInvokable() = default;
    virtual void InvokeAction() = 0;
};

/// An action that scene data sets up and others fire, without knowing what it does. It returns at once; what lasts goes on by itself.
class Invokable : public Component, public Initializable, public IInvokable {
public:
    void InvokeAction() override {}

    BOOST_DESCRIBE_CLASS(Invokable, (Component), (Initialize, InvokeAction), (), ())
};

}
