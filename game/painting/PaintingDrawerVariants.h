#pragma once
#include "PaintingDrawer.h"
#include "common/input/KivDrag.h"
#include "common/input/KivInput.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Contact.h"
#include "game/core/base/IInitializable.h"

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

/// Paints what the viewer sees at some places of the screen, each with a stroke of its own.
class ScreenDrawer : public PaintingDrawer {
protected:
    using Source = std::variant<int, const Collider*>;      ///< what draws a stroke: a finger, or a thing
    void Begin(Source source, Vec2 pixel);
    void Draw(Source source, Vec2 pixel);
    void End(Source source);
    const Camera& Eye() const { return _cameraToUse ? *_cameraToUse : *Camera::Main(); }

private:
    Ref<Camera> _cameraToUse;                               // else the main one
    std::map<Source, int> _handles;

    BOOST_DESCRIBE_CLASS(ScreenDrawer, (PaintingDrawer), (), (), (_cameraToUse))
};

/// Every finger paints.
class PaintingDrawerOnTouch : public ScreenDrawer {
public:
    void Initialize() override;

private:
    void TouchDown(KivTouch& touch) { Begin(touch.fingerId, touch.touchPosition); }
    void Touching(KivTouch& touch) { Draw(touch.fingerId, touch.touchPosition); }
    void TouchUp(KivTouch& touch) { End(touch.fingerId); }

    BOOST_DESCRIBE_CLASS(PaintingDrawerOnTouch, (ScreenDrawer), (), (), ())
};

/// What goes through its trigger paints.
class ItemDrawer : public ScreenDrawer {
    void OnContactEnter(const Contact& contact) override { Begin(&contact.other, PixelOf(contact)); }
    void OnContactStay(const Contact& contact) override { Draw(&contact.other, PixelOf(contact)); }
    void OnContactExit(const Contact& contact) override { End(&contact.other); }
    Vec2 PixelOf(const Contact& contact) const;

    BOOST_DESCRIBE_CLASS(ItemDrawer, (ScreenDrawer), (), (), ())
};

/// Has the brush ready for things that paint, once it is awake.
class PaintColliderLoader : public Component, public KivoWorld::Core::Base::Initializable {
public:
    void Initialize() override;

private:
    void OnCreate() override { Initialize(); }

    Ref<Kiv::Painting::PaintProperties> _paintProperties;
    Ref<ItemDrawer> _paintingDrawer;
    Ref<Texture> _initialStampTexture;
    DrawingType _drawingType = DrawingType::DrawOver;

    BOOST_DESCRIBE_CLASS(PaintColliderLoader, (Component), (), (), (_paintProperties, _paintingDrawer, _initialStampTexture, _drawingType))
};

}
