#pragma once
#include "engine/core/SceneObject.h"

/// Other places and sizes for phones of the other kind whose screens have a notch.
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

}
