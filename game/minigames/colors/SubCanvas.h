#pragma once
#include "ColorId.h"
#include "engine/draw/Sprite.h"
#include "engine/physics/Shapes.h"
#include "game/core/base/IInitializable.h"
#include "game/painting/ColorEraser.h"
#include "game/painting/DrawOverStatistics.h"

namespace KivoWorld::Playables::CategoryGames::Colors {

/// A region of a picture, to be painted in one colour. What is painted in others is washed away when it is too much.
class SubCanvas : public Component, public Core::Base::IInitializable {
public:
    Event<SubCanvas&, bool> OnPaintedState;                 ///< enough of it has its colour, or no longer
    Event<SubCanvas&> OnWrongColorDrawn, OnColorErased;

    /// Shows its drawing as something to paint on.
    void Initialize() override;
    bool IsInitialized() const override { return bool(_painting); }

    Colors::ColorId ColorId() const { return _colorId; }
    /// From here on it counts.
    void SetRightColor(Colors::ColorId id, const Color& color);
    /// Without a right colour it takes no part.
    bool HasRightColor() const { return bool(_statistics); }
    const Color& RightColor() const { return _rightColor; }
    bool IsPaintCompleted() const { return _statistics && float(_statistics->DrawnRightPixelsCount) > _pixelsCountToFill; }

    void SetDrawers(std::vector<Ref<Kiv::Painting::PaintingDrawer>> drawers) { _painting->PaintingDrawers = std::move(drawers); }
    void EraseWrongColor();
    /// What is still white takes the colour that the child has used most.
    void FillTheRest();
    void SetShakeDuration(float seconds) { _shakeDuration = seconds; }
    /// Where a hand may show what to do; tinted if there is a colour.
    Ref<Collider> SetHintCollider(std::optional<Color> color);
    /// To the middle of the widest place that is still white.
    void PointHintAtBareSpot();
    void SetEnableHintCollider(bool isEnabled) { if (_hint) _hint->Object().SetActive(isEnabled); }

    const Sprite& Drawing() const { return *_painting->Get<Sprite>(); }
    const Kiv::Painting::Painting& Paper() const { return *_painting; }

private:
    void OnUpdate() override;
    Vec2 BareSpot() const;
    void SelectColor(Colors::ColorId selected);
    void TellErased() { OnColorErased(*this); }

    float _percentageToFill = 50;                           // of its box
    Colors::ColorId _colorId = Colors::ColorId::Unassigned;
    bool _isCheckWrongColor = true;
    bool _canEraserWrongColors = true;                      // else it only waits a moment
    Ref<Sprite> _hint;                                      // a drop of its colour

    float _pixelsCountToFill = 0, _wrongPixelCountLimit = 0, _shakeDuration = 0;
    Color _rightColor;
    Ref<Kiv::Painting::Painting> _painting;
    std::unique_ptr<Kiv::Painting::DrawOverStatistics> _statistics;
    std::unique_ptr<Kiv::Painting::ColorEraser> _colorEraser;
    bool _informedListenerPainted = false, _informedListenerDrawingWrongColor = false;

    BOOST_DESCRIBE_CLASS(SubCanvas, (Component), (), (), (_percentageToFill, _colorId, _isCheckWrongColor, _canEraserWrongColors, _hint))
};

}
