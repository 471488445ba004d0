#pragma once
#include "engine/text/Text.h"

/// Tells which link of its object's text was tapped. The text itself marks them: <a href=policy>our policy</a>. All modules share it.
class UIClickableText : public Component {
public:
    Event<const std::string&> OnLinkClicked;                ///< exactly what stands behind "href="

private:
    void OnPointerClick(Touch& touch) override;

    BOOST_DESCRIBE_CLASS(UIClickableText, (Component), (OnLinkClicked), (), ())
};
