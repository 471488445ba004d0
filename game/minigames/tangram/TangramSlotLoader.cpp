#include "TangramSlotLoader.h"
#include "engine/core/Random.h"
#include "engine/data/Describe.h"
#include "engine/draw/Line.h"
#include "engine/draw/Sprite.h"
#include "engine/physics/Shapes.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/playables/blocks/BcSlot.h"
#include "game/playables/loop/LevelGoalTracker.h"

namespace KivoWorld::Playables::CategoryGames::Tangram {

using namespace Core::Messaging;
using namespace TangramTypesHandler;
using Group = TangramMatchGroupType;

COMPONENT(TangramSlotLoader);

void TangramSlotLoader::Initialize() {
    if (!BeginInitialize()) return;
    const auto shape = Shape();
    _hasReceiveShape = !shape;
    CreateShape(Object(), bool(shape));
    Object().name = "Slot" + GetDescription(MatchOptions);
    if (const auto slot = Get<BcSlot>()) slot->RegisterFitInMethod([this](BcDraggable& item) { return FitIn(item); });
    if (!shape) return;
    CreateDraggableShape(*shape);
    if (_isShowInnerLine) CreateInnerLine();
}

SceneObject& TangramSlotLoader::CreateShape(SceneObject& parent, bool isSlot) {
    SceneObject& body = TangramElementGenerator::Create(GetDescription(MatchOptions), *_configuration, MatchOptions, isSlot, parent, _shapeScale);
    const auto image = body.GetBelow<Sprite>();
    if (_isUseSpecialSVG && !_specialSVGAsset.empty()) image->art = _specialSVGAsset;
    if (isSlot && !_isImageVisible) image->color = _configuration->EmptySlotColor;
    return body;
}

void TangramSlotLoader::CreateDraggableShape(TangramShape& shape) {
    shape.MatchOptions = MatchOptions;
    shape.ShapeScale = _shapeScale;
    SceneObject& body = CreateShape(shape.Object(), false);
    shape.Object().name = "Shape" + GetDescription(MatchOptions);
    shape.ChangeMaterial(_configuration->FinalShapeMaterial);
    body.SetWorldPosition(Object().WorldPosition());
    FallDown(body);
}

void TangramSlotLoader::FallDown(SceneObject& body) {
    const float delay = FALLDOWN_MOVE_TWEEN_DELAY * The<Random>().Between(1.0f, 1.5f);
    _localMoveXTweener = To(body, body.position.x, 0, FALLDOWN_MOVE_TWEEN_DURATION).Delay(delay).Ease(Ease::Linear);
    _localMoveYTweener = To(body, body.position.y, 0, FALLDOWN_MOVE_TWEEN_DURATION).Delay(delay).Ease(Ease::OutBounce).OnBegin([this] {
        _shapeParent->ChangeMaterial(_configuration->ShapeMaterial);
        MessageCenter::Instance().TriggerEvent(MessageID::GamePlay_Tangram_Piece_FallApart, _shapeParent, MessageReceiverID::MINIGAME_TANGRAM);
    });
}

void TangramSlotLoader::OnDestroy() {
    _localMoveXTweener.Kill();
    _localMoveYTweener.Kill();
}

// Pieces come and go

bool TangramSlotLoader::Fits(const TangramShape& shape) const {
    return !_hasReceiveShape && _shapeScale == shape.ShapeScale && MatchShape2Slot(MatchOptions, shape.MatchOptions, _isImageVisible);
}

bool TangramSlotLoader::FitIn(BcDraggable& item) {
    const auto shape = item.Get<TangramShape>();
    if (!shape || !Fits(*shape)) return false;
    _hasReceiveShape = true;
    DestroyInnerLine();
    shape->ChangeMaterial(_configuration->MovingShapeMaterial);
    item.OnItemReachedDestinationSlotEvent.Add(this, &TangramSlotLoader::HandleArrived);
    item.OnItemDragStart.Add(this, &TangramSlotLoader::HandleTakenOut);
    return true;
}

void TangramSlotLoader::HandleArrived(BcDraggable& item) { item.Get<TangramShape>()->ChangeMaterial(_configuration->FinalShapeMaterial); }

/// The place is free again, and the piece counts once more when it comes back.
void TangramSlotLoader::HandleTakenOut(BcDraggable& item) {
    item.OnItemReachedDestinationSlotEvent.Remove(this, &TangramSlotLoader::HandleArrived);
    item.OnItemDragStart.Remove(this, &TangramSlotLoader::HandleTakenOut);
    _hasReceiveShape = false;
    if (_isShowInnerLine) CreateInnerLine();
    if (const auto tracker = LevelGoalTracker::Instance()) tracker->DecreaseScore();
    const auto shape = item.Get<TangramShape>();
    shape->ComeLoose();
    shape->ChangeMaterial(_configuration->ShapeMaterial);
}

void TangramSlotLoader::CreateInnerLine() {
    const auto shape = Get<PolygonCollider>();
    if (!shape || shape->Paths().empty()) return;
    const auto line = Object().GetOrAdd<Line>();
    line->points.clear();
    for (const Vec2& corner : shape->Paths().front()) line->points.emplace_back(corner, 0);
    line->isClosed = true;
    line->widths = {_configuration->InnerLineWidth};
    line->color = _configuration->LineColor;
    line->order = _configuration->InnerLineSortingOrder;
    line->material = _configuration->InnerLineMaterial;
}

void TangramSlotLoader::DestroyInnerLine() {
    if (const auto line = Get<Line>()) line->Destroy();
}

void TangramSlotLoader::Check(const std::function<void(std::string fault)>& tell) const {
    if (!_configuration) return tell("no configuration");
    for (const Group group : {Group::Shape, Group::Size, Group::Angle})
        if (GetTypes(MatchOptions, group).size() != 1) tell("needs one " + ToText(group));
    if (_shapeParent && !_shapeParent->Get<TangramDraggable>()) tell("its piece can't be dragged");
}

}
