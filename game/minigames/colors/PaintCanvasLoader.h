#pragma once
#include "ColorCanvas.h"

namespace KivoWorld::Playables::CategoryGames::Colors {

/// Brings the pictures, and has the brush ready for them.
class PaintCanvasLoader : public Component, public Core::Base::IInitializable {
public:
    void Initialize() override;
    bool IsInitialized() const override { return _isInitialized; }
    /// Below itself. Null, and an error in the log, for what is missing, broken or no picture.
    Ref<ColorCanvas> LoadCanvas(const std::string& name) const;
    static void Unload(ColorCanvas& canvas) { canvas.Object().Destroy(); }
    void SetStampTexture(const Texture& stamp) { _paintProperties->SetUpStamp(stamp); }

private:
    Ref<Kiv::Painting::PaintProperties> _paintProperties;
    Ref<Drawer> _paintingDrawer;
    Ref<Texture> _initialStampTexture;
    Kiv::Painting::DrawingType _drawingType = Kiv::Painting::DrawingType::DrawOver;
    DrawFinishedEffect _drawDrawFinishedEffect;
    bool _isInitialized = false;

    BOOST_DESCRIBE_CLASS(PaintCanvasLoader, (Component), (), (), (_paintProperties, _paintingDrawer, _initialStampTexture, _drawingType, _drawDrawFinishedEffect))
};

}
