#pragma once
#include "ScrollViewSnap.h"

/// Other places and sizes for phones of the other kind whose screens have a notch. What only has to stay off the notch stands in a SafeArea.
namespace KivoWorld::Core::Helpers::iPhoneX {

class AdjustIfIPhoneX_RectTransform_AnchoredPosition : public Component {
    void OnStart() override;
    Vec2 newAnchoredPosition{0};
    BOOST_DESCRIBE_CLASS(AdjustIfIPhoneX_RectTransform_AnchoredPosition, (Component), (), (), (newAnchoredPosition))
};

class AdjustIfIPhoneX_RectTransform_SizeDelta : public Component {
    void OnStart() override;
    Vec2 newSizeDelta{0};
    BOOST_DESCRIBE_CLASS(AdjustIfIPhoneX_RectTransform_SizeDelta, (Component), (), (), (newSizeDelta))
};

/// Where the list beside it comes to rest.
class AdjustIfIPhoneX_ScrollViewSnap_SnapOffset : public Component {
    void OnCreate() override;
    Vec3 newSnapOffset{0};
    BOOST_DESCRIBE_CLASS(AdjustIfIPhoneX_ScrollViewSnap_SnapOffset, (Component), (), (), (newSnapOffset))
};

}
