#pragma once
#include "ColorLevelGenerator.h"
#include "Level.h"
#include "PaintCanvasLoader.h"

namespace KivoWorld::Playables { class TransitionAnimation; }

namespace KivoWorld::Playables::CategoryGames::Colors {

/// The game of the squids who lend their ink: one picture after the other, all on the same easel.
class Colors : public Component {
public:
    void GenerateLevel(const ColorLevelGenerator& generator) { Start(Generate(generator)); }

private:
    void OnDestroy() override;
    Routine Generate(Ref<const ColorLevelGenerator> generator);
    /// False when there is none left.
    bool NextLevel();
    /// The goal of all pictures together.
    void FinishSession();
    void DoLevelEnded();
    void DoRightAnswer();
    void DoWrongAnswer();
    Routine EndCanvas();

    Ref<PaintCanvasLoader> _paintCanvasLoader;
    Ref<Squids> _squids;
    Ref<TransitionAnimation> _transitionAnimation;
    TweenAnimation _canvasShakingAnimation;

    ColorsMinigameSession _session;
    Ref<ColorCanvas> _canvas;
    std::unique_ptr<Level> _level;
    bool _doingEnding = false;

    BOOST_DESCRIBE_CLASS(Colors, (Component), (), (), (_paintCanvasLoader, _squids, _transitionAnimation, _canvasShakingAnimation))
};

}
