/*
 * Checks the gate that tells adults from children: how it judges a year of birth or a product,
 * whom it answers and when it closes. Show takes a listener, taps on the keypad become digits, and
 * the fourth digit of a year is judged without a further key. A right answer is heard while the
 * gate is still open, so the tests look at heard first and at IsOpen after a wait. Wrong guesses
 * are counted beyond a single opening.
 */
#include "engine/core/DateTime.h"
#include "engine/driver/Player.h"
#include "engine/text/Text.h"
#include "framework/core/base/KivBase.h"
#include "framework/services/KivParentsLockManager.h"
#include "framework/services/lock/KivParentsLockUIManager.h"
#include <gmock/gmock.h>

/// A gate over some scene, and what those hear who asked for it.
struct Gate : testing::Test, Tracked {
    explicit Gate(Vec2 size = {1280, 720}) : player(At(size)), panel(size.x > size.y ? "KivParentsLock/Landscape/Panel/" : "KivParentsLock/Portrait/Panel/") {}
    static Start At(Vec2 size) {
        Start start;
        start.scene = "Pages";
        start.headless = true;
        start.date = "2026-06-01";
        start.size = size;
        return start;
    }
    void Answer(bool isAdult) { heard += isAdult ? "yes " : "no "; }
    void Grown() { heard += "grown "; }
    // A null argument is heard as nothing; page needs both an adult and the arguments that were
    // given to Show.
    void AnswerWith(bool isAdult, const KivParentsLockManager::Arguments* given) { heard += !given ? "nothing " : isAdult && given->contains("page") ? "page " : "wrong "; }
    void Open() {
        KivParentsLockManager::Show({this, &Gate::Answer});
        // By then the panel has finished growing and takes taps.
        player.Wait(0.6);
    }
    void Type(const std::string& digits) {
        for (const char digit : digits) player.Tap(panel + "Keypad/" + digit);
    }
    std::string Digits() const {
        std::string all;
        for (const auto& box : player.Find(panel + "Question/YearOfBirth/Digits")->Children()) all += box->Find("Figure")->Get<Text>()->source;
        return all;
    }
    static bool IsOpen() { return KivParentsLockManager::IsActiveAndVisible(); }

    Player player;
    std::string panel, heard;
};
struct HighGate : Gate { HighGate() : Gate({720, 1280}) {} };

TEST(GateKinds, KnowTheirAnswers) {
    World world;
    The<WallClock>().Set(DateTime(2026, 6, 1));
    // In 2026 the year 2012 makes 14 and passes, while 2013 makes 13 and fails; 1926 makes 100 and
    // passes, 1925 makes 101 and fails. A year to come and 0000 fail too.
    for (const auto& [year, isRight] : std::map<std::string, bool>{{"2012", true}, {"2013", false}, {"1926", true}, {"1925", false}, {"2030", false}, {"0000", false}}) {
        KivParentsLockGateYearOfBirth gate;
        for (const char digit : year) gate.AddInput(digit - '0');
        EXPECT_EQ(gate.CorrectInput(), isRight) << year;
    }
    KivParentsLockGateMathMultiplication gate;
    EXPECT_FALSE(gate.CorrectInput());
    const int product = gate.FirstNumber * gate.SecondNumber;
    // A product below 10 would be typed with a leading zero here, so 0 and 6 have to count as 6.
    gate.AddInput(product / 10);
    gate.AddInput(product % 10);
    EXPECT_TRUE(gate.CorrectInput());
}

TEST_F(Gate, LetsAdultsPassAndGoes) {
    Open();
    Type("198");
    EXPECT_EQ(Digits(), "198");
    player.Tap(panel + "Keypad/Erase");
    Type("75");
    EXPECT_EQ(heard, "yes ");
    EXPECT_TRUE(IsOpen());
    player.Wait(0.7);
    EXPECT_FALSE(IsOpen());

    KivParentsLockManager::Show({this, &Gate::AnswerWith}, {{"page", 3}});
    player.Wait(0.6);
    Type("1980");
    EXPECT_EQ(heard, "yes page ");
    Open();                                                 // before the last one has closed
    EXPECT_EQ(Digits(), "");
    // Long enough for the closing of the last gate to end, which must not take the new one with
    // it.
    player.Wait(1);
    EXPECT_TRUE(IsOpen());
    Type("1980");
    EXPECT_EQ(heard, "yes page yes ");
}

TEST_F(Gate, ShakesFourTimesAndThenCloses) {
    Open();
    // The path without its last slash is the panel itself, which has to be back in this place
    // after a shake.
    const float place = player.Find(panel.substr(0, panel.size() - 1))->position.x;
    for (int wrong = 1; wrong <= 4; ++wrong) {
        Type("2020");
        Type("7");                                          // it doesn't listen while it shakes
        player.Wait(1.2);
        EXPECT_EQ(Digits(), "") << wrong;
        EXPECT_NEAR(player.Find(panel.substr(0, panel.size() - 1))->position.x, place, 0.01);
    }
    EXPECT_EQ(heard, "");
    player.Tap(panel + "Close");                            // who opens it again has no further guesses
    Open();
    EXPECT_EQ(std::exchange(heard, ""), "no ");
    // The fifth wrong year altogether: the four from before the closing still count, so this one
    // answers no and closes the gate.
    Type("2020");
    EXPECT_EQ(heard, "no ");
    player.Wait(2);
    EXPECT_FALSE(IsOpen());

    Open();                                                 // a child would guess on
    EXPECT_TRUE(player.Find(panel + "Question/Rest")->IsActive());
    // This year would pass, but it is not accepted while the gate rests, so no second answer is
    // heard.
    Type("1980");
    EXPECT_EQ(heard, "no ");
    player.Strike(Key::Back);
    EXPECT_EQ(heard, "no no ") << "but it can be left";
    Open();
    player.Wait(KivParentsLockManager::REST);
    EXPECT_FALSE(player.Find(panel + "Question/Rest")->IsActive());
    Type("1980");
    EXPECT_EQ(heard, "no no yes ");
}

/// Whoever hears that the gate was closed may want it again at once.
TEST_F(Gate, OpensAgainForWhoAsksAgain) {
    struct Stubborn : Tracked {
        // Asks anew from within the answer of the gate that is just closing; the new request must
        // not be lost in that closing.
        void Answer(bool isAdult) { if (!isAdult) KivParentsLockManager::Show({gate, &Gate::Answer}); }
        Gate* gate;
    } parent;
    parent.gate = this;
    KivParentsLockManager::Show({&parent, &Stubborn::Answer});
    player.Wait(0.6);
    player.Tap(panel + "Close");
    player.Wait(0.6);
    ASSERT_TRUE(IsOpen());
    Type("1980");
    EXPECT_EQ(heard, "yes ");
}

TEST_F(Gate, CanBeLeft) {
    Open();
    Type("19");
    // Back takes one digit away while there is one, 19 to 1 to nothing, and the third stroke
    // leaves the gate with a no.
    player.Strike(Key::Back);
    EXPECT_EQ(Digits(), "1");
    player.Strike(Key::Back);
    player.Strike(Key::Back);
    EXPECT_EQ(heard, "no ");
    player.Frame();
    EXPECT_FALSE(IsOpen());
    KivParentsLockManager::Show({this, &Gate::AnswerWith}, {{"page", 3}});
    player.Wait(0.6);
    player.Tap(panel + "Close");
    EXPECT_EQ(heard, "no nothing ");
    Open();
    // Closing by force answers nobody, so heard stays as it was.
    KivParentsLockManager::ForceClose();
    player.Wait(0.1);
    EXPECT_EQ(heard, "no nothing ");
    EXPECT_FALSE(IsOpen());
}

TEST_F(Gate, OthersAskForASum) {
    Kiv::Base::KivBase::Instance()->RuntimeCoreData().gameInformationData.countryCode = Kiv::Base::KivBaseCountryCode::CN;
    Open();
    const auto factor = [&](const char* name) { return std::stoi(player.Find(panel + "Question/Multiplication/Sum/" + name)->Get<Text>()->source); };
    const std::string product = std::to_string(factor("First") * factor("Second"));
    Type(product);
    // One digit could be the beginning of two, so a short product needs the finishing key, while
    // two digits are judged by themselves.
    if (product.size() == 1) player.Tap(panel + "Keypad/Left/Finish");
    EXPECT_EQ(heard, "yes ");
    player.Wait(1);
    Kiv::Base::KivBase::Instance()->RuntimeCoreData().baseInformationData.killParentsLock = true;
    KivParentsLockManager::Show({this, &Gate::Answer});
    // With the lock killed, Show says yes at once and opens nothing; ForceShow below opens the
    // gate all the same.
    EXPECT_EQ(heard, "yes yes ");
    EXPECT_FALSE(IsOpen());

    KivParentsLockManager::OnParentsLockPanelScaleFinished().Add(this, &Gate::Grown);
    KivParentsLockManager::ForceShow({this, &Gate::Answer});
    EXPECT_EQ(heard, "yes yes ");
    player.Wait(0.6);
    EXPECT_EQ(heard, "yes yes grown ");
    const auto gate = player.world.First<KivParentsLockManager>();
    // Ends the gate by hand. The listeners of the static event must go with it, or Grown would be
    // called for later gates as well.
    gate->Get<KivParentsLockUIManager>()->Fade(0, [=] { gate->OnParentsLockFadeOutFinished(); });
    player.Wait(0.3);
    EXPECT_FALSE(IsOpen());
    EXPECT_TRUE(KivParentsLockManager::OnParentsLockPanelScaleFinished().All().empty());
}

TEST_F(HighGate, FitsAnUprightScreen) {
    Open();
    Type("1990");
    EXPECT_EQ(heard, "yes ");
}
