#pragma once
#include "TangramSlotLoader.h"
#include "engine/console/Sketchbook.h"
#include "game/actions/InvokableGroup.h"
#include "game/playables/loop/MinigameController.h"

namespace KivoWorld::Playables { class BcSlot; }

namespace KivoWorld::Playables::CategoryGames::Tangram {

/// The game itself: answers what happens to its pieces, and shows the next one to a child that waits.
class Tangram : public Component, public Core::Base::Initializable {
public:
    void Initialize() override;
    void ResetHint();

private:
    void OnCreate() override { Initialize(); }
    void HandleStartLevel();
    void HandleReachedGoal();
    void HandleDragCorrect(Ref<BcSlot>);
    void HandleDragWrong(Ref<BcSlot>);
    void HandlePieceFallApart(Ref<TangramShape>);
    void HandlePiecePickUp(Ref<TangramDraggable>);
    void HandlePiecePutDown(Ref<TangramDraggable>);

    Ref<MinigameController> _gameController;
    std::vector<Ref<Invokable>> _onLevelStart, _onReachedGoal, _onDragCorrect, _onDragWrong, _onPieceFallApart, _onPiecePickUp, _onPiecePutDown;

    BOOST_DESCRIBE_CLASS(Tangram, (Component), (ResetHint), (), (_gameController, _onLevelStart, _onReachedGoal, _onDragCorrect, _onDragWrong, _onPieceFallApart,
        _onPiecePickUp, _onPiecePutDown))
};

/// One picture. Its pieces get other colours each time, and others of them stay where they belong.
class TangramLevel : public Component, public Sketched {
public:
    float ShapeScale() const { return _shapeScale; }
    void OnSketch(const Sketchbook& book) override;

private:
    void OnCreate() override;

    Ref<TangramConfiguration> _configuration;
    float _shapeScale = 1;
    Ref<SceneObject> _slotScaleNode, _shapeScaleNode;       // the places and the loose pieces, which are as large
    bool _useRandomColor = true;
    int _loosePieces = 0;                                   // so many fall out; 0: all

    BOOST_DESCRIBE_CLASS(TangramLevel, (Component), (), (), (_configuration, _shapeScale, _slotScaleNode, _shapeScaleNode, _useRandomColor, _loosePieces))
};

/// Shows one of its things and hides the others.
class TangramRandomShow : public InvokableGroup {
public:
    void Initialize() override;
    void InvokeAction() override;

private:
    void HideAll();

    std::vector<Ref<SceneObject>> _randomNodes;

    BOOST_DESCRIBE_CLASS(TangramRandomShow, (InvokableGroup), (), (), (_randomNodes))
};

}
