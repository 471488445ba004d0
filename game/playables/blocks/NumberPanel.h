#pragma once
#include "engine/text/Text.h"

namespace KivoWorld::Playables {

/// A card with the number that is wanted, or a sum, which takes twice the width.
class NumberPanel : public Component {
public:
    void SetupPanel(std::string text);

private:
    Ref<Text> _textNumber;
    Ref<SceneObject> _panelTransform;               // what lies behind the text
    float _sizePerLetter = 0.75f;

    BOOST_DESCRIBE_CLASS(NumberPanel, (Component), (SetupPanel), (), (_textNumber, _panelTransform, _sizePerLetter))
};

}
