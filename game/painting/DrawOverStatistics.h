#pragma once
#include "Statistic.h"
#include "engine/core/World.h"
#include "game/core/base/IInitializable.h"

namespace Kiv::Painting {

class Painting;

/// As a picture holds it.
Texel ToTexel(const Color& color);
/// The first channels of both differ by 1 at most.
inline bool AreAlike(Texel a, Texel b, int channels = 4) {
    for (int k = 0; k < channels; ++k)
        if (std::abs(a[k] - b[k]) > 1) return false;
    return true;
}

/// Counts the texels that were painted in the right colour, and those in wrong ones.
class DrawOverStatistics : public Tracked, public IDrawOverStatistic {
public:
    /// Without a right colour every change is right.
    explicit DrawOverStatistics(std::optional<Color> rightColor = {}, bool ignoreWrongPixels = false)
        : IgnoreWrongPixels(ignoreWrongPixels || !rightColor), _rightColor(rightColor ? ToTexel(*rightColor) : Texel(0)) {}

    int DrawnRightPixelsCount = 0, DrawnWrongPixelsCount = 0;       ///< what is painted over is taken away again; may fall below 0
    const bool IgnoreWrongPixels;

    void RecordPixel(Texel before, Texel) override { _currentPixelBeforeModification = before; }
    void UpdatePixel(Texel after) override;

private:
    const Texel _rightColor;
    Texel _currentPixelBeforeModification{0};
};

/// Tells once when enough of a painting has been painted on, in whatever colour.
class CheckPaintProgress : public Component, public KivoWorld::Core::Base::IInitializable {
public:
    void Initialize() override;
    bool IsInitialized() const override { return bool(_statistics); }
    bool IsPaintCompleted() const { return float(_statistics->DrawnRightPixelsCount) > _pixelsCountToFill; }

private:
    void OnUpdate() override;

    float _percentageToFill = 50;
    Ref<Painting> _painting;
    Event<> _onComplete;

    float _pixelsCountToFill = 0;
    std::unique_ptr<DrawOverStatistics> _statistics;
    bool _informedListenerPainted = false;

    BOOST_DESCRIBE_CLASS(CheckPaintProgress, (Component), (Initialize), (), (_percentageToFill, _painting, _onComplete))
};

}
