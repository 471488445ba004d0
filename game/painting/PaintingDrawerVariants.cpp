#include "PaintingDrawerVariants.h"
#include "engine/data/Describe.h"

namespace Kiv::Painting {

COMPONENT(PaintingDrawerOnCall);
COMPONENT(PaintingDrawerOnDrag);
COMPONENT(PaintingDrawerOnTouch);

static Ray Ahead(const SceneObject& point) { return {point.WorldPosition(), point.WorldRotation() * Vec3(0, 0, 1)}; }

void PaintingDrawerOnCall::Initialize() {
    PaintingDrawer::Initialize();
    _drawId = Utils::GetPaintingHandle();
    if (!_drawPoint) _drawPoint = Object();
    if (_drawOnInitialized) StartPainting();
}

void PaintingDrawerOnCall::StartPainting() {
    DrawSingle();
    _drawEnabled = true;
}

void PaintingDrawerOnCall::StopPainting() {
    OnPaintingEnd(_drawId);
    _drawEnabled = false;
}

void PaintingDrawerOnCall::DrawSingle() { OnPaintingStart(_drawId, *_drawPoint, Ahead(*_drawPoint)); }
void PaintingDrawerOnCall::OnUpdate() { if (_drawEnabled) OnPainting(_drawId, *_drawPoint, Ahead(*_drawPoint)); }

void PaintingDrawerOnDrag::Initialize() {
    PaintingDrawer::Initialize();
    if (!_drawPoint) _drawPoint = Object();
    const auto drag = Get<KivCommon::KivDrag>();
    drag->OnDragStart.Add(this, &PaintingDrawerOnDrag::DragStart);
    drag->OnDragging.Add(this, &PaintingDrawerOnDrag::Dragging);
    drag->OnDragEnd.Add(this, &PaintingDrawerOnDrag::DragEnd);
}

void PaintingDrawerOnDrag::DragStart(KivCommon::KivDrag&) {
    _paintingHandle = Utils::GetPaintingHandle();
    OnPaintingStart(_paintingHandle, *_drawPoint, Ahead(*_drawPoint));
}

void PaintingDrawerOnDrag::Dragging(KivCommon::KivDrag&) { OnPainting(_paintingHandle, *_drawPoint, Ahead(*_drawPoint)); }

void PaintingDrawerOnTouch::Initialize() {
    PaintingDrawer::Initialize();
    if (!_cameraToUse) _cameraToUse = Camera::Main();
    KivInput& input = *KivInput::Instance();
    input.OnTouchDown.Add(this, &PaintingDrawerOnTouch::TouchDown);
    input.OnTouching.Add(this, &PaintingDrawerOnTouch::Touching);
    input.OnTouchUp.Add(this, &PaintingDrawerOnTouch::TouchUp);
}

void PaintingDrawerOnTouch::TouchDown(KivTouch& touch) {
    const int id = _touchesPaintingHandles[touch.fingerId] = Utils::GetPaintingHandle();
    OnPaintingStart(id, _cameraToUse->Object(), _cameraToUse->RayAt(touch.touchPosition));
}

void PaintingDrawerOnTouch::Touching(KivTouch& touch) {
    if (const auto found = _touchesPaintingHandles.find(touch.fingerId); found != _touchesPaintingHandles.end())
        OnPainting(found->second, _cameraToUse->Object(), _cameraToUse->RayAt(touch.touchPosition));
}

void PaintingDrawerOnTouch::TouchUp(KivTouch& touch) {
    const auto found = _touchesPaintingHandles.find(touch.fingerId);
    if (found == _touchesPaintingHandles.end()) return;
    OnPaintingEnd(found->second);
    _touchesPaintingHandles.erase(found);
}

}
