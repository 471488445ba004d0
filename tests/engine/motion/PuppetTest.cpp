// Puppets, with the real heroes.
#include "Actor.h"
#include "engine/data/Value.h"
#include "engine/draw/Sprite.h"
#include "engine/motion/Gaze.h"
#include "engine/motion/Puppet.h"
#include "engine/motion/Speech.h"
#include "engine/motion/StateMachine.h"
#include "engine/motion/Tween.h"

// Loads the project with its built content and puts both heroes on a stage written in memory. Time
// goes by one fixed step for each reading of the clock, so what the tests see doesn't depend on
// the speed of the machine.
class Heroes : public testing::Test {
protected:
    explicit Heroes(double frame = World::STEP) {
        _world.resources.folders = {"build/content", "assets"};
        _world.clock = [frame, now = 0.0]() mutable { return now += frame; };
        _world.LoadProject();
        _world.resources.memory["scenes/Stage.json"] = R"({ "children": [
            { "name": "Kivo", "template": "characters/Kivo", "Puppet": { "outfit": "doctor" }, "set": { "root/body/head/Sprite.color": "sun" } }, { "name": "Mibu", "template": "characters/Mibu" } ] })";
        _world.Open("Stage");
        // Lets the puppets dress, so that a test can count the doctor's clothes at once.
        _world.Frame();
    }
    void Play(double seconds) {
        // The thousandth taken off keeps rounding in the added steps from costing one frame too
        // many.
        for (const double end = _world.time.now + seconds - 0.001; _world.time.now < end;) _world.Frame();
    }
    SceneObject& Hero(const char* name = "Kivo") { return *Top().Find(name); }
    Puppet& Doll(const char* name = "Kivo") { return *Hero(name).Get<Puppet>(); }
    std::string Look(const char* part) { return Doll().Part(part)->Get<Sprite>()->art; }

    World _world;
};

TEST_F(Heroes, FeetDoNotSlide) {
    // The sole of a foot touches the floor with one point; while it does, that point may not move.
    const Vec3 SOLE[] = {{-0.16f, -0.26f, 0}, {0, -0.26f, 0}, {0.24f, -0.26f, 0}, {0.48f, -0.26f, 0}};
    for (const float speed : {0.9f, 1.8f, -1.2f, 4.5f}) {
        SceneObject& kivo = Hero();
        kivo.position = {0, 0, 0};
        // Linear, so that the body goes at an even speed: at 1.8 it covers 5.4 units in 3 s.
        To(kivo, kivo.position.x, speed * 3, 3).Ease(Ease::Linear);
        // Skips the start, where the gait may not have settled yet.
        Play(0.6);
        float total = 0;
        int planted = 0;
        // Empty in the first frame, which is why the comparison below waits for the second.
        Vec3 before[2][4];
        for (int frame = 0; frame < 120; ++frame) {
            _world.Frame();
            for (const int side : {0, 1}) {
                const Matrix foot = Doll().Part(side ? "foot_far" : "foot_near")->ToWorld();
                int lowest = 0;
                Vec3 now[4];
                // Each point is stored before it is compared, so now[lowest] is always filled. The
                // sole of the far foot is taken 0.02 higher.
                for (int i = 0; i < 4; ++i)
                    if ((now[i] = foot * (SOLE[i] + Vec3(0, side * 0.02f, 0))).y < now[lowest].y) lowest = i;
                // The same point has to be near the floor in both frames. Comparing the lowest of
                // one frame with the lowest of the other would take the rolling from heel to toe
                // for a slide.
                if (frame && now[lowest].y < 0.02f && before[side][lowest].y < 0.02f) {
                    total += std::abs(now[lowest].x - before[side][lowest].x);
                    ++planted;
                }
                std::copy(now, now + 4, before[side]);
            }
        }
        // Makes sure that enough was measured: a foot that never touched the floor would say
        // nothing about sliding.
        EXPECT_GT(planted, 60) << speed;
        // The mean slip a frame may be a fifth of the body's way: at speed 1.8 that is 0.36 *
        // STEP.
        EXPECT_LT(total / float(planted), 0.2f * std::abs(speed) * float(World::STEP)) << speed;       // a small part of the way
    }
}

TEST_F(Heroes, WearClothesAndHats) {
    // Clothes are known by the folder in the path of their art: five pieces for the doctor, one
    // for the baker.
    const auto clothes = [this] { return std::ranges::count_if(Hero().GetAllBelow<Sprite>(), [](const auto& sprite) { return sprite->art.find("/clothes/") != std::string::npos; }); };
    EXPECT_EQ(clothes(), 5);
    Doll().Dress("baker");
    _world.Frame();
    EXPECT_EQ(clothes(), 1);
    Doll().Dress("");
    Doll().Wear("crown");
    _world.Frame();
    EXPECT_EQ(clothes(), 0);
    EXPECT_FALSE(Doll().Part("brows")->IsActive());             // hidden under the hat

    SceneObject& hat = _world.MakeObject(Top(), "Hat");
    hat.Add<Sprite>()->art = "pictures/top-hat";
    hat.position = {0, 5, 0};
    // The length of the matrix's first column is the crown's scale in the world, with that of all
    // its parents. The search by name finds it both on the head and later on the floor.
    const auto size = [&] { return glm::length(Vec3(_world.Named("crown")->ToWorld()[0])); };
    const float worn = size();
    EXPECT_TRUE(Doll().Catch(hat));
    EXPECT_EQ(Doll().Hat(), Ref(hat));
    EXPECT_GT(hat.WorldPosition().y, 4);                        // it still has to fall
    Play(1.5);
    // The position is now relative to the place where hats are worn, so zero means that it has
    // landed.
    EXPECT_EQ(hat.position, Vec3(0));
    ASSERT_TRUE(Top().Find("crown"));                           // the old one lies on the floor
    EXPECT_NEAR(size(), worn, 0.01f) << "as large as it was";

    // The copy takes off its own hat. If it still pointed to the original's, the check on Doll()
    // below would fail.
    const auto copy = Hero().Instantiate();
    copy->Get<Puppet>()->Wear("");
    _world.Frame();
    EXPECT_FALSE(copy->Get<Puppet>()->Hat());
    EXPECT_TRUE(Doll().Hat());
    // Takes the hat away without telling the puppet, which must notice by itself within a frame
    // and show the brows again.
    hat.SetParent(Top());
    _world.Frame();
    EXPECT_FALSE(Doll().Hat());
    EXPECT_TRUE(Doll().Part("brows")->IsActive());
    EXPECT_FALSE(Doll().Catch(Hero("Mibu")));
}

TEST_F(Heroes, MoveTheMouthWithTheVoice) {
    const std::vector<float> silence(Samples::RATE);
    std::vector<float> voice(Samples::RATE);
    // A tone at 0.4 of full strength, one wave in about 251 samples.
    for (std::size_t i = 0; i < voice.size(); ++i) voice[i] = 0.4f * float(std::sin(double(i) / 40));
    AudioClip quiet(silence), loud(voice);
    Speech& speech = *Hero().Get<Speech>();
    std::set<std::string> looks;
    const auto watch = [&](AudioClip& clip) {
        looks.clear();
        speech.Say(clip);
        for (int i = 0; i < 45; ++i) {
            _world.Frame();
            // The first nine frames don't count, since the mouth may still be on its way from the
            // shape it had before.
            if (i > 8) looks.insert(Look("mouth"));
        }
    };
    watch(quiet);
    EXPECT_THAT(looks, testing::ElementsAre("characters/kivo/mouth/closed"));
    watch(loud);
    EXPECT_GT(looks.size(), 1u);
    EXPECT_FALSE(looks.contains("characters/kivo/mouth/closed"));
    // The clip lasts a second, and with this half second it is over, so the mouth goes back to its
    // smile.
    Play(0.5);
    EXPECT_FALSE(speech.IsTalking());
    EXPECT_EQ(Look("mouth"), "characters/kivo/mouth/smile");
}

TEST_F(Heroes, KeepTheirEarsUpWhenPutElsewhere) {
    const auto ear = [this] { return Doll().Part("ear_near")->rotation.z; };
    Play(1);
    const float before = ear();
    // A jump of 20 units in one frame. Taken for real movement it would throw the ears about, so
    // their angle is watched for six frames and may change by 3 at most.
    Hero().position = {20, 0, 0};
    for (int frame = 0; frame < 6; ++frame) {
        _world.Frame();
        EXPECT_NEAR(ear(), before, 3);
    }
}

TEST_F(Heroes, LookAtEachOther) {
    const auto eyes = [this] { return Doll().Part("pupils")->position.x; };
    Hero("Mibu").position = {4, 0, 0};
    Hero().Get<Gaze>()->LookAt(Hero("Mibu"));
    Play(0.5);
    EXPECT_GT(eyes(), 0.04f);
    // The mirrored hero's own x axis points the other way, so Mibu, still at x 4 in the world, now
    // lies on the negative side for the pupils.
    Hero().scale = {-1, 1, 1};                                  // turned away, it looks back over the shoulder
    Play(0.5);
    EXPECT_LT(eyes(), -0.04f);
}
