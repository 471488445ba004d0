/*
 * Plays sounds through a small world and checks which ones are heard, when and for how long. The
 * fixture writes templates and sounds into the world's memory, steps a clock of its own and
 * catches the log, so that timing and complaints can be compared exactly. Most tests call
 * Manager() first, fill lists with List() and then reach the sounds through static calls, while
 * Playing() looks the players up by the names of their objects. Since those calls go through one
 * current manager, the order in which managers, lists and games come and go matters and is tested
 * too.
 */
#include "engine/core/Workers.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/playables/loop/MinigameController.h"
#include "game/presentation/sound/GameSoundsHandler.h"
#include "game/presentation/sound/SoundManagerFeedBack.h"
#include "game/presentation/sound/SoundTriggers.h"
#include "game/presentation/sound/VoSoundList.h"
#include "game/shell/data/DataManager.h"
#include "game/shell/languages/LanguageUtility.h"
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
        // Both settings are reached through static functions and not through the world, so they
        // are set anew for each test.
        SoundPlayer::SfxGameSettingsState() = SoundPlayer::MusicGameSettingsStates() = true;
        // The names "Effects" and "Music" are what Playing() and the tests look up, so they must
        // change together.
        world.resources.memory["templates/Manager.json"] = R"({ "name": "Manager", "SoundManagerGame": { "soundPlayerFx": "Effects", "soundPlayerMusic": "Music" },
            "children": [ { "name": "Effects", "SoundPlayer": {} }, { "name": "Music", "SoundPlayer": { "playMusic": true } } ] })";
        world.Frame();
    }
    // The sink writes to a member of this fixture and has to be taken away before the fixture is
    // gone.
    ~GameSound() override { Log::SetSink({}); }

    Ref<SceneObject> Manager() {
        const auto object = world.Template("Manager").Instantiate();
        object->Get<SoundManagerGame>()->Initialize();
        return object;
    }
    // Sounds made here get their clip by hand, so a test can also call this just to make
    // "sounds/..." playable for templates that name it, without giving the list to a manager.
    Ref<SoundList> List(const std::string& name, const std::vector<std::string>& sounds) {
        const auto list = world.MakeObject(world.Scene(), name).Add<SoundList>();
        for (const std::string& sound : sounds) {
            world.resources.memory["sounds/" + sound + ".json"] = R"({ "type": "SoundInfo", "fading": true, "fadeOutTime": 1 })";
            SoundInfo& info = world.Load<SoundInfo>("sounds/" + sound);
            // The same sound may be asked for by several lists, and a loaded one can already have
            // its clip; it must not get another.
            if (info.audioClips.empty()) info.audioClips.push_back(clip);
            list->sounds.push_back(info);
        }
        return list;
    }
    /// What sounds and is not on its way out.
    static std::vector<std::string> Playing(const char* player) {
        std::vector<std::string> names;
        // A sound that fades out stays among the playing ones until the fade is over, so it has to
        // be left out by hand.
        for (const auto& event : World::Get().Named(player)->Get<SoundPlayer>()->PlayingSounds())
            if (!event->IsFadingOut()) names.push_back(event->Name());
        return names;
    }
    void Seconds(double seconds) {
        for (int i = 0; i < std::lround(seconds * SECOND); ++i) world.Frame();
    }

    World world;
    std::vector<std::string> log;
    // Ten seconds of silence, so a normalized time of 0.1 is one second.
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

    // The flag carries the position over: "one" stood at 5 of 10 seconds, so "two" begins at about
    // 0.5 and not at 0.
    SoundManagerGame::PlayMusic("two", true);
    Seconds(0.1);
    EXPECT_THAT(Playing("Music"), ElementsAre("two"));
    EXPECT_NEAR(player->GetNormalizedTime(player->PlayingSounds().back()->EventID()), 0.5, 0.02) << "from where the other was";

    // Without the flag the new tune waits for the old one's fade of one second, so half a second
    // later neither is counted.
    SoundManagerGame::PlayMusic("three");
    Seconds(0.5);
    EXPECT_THAT(Playing("Music"), ElementsAre()) << "the old one fades first";
    // "one" takes the waiting place of "three". The fade of "two" still ends one second after it
    // began, so "one" is heard by the time of the next check, 1.5 seconds in.
    SoundManagerGame::PlayMusic("one");
    Seconds(1);
    EXPECT_THAT(Playing("Music"), ElementsAre("one")) << "whoever waited is forgotten";
    SoundManagerGame::PlayMusic("two");
    // At this moment "two" waits while "one" fades, and the stop has to deal with both: end the
    // one and forget the other.
    SoundManagerGame::StopCurrentMusic();
    Seconds(2);
    EXPECT_TRUE(player->PlayingSounds().empty()) << "neither the old one nor the one that waited";
    SoundManagerGame::PlayMusic("two", true);
    Seconds(0.1);
    EXPECT_NEAR(player->GetNormalizedTime(player->PlayingSounds().back()->EventID()), 0, 0.02) << "nothing to go on from";
    // "four" is only in the second list added, and the player does not know it: the first list
    // stays in use.
    SoundManagerGame::PlayMusic("four");
    Seconds(2);
    EXPECT_THAT(log, testing::Contains("The sound four is not included on the playlists of the SoundPlayer Music"));
}

TEST_F(GameSound, OneVoiceAtATime) {
    Manager();
    SoundManagerGame::AddSpecificVo(List("Voices", {"hello", "bye", "well"}));
    SoundManagerGame::PlayVoSingleMode("hello", 0.5f);
    SoundManagerGame::PlaySfx("well");
    // The number is the time "hello" takes to fade, not a delay: "bye" is heard at once. "well"
    // was played as an effect and is left alone.
    SoundManagerGame::PlayVoSingleMode("bye", 0.5f);
    EXPECT_THAT(Playing("Effects"), ElementsAre("well", "bye"));
    Seconds(0.6);
    // After 0.6 seconds "hello" is really gone and not merely fading. With the sound's own fade of
    // one second there would still be three.
    EXPECT_EQ(world.Named("Effects")->Get<SoundPlayer>()->PlayingSounds().size(), 2u);
    SoundManagerGame::StopSfx("bye");
    // A name that no list knows starts nothing and leaves the effect playing.
    SoundManagerGame::PlayVoSingleMode("nobody", 0.5f);
    EXPECT_THAT(Playing("Effects"), ElementsAre("well"));
}

TEST_F(GameSound, ListsComeAndGoWithTheirGames) {
    Manager();
    const auto first = List("First", {"splash"}), second = List("Second", {"drip"});
    SoundManagerGame::AddSpecificSoundList(first);
    // Adding the same list twice leaves one complaint and does no harm: its sound can still be
    // played.
    SoundManagerGame::AddSpecificSoundList(first);
    EXPECT_THAT(log, ElementsAre("the list First is already added, check your logic"));
    const int splash = SoundManagerGame::PlaySfx("splash");
    EXPECT_TRUE(SoundManagerGame::IsPlaying(splash));
    // A second list of this kind replaces the first, whose object is destroyed; the reference is
    // empty after the next frame. From then on "splash" cannot be found and gives -1.
    SoundManagerGame::AddSpecificSoundList(second);
    world.Frame();
    EXPECT_FALSE(first) << "the old one ends";
    EXPECT_EQ(SoundManagerGame::PlaySfx("splash"), -1);

    const auto voices = List("Voices", {"hello"});
    SoundManagerGame::AddSpecificVo(voices);
    EXPECT_EQ(SoundManagerGame::SpecificSoundList(), voices);
    // Both lists go without the manager being told. It must notice that they are gone, and the
    // list added next must work as if they had never been there.
    voices->Object().Destroy();
    second->Object().Destroy();
    world.Frame();
    EXPECT_FALSE(SoundManagerGame::SpecificSoundList());
    SoundManagerGame::AddSpecificSoundList(List("Third", {"bang"}));
    EXPECT_EQ(SoundManagerGame::PlaySfx("hello"), -1);
    EXPECT_NE(SoundManagerGame::PlaySfx("bang"), -1);
}

TEST_F(GameSound, OneManagerInAScene) {
    // An ID of -1 is what a failed play gives back, so passing it on must stay silent even without
    // a manager. The ID 3 further down is answered with a message.
    SoundManagerGame::StopSfx(-1);
    SoundManagerGame::MuteSfx(-1, 0);
    EXPECT_TRUE(log.empty());
    EXPECT_EQ(SoundManagerGame::PlaySfx("pop"), -1);
    // This and the PlaySfx before it leave one message between them, so five calls make four
    // lines.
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
    // No frame passes before the next manager is made, so the old object is still there but
    // ending. It must not count as the one instance, or the newcomer would be turned away.
    first->Destroy();
    const auto next = Manager();
    EXPECT_EQ(&SoundManagerGame::Instance()->Object(), next.Get()) << "the old one is already on its way out";

    world.resources.memory["scenes/Beach.json"] = R"({ "name": "Beach", "children": [ { "name": "Sounds", "template": "Manager" } ] })";
    // Here both managers are alive, but in different scenes, and the one in the scene opened later
    // wins. Within one scene it is the earlier one that stays.
    world.OpenBeside("Beach");
    world.Frame();
    const auto newcomer = world.Scene("Beach")->GetBelow<SoundManagerGame>();
    newcomer->Initialize();
    EXPECT_EQ(SoundManagerGame::Instance(), newcomer) << "the other's scene is left behind";
}

TEST_F(GameSound, MusicStepsBackForVoicesAndWhileItsSceneIsLeft) {
    using namespace KivoWorld::Core::Messaging;
    world.resources.memory["mixer/music.json"] = R"({ "type": "MixerGroup", "volume": 0.5 })";
    // This snapshot names no levels, so the group keeps its own volume of 0.5. The other two pull
    // the same group down to 0.1 and 0.2, which lets the gain tell which snapshot is in force.
    world.resources.memory["mixer/normal.json"] = R"({ "type": "MixerSnapshot" })";
    world.resources.memory["mixer/loading.json"] = R"({ "type": "MixerSnapshot", "levels": [ { "group": "mixer/music", "volume": 0.1 } ] })";
    world.resources.memory["mixer/speaking.json"] = R"({ "type": "MixerSnapshot", "levels": [ { "group": "mixer/music", "volume": 0.2 } ] })";
    world.resources.memory["mixer/voices.json"] = R"({ "type": "MixerGroup", "takesTurns": true })";
    world.resources.memory["templates/Radio.json"] = R"({ "name": "Radio", "AudioSource": { "group": "mixer/music" },
        "MixerSnapShotOnLeaveScene": { "normalSnapShot": "mixer/normal", "loadingSnapshot": "mixer/loading", "speakingSnapshot": "mixer/speaking" } })";
    const auto radio = world.Template("Radio").Instantiate()->Get<AudioSource>();
    Seconds(1);
    EXPECT_NEAR(radio->Gain(), 0.5f, 0.01f);
    const auto voice = world.MakeObject(world.Scene(), "Voice").Add<AudioSource>();
    voice->group = world.Load<MixerGroup>("mixer/voices");
    voice->clip = &clip;
    voice->Play();
    Seconds(0.3);
    EXPECT_NEAR(radio->Gain(), 0.2f, 0.01f) << "somebody speaks";
    voice->Stop();
    Seconds(0.7);
    EXPECT_NEAR(radio->Gain(), 0.5f, 0.01f);
    voice->Play();
    // The voice is still speaking when the scene is left, and the gain goes to 0.1 and not to 0.2:
    // leaving comes before speaking.
    MessageCenter::Instance().TriggerEvent(MessageID::Common_GotoMenu);
    Seconds(0.7);
    EXPECT_NEAR(radio->Gain(), 0.1f, 0.01f);
    voice->Stop();
    // No new scene arrives after the message, and about 5.2 seconds later the music has come back
    // by itself.
    Seconds(4.5);
    EXPECT_NEAR(radio->Gain(), 0.5f, 0.01f) << "nothing else has come";
}

/// Each game: its sounds, and those that answer the child.
TEST_F(GameSound, AnswersChangeWithTheGame) {
    world.resources.memory["templates/Feedback.json"] = R"({ "name": "Feedback", "SoundManagerFeedBack": { "soundPlayerFx": "" }, "SoundPlayer": {} })";
    Manager();
    world.Template("Feedback").Instantiate();
    SoundManagerFeedBack::PlayFeedBackGreat();
    EXPECT_TRUE(log.empty()) << "silent until a game has come";

    // No manager gets this list; it only gives the sounds their clips before the templates below
    // refer to them.
    List("Unused", {"yes", "no", "hooray", "intro", "bird"});
    const auto handler = [&](const std::string& name, const std::string& sounds, const std::string& fields) {
        world.resources.memory["templates/" + name + ".json"] = R"({ "name": "Game", "GameSoundsHandler": { "feedbackSoundList": "Answers")" + fields +
            R"( }, "children": [ { "name": "Answers", "SoundList": { "sounds": [)" + sounds + "] } } ] }";
        return world.Template(name).Instantiate();
    };
    const auto first = handler("First", R"("sounds/yes", "sounds/no")", R"(, "feedbackPositive": "sounds/yes", "feedbackNegative": "sounds/no")");
    world.Frame();
    SoundManagerFeedBack::PlayFeedbackPositive();
    // The first game sets no sound for this answer, so nothing joins "yes".
    SoundManagerFeedBack::PlayFeedBackGreat();
    EXPECT_THAT(Playing("Feedback"), ElementsAre("yes"));
    // The second game is built before a frame has passed, while the first is still ending. When
    // the first then goes, it must not take the second one's place as the instance with it.
    first->Destroy();
    handler("Second", R"("sounds/hooray")", R"(, "feedbackPositive": "sounds/hooray")");
    EXPECT_TRUE(GameSoundsBaseHandler::Instance()) << "built while the first was still there";
    Seconds(0.1);
    SoundManagerFeedBack::PlayFeedbackPositive();
    // The second game has no negative answer. The "no" of the first must be forgotten and not
    // looked up in a list that is gone.
    SoundManagerFeedBack::PlayFeedbackNegative();
    EXPECT_THAT(Playing("Feedback"), ElementsAre("hooray"));
    EXPECT_TRUE(log.empty()) << "no complaint about sounds that went with their game";
    EXPECT_EQ(SoundManagerFeedBack::PlaySpecificSfx("  "), -1);
}

/// It is named in one language and heard in another, which takes longer.
TEST_F(GameSound, AGameSpeaksItsIntroductionFirst) {
    Manager();
    List("Unused", {"intro", "bird"});
    // This clip lasts one second, while "sounds/intro" of the same name lasts ten. The
    // introduction is named by the short one and heard from the game's own list.
    AudioClip named{std::vector<float>(Samples::RATE)};
    world.resources.memory["named/intro.json"] = R"({ "type": "SoundInfo" })";
    world.Load<SoundInfo>("named/intro").audioClips = {&named};
    world.resources.memory["templates/Game.json"] = R"({ "name": "Game", "GameSoundsHandler": { "introSound": "named/intro", "gameSpecificSounds": "Sounds", "gameAmbient": "sounds/bird" },
        "children": [ { "name": "Sounds", "SoundList": { "sounds": ["sounds/intro", "sounds/bird"] } } ] })";
    world.Template("Game").Instantiate();
    // The ambient sound begins first and the introduction follows after about one second: it is
    // absent at 0.9 and heard at 1.1.
    Seconds(0.9);
    EXPECT_THAT(Playing("Effects"), ElementsAre("bird"));
    Seconds(0.2);
    EXPECT_THAT(Playing("Effects"), ElementsAre("bird", "intro"));
    // The introduction runs from about 1 to 11 seconds. The first level is still on at 10.8 and
    // over at 11.2, so the length of the sound that is heard counts, not the one second of the
    // sound that names it.
    Seconds(9.7);
    EXPECT_TRUE(GameSoundsBaseHandler::IsFirstLevel());
    Seconds(0.4);
    EXPECT_FALSE(GameSoundsBaseHandler::IsFirstLevel());
}

TEST_F(GameSound, AGameIsExplainedOnce) {
    Manager();
    SoundManagerGame::AddSpecificVo(List("Voices", {"how"}));
    world.resources.memory["templates/Game.json"] = R"({ "name": "Game", "MinigameController": { "saveId": "GameColors" }, "GameIntroTrigger": { "voSound": "sounds/how" } })";
    const auto play = [&] {
        const auto game = world.Template("Game").Instantiate();
        // The second start stands for the next level, which must not bring the explanation again.
        for (int level = 0; level < 2; ++level) game->Get<KivoWorld::Playables::MinigameController>()->OnStartLevelAction();
        return Playing("Effects").size();
    };
    EXPECT_EQ(play(), 1u);
    // The key has to be the saveId in the template, since progress is kept under it.
    KivoWorld::Data::Manager::DataManager::Instance().CachedGameData().GameProgression.GameSkillMap["GameColors"] = 3;
    EXPECT_EQ(play(), 1u) << "it was played before";
}

TEST_F(GameSound, VoicesSpeakTheChildsLanguage) {
    using KivoWorld::Core::Localization::LanguageUtility;
    world.resources.folders = {"build/content", "assets"};
    // "Lines" names a sound that is looked up in the language in use, while "SoundsLanguages"
    // spells its paths out for each language. The spelled out ones come first in the result.
    world.resources.memory["templates/Voices.json"] = R"({ "name": "Voices", "VoSoundList": { "Lines": ["red"], "SoundsLanguages": [
        { "Language": "English", "Sounds": ["speech/English/blue"] }, { "Language": "German", "Sounds": ["speech/German/blue"] } ] } })";
    const auto voices = world.Template("Voices").Instantiate()->Get<VoSoundList>();
    const auto spoken = [&] {
        std::vector<std::string> all;
        for (const auto& sound : voices->sounds) all.push_back(sound->Path());
        return all;
    };
    // Chinese has no entry of its own, so "blue" falls back to English while "red" is still found
    // in Chinese. Australian English uses the English sounds for both.
    const struct { KivBaseLanguage language; std::vector<std::string> lines; } cases[] = {
        {KivBaseLanguage::German, {"speech/German/blue", "speech/German/red"}},
        {KivBaseLanguage::ChineseSimplified, {"speech/English/blue", "speech/ChineseSimplified/red"}},
        {KivBaseLanguage::EnglishAU, {"speech/English/blue", "speech/English/red"}}};
    world.Frame();
    // The first frame lets the loading begin, this waits for the background work, and the frame
    // after it takes up the results. Without all three the list could still be incomplete.
    The<Workers>().Finish();                            // the texts have come
    world.Frame();
    EXPECT_THAT(spoken(), ElementsAre("speech/English/blue", "speech/English/red"));
    for (const auto& one : cases) {
        LanguageUtility::SetBookLanguage(one.language);
        // The test raises the event itself once the language is set, as the list is expected to
        // follow the change.
        LanguageUtility::OnChangeBookLanguage()();
        EXPECT_EQ(spoken(), one.lines) << ToText(one.language);
    }
}

/// Words have other names in each language, and the game begins before all of them are made.
TEST_F(GameSound, WordsOfANewLanguageAreHeardOnceTheyAreSpoken) {
    world.resources.folders = {"build/content", "assets"};
    world.resources.memory["templates/Voices.json"] = R"({ "name": "Voices", "VoSoundList": { "Lines": ["hats/"] } })";
    const auto speak = [&](const std::string& file) {
        world.resources.memory[file + ".ogg"] = "";
        world.resources.memory[file + ".json"] = R"({ "type": "SoundInfo" })";
        world.Load<SoundInfo>(file).audioClips.push_back(clip);
    };
    Manager();
    speak("speech/English/hats/hat");
    const auto voices = world.Template("Voices").Instantiate()->Get<VoSoundList>();
    world.Frame();
    The<Workers>().Finish();
    world.Frame();
    KivoWorld::Core::Localization::LanguageUtility::SetBookLanguage(KivBaseLanguage::German);
    KivoWorld::Core::Localization::LanguageUtility::OnChangeBookLanguage()();
    SoundManagerGame::AddSpecificVo(voices);
    // The German file does not exist yet, so this is silent. The same call has to work once the
    // file is made, without another change of language.
    SoundManagerGame::PlayVoSingleMode("hut", 0);
    EXPECT_THAT(Playing("Effects"), ElementsAre());
    speak("speech/German/hats/hut");
    SoundManagerGame::PlayVoSingleMode("hut", 0);
    EXPECT_THAT(Playing("Effects"), ElementsAre("hut"));
    // Of the files made here only the English one is called "hat", so it is heard though the
    // language is German.
    SoundManagerGame::PlayVoSingleMode("hat", 0);
    world.Frame();
    EXPECT_THAT(Playing("Effects"), ElementsAre("hat")) << "a word without a translation";
}

TEST_F(GameSound, AThingSoundsOnceAtATime) {
    Manager();
    SoundManagerGame::AddSpecificSoundList(List("Sounds", {"ring"}));
    SoundInfoReference bell;
    bell.Sound = world.Load<SoundInfo>("sounds/ring");
    bell.CoolDown = 2;
    const auto rings = [&] { return Playing("Effects").size(); };
    bell.Play();
    EXPECT_EQ(rings(), 0u) << "not active";
    bell.Active = true;
    bell.Play();
    Seconds(1.5);
    bell.Play();
    // The sound with ID 1 stands at 1.5 of 10 seconds. Had the second Play been let through, it
    // would have been cut short and begun again.
    EXPECT_NEAR(world.Named("Effects")->Get<SoundPlayer>()->GetNormalizedTime(1), 0.15, 0.01) << "still the first";
    Seconds(0.6);
    // By now 2.1 seconds have passed, more than the cool down of 2, so the sound may start again.
    // The old one fades and is no longer counted.
    bell.Play();
    EXPECT_EQ(rings(), 1u) << "the first makes room";
    bell.Stop();
    EXPECT_EQ(rings(), 0u);
}
