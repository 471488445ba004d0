/*
 * Turns a tap into an event with the link under it; elsewhere nothing happens.
 */
#include "UIClickableText.h"
#include "engine/canvas/Fingers.h"
#include "engine/data/Describe.h"

COMPONENT(UIClickableText);

void UIClickableText::OnPointerClick(Touch& touch) {
    if (const std::string link = Get<Text>()->LinkAt(touch.In(Object())); !link.empty()) OnLinkClicked(link);
}
