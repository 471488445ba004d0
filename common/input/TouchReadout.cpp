/*
 * Rebuilds the whole text at each late update, with a blank line between touches; without touches
 * it becomes empty.
 */
#include "TouchReadout.h"
#include "KivInput.h"
#include "engine/data/Describe.h"
#include "engine/text/Text.h"

COMPONENT(TouchReadout);

void TouchReadout::OnLateUpdate() {
    std::string all;
    for (const auto& touch : KivInput::Touches()) all += (all.empty() ? "" : "\n\n") + touch->ToString();
    Get<Text>()->Set(all);
}
