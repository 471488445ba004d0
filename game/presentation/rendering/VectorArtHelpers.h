#pragma once
#include "engine/draw/Sprite.h"
#include "game/actions/InvokableGroup.h"

/// Small helpers for drawings.
namespace KivoWorld::Presentation {

/// Turns upright towards the main camera.
class Billboarding : public Component {
    void OnUpdate() override;

    BOOST_DESCRIBE_CLASS(Billboarding, (Component), (), (), ())
};

/// Cuts drawings to one shape, wherever they stand.
class SVGMaskByStencil : public Component {
public:
    void ChangeMaskTexture(std::string maskTxr) { _maskRenderer->art = std::move(maskTxr); }
    /// In the world.
    Vec3 GetMaskSize() const;

private:
    void OnCreate() override;

    Ref<ShapeMask> _maskRenderer;
    std::vector<Ref<Drawable>> _maskedSVGRenderers, _maskedSpriteRenderers;
    bool _defineStencilID = false;                          // files may number their masks; here each cuts only what it names
    float _stencilID = 0;

    BOOST_DESCRIBE_CLASS(SVGMaskByStencil, (Component), (ChangeMaskTexture), (),
                         (_maskRenderer, _maskedSVGRenderers, _maskedSpriteRenderers, _defineStencilID, _stencilID))
};

/// A frame of three drawings, whose middle stretches with its content.
class VariableHeightMosaicSVG : public Component {
public:
    /// Returns the height of the whole.
    float SetContentHeight(float height);
    float GetHeight() const { return _topSpan + _contentHeight + _bottomSpan; }
    /// After a piece was moved or got another drawing.
    void Refresh() { SetContentHeight(_contentHeight); }

private:
    void OnCreate() override { Refresh(); }
    void RecordOriginSize();

    Ref<Sprite> _top, _middle, _bottom;
    float _topSpan = 0, _bottomSpan = 0;                    // what the upper and the lower piece add to the content
    float _contentHeight = 0;
    float _originTopHeight = 0, _originMiddleHeight = 0, _originBottomHeight = 0;          // unstretched
    bool _hasRecordOrigin = false;

    BOOST_DESCRIBE_CLASS(VariableHeightMosaicSVG, (Component), ((float (float)) SetContentHeight, Refresh), (), (_top, _middle, _bottom, _topSpan, _bottomSpan, _contentHeight))
};

/// Shows another drawing in the picture at or below its object.
class SVGAssetChanger : public Playables::InvokableGroup {
public:
    void InvokeAction() override;

private:
    std::string _imageAsset;

    BOOST_DESCRIBE_CLASS(SVGAssetChanger, (InvokableGroup), (), (), (_imageAsset))
};

/// Marks drawings for tools.
class SVGDebugMesh : public Component {
    BOOST_DESCRIBE_CLASS(SVGDebugMesh, (Component), (), (), ())
};

}
