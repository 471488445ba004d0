#pragma once
#include "Invokable.h"

namespace KivoWorld::Playables {

/// An action that can be handed colours at any time, for whatever it drives.
class ColorReceiver : public Invokable {
public:
    virtual void ReceiveColor(Color) {}
    /// For a part of its own, where there is one.
    virtual void ReceiveSecondColor(Color) {}

    BOOST_DESCRIBE_CLASS(ColorReceiver, (Invokable), (ReceiveColor, ReceiveSecondColor), (), ())
};

}
