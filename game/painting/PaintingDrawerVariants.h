#pragma once
#include "PaintingDrawer.h"
#include "common/input/KivDrag.h"
#include "common/input/KivInput.h"

namespace Kiv::Painting {

/// A pen that is told when to paint. It paints what lies before its draw point.
class PaintingDrawerOnCall : public PaintingDrawer {
public:
    void Initialize() override;
    void StartPainting();
    void StopPainting();
    /// One stamp.
    void DrawSingle();

private:
    void OnUpdate() override;

    Ref<SceneObject> _drawPoint;                            // else itself
    bool _drawOnInitialized = false;
    int _drawId = 0;
    bool _drawEnabled = false;

    BOOST_DESCRIBE_CLASS(PaintingDrawerOnCall, (PaintingDrawer), (StartPainting, StopPainting, DrawSingle), (), (_drawPoint, _drawOnInitialized))
};

/// A thing that paints while it is dragged.
class PaintingDrawerOnDrag : public PaintingDrawer {
public:
    void Initialize() override;

private:
    void DragStart(KivCommon::KivDrag& drag);
    void Dragging(KivCommon::KivDrag& drag);
    void DragEnd(KivCommon::KivDrag&) { OnPaintingEnd(_paintingHandle); }

    Ref<SceneObject> _drawPoint;                            // else itself
    int _paintingHandle = 0;

    BOOST_DESCRIBE_CLASS(PaintingDrawerOnDrag, (PaintingDrawer), (), (), (_drawPoint))
};

/// Every finger paints a stroke of its own.
class PaintingDrawerOnTouch : public PaintingDrawer {
public:
    void Initialize() override;

private:
    void TouchDown(KivTouch& touch);
    void Touching(KivTouch& touch);
    void TouchUp(KivTouch& touch);

    Ref<Camera> _cameraToUse;                               // else the main one
    std::map<int, int> _touchesPaintingHandles;             // by finger

    BOOST_DESCRIBE_CLASS(PaintingDrawerOnTouch, (PaintingDrawer), (), (), (_cameraToUse))
};

}
