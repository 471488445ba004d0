// Players, as they are heard through the mixer.
#include "Ear.h"
#include "Files.h"
#include "engine/core/World.h"
#include "engine/sound/AudioMixer.h"
#include "game/minigames/midi/MidiPlayers.h"
#include <gmock/gmock.h>

using namespace External::MIDIPlayer;
using namespace std::string_literals;

class Players : public testing::Test {
protected:
    Players() {
        // Time moves by one step with each reading, so the tests don't depend on how fast the
        // machine is.
        world.clock = [now = 0.0]() mutable { return now += World::STEP; };
        const std::string wave = "<generator> loopmode=continuous </generator> <envelope> sustainlevel=1, releasetime=0.3 </envelope> <lfo> </lfo>";
        world.resources.memory["tones.bank"] = BankFile("", BankPatch{"basc", wave});
        world.resources.memory["broken.bank"] = "RIFF";
        // Keys 69 and 81 lie an octave apart and last 480 ticks each, half a second at the usual
        // tempo, so the song takes one second.
        world.resources.memory["two.mid"] = Song({"\0\x90\x45\x7F\x83\x60\x80\x45\0\0\x90\x51\x7F\x83\x60\x80\x51\0"s});
        The<AudioMixer>().Capture(&heard);
    }
    template <class T> Ref<T> Make(const std::string& name, const std::string& settings = "") {
        // The settings are pasted in right behind a member, so they must begin with a comma.
        world.resources.memory["templates/" + name + ".json"] = R"({ "AudioSource": {}, ")" + name + R"(": { "audioSource": ".")" + settings + " } }";
        return world.Template(name).Instantiate()->Get<T>();
    }
    RawFile& File(const std::string& name) { return world.Load<RawFile>(name); }
    Ear Listen(double seconds) {
        heard.clear();
        // A second is 60 frames of the world. What was heard before is cleared first, so times
        // given to the Ear count from the start of this call.
        for (int i = 0; i < std::lround(seconds * 60); ++i) world.Frame();
        return {heard};
    }
    World world;
    std::vector<float> heard;
};

TEST_F(Players, AStreamIsHeardAtOnceAndRingsOut) {
    const auto player = Make<MidiPlayerByStream>("MidiPlayerByStream");
    // Stamps count in frames, and a message is due that many after the stream's present place:
    // 11025 is a quarter of a second.
    const auto push = [&](int after, int command, int key) { player->PushMidiMessage({player->CurrentStamp() + after, 0, std::uint8_t(command), std::uint8_t(key), 127}); };
    push(0, 0x90, 69);
    EXPECT_EQ(0, player->CurrentStamp()) << "nothing is there yet";
    player->Initialize(44100, 2, 128, File("tones.bank"));
    // The note pushed before Initialize was dropped, not kept for later.
    EXPECT_EQ(0, Listen(0.1).Peak());
    push(0, 0x90, 69);
    push(11025, 0x80, 69);
    const Ear ear = Listen(1);
    EXPECT_GT(ear.Loudness(0.005, 0.05), -25);
    EXPECT_NEAR(69, ear.Key(0.05, 0.15), 0.11);
    // The note ended at 0.25 and its release takes 0.3 seconds, so it must still sound here and be
    // gone by 0.8.
    EXPECT_GT(ear.Loudness(0.3, 0.05), -35) << "its end is not cut, though no message follows";
    EXPECT_EQ(0, Ear{ear.Part(0.8, 0.2)}.Peak());

    push(0, 0x90, 69);
    Listen(0.1);
    player->Stop();
    player->Play();
    // What is left of the old sound gets a tenth of a second to fade; only then must there be
    // silence.
    Listen(0.1);
    EXPECT_EQ(0, Listen(0.2).Peak()) << "stopped all the same";
    player->Play();
    push(0, 0x90, 81);
    EXPECT_NEAR(81, Listen(0.2).Key(0.05, 0.1), 0.11) << "and nothing of before is left";
    player->SetVolume(1.5f);
    EXPECT_EQ(1, player->GetVolume());
    player->SetVolume(-1);
    EXPECT_EQ(0, player->GetVolume());
    EXPECT_THAT([&] { player->Initialize(44100, 2, 128, File("broken.bank")); }, testing::ThrowsMessage<std::runtime_error>(testing::HasSubstr("broken.bank: ")));
    player->Object().Destroy();
    Listen(0.1);
    EXPECT_EQ(0, Listen(0.2).Peak());
}

TEST_F(Players, ASongPlaysToItsEndAndAgain) {
    const auto player = Make<MidiPlayer>("MidiPlayer");
    player->Setup(44100, 1, 1024, File("tones.bank"), File("two.mid"));
    for (int round = 0; round < 2; ++round) {
        player->Play();
        const Ear ear = Listen(2);
        EXPECT_NEAR(69, ear.Key(0.1, 0.2), 0.11);
        EXPECT_NEAR(81, ear.Key(0.6, 0.2), 0.11);
        // The second note ends after one second and its release by about 1.3, so from 1.5 on
        // nothing may sound.
        EXPECT_EQ(0, Ear{ear.Part(1.5, 0.5)}.Peak());
        // The sequencer has stopped by itself, which is why the second round can call Play without
        // a Stop or Setup before it.
        EXPECT_FALSE(player->Sequencer()->IsPlaying());
    }
}

TEST_F(Players, StepsAndSingleNotesWaitForTheGame) {
    const auto steps = Make<MidiPlayerByStep>("MidiPlayerByStep");
    steps->Setup(44100, 2, 256, File("tones.bank"), File("two.mid"));
    steps->Play();
    EXPECT_EQ(0, Listen(0.2).Peak());
    steps->NextStep(1000);
    EXPECT_NEAR(69, Listen(1).Key(0.1, 0.2), 0.11);
    // The second note begins half a second into the song, but a step goes on to the next note
    // however long the pause between the calls was.
    steps->NextStep(1000);
    EXPECT_NEAR(81, Listen(0.3).Key(0.1, 0.2), 0.11);
    Listen(2);
    steps->NextStep(1000);
    EXPECT_NEAR(69, Listen(0.3).Key(0.1, 0.2), 0.11) << "then it begins anew";
    steps->Stop();
    Listen(1);

    const auto input = Make<KivoWorld::External::MIDIPlayer::MidiPlayerByInput>("MidiPlayerByInput");
    input->Setup(44100, 2, 256, File("tones.bank"));
    input->LoadMidi(MIDISynthesis::Midi::MidiFile(MadeFile("", File("two.mid").bytes)));
    EXPECT_EQ(44100, input->TotalTime());
    input->Get<AudioSource>()->Play();
    // The source runs and a song is loaded, but this player sounds only what AddMidiEvent gives
    // it.
    EXPECT_EQ(0, Listen(0.5).Peak());
    const auto strike = [&] {
        input->Sequencer()->AddMidiEvent({0, 0, 0x90, 69, 127});
        Listen(0.1);
        input->Sequencer()->AddMidiEvent({0, 0, 0x80, 69, 0});
        // Listen clears what was heard, so the result begins where the key is let go, a tenth of a
        // second after it was struck.
        return Listen(1);
    };
    EXPECT_NEAR(69, strike().Key(0, 0.1), 0.11);
    // By 0.45 the release of 0.3 seconds is over, so this is the loudness without an echo.
    const double before = Ear{heard}.Loudness(0.45, 0.1);
    input->SetEffect(std::make_unique<MIDISynthesis::Bank::Components::Effects::Delay>(44100, 0.5, 0.5), 1, 1);
    // The echo comes half a second after the stroke, which is 0.4 in this recording, so the window
    // from 0.45 to 0.55 lies within it.
    const Ear twice = strike();
    EXPECT_NEAR(69, twice.Key(0.45, 0.1), 0.11);
    EXPECT_GT(twice.Loudness(0.45, 0.1), before + 6) << "it comes back";
    const auto steepest = [&] {
        float most = 0;
        // Samples of left and right alternate, so i - 2 is the one before on the same side. A
        // click would show as a sudden jump between them.
        for (std::size_t i = 2; i < heard.size(); ++i) most = std::max(most, std::fabs(heard[i] - heard[i - 2]));
        return most;
    };
    input->SetEffect(nullptr);
    // The key is not let go, so the note still sounds when the effect is put in, and a break in it
    // would be heard.
    input->Sequencer()->AddMidiEvent({0, 0, 0x90, 69, 127});
    Listen(0.1);
    const float usual = steepest();
    input->SetEffect(std::make_unique<MIDISynthesis::Bank::Components::Effects::Delay>(44100, 0.05, 0.05));
    Listen(0.1);
    EXPECT_LT(steepest(), usual * 1.2f) << "an effect comes without a click";
}

/// Scenes can't set them up.
TEST_F(Players, TheirOwnSettingsDo) {
    const std::string settings = R"(, "bankFile": "tones.bank", "midiFile": "two.mid")";
    Make<MidiPlayer>("MidiPlayer", settings)->Play();
    // Two seconds also let this song end, so that the next player is heard alone.
    EXPECT_NEAR(69, Listen(2).Key(0.1, 0.2), 0.11);
    const auto steps = Make<MidiPlayerByStep>("MidiPlayerByStep", settings);
    // Stop and Pause before the first step must not keep NextStep from starting the song.
    steps->Stop();
    steps->Pause();
    steps->NextStep(1000);
    EXPECT_NEAR(69, Listen(1).Key(0.1, 0.2), 0.11);
}
