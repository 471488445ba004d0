/*
 * Sets the text and widens the panel behind it from two characters on.
 */
#include "NumberPanel.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Playables {

COMPONENT(NumberPanel);

void NumberPanel::SetupPanel(std::string text) {
    _panelTransform->scale.x = text.size() < 2 ? _sizePerLetter : 2 * _sizePerLetter;
    _textNumber->Set(std::move(text));
}

}
