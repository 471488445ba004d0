#pragma once
#include "engine/text/Text.h"

namespace KivoWorld::Playables {

/// Shows the sum that a plate is to become.
class NumberPanel : public Component {
public:
    void SetupPanel(std::string text) { _text->Set(std::move(text)); }

private:
    Ref<Text> _text;

    BOOST_DESCRIBE_CLASS(NumberPanel, (Component), (SetupPanel), (), (_text))
};

}
