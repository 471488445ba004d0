// Talks in the house, and what comes after them: fingers work again, however they ended.
#include "common/input/KivInput.h"
#include "engine/draw/Stage.h"
#include "engine/driver/Player.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/house/characters/body/ActorBridge.h"
#include "game/house/characters/decision/ActorDecision.h"
#include "game/house/characters/dialogue/Broadcasters.h"
#include "game/house/characters/dialogue/RuntimeDialoguePlayer.h"
#include "game/shell/scenes/KwLoader.h"
#include <gtest/gtest.h>

using namespace KivoWorld::House;
using Dialogue::RuntimeDialoguePlayer;

// Holds whole talks with the heroes in a running house and checks that the child can play on after
// they end by an answer, by silence, by leaving, by a game or by another talk. Ask starts a talk
// and returns when the left bubble is big enough to be tapped; ExpectTouch taps the television and
// looks for a change of its state. Everything runs on the player's time, so the waits between the
// steps are part of what is tested.
class Talks : public testing::Test {
protected:
    // Numbers as AskForDialogue takes them. HUNGRY is asked by actor 1 and SECRET by actor 2, and
    // the left answer to PLAY leads to a game.
    enum { HUNGRY = 4, PLAY = 7, SECRET = 9 };
    Talks() { player.Wait(6); }                     // Kivo has said hello
    void Ask(int dialogue) {
        Dialogue::AskForDialogue(dialogue);
        player.Until([] { return RuntimeDialoguePlayer::IsTalking(); });
        // The talk counts as begun before its bubbles have grown, and a tap on a small one might
        // miss.
        player.Until([&] { return player.Find("Talk/Bubbles/Left/Body")->scale.x > 0.99f; });
        player.Wait(0.5);
    }
    /// The television shows whether touches arrive: each brings another film.
    void ExpectTouch(const char* when) {
        player.Wait(1);
        const auto film = [&] { return player.Find("Television")->Get<StateMachine>()->State(); };
        // The state is noted before the tap, since only a change proves that the touch arrived.
        const std::string before = film();
        player.Tap("Television/Design");
        player.Wait(0.6);
        EXPECT_NE(film(), before) << when;
    }

    Player player{"House"};
};

// All three endings happen in the same house, so whatever one of them leaves locked would also
// spoil the next.
TEST_F(Talks, LeaveTheChildFreeHoweverTheyEnd) {
    Ask(HUNGRY);
    player.Tap("Talk/Bubbles/Left");
    player.Frame();
    EXPECT_TRUE(RuntimeDialoguePlayer::IsTalking()) << "he thanks for the answer";
    player.Until([] { return !RuntimeDialoguePlayer::IsTalking(); });
    ExpectTouch("an answer");

    Ask(HUNGRY);
    player.Until([] { return !RuntimeDialoguePlayer::IsTalking(); }, 20);
    ExpectTouch("nobody answered");

    Ask(HUNGRY);
    // A quick swipe takes the view away from the speaker, which has to end the talk within 4
    // seconds and not only when the question runs out.
    player.Drag(Vec2(1200, 20), Vec2(100, 20), 0.15);
    player.Until([] { return !RuntimeDialoguePlayer::IsTalking(); }, 4);
    player.Wait(1);
    // The swipe back brings the television into view again; ExpectTouch could not tap it
    // otherwise.
    player.Drag(Vec2(100, 20), Vec2(1200, 20), 0.15);
    player.Wait(2);
    ExpectTouch("the child has left");
}

TEST_F(Talks, LeadToAGameAndHomeAgain) {
    using KivoWorld::Core::SceneManagment::KwLoader;
    Ask(PLAY);
    player.Tap("Talk/Bubbles/Left");
    // The scene can be there while the loader is still at work, so both are waited for.
    player.Until([&] { return player.world.Scene("Playables") && !KwLoader::IsLoading(); }, 15);
    // The answer that ended the talk also left the house, so input must be on again without the
    // house's help.
    EXPECT_TRUE(KivInput::Instance()->IsEnableInput());
    player.Wait(2);
    player.Strike(Key::Back);
    player.Until([&] { return player.world.Scene("House") && !KwLoader::IsLoading(); }, 15);
    ExpectTouch("the game is over");
}

TEST_F(Talks, EndForAnotherOne) {
    const auto kivo = ActorBridge::GetActor(1), mibu = ActorBridge::GetActor(2);
    Ask(HUNGRY);
    player.Tap("LivingRoom/Lamp");
    player.Tap("Heroes/Kivo/Model/root/body");
    player.Wait(6);
    EXPECT_EQ(RuntimeDialoguePlayer::CurrentActor(), kivo->Actor()) << "neither a lamp nor a poke takes a question back";
    Dialogue::AskForDialogue(HUNGRY);                // he says it once more
    player.Wait(0.5);
    EXPECT_TRUE(kivo->IsTalking());
    // The secret belongs to the other hero, so this talk has to take the word from the first one.
    Dialogue::AskForDialogue(SECRET);
    player.Wait(0.5);
    EXPECT_TRUE(mibu->IsTalking());
    EXPECT_FALSE(kivo->IsTalking()) << "nobody understands two at once";
    player.Wait(7);
    EXPECT_EQ(RuntimeDialoguePlayer::CurrentActor(), mibu->Actor()) << "her question waits as long as any";
}

// The speaker stands once far to the left and once far to the right. Around each bubble five
// points are tried, its middle and 90 pixels to every side, and none may hit anything on the
// Stage.
TEST_F(Talks, KeepTheirAnswersClearOfButtons) {
    const auto mibu = ActorBridge::GetActor(2);
    for (const float x : {-5.5f, 5.5f}) {
        mibu->Actor()->EnableActor();
        mibu->Object().SetWorldPosition({x, -3.2f, -1});
        Ask(PLAY);
        player.Shoot(x < 0 ? "left" : "right");
        for (const char* bubble : {"Talk/Bubbles/Left", "Talk/Bubbles/Right"})
            for (const Vec2& part : {Vec2(0, 0), Vec2(-90, 0), Vec2(90, 0), Vec2(0, 90), Vec2(0, -90)})
                EXPECT_FALSE(The<Stage>().At(player.PixelOf(bubble) + part)) << bubble << " beside " << x;
        // The next Ask waits for a talk to begin; with this one still going it would return too
        // early.
        RuntimeDialoguePlayer::ExitDialogue();
        player.Wait(1);
    }
}

// There is no EXPECT because the last Until is the check: the arrow has to turn up although a
// question is still open.
TEST_F(Talks, AreLeftForWhatTheChildWants) {
    Ask(HUNGRY);
    player.Tap("Below/Furnish");
    player.Until("Safe/Left/Arrow", 5);              // he has gone out
}

TEST_F(Talks, GoOnWhenTheHeroIsCarriedToAnotherFloor) {
    const auto kivo = ActorBridge::GetActor(1);
    const auto height = [&] { return kivo->Object().WorldPosition().y; };
    player.Press("Kivo/Model/root/body");
    player.Move(Vec2(500, 600));
    player.Wait(0.5);
    EXPECT_GT(height(), -1.5);
    player.Lift();
    player.Wait(0.1);
    // Only 0.1 seconds have passed since he was let go, so the floor changes in the middle of his
    // fall.
    player.Tap("Below/Up");                          // he is still falling
    player.Wait(8);
    // He has to land between 19.8 and 21, the height of the upper floor, and not where he was
    // dropped.
    EXPECT_NEAR(height(), 23.6 - 3.2, 0.6) << "he comes along";
    EXPECT_TRUE(kivo->IsIn(VisibilityZone::CAMERA));
    EXPECT_EQ(kivo->Actor()->CurrentFloor, 1);
}

TEST_F(Talks, AreOverWhenNothingIsSaid) {
    using namespace KivoWorld::Core::Messaging;
    player.Allow("goes round");
    // The first graph stops at a switch without any way on, the second has itself as its
    // sub-dialogue. Neither ever says a word.
    for (const std::string name : {"dialogues/nowhere", "dialogues/itself"}) {
        const std::string node = name == "dialogues/nowhere" ? R"("GameSwitch")" : R"("SubDialogue", "SubDialogueGraph": "dialogues/itself")";
        player.world.resources.memory[name + ".json"] = R"({ "type": "DialogueGraph", "nodes": { "Start": { "type": "Entry", "EntryNode": "Next" }, "Next": { "type": )" + node + " } } }";
        // Ask takes only numbers, so these graphs are sent straight to actor 1 as assets.
        MessageCenter::Instance().TriggerEvent(MessageID::Gameplay_DialogueRequired, Ref<Asset>(player.world.Load<Dialogue::DialogueGraph>(name)), MessageReceiverID{1});
        // The talk must be seen to begin; otherwise its absence afterwards would prove nothing.
        player.Until([] { return RuntimeDialoguePlayer::IsTalking(); });
        player.Wait(0.2);
        EXPECT_FALSE(RuntimeDialoguePlayer::IsTalking()) << "he would stand there for ever: " << node;
        player.Wait(1);
    }
}
