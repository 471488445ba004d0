#include "SubCanvas.h"
#include "engine/core/Delay.h"
#include "engine/data/Describe.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/painting/SVGToCanvas.h"
#include "game/painting/Sheet.h"

namespace KivoWorld::Playables::CategoryGames::Colors {

using Core::Messaging::MessageCenter;
using Core::Messaging::MessageID;

COMPONENT(SubCanvas);

static constexpr float WRONG_SHARE = 0.3f;                  // of what makes it complete: so much may be painted wrongly

void SubCanvas::Initialize() {
    if (IsInitialized()) return;
    _painting = Object().GetBelow<Kiv::Painting::Painting>();
    if (const auto drawing = Object().GetBelow<Kiv::Painting::SVGToCanvas>()) drawing->RenderSVGToCanvas();
    const auto mesh = _painting->Object().GetOrAdd<MeshCollider>();
    _painting->InitializeWithInspectorSettings();
    mesh->triangles = Kiv::Painting::SheetOver(Drawing().Area(), _painting->GetCurrentTexture().Pixels());
    const glm::ivec2 size = _painting->TextureDimensions();
    _pixelsCountToFill = _percentageToFill * float(size.x) * float(size.y) / 100;
    _wrongPixelCountLimit = _pixelsCountToFill * WRONG_SHARE;
    MessageCenter::Instance().AddUniqueEventListener(MessageID::Common_Panter_SelectColor, this, &SubCanvas::SelectColor);
}

void SubCanvas::SetRightColor(Colors::ColorId id, const Color& color) {
    _colorId = id;
    _rightColor = color;
    if (_hint) _hint->color = color;
    _statistics = std::make_unique<Kiv::Painting::DrawOverStatistics>(color, !_isCheckWrongColor);
    _painting->RegisterStatistic(Ref(*_statistics));
    _colorEraser = std::make_unique<Kiv::Painting::ColorEraser>(*_painting, color, Color());
    _colorEraser->OnColourErased.Add(this, &SubCanvas::TellErased);
}

void SubCanvas::OnUpdate() {
    if (!_statistics) return;
    const float right = float(_statistics->DrawnRightPixelsCount), wrong = float(_statistics->DrawnWrongPixelsCount);
    if (_informedListenerPainted ? right < _pixelsCountToFill : right > _pixelsCountToFill) {
        _informedListenerPainted = !_informedListenerPainted;
        OnPaintedState(*this, _informedListenerPainted);
    }
    if (!_isCheckWrongColor) return;
    if (_informedListenerDrawingWrongColor) _informedListenerDrawingWrongColor = wrong >= _wrongPixelCountLimit;
    else if (wrong > _wrongPixelCountLimit) {
        _informedListenerDrawingWrongColor = true;
        OnWrongColorDrawn(*this);
    }
}

void SubCanvas::EraseWrongColor() {
    _statistics->DrawnWrongPixelsCount = 0;
    if (_canEraserWrongColors) _colorEraser->Erase();
    else After(_shakeDuration, this, &SubCanvas::TellErased);
}

/// Brushes of other colours go through a finished region.
void SubCanvas::SelectColor(Colors::ColorId selected) {
    if (_isCheckWrongColor && IsPaintCompleted()) _painting->Get<MeshCollider>()->SetEnabled(selected == _colorId);
}

Ref<Collider> SubCanvas::SetHintCollider(std::optional<Color> color) {
    if (!_hint) return nullptr;
    if (color) _hint->color = *color;
    return _hint->Object().GetOrAdd<BoxCollider>();
}

}
