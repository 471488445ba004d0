/*
 * Lets a child choose ingredients by dragging them, and later cut them by swipes.
 * IngredientsManager sets out the items, and its state decides whether they are there to be
 * dragged or to be swiped. Chosen items add themselves to the static ChoseIngredients, and the one
 * that fills it ends the block. For cutting there is one item at a time: after its last cut it
 * leaves and sends a message, on which the manager makes the next one or ends its task.
 */
#include "Ingredients.h"
#include "engine/core/Random.h"
#include "engine/data/Describe.h"
#include "game/core/helpers/GraphicExtensions.h"
#include "game/core/helpers/ListExtensions.h"
#include "game/core/messaging/MessageCenter.h"

namespace KivoWorld::Jobs {

using Core::Messaging::MessageCenter, Core::Messaging::MessageID, Core::Messaging::MessageReceiverID;
using House::Interaction::ActionArea;
ASSET(IngredientsLibrary);
COMPONENT(IngredientItem);
COMPONENT(IngredientsManager);
COMPONENT(HandTakeItemBlock);

static constexpr float CUT_LINE_DISAPPEAR_TIME = 1, PIECE_APPEAR_TIME = 0.5f, SWIPE_STEP = 0.2f, MAX_MASK_SCALE = 15, ADD_MASK_SCALE_ONE_STEP = 2.7f,
    STAY_TIME = 1, LEAVE_TIME = 0.5f, LEAVE_DISTANCE = 15, APPEAR_TIME = 0.35f, APPEAR_DELAY_TIME = 0.2f,
    KNIFE_SPEED = 20;
// Each pair is a range and not a place: x is the lower bound, y the upper.
static constexpr Vec2 PIECE_X{0.5f, 2}, PIECE_Y{-1.3f, 1.2f}, SAUCE_X{-1, 1};

IngredientData IngredientsLibrary::GetRandomData(const std::vector<IngredientData>& lying) {
    if (!_randomDatas) _randomDatas.emplace(IngredientDatas);
    // Matches go by IngredientType alone. What remains is kept in the library between calls, so a
    // later task goes on drawing where the last one stopped.
    for (const IngredientData& one : lying) _randomDatas->RemoveFromRemaining(one);         // a new round may have begun among them
    return _randomDatas->GetAny();
}

const IngredientData* IngredientsLibrary::GetDataByName(IngredientType type) const {
    const auto found = std::ranges::find(IngredientDatas, type, &IngredientData::IngredientType);
    return found == IngredientDatas.end() ? nullptr : &*found;
}

// One ingredient

void IngredientItem::Initialized(const IngredientData& data, IngredientState state, const IngredientsLibrary& library, JobBlockInteger& block) {
    _cacheIngredientData = data;
    _sauceItem = library.SauceItem;
    _pieceItem = library.PieceItem;
    _blockInteger = block;
    OverrideDragPlane = block.DragPlane();
    _whole->art = data.FullAsset;
    _slices->art = data.CutAsset;
    _slices->Object().SetActive(false);
    _cutMask->SetActive(false);
    _cutLine->Object().SetActive(false);
    _knifeLine->Object().SetActive(false);
    if (_actorBark) _actorBark->SetTimeLineName(data.ChooseTimelineName);
    if (!data.CutEffect) _effect = nullptr;
    else if (_effect) _effect->SetEffectPrefab(data.CutEffect);
    if (state == IngredientState::Choose) return;
    EnableDraggable(false);
    EnableCollider(true);                                   // for swipes, and for the hint that shows them
    KivInput::Instance()->OnTouchDown.Add(this, &IngredientItem::SwipeBegins);
    KivInput::Instance()->OnTouching.Add(this, &IngredientItem::Swiping);
    KivInput::Instance()->OnTouchUp.Add(this, &IngredientItem::SwipeEnds);
}

void IngredientItem::OnTriggerAreaSuccessful(ActionArea& area) {
    ReturningItem::OnTriggerAreaSuccessful(area);
    auto& chosen = IngredientsManager::ChoseIngredients;
    // Checked before adding, so a fourth drop is not recorded, and interrupting it later finds
    // nothing to erase.
    if (IngredientsManager::CheckIngredientsFull()) return;
    chosen.push_back(_cacheIngredientData);
    if (_actorBark) _actorBark->Trigger();
    if (IngredientsManager::CheckIngredientsFull()) _blockInteger->EndBlock();
    else HintOthers();
}

/// What lies on the pizza could still be taken, but need not.
void IngredientItem::HintOthers() {
    // All hints go first, so those of chosen items vanish too; only items that are not yet chosen
    // get theirs again.
    if (const auto hints = Playables::HintSystem::Instance()) hints->ClearHints();
    const auto& chosen = IngredientsManager::ChoseIngredients;
    for (const auto& other : _blockInteger->Object().GetAllBelow<IngredientItem>())
        if (other->_hintPlace && std::ranges::find(chosen, other->_cacheIngredientData) == chosen.end()) other->AddHint(*other->_hintPlace);
}

void IngredientItem::OnActionInterrupted(ActionArea& area) {
    ReturningItem::OnActionInterrupted(area);
    auto& chosen = IngredientsManager::ChoseIngredients;
    if (const auto mine = std::ranges::find(chosen, _cacheIngredientData); mine != chosen.end()) chosen.erase(mine);
}

// Takes the depth of the item, so that swipes are measured and tested in its plane.
Vec3 IngredientItem::PlaceOf(const KivTouch& touch) const { return {Vec2(Camera::Main()->ToWorld(touch.touchPosition, 0)), Object().WorldPosition().z}; }

/// From a place of the world as far as another.
static void Draw(Sprite& line, const Vec3& from, Vec2 way) {
    line.Object().SetActive(true);
    line.Object().SetWorldPosition(from);
    // As the line is one unit long and points right, a way of (0, 2) gives a scale of 2 and a turn
    // of 90 degrees.
    line.Object().SetWorldScale({length(way), 1, 1});
    line.Object().SetWorldRotation(ToQuat(Angles(glm::degrees(std::atan2(way.y, way.x)))));
}

/// A finger that only rests on the glass gives way.
void IngredientItem::SwipeBegins(KivTouch& touch) {
    if (_fingerId && distance(_lastTouchPosition, _startTouchPosition) > SWIPE_STEP) return;
    _fingerId = touch.fingerId;
    _hitPosition.reset();
    _startTouchPosition = _lastTouchPosition = PlaceOf(touch);
}

void IngredientItem::Swiping(KivTouch& touch) {
    if (_fingerId != touch.fingerId) return;
    const Vec3 from = std::exchange(_lastTouchPosition, PlaceOf(touch)), way = _lastTouchPosition - from;
    // Tests points along the move, since a fast swipe can jump across the item between two
    // touches. A move of 0.5 is tested at 0, 0.2 and 0.4, and its end as the start of the next
    // move. normalize is reached only when the length is at least 0.2, so never with zero.
    for (float at = 0; !_hitPosition && at <= length(way); at += SWIPE_STEP) {
        const Vec3 place = at > 0 ? from + normalize(way) * at : from;
        if (_draggableCollider->Contains(place)) _hitPosition = place;
    }
    if (const Vec2 whole = _lastTouchPosition - _startTouchPosition; length(whole) > SWIPE_STEP) Draw(*_cutLine, _startTouchPosition, whole);
}

void IngredientItem::SwipeEnds(KivTouch& touch) {
    if (_fingerId != touch.fingerId) return;
    _fingerId.reset();
    _cutLine->Object().SetActive(false);
    const Vec2 way = _lastTouchPosition - _startTouchPosition;
    // Cut relies on _hitPosition being set, so it must not be called without this check.
    if (!_hitPosition || length(way) < SWIPE_STEP) return;
    Draw(*_knifeLine, _startTouchPosition, way);
    Core::Helpers::Extensions::SetAlphaExtensions::SetAlpha(*_knifeLine, 1);
    // An earlier fade would go on changing the alpha beside the new one.
    KillTweens(*_knifeLine);
    To<float>(*_knifeLine, _knifeLine->color.a, 0, CUT_LINE_DISAPPEAR_TIME);
    Cut(way);
}

void IngredientItem::Cut(Vec2 direction) {
    const auto& data = _cacheIngredientData;
    // Swipes can still come while the item waits to leave; they must not cut again or schedule
    // Leave twice.
    if (_cutCount >= data.CutCount) return;
    ++_cutCount;
    _onStartCut();
    _cutMask->SetActive(true);
    _slices->Object().SetActive(true);
    // With a CutCount of 3 the scale goes 2.7, 5.4, 15: the last cut jumps to the maximum,
    // whatever the count.
    _cutMask->scale.x = _cutCount < data.CutCount ? float(_cutCount) * ADD_MASK_SCALE_ONE_STEP : MAX_MASK_SCALE;
    if (_effect) {
        _effect->Object().SetWorldPosition(*_hitPosition);
        // Turns the up axis of the effect along the swipe: (0, 1) gives 0 degrees, (1, 0) gives
        // -90.
        _effect->Object().SetWorldRotation(ToQuat(Angles(glm::degrees(std::atan2(-direction.x, direction.y)))));
        _effect->Play(data.CutSauceColor, 0);
    }
    auto& random = The<Random>();
    const auto sauce = _sauceItem->Instantiate(&Object());
    sauce->position.x = random.Between(SAUCE_X.x, SAUCE_X.y);
    sauce->Get<ChangeItemSVG>()->SetColor(data.CutSauceColor);
    const auto piece = _pieceItem->Instantiate(&*_pieceRoot);
    piece->position = Vec3(0, 1, 0);
    if (!data.PiecesAsset.empty()) piece->Get<ChangeItemSVG>()->SetRender(Core::Helpers::Extensions::ListExtensions::RandomEntry(data.PiecesAsset));
    To(*piece, piece->position.y, random.Between(PIECE_Y.x, PIECE_Y.y), PIECE_APPEAR_TIME).Ease(Ease::OutBounce);
    // Each cut sends its piece further right: the first lands between 1.5 and 3, the second
    // between 2.5 and 4.
    To(*piece, piece->position.x, float(_cutCount) + random.Between(PIECE_X.x, PIECE_X.y), PIECE_APPEAR_TIME);
    if (_cutCount == data.CutCount) After(STAY_TIME, this, &IngredientItem::Leave);
}

void IngredientItem::Leave() {
    To(Object(), Object().position.x, Object().position.x + LEAVE_DISTANCE, LEAVE_TIME).Ease(Ease::InQuad).OnDone([this] {
        Object().Destroy();
        // Sent last, as the manager answers it by making the next item or ending the task.
        MessageCenter::Instance().TriggerEvent(MessageID::Jobs_Pizzeria_Cut_Complete, MessageReceiverID::JOB);
    });
}

// The task

void IngredientsManager::Complete(IngredientsLibrary& library) {
    while (!library.IngredientDatas.empty() && !CheckIngredientsFull()) ChoseIngredients.push_back(library.GetRandomData(ChoseIngredients));
}

void IngredientsManager::Make(SceneObject& root, const IngredientData& data, float delay, bool isLast) {
    const auto item = _ingredientsLibary->Item->Instantiate(&root)->Get<IngredientItem>();
    item->Initialized(data, _ingredientState, *_ingredientsLibary, *_blockInteger);
    if (_hintPoint) item->AddHint(*_hintPoint);
    item->Object().scale = Vec3(0);
    const float size = _ingredientState == IngredientState::Cut ? _ingredientScale : 1;
    // When choosing among 3 places, the last item starts at 0.4 and is there at 0.75; only then is
    // _onCompleteAppear raised.
    To<Vec3>(item->Object(), item->Object().scale, Vec3(size), APPEAR_TIME).Ease(Ease::OutBack).Delay(delay).OnDone([this, isLast] { if (isLast) _onCompleteAppear(); });
}

void IngredientsManager::StartTask(const TaskEnd& onTaskEnd) {
    JobTask::StartTask(onTaskEnd);
    if (_ingredientsLibary->IngredientDatas.empty()) {
        Log::Warning("there is nothing to choose or to cut", Object().Path());
        return EndTask();
    }
    if (_ingredientState == IngredientState::Choose) {
        ChoseIngredients.clear();
        std::vector<IngredientData> lying;
        for (std::size_t i = 0; i < _creatRoot.size(); ++i) {
            lying.push_back(_ingredientsLibary->GetRandomData(lying));
            Make(*_creatRoot[i], lying.back(), float(i) * APPEAR_DELAY_TIME, i + 1 == _creatRoot.size());
        }
        // The task is not ended here: the item that fills the list ends the whole block.
        return;
    }
    Complete(*_ingredientsLibary);
    MessageCenter::Instance().AddEventListener(MessageID::Jobs_Pizzeria_Cut_Complete, this, &IngredientsManager::CutComplete, MessageReceiverID::JOB);
    // Called directly for the first item; the later ones come through the message.
    CutComplete();
}

/// The next one, or all are cut.
void IngredientsManager::CutComplete() {
    // Needs at least one place in _creatRoot. With 3 ingredients, the first three calls make an
    // item each and the fourth ends the task.
    if (_currentCutIndex < ChoseIngredients.size()) Make(*_creatRoot.front(), ChoseIngredients[_currentCutIndex++], 0, true);
    else EndTask();
}

void IngredientsManager::OnUpdate() {
    if (!_knife) return;
    const auto& touches = KivInput::Touches();
    Vec2 goal(0);                                           // where it lies
    if (!touches.empty() && !touches.back()->isOverUI && !_blockInteger->IsEnding()) goal = _knife->Parent()->FromWorld() * Camera::Main()->ToWorld(touches.back()->touchPosition, 0);
    const Vec2 way = goal - Vec2(_knife->position);
    // Goes a share of the way each frame, about a third at 60 frames per second. From a delta of
    // 0.05 on, the factor is held at 1, so the knife cannot overshoot.
    _knife->position += Vec3(way * std::min(1.0f, float(World::Get().time.delta) * KNIFE_SPEED), 0);
}

// The list is static, so the end of one manager empties it for all; a manager has to live until
// its choice has been used.
void IngredientsManager::OnDestroy() { ChoseIngredients.clear(); }

}
