/*
 * Runs the tangram game around its pieces: events from the controller and the message center set
 * off lists of actions, and the hint is renewed when the next useful move may have changed. A
 * level scales its nodes, deals out colours and chooses which pieces take part, while a separate
 * action shows one random node out of several. An asset rule at the end checks that places and
 * pieces in the level templates belong together.
 */
#include "Tangram.h"
#include "common/tools/Pickers.h"
#include "engine/data/Check.h"
#include "engine/data/Describe.h"
#include "engine/physics/Shapes.h"
#include "game/actions/InvokeExtensions.h"
#include "game/core/helpers/ListExtensions.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/playables/blocks/BcSlot.h"
#include "game/playables/loop/HintSystem.h"

namespace KivoWorld::Playables::CategoryGames::Tangram {

using namespace Core::Messaging;
using namespace TangramTypesHandler;
using InvokeExtensions::InvokeArray;

COMPONENT(Tangram);
COMPONENT(TangramLevel);
COMPONENT(TangramRandomShow);

// The guard lets the listeners be added only once; a second round would run the actions twice for
// one event.
void Tangram::Initialize() {
    if (!BeginInitialize()) return;
    _gameController->OnStartLevelAction.Add(this, &Tangram::HandleStartLevel);
    _gameController->OnReachedGoalAction.Add(this, &Tangram::HandleReachedGoal);
    const auto listen = [&](MessageID message, auto operation) {
        MessageCenter::Instance().AddEventListener(message, this, operation, MessageReceiverID::MINIGAME_TANGRAM);
    };
    listen(MessageID::Gameplay_DraggableTriggerSlotCorrect, &Tangram::HandleDragCorrect);
    listen(MessageID::Gameplay_DraggableTriggerSlotWrong, &Tangram::HandleDragWrong);
    listen(MessageID::GamePlay_Tangram_Piece_FallApart, &Tangram::HandlePieceFallApart);
    listen(MessageID::GamePlay_Tangram_Piece_PickUp, &Tangram::HandlePiecePickUp);
    listen(MessageID::GamePlay_Tangram_Piece_PutDown, &Tangram::HandlePiecePutDown);
}

void Tangram::HandleStartLevel() {
    InvokeArray(_onLevelStart);
    ResetHint();
}

void Tangram::HandleReachedGoal() {
    InvokeArray(_onReachedGoal);
    ResetHint();
}

void Tangram::HandleDragCorrect(Ref<BcSlot>) {
    InvokeArray(_onDragCorrect);
    ResetHint();
}

// These four leave the hint alone, because none of them fills a place. A piece taken out of its
// place renews the hint through TangramSlotLoader::HandleTakenOut.
void Tangram::HandleDragWrong(Ref<BcSlot>) { InvokeArray(_onDragWrong); }
void Tangram::HandlePieceFallApart(Ref<TangramShape>) { InvokeArray(_onPieceFallApart); }
void Tangram::HandlePiecePickUp(Ref<TangramDraggable>) { InvokeArray(_onPiecePickUp); }
void Tangram::HandlePiecePutDown(Ref<TangramDraggable>) { InvokeArray(_onPiecePutDown); }

// Drops the old hints and adds at most one, for the first place that is still free and whose piece
// has a polygon to drag. Places that hold a piece, or never had one, are passed over.
void Tangram::ResetHint() {
    const auto hints = HintSystem::Instance();
    if (!hints) return;
    hints->ClearHints();
    for (const auto& place : Object().GetAllBelow<TangramSlotLoader>()) {
        const auto piece = place->HasReceiveShape() || !place->Shape() ? nullptr : place->Shape()->Get<PolygonCollider>();
        if (piece) return hints->AddHintDrag(place->Object(), piece, 0);
    }
}

// Colours must be dealt before the places initialize, because they build their bodies from
// MatchOptions and copy it to their pieces.
void TangramLevel::OnCreate() {
    for (const auto& node : {_slotScaleNode, _shapeScaleNode})
        if (node) node->scale = Vec3(_shapeScale);
    auto places = Object().GetAllBelow<TangramSlotLoader>();
    if (_useRandomColor) {
        const auto colors = TypesOf(TangramMatchGroupType::Color);
        KivCommon::RandomList<TangramTypes> picker(std::vector(colors.begin(), colors.end()));
        // The old colour flags go first, so that the place ends up with just the picked one.
        // Shape, size and angle stay as they were.
        for (const auto& place : places) place->MatchOptions = RemoveGroup(place->MatchOptions, TangramMatchGroupType::Color) | picker.GetAny();
    }
    // With 0 or less, every piece stays in play. Otherwise the shuffled list is cut: of 7 places
    // with _loosePieces = 3, the pieces of entries 3 to 6 are switched off.
    if (_loosePieces <= 0) return;
    Core::Helpers::Extensions::ListExtensions::Shuffle(places);
    for (std::size_t i = std::size_t(_loosePieces); i < places.size(); ++i)
        if (const auto piece = places[i]->Shape()) piece->Object().SetActive(false);
}

void TangramLevel::OnSketch(const Sketchbook& book) {
    if (!_configuration) return;
    book.Outline(Object(), _configuration->ConstructionArea, {0, 1, 1});
    book.Outline(Object(), _configuration->BirthArea, {0, 1, 0});
}

void TangramRandomShow::Initialize() {
    if (BeginInitialize()) HideAll();
}

void TangramRandomShow::HideAll() {
    for (const auto& node : _randomNodes)
        if (node) node->SetActive(false);
}

// All nodes are hidden first, so that the one shown last time doesn't stay beside the new one. The
// random pick needs at least one entry, hence the return on an empty list.
void TangramRandomShow::InvokeAction() {
    InvokableGroup::InvokeAction();
    HideAll();
    if (_randomNodes.empty()) return;
    if (const auto& shown = Core::Helpers::Extensions::ListExtensions::RandomEntry(_randomNodes)) shown->SetActive(true);
}

/// Every piece has its place: the places say themselves what is wrong with them.
[[maybe_unused]] static const bool IS_CHECKED = AddAssetRule([](const auto& tell) {
    EachTemplate([&](const std::string& file, const SceneObject& level) {
        const auto places = level.GetAllBelow<TangramSlotLoader>(true);
        // Skips templates that aren't levels, and levels whose places are all unassigned. A level
        // without places is skipped too, since all_of is true for an empty list.
        if (!level.Get<TangramLevel>() || std::ranges::all_of(places, [](const auto& place) { return place->MatchOptions == TangramTypes::Unassigned; })) return;
        std::vector<Ref<TangramShape>> placed;
        for (const auto& place : places) {
            place->Check([&](const std::string& fault) { tell(file + ": " + place->Object().Path() + ": " + fault); });
            placed.push_back(place->Shape());
        }
        // A count of 0 means that no place asks for this piece, and 2 or more that several places
        // claim it.
        for (const auto& shape : level.GetAllBelow<TangramShape>())
            if (std::ranges::count(placed, shape) != 1) tell(file + ": " + shape->Object().Path() + ": a piece needs one place");
    });
});

}
