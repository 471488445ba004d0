#pragma once
#include "engine/core/Component.h"

namespace KivoWorld::House {

/// Tells parents of a newer app, on the pop-up beside it, while the heroes stand still. The way to the store leads past the parents' gate.
class UpdateAppPopUp : public Component {
    void OnCreate() override;
    void Answered(bool isOK);

    BOOST_DESCRIBE_CLASS(UpdateAppPopUp, (Component), (), (), ())
};

}
