/*
 * Drives strokes from different sources: calls from other code, dragging, touches and trigger
 * contacts. Each variant turns its events into a stroke id and a ray, and passes both to the
 * start, move and end methods of PaintingDrawer. Pens cast the ray ahead from a draw point, screen
 * drawers through a pixel of the camera.
 */
#include "PaintingDrawerVariants.h"
#include "engine/data/Describe.h"

namespace Kiv::Painting {

COMPONENT(PaintingDrawerOnCall);
COMPONENT(PaintingDrawerOnDrag);
BASE(ScreenDrawer);
COMPONENT(PaintingDrawerOnTouch);
COMPONENT(ItemDrawer);
COMPONENT(PaintColliderLoader);

static Ray Ahead(const SceneObject& point) { return {point.WorldPosition(), point.WorldRotation() * Vec3(0, 0, 1)}; }

void PaintingDrawerOnCall::Initialize() {
    PaintingDrawer::Initialize();
    // Taken once, so all strokes of this pen share one id. It must be set, like the draw point,
    // before StartPainting uses them.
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

// Leaves the stroke open and its id locked until StopPainting is called.
void PaintingDrawerOnCall::DrawSingle() { OnPaintingStart(_drawId, *_drawPoint, Ahead(*_drawPoint)); }
void PaintingDrawerOnCall::OnUpdate() { if (_drawEnabled) OnPainting(_drawId, *_drawPoint, Ahead(*_drawPoint)); }

void PaintingDrawerOnDrag::Initialize() {
    PaintingDrawer::Initialize();
    if (!_drawPoint) _drawPoint = Object();
    // Needs a KivDrag on the same object, as the result is used unchecked.
    const auto drag = Get<KivCommon::KivDrag>();
    drag->OnDragStart.Add(this, &PaintingDrawerOnDrag::DragStart);
    drag->OnDragging.Add(this, &PaintingDrawerOnDrag::Dragging);
    drag->OnDragEnd.Add(this, &PaintingDrawerOnDrag::DragEnd);
}

void PaintingDrawerOnDrag::DragStart(KivCommon::KivDrag&) {
    // Each drag is a stroke of its own, with a new id.
    _paintingHandle = Utils::GetPaintingHandle();
    OnPaintingStart(_paintingHandle, *_drawPoint, Ahead(*_drawPoint));
}

void PaintingDrawerOnDrag::Dragging(KivCommon::KivDrag&) { OnPainting(_paintingHandle, *_drawPoint, Ahead(*_drawPoint)); }

void ScreenDrawer::Begin(Source source, Vec2 pixel) {
    OnPaintingStart(_handles[source] = Utils::GetPaintingHandle(), Eye().Object(), Eye().RayAt(pixel));
}

void ScreenDrawer::Draw(Source source, Vec2 pixel) {
    // Looks the source up without adding it, so one that never began paints nothing.
    if (const auto found = _handles.find(source); found != _handles.end()) OnPainting(found->second, Eye().Object(), Eye().RayAt(pixel));
}

void ScreenDrawer::End(Source source) {
    // Takes the source out while reading its id, so a second end finds nothing.
    if (const auto stroke = _handles.extract(source)) OnPaintingEnd(stroke.mapped());
}

void PaintingDrawerOnTouch::Initialize() {
    PaintingDrawer::Initialize();
    KivInput& input = *KivInput::Instance();
    input.OnTouchDown.Add(this, &PaintingDrawerOnTouch::TouchDown);
    input.OnTouching.Add(this, &PaintingDrawerOnTouch::Touching);
    input.OnTouchUp.Add(this, &PaintingDrawerOnTouch::TouchUp);
}

// Drops the depth: the thing is projected as if it stood at z = 0.
Vec2 ItemDrawer::PixelOf(const Contact& contact) const { return Eye().ToScreen(Vec3(Vec2(contact.other.Object().WorldPosition()), 0)); }

void PaintColliderLoader::Initialize() {
    if (!BeginInitialize()) return;
    _paintProperties->Initialize(_initialStampTexture);
    // Set before the drawer's Initialize below, which sets the brush up again: only then does
    // Fill, chosen here, switch the custom colour on.
    _paintProperties->drawingType = _drawingType;
    _paintingDrawer->SetPaintProperties(_paintProperties);
    _paintingDrawer->Initialize();
}

}
