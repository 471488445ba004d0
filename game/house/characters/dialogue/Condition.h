#pragma once
#include "engine/core/Component.h"

namespace KivoWorld::House::Dialogue {

/// Something in the scene that answers a question with yes or no. This one says yes.
class Condition : public Component {
public:
    virtual bool Value() const { return true; }

private:
    BOOST_DESCRIBE_CLASS(Condition, (Component), (), (), ())
};

}
