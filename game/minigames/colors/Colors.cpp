/*
 * Leads the game from picture to picture. Generate prepares the parts that stay, then NextLevel
 * loads a canvas and builds a level on it. When that level reports its end, EndCanvas plays the
 * ending, clears the old picture, takes over the new difficulty and calls NextLevel again. The
 * goal is raised once at the start and the score once at the end, whether the levels or the
 * pictures run out first.
 */
#include "Colors.h"
#include "ColorsCommands.h"
#include "engine/data/Describe.h"
#include "game/playables/loop/LevelGoalTracker.h"
#include "game/playables/loop/MinigameController.h"
#include "game/playables/loop/TransitionAnimation.h"
#include "game/presentation/sound/SoundManagerFeedBack.h"

namespace KivoWorld::Playables::CategoryGames::Colors {

COMPONENT(Colors);

static constexpr double ENDING_FEEDBACK_DURATION = 0.5;     // seconds

// Takes the generator as a Ref by value, because the routine still reads it after waiting a frame.
Routine Colors::Generate(Ref<const ColorLevelGenerator> generator) {
    AWAIT(NextFrame());                                     // meanwhile the level is set up
    ColorsCommands::Register();
    _paintCanvasLoader->Initialize();
    _transitionAnimation->Initialize();
    _squids->Initialize();
    LevelGoalTracker::Instance()->IncreaseGoal();
    _session.SetSessionData(*generator);
    NextLevel();
}

void Colors::OnDestroy() { ColorsCommands::Unregister(); }

bool Colors::NextLevel() {
    ColorsCommands& wishes = The<ColorsCommands>();
    do {
        const std::string canvas = wishes.NextShape.empty() ? _session.GetNextCanvas() : wishes.NextShape;
        if (canvas.empty()) {
            FinishSession();
            return false;
        }
        _canvas = _paintCanvasLoader->LoadCanvas(canvas);
        // A picture for which no squid has a colour could not be painted, so it is unloaded and
        // the loop tries another.
        if (_canvas && _squids->GetRandomSquidAmong(_canvas->ColorIds(), 1).empty()) {
            Log::Error("no squid has a colour for " + canvas, Object().Path());
            PaintCanvasLoader::Unload(*std::exchange(_canvas, nullptr));
        }
        // Without this, a requested canvas that fails would be tried again without end. One that
        // loads keeps its wish, and so comes again next time.
        if (!_canvas) wishes.NextShape.clear();             // the child gets the next one
    } while (!_canvas);
    _canvas->SetCanvasShakingAnimation(_canvasShakingAnimation);
    _level = std::make_unique<Level>(*_canvas, *_squids, wishes.SquidNumber < 0 ? _session.NumberOfSquids() : wishes.SquidNumber);
    _level->OnRightAnswer.Add(this, &Colors::DoRightAnswer);
    _level->OnWrongAnswer.Add(this, &Colors::DoWrongAnswer);
    _level->OnLevelEnded.Add(this, &Colors::DoLevelEnded);
    _level->Run();
    return true;
}

void Colors::FinishSession() { LevelGoalTracker::Instance()->IncreaseScore(); }

void Colors::DoRightAnswer() { if (const auto points = PlayerSkillPointsToAdd::Instance()) points->OnCorrectAction(); }
void Colors::DoWrongAnswer() { if (const auto points = PlayerSkillPointsToAdd::Instance()) points->OnWrongAction(); }
// The flag lets only one ending run, however often the level reports its end meanwhile.
void Colors::DoLevelEnded() { if (!std::exchange(_doingEnding, true)) Start(EndCanvas()); }

Routine Colors::EndCanvas() {
    AWAIT(_level->EndLevel());
    const auto game = MinigameController::Instance();
    game->OnLevelEnds();
    const bool goesOn = _session.HasCanvas() && game->LevelsToPlay() > 0;
    if (goesOn) Presentation::SoundManagerFeedBack::PlayFeedBackGreat();        // the end of the game praises by itself
    AWAIT(Seconds(ENDING_FEEDBACK_DURATION));
    if (goesOn) {
        _transitionAnimation->StartTransition();
        AWAIT(Seconds(_transitionAnimation->AnimInTime));
        // The level was built on the canvas, so it goes before the canvas is unloaded.
        _level.reset();
        PaintCanvasLoader::Unload(*_canvas);
        game->SaveSkillLevelAndUpdateDifficulty();
        // Read after the difficulty was updated and before NextLevel draws a picture. A generator
        // of another type leaves the session as it was.
        if (const auto* generator = dynamic_cast<const ColorLevelGenerator*>(game->LevelGenerator().Get())) _session.SetSessionData(*generator);
        // When no picture is left, NextLevel has already finished the session, and no new level is
        // announced.
        if (NextLevel()) game->OnLevelStart();
    } else FinishSession();
    AWAIT(Seconds(_transitionAnimation->AnimOutTime));
    _doingEnding = false;
}

}
