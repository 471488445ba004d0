/*
 * Holds small, separate helpers: one turns an object to the camera, one hands a mask to drawings,
 * one fits a frame to its content and one changes a picture.
 */
#include "VectorArtHelpers.h"
#include "engine/canvas/Picture.h"
#include "engine/data/Describe.h"
#include "engine/draw/Camera.h"

namespace KivoWorld::Presentation {

COMPONENT(Billboarding);
COMPONENT(SVGMaskByStencil);
COMPONENT(VariableHeightMosaicSVG);
COMPONENT(SVGAssetChanger);
COMPONENT(SVGDebugMesh);

void Billboarding::OnUpdate() {
    const auto camera = Camera::Main();
    if (!camera) return;
    const Vec3 way = camera->Object().WorldPosition() - Object().WorldPosition();
    // Only the turn about the upright axis is taken, so a higher or lower camera tilts nothing. A
    // camera straight along z gives 0 degrees, one along x gives 90.
    Object().SetWorldRotation(glm::angleAxis(std::atan2(way.x, way.z), Vec3(0, 1, 0)));
}

void SVGMaskByStencil::OnCreate() {
    for (const auto* all : {&_maskedSVGRenderers, &_maskedSpriteRenderers})
        for (const auto& masked : *all) masked->mask = _maskRenderer;
}

Vec3 SVGMaskByStencil::GetMaskSize() const {
    return Vec3((_maskRenderer->Object().ToWorld() * _maskRenderer->Area()).Size(), 0);
}

void VariableHeightMosaicSVG::RecordOriginSize() {
    if (std::exchange(_hasRecordOrigin, true)) return;
    _middle->Object().scale.y = 1;
    // Divided by the scale of this object, so that the heights are in the same units as the spans
    // and the content.
    const auto heightOf = [this](const Sprite& piece) { return (piece.Object().ToWorld() * piece.Area()).Size().y / Object().WorldScale().y; };
    _originTopHeight = heightOf(*_top);
    _originMiddleHeight = heightOf(*_middle);
    _originBottomHeight = heightOf(*_bottom);
}

float VariableHeightMosaicSVG::SetContentHeight(float height) {
    RecordOriginSize();
    _contentHeight = height;
    // With spans of 1 and 1 and a content of 4 the whole is 6. If top and bottom are 1.5 high
    // each, 3 are left; a middle of 2 is scaled by 1.5, and the bottom goes 3 below the place of
    // the middle.
    const float stretch = GetHeight() - _originTopHeight - _originBottomHeight;
    _middle->Object().scale.y = stretch / _originMiddleHeight;
    _bottom->Object().position.y = _middle->Object().position.y - stretch;
    return GetHeight();
}

void SVGAssetChanger::InvokeAction() {
    InvokableGroup::InvokeAction();
    if (const auto picture = Object().GetBelow<Picture>()) picture->SetArt(_imageAsset);
}

}
