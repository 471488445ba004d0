#pragma once
#include "CompletedCanvas.h"
#include "SubCanvas.h"
#include "TweenAnimation.h"

namespace KivoWorld::Playables::CategoryGames::Colors {

class Drawer;
class SquidParticle;

/// A picture to colour: its lines, its regions, and how it looks when it is done.
class ColorCanvas : public Component, public Core::Base::IInitializable {
public:
    static constexpr float SHAKE_STRENGTH = 0.3f;          ///< units: it stays on its paper

    Event<bool> OnCanvasPainted;                            ///< a region has changed: whether all of them are painted now
    Event<> OnWrongColorPainted, OnColoringStopped, OnSubCanvasWithSameColorPainted;

    void Initialize() override;
    bool IsInitialized() const override { return _isInitialized; }

    /// What it is to be painted with; a colour for each region, or all of them when the child decides.
    std::vector<ColorId> ColorIds() const;
    const std::vector<Ref<SubCanvas>>& SubCanvases() const { return _subCanvases; }
    /// Each region takes the colour of its id; those without one take what is left, in turn.
    void SetRightColors(const std::vector<ColorData>& rightColors);

    void SetPaintingDrawer(Drawer& drawer);
    void SetPaintingColor(const Color& color);
    void SetParticleEmitter(Ref<SquidParticle> emitter);
    /// The finished picture has a drawing of its own, in place of its regions and lines.
    void UpdateFinalAsset(const VectorImage& asset) { _completedCanvas->UpdateFinalAsset(asset); }
    void SetDrawFinishedEffect(const DrawFinishedEffect& effect) { _completedCanvas->SetDrawFinishedEffect(effect); }
    void SetCanvasShakingAnimation(const TweenAnimation& animation);
    /// Shows a child in want of help where that colour goes. False if it goes nowhere any more.
    bool SetHint(ColorId colorId, std::optional<Color> color = {});

    void Activate();
    void Deactivate();
    /// Ends what the fingers paint just now.
    void CancelPainting();
    void SayHi();
    void HideCompletedCanvas() { _completedCanvas->Hide(); }

private:
    void DoCanvasPaintedState(SubCanvas& region, bool isPainted);
    void DoDrawWrongColor(SubCanvas& region);
    void DoColorErased(SubCanvas& region);
    void DoColoringStopped() { OnColoringStopped(); }
    void DoLifted(int finger);
    void OpenWashed();
    void PointHint();

    bool _canDesignColor = false;                           // the child picks any colours
    Ref<SceneObject> _drawnCanvas;                          // the lines

    Ref<CompletedCanvas> _completedCanvas;
    bool _isInitialized = false;
    std::vector<Ref<SubCanvas>> _subCanvases;
    struct Washed { Ref<SubCanvas> region; std::vector<int> fingers; };
    std::vector<Washed> _washed;                            // take no colour until the fingers that erred there have lifted
    Ref<Drawer> _paintingDrawer;
    TweenAnimation _canvasShakingAnimation;
    Vec3 _originalLocalPosition{0};
    ColorId _hintedColor = ColorId::Unassigned;
    Tween _shakingTween;

    BOOST_DESCRIBE_CLASS(ColorCanvas, (Component), (), (), (_canDesignColor, _drawnCanvas))
};

}
