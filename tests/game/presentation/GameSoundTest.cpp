#include "game/presentation/sound/SoundManagerGame.h"
#include <gmock/gmock.h>

using namespace KivoWorld::Presentation;
using KivCommon::SoundInfo, KivCommon::SoundList, KivCommon::SoundPlayer;
using testing::ElementsAre;

/// A scene with a manager. Lists hold sounds by name; each lasts ten seconds and fades for one.
class GameSound : public testing::Test {
protected:
    static constexpr int SECOND = 60;                   // frames

    GameSound() {
        world.clock = [now = 0.0]() mutable { return now += World::STEP; };
        Log::SetSink([this](const Log::Line& line) { log.push_back(line.text); });
        SoundPlayer::SfxGameSettingsState() = SoundPlayer::MusicGameSettingsStates() = true;
        world.resources.memory["templates/Manager.json"] = R"({ "name": "Manager", "SoundManagerGame": { "soundPlayerFx": "Effects", "soundPlayerMusic": "Music" },
            "children": [ { "name": "Effects", "SoundPlayer": {} }, { "name": "Music", "SoundPlayer": { "playMusic": true } } ] })";
        world.Frame();
    }
    ~GameSound() override { Log::SetSink({}); }

    Ref<SceneObject> Manager() {
        const auto object = world.Template("Manager").Instantiate();
        object->Get<SoundManagerGame>()->Initialize();
        return object;
    }
    Ref<SoundList> List(const std::string& name, const std::vector<std::string>& sounds) {
        const auto list = world.MakeObject(world.Scene(), name).Add<SoundList>();
        for (const std::string& sound : sounds) {
            world.resources.memory["sounds/" + sound + ".json"] = R"({ "type": "SoundInfo", "fading": true, "fadeOutTime": 1 })";
            SoundInfo& info = world.Load<SoundInfo>("sounds/" + sound);
            if (info.audioClips.empty()) info.audioClips.push_back(clip);
            list->sounds.push_back(info);
        }
        return list;
    }
    /// What sounds and is not on its way out, "name at share of its length" for what did not begin at its beginning.
    static std::vector<std::string> Playing(const char* player) {
        std::vector<std::string> names;
        for (const auto& event : World::Get().Named(player)->Get<SoundPlayer>()->PlayingSounds())
            if (!event->IsFadingOut()) names.push_back(event->Name());
        return names;
    }
    void Seconds(double seconds) {
        for (int i = 0; i < std::lround(seconds * SECOND); ++i) world.Frame();
    }

    World world;
    std::vector<std::string> log;
    AudioClip clip{std::vector<float>(10 * Samples::RATE)};
};

TEST_F(GameSound, MusicChangesOver) {
    Manager();
    SoundManagerGame::AddMusicSoundList(List("Tunes", {"one", "two", "three"}));
    SoundManagerGame::AddMusicSoundList(List("Others", {"four"}));
    const auto player = world.Named("Music")->Get<SoundPlayer>();
    SoundManagerGame::PlayMusic("one");
    EXPECT_THAT(Playing("Music"), ElementsAre("one")) << "the first begins at once";
    Seconds(5);

    SoundManagerGame::PlayMusic("two", true);
    Seconds(0.1);
    EXPECT_THAT(Playing("Music"), ElementsAre("two"));
    EXPECT_NEAR(player->GetNormalizedTime(player->PlayingSounds().back()->EventID()), 0.5, 0.02) << "from where the other was";

    SoundManagerGame::PlayMusic("three");
    Seconds(0.5);
    EXPECT_THAT(Playing("Music"), ElementsAre()) << "the old one fades first";
    SoundManagerGame::PlayMusic("one");
    Seconds(1);
    EXPECT_THAT(Playing("Music"), ElementsAre("one")) << "whoever waited is forgotten";
    SoundManagerGame::StopCurrentMusic();
    Seconds(2);
    EXPECT_TRUE(player->PlayingSounds().empty());
    SoundManagerGame::PlayMusic("two", true);
    Seconds(0.1);
    EXPECT_NEAR(player->GetNormalizedTime(player->PlayingSounds().back()->EventID()), 0, 0.02) << "nothing to go on from";
    SoundManagerGame::PlayMusic("four");
    Seconds(2);
    EXPECT_THAT(log, testing::Contains("The sound four is not included on the playlists of the SoundPlayer Music"));
}

TEST_F(GameSound, OneVoiceAtATime) {
    Manager();
    SoundManagerGame::AddSpecificVo(List("Voices", {"hello", "bye", "well"}));
    SoundManagerGame::PlayVoSingleMode("hello", 0.5f);
    SoundManagerGame::PlaySfx("well");
    SoundManagerGame::PlayVoSingleMode("bye", 0.5f);
    EXPECT_THAT(Playing("Effects"), ElementsAre("well", "bye"));
    Seconds(0.6);
    EXPECT_EQ(world.Named("Effects")->Get<SoundPlayer>()->PlayingSounds().size(), 2u);
    SoundManagerGame::StopSfx("bye");
    SoundManagerGame::PlayVoSingleMode("nobody", 0.5f);
    EXPECT_THAT(Playing("Effects"), ElementsAre("well"));
}

TEST_F(GameSound, ListsComeAndGoWithTheirGames) {
    Manager();
    const auto first = List("First", {"splash"}), second = List("Second", {"drip"});
    SoundManagerGame::AddSpecificSoundList(first);
    SoundManagerGame::AddSpecificSoundList(first);
    EXPECT_THAT(log, ElementsAre("the list First is already added, check your logic"));
    const int splash = SoundManagerGame::PlaySfx("splash");
    EXPECT_TRUE(SoundManagerGame::IsPlaying(splash));
    SoundManagerGame::AddSpecificSoundList(second);
    world.Frame();
    EXPECT_FALSE(first) << "the old one ends";
    EXPECT_EQ(SoundManagerGame::PlaySfx("splash"), -1);

    const auto voices = List("Voices", {"hello"});
    SoundManagerGame::AddSpecificVo(voices);
    EXPECT_EQ(SoundManagerGame::SpecificSoundList(), voices);
    voices->Object().Destroy();
    second->Object().Destroy();
    world.Frame();
    EXPECT_FALSE(SoundManagerGame::SpecificSoundList());
    SoundManagerGame::AddSpecificSoundList(List("Third", {"bang"}));
    EXPECT_EQ(SoundManagerGame::PlaySfx("hello"), -1);
    EXPECT_NE(SoundManagerGame::PlaySfx("bang"), -1);
}

TEST_F(GameSound, OneManagerInAScene) {
    SoundManagerGame::StopSfx(-1);
    SoundManagerGame::MuteSfx(-1, 0);
    EXPECT_TRUE(log.empty());
    EXPECT_EQ(SoundManagerGame::PlaySfx("pop"), -1);
    SoundManagerGame::PlayMusic("pop");
    SoundManagerGame::PlayVoSingleMode("pop", 0);
    SoundManagerGame::StopSfx(3);
    EXPECT_FALSE(SoundManagerGame::IsPlaying(3));
    EXPECT_THAT(log, ElementsAre("No SoundManagerGame is created to play the pop sound!", "No SoundManagerGame is created to play the pop VO!",
                                 "No SoundManagerGame is created to stop playing the sound with the ID: 3!",
                                 "No SoundManagerGame is created to check if is playing the sound with the ID: 3!"));
    log.clear();
    const auto first = Manager(), second = Manager();
    EXPECT_THAT(log, ElementsAre("We can only have one instance of the Sound Manager in the game"));
    world.Frame();
    EXPECT_FALSE(second);
    EXPECT_EQ(&SoundManagerGame::Instance()->Object(), first.Get());
    first->Destroy();
    const auto next = Manager();
    EXPECT_EQ(&SoundManagerGame::Instance()->Object(), next.Get()) << "the old one is already on its way out";
}
