/*
 * Sets up a place in the picture together with its piece, and follows the piece in and out. On
 * initializing, the place builds its own body, then that of its piece, which starts on the place
 * and falls to its loose spot. Later the slot asks FitIn whether a dropped piece may enter; from
 * then on the place listens to that piece until it is taken out again. The last methods serve the
 * making and checking of pictures.
 */
#include "TangramSlotLoader.h"
#include "Tangram.h"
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
    // A place without a piece counts as filled from the start: it is drawn with the look of a
    // piece, takes no drop and gets no hint.
    _hasReceiveShape = !shape;
    CreateShape(Object(), bool(shape));
    Object().name = "Slot" + GetDescription(MatchOptions);
    if (const auto slot = Get<BcSlot>()) slot->RegisterFitInMethod([this](BcDraggable& item) { return FitIn(item); });
    if (!shape) return;
    CreateDraggableShape(*shape);
    // Comes after CreateShape, which gives this object's polygon the outline that the line
    // follows.
    if (_isShowInnerLine) CreateInnerLine();
}

SceneObject& TangramSlotLoader::CreateShape(SceneObject& parent, bool isSlot) {
    SceneObject& body = TangramElementGenerator::Create(GetDescription(MatchOptions), *_configuration, MatchOptions, isSlot, parent, _shapeScale);
    ApplyImageOption(body, isSlot);
    return body;
}

void TangramSlotLoader::ApplyImageOption(SceneObject& shape, bool isSlot) const {
    const auto image = shape.GetBelow<Sprite>();
    if (_isUseSpecialSVG && !_specialSVGAsset.empty()) image->art = _specialSVGAsset;
    // A hidden picture shows the plain empty colour. A visible one keeps its own colour, with only
    // the opacity from the configuration.
    if (isSlot && !_isImageVisible) image->color = _configuration->EmptySlotColor;
}

void TangramSlotLoader::CreateDraggableShape(TangramShape& shape) {
    shape.MatchOptions = MatchOptions;
    shape.ShapeScale = _shapeScale;
    SceneObject& body = CreateShape(shape.Object(), false);
    shape.Object().name = "Shape" + GetDescription(MatchOptions);
    shape.ChangeMaterial(_configuration->FinalShapeMaterial);
    // Only the body is moved onto the place, while the piece itself stays at its loose spot. The
    // body's local position is then the way it has to fall, and FallDown brings it to 0.
    body.SetWorldPosition(Object().WorldPosition());
    FallDown(body);
}

void TangramSlotLoader::FallDown(SceneObject& body) {
    // Drawn once for each piece and used for both axes: pieces fall at different times, but the
    // sideways and downward moves of one piece start together. The factor lies between 1 and 1.5.
    const float delay = FALLDOWN_MOVE_TWEEN_DELAY * The<Random>().Between(1.0f, 1.5f);
    const auto touchable = _shapeParent->Get<PolygonCollider>();
    touchable->SetEnabled(false);                   // it lies where the piece is not yet
    _localMoveXTweener = To(body, body.position.x, 0, FALLDOWN_MOVE_TWEEN_DURATION).Delay(delay).Ease(Ease::Linear);
    // The vertical tween also carries the events: at its start the piece takes the loose material
    // and the fall is announced, and at its end the piece can be touched.
    _localMoveYTweener = To(body, body.position.y, 0, FALLDOWN_MOVE_TWEEN_DURATION).Delay(delay).Ease(Ease::OutBounce).OnBegin([this] {
        _shapeParent->ChangeMaterial(_configuration->ShapeMaterial);
        MessageCenter::Instance().TriggerEvent(MessageID::GamePlay_Tangram_Piece_FallApart, _shapeParent, MessageReceiverID::MINIGAME_TANGRAM);
    }).OnDone([touchable] { touchable->SetEnabled(true); });
}

void TangramSlotLoader::OnDestroy() {
    // Both tweens must stop here, because the start callback uses this place.
    _localMoveXTweener.Kill();
    _localMoveYTweener.Kill();
}

// Pieces come and go

bool TangramSlotLoader::Fits(const TangramShape& shape) const {
    // The scales may be compared exactly, because a piece gets an unchanged copy of its place's
    // _shapeScale.
    return !_hasReceiveShape && _shapeScale == shape.ShapeScale && MatchShape2Slot(MatchOptions, shape.MatchOptions, _isImageVisible);
}

bool TangramSlotLoader::FitIn(BcDraggable& item) {
    const auto shape = item.Get<TangramShape>();
    if (!shape || !Fits(*shape)) return false;
    // Say place A owns piece 1 and place B the like piece 2. When 2 is dropped into A, A takes
    // over 2 and B gets 1, so that a hint for B points to a piece that is still loose. If the
    // piece is already this place's own, the swap changes nothing.
    for (const auto& other : Object().Parent()->GetAllBelow<TangramSlotLoader>())
        if (other->_shapeParent == shape) std::swap(other->_shapeParent, _shapeParent);        // alike pieces change places: the hand shows who is left
    _hasReceiveShape = true;
    DestroyInnerLine();
    shape->ChangeMaterial(_configuration->MovingShapeMaterial);
    // Both listeners last only while the piece belongs here. HandleTakenOut removes them, or this
    // place would still answer when the piece lies in another.
    item.OnItemReachedDestinationSlotEvent.Add(this, &TangramSlotLoader::HandleArrived);
    item.OnItemDragStart.Add(this, &TangramSlotLoader::HandleTakenOut);
    return true;
}

void TangramSlotLoader::HandleArrived(BcDraggable& item) { item.Get<TangramShape>()->ChangeMaterial(_configuration->FinalShapeMaterial); }

/// The place is free again, and the piece counts once more when it comes back.
void TangramSlotLoader::HandleTakenOut(BcDraggable& item) {
    item.OnItemReachedDestinationSlotEvent.Remove(this, &TangramSlotLoader::HandleArrived);
    item.OnItemDragStart.Remove(this, &TangramSlotLoader::HandleTakenOut);
    // Must be cleared before ResetHint below, which passes over filled places.
    _hasReceiveShape = false;
    if (_isShowInnerLine) CreateInnerLine();
    // Takes back the point for this piece, so that putting it in again doesn't count twice.
    if (const auto tracker = LevelGoalTracker::Instance()) tracker->DecreaseScore();
    const auto shape = item.Get<TangramShape>();
    shape->ComeLoose();
    shape->ChangeMaterial(_configuration->ShapeMaterial);
    if (const auto game = Object().GetAbove<Tangram>()) game->ResetHint();
}

// Follows the first path of the polygon only, and draws nothing without one. The Line may be left
// from an earlier call, so its points are cleared before the corners are added.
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

// Making pictures

void TangramSlotLoader::ApplyMatchOptions() {
    if (_shapeParent) _shapeParent->MatchOptions = MatchOptions;
}

void TangramSlotLoader::OnShowInnerLineChanged(bool isShown) {
    _isShowInnerLine = isShown;
    isShown ? CreateInnerLine() : DestroyInnerLine();
}

// Adds to the list without clearing it, so a caller can gather the corners of several places in
// one.
void TangramSlotLoader::GetColliderPointsInWorld(std::vector<Vec2>& points) const {
    if (const auto shape = Get<PolygonCollider>(); shape && !shape->Paths().empty())
        for (const Vec2& corner : shape->Paths().front()) points.push_back(Object().ToWorld() * corner);
}

// Works out the outline from the configuration alone: the template's first path, turned and then
// scaled. With 90 degrees, size 2 and _shapeScale 1, the corner (1, 0) becomes (0, 2). Without a
// configuration or an outline the result is empty.
std::vector<Vec2> TangramSlotLoader::CalcColliderPoints() const {
    if (!_configuration) return {};
    const auto& shapes = _configuration->objectShapeConfiguration;
    const auto& sizes = _configuration->sizeConfiguration;
    const auto& angles = _configuration->angleConfiguration;
    const auto indexOf = [&](Group group) { return std::size_t(GetIndex(MatchOptions, group)); };
    // A negative index would become a huge number here, so the comparisons with size() below catch
    // it as well. A missing size then counts as 1 and a missing angle as 0.
    const std::size_t shape = indexOf(Group::Shape), size = indexOf(Group::Size), angle = indexOf(Group::Angle);
    const auto outline = shape < shapes.size() && shapes[shape].shapeValue ? shapes[shape].shapeValue->GetBelow<PolygonCollider>(true) : nullptr;
    if (!outline || outline->Paths().empty()) return {};
    const float scale = _shapeScale * (size < sizes.size() ? sizes[size].sizeValue : 1), turn = glm::radians(angle < angles.size() ? angles[angle].angleValue : 0);
    std::vector<Vec2> points = outline->Paths().front();
    for (Vec2& point : points) point = scale * Vec2(point.x * std::cos(turn) - point.y * std::sin(turn), point.x * std::sin(turn) + point.y * std::cos(turn));
    return points;
}

// The place and its piece get the same outline. An empty result leaves the old paths in place.
void TangramSlotLoader::ApplyShapeConfigToTarget() {
    const auto points = CalcColliderPoints();
    for (const Ref<SceneObject>& target : {Ref(Object()), _shapeParent ? Ref(_shapeParent->Object()) : Ref<SceneObject>()})
        if (const auto shape = target ? target->Get<PolygonCollider>() : nullptr; shape && !points.empty()) shape->SetPaths({points});
}

// Without a configuration the other checks are left out. Shape, size and angle need exactly one
// flag each, because each picks a single entry; colour isn't checked here. A place without a piece
// is no fault.
void TangramSlotLoader::Check(const std::function<void(std::string fault)>& tell) const {
    if (IsNoConfiguration()) return tell("no configuration");
    for (const Group group : {Group::Shape, Group::Size, Group::Angle})
        if (GetTypes(MatchOptions, group).size() != 1) tell("needs one " + ToText(group));
    if (_shapeParent && !_shapeParent->Get<TangramDraggable>()) tell("its piece can't be dragged");
}

}
