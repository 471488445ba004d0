// A child treats the patients.
#include "common/input/KivInput.h"
#include "game/jobs/doctor/DoctorBlocks.h"
#include "tests/tools/Item.h"
#include "tests/tools/JobStory.h"

using namespace KivoWorld::Jobs;

struct AtTheDoctor : testing::Test {
    // Static because it runs while the player is being initialised, before the fixture itself is
    // complete.
    static Start AtTheMenu(const std::string& next) {
        Start start;
        start.scene = "Menu";
        start.headless = true;
        start.fps = 30;
        start.settings["JobDoctor"] = next;
        return start;
    }
    // The given number goes into the settings before the game starts and so decides which patients
    // come. A test with other patients derives from this fixture and passes another number.
    explicit AtTheDoctor(const std::string& next = "1") : player(AtTheMenu(next)) {
        player.Wait(1);
        EnterFromMenu(player, Item("JobDoctor"));
        player.Wait(2.5);
    }
    void Drag(const std::string& from, const std::string& to) {
        player.Drag(from, to, 0.3);
        player.Wait(0.5);
    }
    // Each tool lies in the group of its own step, so the order is fixed and the waits let the
    // next group come. There is no long wait after the ice: callers wait for something of the next
    // patient instead.
    void CureFever() {
        Drag("First/Thermometer", "Fever/Mouth");
        player.Wait(2.5);
        Drag("Second/Lemon", "Fever/Mouth");
        player.Wait(3);
        Drag("Third/Ice", "Fever/Forehead");
    }
    Player player;
};

TEST_F(AtTheDoctor, PencilsAndWhatIsDroppedElsewhereComeBack) {
    const auto pencil = player.Find("First/Pencil"), thermometer = player.Find("First/Thermometer");
    const Vec3 place = pencil->position;
    // Uses the player's own Drag, without the half second that the fixture's Drag adds, since the
    // pencil has to be seen in the mouth before it goes back.
    player.Drag("First/Pencil", "Fever/Mouth", 0.3);
    EXPECT_EQ(pencil->Parent()->name, "Mouth");
    player.Wait(2);
    EXPECT_EQ(pencil->Parent()->name, "First");
    EXPECT_NEAR(pencil->position.x, place.x, 0.01);
    Drag("First/Thermometer", "Room/Cabinet");
    player.Wait(1);
    EXPECT_EQ(thermometer->Parent()->name, "First");
    // The first group is still there, so a tool dropped on the cabinet has not counted as a
    // treatment.
    EXPECT_TRUE(player.Find("First")->IsActive());
}

TEST_F(AtTheDoctor, AllPatientsGetWellAlsoInAWindowThatIsTurned) {
    player.app.Resize({720, 1280});
    player.Frame();
    CureFever();
    player.Until("Thorns/1", 10);
    player.Wait(2);
    for (const char* thorn : {"Thorns/1", "Thorns/2", "Thorns/3"}) Drag(thorn, "Wound/Tray");
    player.Wait(0.6);
    player.Press("Tray/Stick");
    player.Wait(0.1);
    // The finger stays down on the wound until the plaster appears. Lifting it earlier would end
    // the stroke that brings the plaster.
    player.Move("Wound/Place");
    player.Until("Plasters/1/Plaster", 5);
    player.Lift();
    player.Wait(1.5);
    Drag("Plasters/2/Plaster", "Wound/Place");
    player.Until("Pictures/1", 10);
    player.Wait(2);
    EXPECT_TRUE(KivInput::Instance()->IsEnableInput());

    const auto isShining = [&] { return player.Find("Pictures/2/Shine")->IsActive(); };
    // Two ways to change one's mind: the first pass lets go on the patient, the second comes back
    // to the picture and lets go there. Having left the picture once, neither may choose it.
    for (const Vec2& to : {player.PixelOf("XRay/Patient"), player.PixelOf("Pictures/2")}) {
        player.Press("Pictures/2");
        EXPECT_TRUE(isShining());
        player.Move(player.PixelOf("XRay/Patient"));
        EXPECT_FALSE(isShining());
        player.Move(to);
        player.Lift();
        EXPECT_FALSE(isShining() || player.Find("Pictures/2/Mark")->IsActive()) << "it was not chosen";
    }
    for (const char* picture : {"Pictures/1", "Pictures/2", "Pictures/3"}) {
        // The stroke runs from 30 pixels left of the middle to 30 pixels right of it, 60 in all,
        // which is too far for a tap.
        player.Press(player.PixelOf(picture) - Vec2(30, 0));
        player.Move(player.PixelOf(picture) + Vec2(30, 0));
        player.Lift();
        EXPECT_FALSE(player.Find(picture + std::string("/Shine"))->IsActive()) << "that was no tap";
    }
    // The test does not know which picture is right and tries them in turn. Once one is accepted,
    // the pictures are gone or input is locked, and the remaining taps are left out.
    for (const char* picture : {"Pictures/1", "Pictures/2", "Pictures/3"})
        if (player.Find("Pictures")->IsActive() && KivInput::Instance()->IsEnableInput()) player.Tap(picture);
    player.Until("XRay/Bones", 5);
    player.Wait(1);
    const auto bones = player.Find("XRay/Bones")->GetAllBelow<BonesDragItem>();
    EXPECT_GE(std::ranges::count_if(bones, &BonesDragItem::IsDraggable), 2);
    // A bone has to look like the shadow in its own place, as the loop below carries it to its
    // parent.
    for (const auto& bone : bones) EXPECT_EQ(bone->Object().GetBelow<Sprite>()->art, bone->Object().Parent()->Find("Shadow")->Get<Sprite>()->art) << bone->Object().Path();
    for (const auto& bone : bones)
        if (bone->IsBreaking()) Drag(bone->Object().Path(), bone->Object().Parent()->Path());
    player.Wait(1);
    EXPECT_TRUE(std::ranges::none_of(bones, &BonesDragItem::IsDraggable));
    TakePresent(player, Item("JobDoctor"));
}

/// Who has seen the first patients meets another.
struct AtTheDoctorAgain : AtTheDoctor {
    // With 3 instead of 1, the ear comes between the fever and the thorns.
    AtTheDoctorAgain() : AtTheDoctor("3") {}
};

TEST_F(AtTheDoctorAgain, GermsAreFoundInAnEar) {
    CureFever();
    player.Until("Ear/Germs", 10);
    player.Wait(2);
    const auto germs = player.Find("Ear/Germs")->Children();
    // The finger holds the lamp by its picture, but the light has to meet the germ. If the light
    // is 100 pixels left of the picture, reach is -100 and the finger goes 100 pixels to the right
    // of the germ.
    const Vec2 reach = player.PixelOf("Lamp/Light") - player.PixelOf("Lamp/Picture");
    player.Press("Lamp/Picture");
    for (const auto& germ : germs) {
        if (!germ) continue;                            // met on the way to another
        player.Move(player.PixelOf(germ->Path()) - reach);
        player.Wait(0.2);
    }
    player.Until("Thorns/1", 10);
    // The list was taken before the search and its references turn empty as germs vanish, so it
    // shows whether all of them were met.
    EXPECT_TRUE(std::ranges::none_of(germs, [](const auto& germ) { return bool(germ); }));
}
