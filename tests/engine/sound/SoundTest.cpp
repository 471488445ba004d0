/*
 * Checks how sources, clips, groups and streams become mixed samples, without any sound device.
 * The clock moves by one step with each reading, and sound is taken either by whole frames of the
 * world or by Listen, which asks the mixer for samples directly; both move playing sources on.
 * Changed fields count from the end of a frame or when the source is asked something, which is why
 * some tests run a frame or call IsPlaying before they listen. Log lines are caught in a list so
 * that tests can compare them. The last test lets a second thread ask for sound while the game
 * changes its sources.
 */
#include "engine/core/Workers.h"
#include "engine/core/World.h"
#include "engine/sound/AudioListener.h"
#include "engine/sound/AudioMixer.h"
#include "engine/sound/AudioSource.h"
#include "engine/sound/Turns.h"
#include "tests/tools/OwnFolder.h"
#include <gmock/gmock.h>
#include <random>
#include <sndfile.h>
#include <thread>

// At 441 Hz one wave takes 100 samples, so whole and quarter waves are easy to count in the tests.
static std::vector<float> Wave(double seconds, double pitch = 441, float level = 0.5f) {
    std::vector<float> wave(std::size_t(std::llround(seconds * Samples::RATE)));
    for (std::size_t i = 0; i < wave.size(); ++i) wave[i] = level * float(std::sin(2 * M_PI * pitch * double(i) / Samples::RATE));
    return wave;
}

/// Plays what it is told to and counts what it is asked for.
struct Tone : AudioStream {
    // asked is also the phase of the tone, so a frame that was skipped or asked for twice would
    // shift the wave. left says how many frames remain until the stream ends.
    int asked = 0, left = INT_MAX;
    bool isSilent = false;
    int Read(float* stereo, int frames) noexcept override {
        const int given = std::min(frames, left);
        // Frames count as asked for in silence too, but then nothing is written and the buffer
        // stays as it was handed over.
        for (int i = 0; i < given; ++i, ++asked)
            if (!isSilent) stereo[i * 2] = stereo[i * 2 + 1] = 0.5f * float(std::sin(2 * M_PI * asked / 100));
        left -= given;
        // Fewer frames than asked for mean that the stream is over.
        return given;
    }
};

class Sound : public testing::Test {
protected:
    Sound() {
        // Each reading is one step later than the last, so a frame that reads the clock once lasts
        // one step.
        world.clock = [now = 0.0]() mutable { return now += World::STEP; };
        Log::SetSink([this](const Log::Line& line) { log.push_back(Log::ToText(line)); });
        world.Frame();
    }
    // log is declared after world and so is gone before it. A line written while the world comes
    // down must not reach it any more.
    ~Sound() override { Log::SetSink({}); }

    AudioSource& Source(AudioClip* clip = nullptr) {
        AudioSource& source = *world.MakeObject(world.Scene(), "Source").Add<AudioSource>();
        source.clip = clip;
        return source;
    }
    /// The next part of the sound, left and right in turn, asked for in steps.
    std::vector<float> Listen(int frames, int step = 4096) {
        std::vector<float> heard(std::size_t(frames) * 2);
        // The last request is cut to what is left, so that the buffer isn't overrun when step
        // doesn't divide frames.
        for (int at = 0; at < frames; at += step) The<AudioMixer>().Render(heard.data() + at * 2, std::min(step, frames - at));
        return heard;
    }
    static float Peak(const std::vector<float>& heard) {
        float peak = 0;
        for (const float value : heard) peak = std::max(peak, std::fabs(value));
        return peak;
    }
    void Frames(int count) { while (count--) world.Frame(); }

    const OwnFolder folder;
    World world;
    std::vector<std::string> log;
};

TEST_F(Sound, EndsInTheFrameWhereAWaitOfItsLengthEnds) {
    // The frames are seconds / pitch * 60, rounded up: 1.234 s take 74.04 and so 75, and one
    // second at pitch 1.5 takes 40. Being muted or unheard must not change the count.
    const struct { double seconds; float pitch; bool mute; int frames; } cases[] = {
        {1, 1, false, 60}, {1.234, 1, true, 75}, {0.001, 1, false, 1}, {1, 2, false, 30}, {1, 1.5f, false, 40}, {0.5, 0.5f, true, 60}};
    for (const bool isUnheard : {false, true})
        for (const auto& one : cases) {
            The<AudioMixer>().isUnheard = isUnheard;
            AudioClip clip(Wave(one.seconds));
            AudioSource& source = Source(&clip);
            source.pitch = one.pitch;
            source.mute = one.mute;
            source.Play();
            int frames = 0;
            // The limit only keeps a sound that fails to end from holding up the test.
            for (; source.IsPlaying() && frames < 100; ++frames) world.Frame();
            EXPECT_EQ(frames, one.frames) << one.seconds << " s at " << one.pitch << (isUnheard ? ", unheard" : "");
            EXPECT_EQ(source.Time(), 0);
        }
}

TEST_F(Sound, ItsTimeStandsWhileFrozenPausedOrInTheBackground) {
    AudioClip clip(Wave(10)), other(Wave(1));
    AudioSource& source = Source(&clip);
    // Play starts from a time set beforehand: from 2, sixty frames lead to 3.
    source.SetTime(2);
    source.Play();
    Frames(60);
    EXPECT_NEAR(source.Time(), 3, 1e-9);
    // Loudness is the root mean square, which for a sine of height 0.5 is 0.5 / sqrt(2), about
    // 0.354.
    EXPECT_NEAR(source.Loudness(), 0.5 * M_SQRT1_2, 0.01);

    // At pitch 0 a source still counts as playing, but is silent and stays at its place.
    source.pitch = 0;
    EXPECT_TRUE(source.IsPlaying());
    Frames(3);                                              // what a cut leaves behind dies away
    EXPECT_EQ(Peak(Listen(44100)), 0);
    EXPECT_TRUE(source.IsPlaying());
    EXPECT_EQ(source.Loudness(), 0);
    source.pitch = 1;
    // These sixty frames don't count, so the time is still 3 afterwards.
    The<AudioMixer>().SetSuspended(true);
    Frames(60);
    The<AudioMixer>().SetSuspended(false);
    EXPECT_TRUE(source.IsPlaying());
    EXPECT_NEAR(source.Time(), 3, 1e-9);

    source.Pause();
    EXPECT_FALSE(source.IsPlaying());
    Frames(60);
    // After a pause Play goes on from 3 and reaches 4. Called once more while the source plays, it
    // begins again at 0.
    source.Play();
    Frames(60);
    EXPECT_NEAR(source.Time(), 4, 1e-9);
    source.Play();
    EXPECT_EQ(source.Time(), 0);
    // Another clip ends the playing, and the source says so at once, without a frame in between.
    source.clip = &other;
    EXPECT_FALSE(source.IsPlaying());
}

TEST_F(Sound, RequestsOfAnyLengthGiveTheSameSamples) {
    MixerGroup music;
    MixerSnapshot quiet;
    quiet.levels = {{&music, 0.2f}};
    AudioClip loop(Wave(0.3, 300)), loud(Wave(0.7, 500, 0.9f), 2);
    std::vector<float> first;
    for (const int step : {44100, 1, 7, 64, 512, 735}) {
        Tone tone;
        AudioSource &a = Source(&loop), &b = Source(&loud), &c = Source();
        a.loop = true;
        a.pitch = 1.3f;
        c.group = &music;
        c.SetStream(&tone);
        // Puts the levels of the round before back at once; otherwise the blend to quiet would
        // start from where it ended.
        The<AudioMixer>().BlendTo({}, 0);
        // Makes 44160 frames, which is 690 * 64. The 64 * 600 frames heard below are a multiple of
        // 64 too, so each round starts at the same place within 64 frames.
        Listen(44100 - 44100 % 64 + 64);                    // the last round dies away
        for (AudioSource* source : {&a, &b, &c}) source->Play();
        The<AudioMixer>().BlendTo(quiet);
        const auto heard = Listen(64 * 600, step);
        if (first.empty()) first = heard;
        // Compared bit for bit: the size of the requests may not even change the rounding.
        EXPECT_TRUE(heard == first) << "in steps of " << step;
        // The tone ends with this round but the source doesn't, so the stream is taken off first.
        c.SetStream(nullptr);
        for (AudioSource* source : {&a, &b}) source->Stop();
    }
}

TEST_F(Sound, NothingClicks) {
    // A crest is where a cut would be heard most; a corner of the wave shows in the second difference.
    const auto corner = [](const std::vector<float>& heard) {
        float largest = 0;
        for (std::size_t i = 4; i < heard.size(); i += 2) largest = std::max(largest, std::fabs(heard[i] - 2 * heard[i - 2] + heard[i - 4]));
        return largest;
    };
    // No frame passes in this test, so acts that only set a field also call IsPlaying to make the
    // source take notice.
    const std::pair<const char*, void (*)(AudioSource&)> acts[] = {
        {"stop", [](AudioSource& s) { s.Stop(); }}, {"pause", [](AudioSource& s) { s.Pause(); }}, {"seek", [](AudioSource& s) { s.SetTime(1.0005); }},
        {"restart", [](AudioSource& s) { s.Play(); }}, {"freeze", [](AudioSource& s) { s.pitch = 0; s.IsPlaying(); }},
        {"mute", [](AudioSource& s) { s.mute = true; s.IsPlaying(); }}, {"other clip", [](AudioSource& s) { s.clip = nullptr; s.IsPlaying(); }},
        {"inactive", [](AudioSource& s) { s.Object().SetActive(false); }}, {"end inside a wave", [](AudioSource& s) { s.SetTime(2.99); }},
        {"a loop that does not meet itself", [](AudioSource& s) { s.loop = true; s.SetTime(2.99); }}};
    auto wave = Wave(4);
    // 1323 whole waves and 25 samples, a quarter wave. Both acts that seek to 2.99 get there
    // within the half second that is heard afterwards.
    wave.resize(132325);                                    // ends on a crest too
    AudioClip clip(wave);
    for (const auto& [name, act] : acts) {
        AudioSource& source = Source(&clip);
        source.Play();
        // 200 whole waves and a quarter, so that the act comes on a crest.
        auto heard = Listen(20025);
        act(source);
        const auto after = Listen(22050);
        // Joined into one piece, as the step between the last sample before the act and the first
        // one after it is what counts.
        heard.insert(heard.end(), after.begin(), after.end());
        EXPECT_LT(corner(heard), 0.05f) << name;            // a hard cut: 0.5
        source.Stop();
        Listen(4096);
    }
}

TEST_F(Sound, TheSumNeverPassesOneAndQuietSoundsStayAsTheyAre) {
    AudioClip loud(Wave(1, 441, 0.9f)), quiet(Wave(1));
    AudioSource& alone = Source(&quiet);
    alone.Play();
    const auto heard = Listen(4410);
    // A clip with one channel sounds the same on both sides, so two values in a row share one
    // sample. The comparison is exact: below the limit the mixer may not touch the sound.
    for (std::size_t i = 0; i < heard.size(); ++i) ASSERT_EQ(heard[i], float(quiet.Sound()->values[i / 2]) / 32768);
    // Together these would reach about 7, so the sum has to be held down; it should still come
    // close to 1.
    for (int i = 0; i < 8; ++i) Source(&loud).Play();
    const float peak = Peak(Listen(44100));
    EXPECT_LE(peak, 1);
    EXPECT_GT(peak, 0.9f);
}

TEST_F(Sound, StreamsAreAskedOnlyWhileTheyPlay) {
    Tone tone;
    AudioSource& source = Source();
    source.SetStream(&tone);
    EXPECT_EQ(Peak(Listen(1000)), 0);
    EXPECT_EQ(tone.asked, 0);
    source.Play();
    const auto heard = Listen(44100);
    for (std::size_t i = 0; i < heard.size(); ++i) ASSERT_NEAR(heard[i], 0.5 * std::sin(2 * M_PI * double(i / 2) / 100), 1e-5);

    source.pitch = 0;
    // Until this frame is over the source still plays at its old pitch, so counting starts after
    // it.
    Frames(1);                                              // fields count from the end of a frame
    int before = tone.asked;
    Frames(60);
    EXPECT_EQ(tone.asked, before);
    source.pitch = 2;
    Frames(61);
    // The first of the 61 frames still runs at pitch 0. The other 60 take a second at double
    // speed, which is 88200 frames of the stream.
    EXPECT_NEAR(tone.asked, before + 88200, 4);
    tone.isSilent = true;
    Frames(2);
    EXPECT_EQ(Peak(Listen(1000)), 0);
    // Silence is not the end: a stream that delivers frames keeps its source playing whatever they
    // hold.
    EXPECT_TRUE(source.IsPlaying());
    // At pitch 2 a frame of the world needs 1470 frames, so the stream runs out within the first
    // one.
    tone.left = 1000;
    Frames(2);
    EXPECT_FALSE(source.IsPlaying());

    tone.left = INT_MAX;
    source.Play();
    // Destroyed while it plays: one frame later nobody may ask the stream any more.
    source.Object().Destroy();
    Frames(1);
    before = tone.asked;
    Frames(10);
    EXPECT_EQ(tone.asked, before);
}

TEST_F(Sound, GroupsBlendFromSnapshotToSnapshot) {
    MixerGroup all, music;
    // The volume of a group is multiplied by those above it.
    music.parent = &all;
    music.volume = 0.8f;
    MixerSnapshot quiet;
    quiet.levels = {{&music, 0.4f}, {&all, 0.5f}};
    AudioClip clip(Wave(1));
    AudioSource& source = Source(&clip);
    source.loop = true;
    source.group = &music;
    source.Play();
    // 128 frames hold more than one whole wave of 100, so the peak is a true crest; dividing by
    // the height of the wave leaves the volume.
    const auto volume = [&] { return Peak(Listen(128)) / 0.5f; };
    EXPECT_NEAR(volume(), 0.8, 0.01);
    The<AudioMixer>().BlendTo(quiet);
    Listen(13230);
    // After 0.3 s the blend is halfway: music from 0.8 to 0.6 and all from 1 to 0.75.
    EXPECT_NEAR(volume(), 0.6 * 0.75, 0.01);
    Listen(13230 + 512);
    EXPECT_NEAR(volume(), 0.4 * 0.5, 0.01);
    // A snapshot without levels leads back to the groups' own volumes, here without a blend.
    The<AudioMixer>().BlendTo({}, 0);
    Listen(512);
    EXPECT_NEAR(volume(), 0.8, 0.01);
}

TEST_F(Sound, WhoSpeaksIsHeardToTheEnd) {
    MixerGroup voices, narrator;
    voices.takesTurns = true;
    // The narrator's group doesn't take turns itself; it does so through its parent.
    narrator.parent = &voices;
    AudioClip sentence(Wave(3)), word(Wave(0.5)), answer(Wave(2));
    const auto speaker = [&](AudioClip& clip, MixerGroup* group) {
        AudioSource& source = Source(&clip);
        source.group = group;
        source.Play();
        return Ref(source);
    };
    // Each is made and played in this order, so first gets the turn and the next two voices have
    // to wait.
    const auto first = speaker(sentence, &narrator), second = speaker(answer, &voices), early = speaker(word, &voices), other = speaker(word, nullptr);
    Frames(24);
    EXPECT_NEAR(other->Time(), 0.4, 0.01) << "what is no voice waits for nobody";
    EXPECT_TRUE(second->IsPlaying() && second->IsWaiting());
    EXPECT_EQ(second->Time(), 0);
    EXPECT_EQ(The<Turns>().Speaker(), first);
    Frames(86);
    EXPECT_FALSE(early->IsPlaying()) << "a word that comes too late is left out";
    const auto gone = speaker(answer, &voices);
    speaker(word, &voices);
    // Stopped while still waiting: it must not get a turn later on.
    gone->Stop();
    // 185 frames have passed, five more than the sentence of three seconds lasts, and the next
    // voice still holds back.
    Frames(75);
    EXPECT_FALSE(first->IsPlaying());
    EXPECT_TRUE(second->IsWaiting()) << "a breath lies between them";
    // After 205 frames the pause is over, and second speaks before the voices that came later.
    Frames(20);
    EXPECT_EQ(The<Turns>().Speaker(), second);

    second->mute = true;
    EXPECT_EQ(The<Turns>().Speaker(), nullptr) << "who can't be heard holds nobody up";
    const auto loud = speaker(answer, &voices);
    Frames(1);
    EXPECT_FALSE(loud->IsWaiting());
    // Play by the one who has the turn starts again at once and doesn't send it to the end of the
    // line.
    loud->Play();
    EXPECT_FALSE(loud->IsWaiting()) << "it may begin anew";
    EXPECT_EQ(The<Turns>().Speaker(), loud);
}

TEST_F(Sound, WhoWaitsForATurnKeepsItWhileTheGameSleeps) {
    MixerGroup voices;
    voices.takesTurns = true;
    AudioClip sentence(Wave(2)), word(Wave(1));
    AudioSource &first = Source(&sentence), &second = Source(&word);
    for (AudioSource* source : {&first, &second}) {
        source->group = voices;
        source->Play();
    }
    Frames(10);
    // The clock jumps ahead by ten minutes, as after a long sleep. That time must not make the
    // waiting word count as too late.
    world.clock = [now = world.time.real + 600]() mutable { return now += World::STEP; };
    Frames(10);
    EXPECT_TRUE(second.IsWaiting());
    // 140 frames in all: the two seconds of the sentence are over after 120, and the rest leaves
    // time for the pause.
    Frames(120);
    EXPECT_EQ(The<Turns>().Speaker(), Ref(second));
}

TEST_F(Sound, IsHeardFromWhereTheListenerStands) {
    AudioClip clip(Wave(1));
    AudioSource& source = Source(&clip);
    source.loop = true;
    source.spatialBlend = 1;
    source.Object().position = {25, 0, 0};
    AudioListener& first = *world.MakeObject(world.Scene(), "First").Add<AudioListener>();
    AudioListener& second = *world.MakeObject(world.Scene(), "Second").Add<AudioListener>();
    // Of two listeners the later one counts. The source is 5 to its left, but 25 to the right of
    // the first.
    second.Object().position = {30, 0, 3};
    source.Play();
    const auto sides = [&] {
        // The frame passes the changes on, and the 512 frames let the old volume fade out before
        // the 200 that are measured, two whole waves.
        Frames(1);
        Listen(512);
        const auto heard = Listen(200);
        float left = 0, right = 0;
        for (std::size_t i = 0; i < heard.size(); i += 2) left = std::max(left, heard[i]), right = std::max(right, heard[i + 1]);
        return std::pair(left, right);
    };
    EXPECT_THAT(sides(), testing::Pair(testing::FloatNear(0.5f, 0.01f), testing::FloatNear(0.3f, 0.01f)));
    second.SetEnabled(false);
    // With the second listener off the first takes over: the sound is fainter and now louder on
    // the right.
    EXPECT_THAT(sides(), testing::Pair(testing::FloatNear(0.025f, 0.005f), testing::FloatNear(0.125f, 0.005f)));
    first.volume = 0;
    EXPECT_THAT(sides(), testing::Pair(0, 0));
}

TEST_F(Sound, ScenesSayWhatPlaysByItself) {
    world.resources.folders = {folder};
    world.resources.memory["scenes/S.json"] = R"({ "children": [ { "name": "Radio", "AudioSource": { "clip": "sounds/tune", "group": "mixer/music", "playsByItself": true, "loop": true } } ] })";
    world.resources.memory["mixer/music.json"] = R"({ "type": "MixerGroup", "volume": 0.5 })";
    world.Open("S");
    world.Frame();
    const auto radio = world.First<AudioSource>();
    EXPECT_TRUE(radio->IsPlaying());
    // The missing sound is told once, with the scene, the object and the field that name it.
    EXPECT_THAT(log, testing::ElementsAre("error: scenes/S.json: Radio/AudioSource/clip: no sound 'sounds/tune'"));
    EXPECT_GT(Peak(Listen(1000)), 0.05f);                   // the stand-in
    radio->Object().SetActive(false);
    EXPECT_FALSE(radio->IsPlaying());
    // playsByItself starts the source whenever its object becomes active, not only when the scene
    // opens.
    radio->Object().SetActive(true);
    EXPECT_TRUE(radio->IsPlaying());
}

static bool Store(const std::filesystem::path& path, const std::vector<float>& wave, int rate, int format) {
    SF_INFO info{};
    info.samplerate = rate;
    info.channels = 1;
    info.format = format;
    SNDFILE* const file = sf_open(path.c_str(), SFM_WRITE, &info);
    // sf_open has made the file by now, and the resources have to look again to know about it.
    World::Get().resources.LookAnew();
    // The order matters: nothing is written without a file, and only a successful close ends a
    // stored file.
    return file && sf_write_float(file, wave.data(), sf_count_t(wave.size())) == sf_count_t(wave.size()) && sf_close(file) == 0;
}

TEST_F(Sound, ReadsItsFileFormatsAndSurvivesBrokenOnes) {
    const struct { const char* name; int format; double error; } formats[] = {
        {"a.wav", SF_FORMAT_WAV | SF_FORMAT_PCM_16, 1e-4}, {"b.flac", SF_FORMAT_FLAC | SF_FORMAT_PCM_16, 1e-4},
        {"c.ogg", SF_FORMAT_OGG | SF_FORMAT_VORBIS, 0.02}, {"d.mp3", SF_FORMAT_MPEG | SF_FORMAT_MPEG_LAYER_III, 0.02}};
    // A fixed seed damages the files in the same way in each run, so a failure can be repeated.
    std::mt19937 random(1);
    const auto wave = Wave(0.5);
    for (const auto& format : formats) {
        const auto path = folder / format.name;
        ASSERT_TRUE(Store(path, wave, Samples::RATE, format.format)) << format.name;

        world.resources.folders = {folder};
        const std::string name = path.stem();
        const auto& clip = world.Load<AudioClip>(name);
        EXPECT_NEAR(clip.Length(), 0.5, 0.06) << format.name;
        double sum = 0;
        // The sum is divided by the half second that was stored, not by the length that was read,
        // so silence that a lossy format adds doesn't lower the result.
        for (const auto value : clip.Sound()->values) sum += std::pow(value / 32768.0, 2);
        EXPECT_NEAR(std::sqrt(sum / (0.5 * Samples::RATE)), 0.5 * M_SQRT1_2, format.error) << format.name;
        EXPECT_THAT(log, testing::IsEmpty());

        const std::string whole = *world.resources.Read(format.name);
        const std::string cut = "cut" + path.extension().string();
        // Keeps the first half, or for the ogg file all but its last nine bytes. What is left must
        // still give sound, with one message.
        world.resources.memory[cut] = whole.substr(0, name == "c" ? whole.size() - 9 : whole.size() / 2);
        EXPECT_GT(AudioClip(cut).Sound()->Frames(), 0);
        EXPECT_THAT(log, testing::ElementsAre(testing::HasSubstr("ends early"))) << cut;
        log.clear();
        for (int i = 0; i < 200; ++i) {
            std::string broken = whole;
            // Changes one to eight bytes: in odd rounds among the first 64, where the header lies,
            // in even ones anywhere.
            for (int hits = 1 + int(random() % 8); hits; --hits) broken[random() % std::min<std::size_t>(broken.size(), i % 2 ? 64 : broken.size())] = char(random());
            // Each third file is also cut at a random length, which may be 0.
            if (i % 3 == 0) broken.resize(random() % broken.size());
            const std::string other = "broken" + std::to_string(i) + name;
            world.resources.memory[other + path.extension().string()] = broken;
            const auto read = world.TryLoad<AudioClip>(other);
            // Not loading is as good as loading here; what counts is that reading comes to an end
            // without a crash.
            EXPECT_TRUE(!read || read->Sound()->Frames() >= 0);
        }
        EXPECT_THAT(log, testing::Each(testing::ContainsRegex("broken[0-9]+" + name))) << "each names its file";
        log.clear();
    }
}

TEST_F(Sound, ForgetsShortOnesAfterManyOthers) {
    const auto path = folder / "word.wav";
    ASSERT_TRUE(Store(path, Wave(4), Samples::RATE, SF_FORMAT_WAV | SF_FORMAT_PCM_16));
    world.resources.folders = {folder};
    const AudioClip word("word.wav");
    // Only watches the samples, so that the test itself doesn't keep them alive.
    const std::weak_ptr<const Samples> unpacked = word.Sound();
    EXPECT_EQ(word.Sound(), unpacked.lock()) << "it may be heard again";
    // Two hundred clips of four seconds each push the first one out, although word itself still
    // exists.
    for (int i = 0; i < 200; ++i) AudioClip("word.wav").Sound();
    EXPECT_TRUE(unpacked.expired());
    // Asked for again, the samples are simply unpacked anew.
    EXPECT_NEAR(double(word.Sound()->Frames()) / Samples::RATE, 4, 0.01);
}

TEST_F(Sound, KeepsHighTonesCleanThatAreStoredAtAnotherRate) {
    // The same quarter second of 6000 Hz, sampled at the given rate, so after conversion each one
    // should match the tone made at the mixer's rate.
    const auto tone = [](int rate) {
        std::vector<float> wave(std::size_t(rate / 4));
        for (std::size_t i = 0; i < wave.size(); ++i) wave[i] = 0.5f * float(std::sin(2 * M_PI * 6000 * double(i) / rate));
        return wave;
    };
    world.resources.folders = {folder};
    const auto expected = tone(Samples::RATE);
    for (const int rate : {22050, 48000}) {
        const std::string name = "tone" + std::to_string(rate);
        ASSERT_TRUE(Store(folder / (name + ".wav"), tone(rate), rate, SF_FORMAT_WAV | SF_FORMAT_PCM_16));
        const auto sound = world.Load<AudioClip>(name).Sound();
        ASSERT_NEAR(double(sound->Frames()), double(expected.size()), 2);
        double worst = 0;
        // Leaves out 100 samples at both ends, where a filter lacks neighbours; this also covers
        // the two samples by which the lengths may differ.
        for (std::size_t i = 100; i + 100 < expected.size(); ++i) worst = std::max(worst, std::fabs(sound->values[i] / 32768.0 - expected[i]));
        EXPECT_LT(worst, 0.01) << rate;
    }
}

TEST_F(Sound, MusicIsUnpackedWhileItPlays) {
    const auto path = folder / "music.flac";
    ASSERT_TRUE(Store(path, Wave(60), Samples::RATE, SF_FORMAT_FLAC | SF_FORMAT_PCM_16));
    world.resources.folders = {folder};
    AudioSource& source = Source(&world.Load<AudioClip>("music"));
    const auto unpacked = [&] {
        // The frame lets the source ask for more, and Finish waits until the workers have unpacked
        // it, so the number doesn't depend on their speed.
        Frames(1);
        The<Workers>().Finish();
        return double(source.clip->Sound(0)->ready) / Samples::RATE;
    };
    source.Play();
    // Only the next five or six seconds are unpacked ahead of the place that plays, not the whole
    // minute.
    EXPECT_NEAR(unpacked(), 6, 0.2);
    source.SetTime(31);
    // A jump moves the unpacking along with it: from 31 it reaches about 36.
    EXPECT_NEAR(unpacked(), 36, 0.2);
    Frames(30);
    EXPECT_NEAR(source.Loudness(), 0.5 * M_SQRT1_2, 0.01);
    source.SetTime(59.5);
    // Near the end there is less than that left, so it stops at the length of the clip.
    EXPECT_EQ(unpacked(), 60);
    Frames(30);
    EXPECT_FALSE(source.IsPlaying());
}

TEST_F(Sound, TheGameMayDoAnythingWhileTheDeviceAsks) {
    std::atomic<int> requests = 0;
    // Written by the device thread alone and read only after join, so it needs no lock.
    float peak = 0;
    auto& mixer = The<AudioMixer>();                        // made by the game, before anybody asks it
    std::jthread device([&] {
        std::vector<float> out(1024);
        for (; requests < 1000; ++requests) {
            mixer.Render(out.data(), 512);
            // A value above 1 sets the peak to 2, and so does one that is not a number, as it
            // fails the comparison. Later values can't lower it again.
            for (const float value : out) peak = std::fabs(value) <= 1 ? std::max(peak, std::fabs(value)) : 2;
            std::this_thread::sleep_for(std::chrono::microseconds(100));     // so that the game gets its turn
        }
    });
    std::mt19937 random(1);
    Tone tone;
    // A deque leaves its elements in place while it grows, so pointers to the clips stay valid.
    std::deque<AudioClip> clips;
    for (const double seconds : {0.001, 0.01, 0.05, 0.2}) clips.emplace_back(Wave(seconds));
    std::vector<AudioSource*> sources;
    for (int i = 0; i < 16; ++i) sources.push_back(&Source(&clips[0]));
    while (requests < 1000) {
        AudioSource& source = *sources[random() % sources.size()];
        switch (random() % 11) {
        case 0: source.clip = &clips[random() % clips.size()]; break;
        case 1: source.Pause(); break;
        case 2: source.Stop(); break;
        case 3: source.pitch = float(random() % 9) / 2; break;
        case 4: source.SetTime(0.01); break;
        case 5: source.volume = float(random() % 3) / 2; break;
        case 6: source.loop = random() % 2; break;
        case 7: source.SetStream(random() % 2 ? &tone : nullptr); break;
        case 8: source.pan = float(random() % 3) - 1; break;
        // Gets two of the eleven numbers, so that enough sources play in spite of all the stops.
        default: source.Play();
        }
    }
    // The sources live on with the world after the tone is gone, so none may keep it.
    for (AudioSource* source : sources) source->SetStream(nullptr);
    device.join();
    EXPECT_GT(peak, 0);
    EXPECT_LE(peak, 1);
}
