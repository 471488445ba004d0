// The film after a game, and what can be tapped in it.
#include "Bench.h"
#include "common/sound/SoundPlayer.h"
#include "engine/motion/Director.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/house/rewards/RewardEndingScreen.h"
#include "game/playables/session/HighFiveButton.h"

using namespace KivoWorld;
using Core::Messaging::MessageCenter, Core::Messaging::MessageID;

/// Hears of the screen, and writes down when, to the half second: "on@0".
struct Critic : Tracked {
    void OnScreen(bool isOn) { Note(isOn ? "on" : "off"); }
    // Times count from start and are rounded to halves, so a few frames more or less don't change
    // the text.
    void Note(const std::string& what) { heard += (heard.empty() ? "" : " ") + what + "@" + Writer::ToText(std::round((World::Get().time.now - start) * 2) / 2); }
    std::string heard;
    double start = 0;
};

class Ending : public Bench {
protected:
    // The intros and the way out last one second each, a step two. A step's event comes half a
    // second in: "stamp" fires the probe, and "box" pauses the director until something resumes
    // it.
    Ending() {
        MessageCenter::Instance().AddEventListener(MessageID::GamePlay_RewardCartoonOnScreen, &critic, &Critic::OnScreen);
        Film("first", 1, "");
        Film("second", 1, "");
        Film("last", 1, "");
        Film("stamp", 2, R"("Stage": { "Events": [[0.5, { "call": "Probe.InvokeAction" }]] })");
        Film("box", 2, R"("Stage": { "Events": [[0.5, { "call": "Director.Pause" }]] })");
        Film("leave", 1, "");
    }
    // The roles go into the file as they are, so they must be valid JSON members or empty.
    void Film(const std::string& name, int length, const std::string& roles) {
        world.resources.memory["timelines/" + name + ".json"] = R"({ "type": "Timeline", "length": )" + std::to_string(length) + R"(, "roles": { )" + roles + " } }";
    }
    void Play(int stamps, const std::string& options = "") {
        // The role "Stage" is the screen object itself, so the events in the films reach its own
        // Probe and Director.
        screen = Make(R"({ "Probe": {}, "Director": { "roles": { "Stage": "." } }, "RewardEndingScreen": { "director": ".", "fadeOut": "timelines/leave",
            "intros": ["timelines/first", "timelines/second", "timelines/last"], "stampSteps": ["timelines/stamp", "timelines/stamp", "timelines/box"])" + options + " } }");
        // Set just before the sequence starts, so that the screen's first message reads "@0".
        critic.start = now;
        screen->Get<Playables::RewardEndingScreen>()->PlaySequence(stamps, [this](bool has) { critic.Note(has ? "box" : "none"); }, [this](bool has) { critic.Note(has ? "end" : "gone"); });
    }
    Critic critic;
    Ref<SceneObject> screen;
};

TEST_F(Ending, TellsWhatWasWonAndWhen) {
    struct Case { const char* name; int stamps; const char* options; double tapped; std::string expected; };
    // An intro of 1 s and a step of 2 s give "none@3", and leaving takes one more. The box pauses
    // at 1.5 and is resumed at 5; its other 1.5 s end at 6.5, and the screen is gone at 7.5. With
    // onCompleteWhenFadeOut off, the first answer waits for the end at 4 too.
    for (const Case& one : {Case{"a stamp", 1, "", 0, "on@0 none@3 gone@4 off@4"}, {"the second", 2, "", 0, "on@0 none@3 gone@4 off@4"},
                            {"a box that waits to be opened", 3, "", 5, "on@0 box@6.5 end@7.5 off@7.5"},
                            {"told when it has left", 1, R"(, "onCompleteWhenFadeOut": false)", 0, "on@0 none@4 gone@4 off@4"}}) {
        critic.heard.clear();
        Play(one.stamps, one.options);
        if (one.tapped > 0) {
            Seconds(one.tapped);
            // Stands for the tap that opens the box.
            screen->Get<Director>()->Resume();
        }
        Seconds(10);
        EXPECT_EQ(critic.heard, one.expected) << one.name;
        screen->Destroy();
    }
}

TEST_F(Ending, IsSilentOnlyWhileEffectsAreOff) {
    const Timeline& film = world.Load<Timeline>("timelines/first");
    // The setting is shared beyond this test, and going from false to true leaves it on at the
    // end.
    for (const bool isOn : {false, true}) {
        KivCommon::SoundPlayer::SfxGameSettingsState() = isOn;
        Play(1);
        // The flag is read from the loaded film right after the start, without a frame in between.
        EXPECT_EQ(film.isMuted, !isOn);
    }
}

TEST_F(Ending, EachHighFiveCountsOnce) {
    SceneObject& hand = Make(R"({ "Probe": {}, "BoxCollider": {}, "KivRaycastReceiver": {}, "HighFiveButton": { "autoWaitingTime": 2, "OnTapHighFiveAction": [{ "call": "Probe.InvokeAction" }] } })");
    const auto button = hand.Get<Playables::HighFiveButton>();
    const auto receiver = hand.Get<KivRaycastReceiver>();
    // Heard empties the record, so each call counts only the taps since the one before.
    const auto taps = [&] { return int(std::ranges::count(Heard(), '@')); };
    EXPECT_FALSE(hand.Get<Collider>()->IsEnabled()) << "it waits to be raised";
    // The second round shows that a tap, a wait and a withdrawal leave nothing behind that would
    // spoil the next showing.
    for (int showing = 0; showing < 2; ++showing) {
        button->EnableHighFive(true);
        EXPECT_EQ(hand.scale.x, 1);
        Seconds(1);
        receiver->OnReceiverTouchAndRelease({});
        EXPECT_EQ(taps(), 1) << showing;
        EXPECT_EQ(hand.scale.x, 0);
        // The tap came after one second of the two that the button waits. Three more go well past
        // that time, so a timer still running would show up as a second tap.
        Seconds(3);
        EXPECT_EQ(taps(), 0) << "it was tapped";
        button->EnableHighFive(true);
        Seconds(3);
        EXPECT_EQ(taps(), 1) << "by itself";
        button->EnableHighFive(true);
        // Taken back before any time has passed, so the waiting must be called off as well.
        button->EnableHighFive(false);
        Seconds(3);
        EXPECT_EQ(taps(), 0) << "taken back";
    }
}
