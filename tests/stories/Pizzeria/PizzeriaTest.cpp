// A child makes a pizza, from the guest's wish to the last slice.
#include "common/input/KivInput.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/jobs/kitchen/AssignCollectedItemsJobBlock.h"
#include "game/jobs/kitchen/PaintItemJobBlock.h"
#include "game/jobs/pizzeria/Ingredients.h"
#include "game/jobs/runner/ItemCollector.h"
#include "tests/tools/Hand.h"
#include "tests/tools/Item.h"
#include "tests/tools/JobStory.h"

using namespace KivoWorld::Jobs;

// Every test gets its own Player, already led from the menu into the pizzeria. The waits let each
// scene arrive before anything is touched.
struct InThePizzeria : testing::Test {
    InThePizzeria() : player("Menu") {
        player.Wait(1);
        EnterFromMenu(player, Item("JobPizzeria"));
        player.Wait(6);
    }
    // The drag itself takes 0.4; rest is the time left afterwards for the game to answer before
    // the next step. Steps that lead on to another block pass a longer one.
    void Drag(const std::string& from, const std::string& to, double rest = 0.8) {
        player.Drag(from, to, 0.4);
        player.Wait(rest);
    }
    // The number is the name of the place under Food, so Put(2) drags Food/2/Ingredient onto the
    // pizza.
    void Put(int food) { Drag("Food/" + std::to_string(food) + "/Ingredient", "Choose/Pizza"); }
    // The point is in the object's own space; the 1 as fourth coordinate makes the object's
    // position count. The result holds only for where object and camera are now, so ask again
    // after either has moved.
    static Vec2 PixelOf(const SceneObject& object, Vec2 point = Vec2(0)) { return Camera::Main()->ToScreen(object.ToWorld() * Vec4(point, 0, 1)); }
    static std::size_t Chosen() { return IngredientsManager::ChoseIngredients.size(); }
    Player player;
};

TEST_F(InThePizzeria, OnlyThreeThingsAreChosen) {
    Put(1);
    player.Drag("Food/2/Ingredient", Vec2(60, 60), 0.4);                // beside the pizza
    player.Wait(0.8);
    EXPECT_EQ(Chosen(), 1u);
    player.Wait(0.5);
    // Dropped beside the pizza, the ingredient must hang under its own place again, not merely be
    // left uncounted.
    EXPECT_EQ(player.Find("Food/2/Ingredient")->Parent()->name, "2");
    Put(2);
    // The pizza holds foods 1 and 2 by now, and #2 takes the second Ingredient on it. Carrying it
    // back brings the count from 2 to 1.
    Drag("Choose/Pizza/Ingredient#2", "Food/2");                        // taken off again
    EXPECT_EQ(Chosen(), 1u);
    Put(3);
    // Two fingers let go of a third and a fourth at once: one block ends, and the next one begins once.
    player.Press("Food/4/Ingredient", 1);
    player.Press("Food/5/Ingredient", 2);
    // With foods 1 and 3 chosen there is room for one more. Both fingers reach the pizza before
    // either lets go, so the two drops compete for it and the count must stop at 3.
    for (const int finger : {1, 2}) player.Move("Choose/Pizza", finger);
    player.Wait(0.6);
    for (const int finger : {1, 2}) player.Lift(finger);
    EXPECT_EQ(Chosen(), 3u);
    player.Until("Cut/Food/Place/Ingredient", 10);
    player.Wait(2);
    // A second Cut would mean that both drops had started the next block; a Sauce would mean that
    // the cutting had been skipped.
    EXPECT_FALSE(player.Find("Pizzeria/Cut#2"));
    EXPECT_FALSE(player.Find("Pizzeria/Sauce"));
    EXPECT_FALSE(player.Find("Pizzeria/Choose")->IsActive()) << "the camera has left it";
    EXPECT_TRUE(KivInput::Instance()->IsEnableInput());
}

TEST_F(InThePizzeria, EachIngredientHasPiecesOfItsOwn) {
    auto& food = player.world.Load<IngredientsLibrary>("data/jobs/ingredients");
    const auto& pieces = player.world.Load<PaintItemLibrary>("data/jobs/pizza-toppings").PaintItemEntries();
    std::set<PaintCategory> categories;
    for (const auto& one : food.IngredientDatas) {
        // Addresses are compared, not values: if two entries shared a type, the lookup could
        // return only one of them and the other would fail here.
        EXPECT_EQ(food.GetDataByName(one.IngredientType), &one) << "a second one of its kind";
        EXPECT_TRUE(categories.insert(one.Category).second);
        EXPECT_NE(std::ranges::find(pieces, one.Category, &PaintEntry::SpawCategory), pieces.end());
        EXPECT_FALSE(one.PiecesAsset.empty());
    }
    EXPECT_EQ(food.GetDataByName(IngredientType::Durian), nullptr);
    std::vector<IngredientData> lying;                                  // a new round begins among them
    // Each draw is told what already lies there and must bring something new, down to the last
    // kind left. The draw is added even when it fails the check, so the loop ends in any case.
    while (lying.size() < food.IngredientDatas.size()) {
        const auto next = food.GetRandomData(lying);
        EXPECT_EQ(std::ranges::find(lying, next), lying.end()) << "two of a kind";
        lying.push_back(next);
    }
}

TEST_F(InThePizzeria, TheHandLeadsTheSauceAllOverThePizza) {
    player.Press(Vec2(5, 200), 9);                                      // a thumb rests on the glass
    while (!player.Find("Sauce/Pizza/Pizza")) FollowTheHand(player);
    const auto pizza = player.Find("Sauce/Pizza/Pizza");
    const auto block = player.world.First<PaintItemJobBlock>();
    player.Until("Bottles/Bottle#3");
    player.Wait(0.4);                                                   // they stand
    // Taken only once the bottles stand, because the pixel is used again for the press below.
    const Vec2 bottle = player.PixelOf("Bottles/Bottle");
    EXPECT_FALSE(block->CanSprayAt(bottle));
    EXPECT_TRUE(block->CanSprayAt(player.PixelOf("Sauce/Pizza")) && block->CanSprayAt({1270, 10}));
    const auto hand = player.Find("Bottles/Bottle/Body/Look")->Get<StateMachine>();
    struct : Tracked {
        void Try(Ref<SprayPaintItem>) { heard += "try "; }
        void Click(Ref<SprayPaintItem>) { heard += "click "; }
        // Spraying reports again and again while the finger is down. A repeat directly after
        // another is dropped, so the text shows the order of events and does not depend on the
        // number of frames.
        void Spray(Vec2) { if (!heard.ends_with("spray ")) heard += "spray "; }
        void Stop() { heard += "stop "; }
        std::string heard;
    } ear;
    using KivoWorld::Core::Messaging::MessageID;
    auto& messages = KivoWorld::Core::Messaging::MessageCenter::Instance();
    messages.AddEventListener(MessageID::Jobs_Kitchen_Try_Click_Sprayer, &ear, &decltype(ear)::Try);
    messages.AddEventListener(MessageID::Jobs_Kitchen_Click_Sprayer, &ear, &decltype(ear)::Click);
    messages.AddEventListener(MessageID::Jobs_Kitchen_Update_Spray, &ear, &decltype(ear)::Spray);
    messages.AddEventListener(MessageID::Jobs_Kitchen_Stop_Spray, &ear, &decltype(ear)::Stop);
    player.Press(bottle);
    player.Press(player.PixelOf("Bottles/Bottle#2"), 1);
    player.Wait(0.2);
    EXPECT_EQ(hand->State(), "Pressed");
    player.Lift(1);
    player.Lift();
    // The first bottle gives try, click and spray. The second finger adds only a try, without a
    // click, and the first goes on spraying. Two lifts then give a single stop.
    EXPECT_EQ(ear.heard, "try click spray try spray stop ") << "one bottle at a time";
    player.Wait(0.2);
    EXPECT_EQ(hand->State(), "Full");
    while (pizza->IsActive()) FollowTheHand(player);
    for (const char* slice : {"1", "2", "3", "4"}) {
        const Vec3 middle = pizza->Find(slice + std::string("/Top"))->WorldPosition();
        // The drops for all four slices are looked for under slice 1, so nearness to each slice's
        // middle decides, not the parent.
        const auto& sauce = pizza->Find("1/Sauce")->Children();
        EXPECT_TRUE(std::ranges::any_of(sauce, [&](const auto& drop) { return distance(drop->WorldPosition(), middle) < 0.6f; })) << slice;
    }
}

TEST_F(InThePizzeria, APizzaIsMadeBakedAndEatenAlsoInAWindowThatIsTurned) {
    for (const int food : {1, 3, 6}) Put(food);
    player.Until("Cut/Food/Place/Ingredient", 10);
    player.Wait(2);
    // The same stroke is repeated until the sauce block has its pizza; the limit of 20 makes a cut
    // that never finishes fail instead of hanging.
    for (int cuts = 0; cuts < 20 && !player.Find("Sauce/Pizza/Pizza"); ++cuts) {
        player.Drag(Vec2(560, 380), Vec2(540, 60), 0.2);
        player.Wait(0.9);
    }
    player.Wait(3);
    player.app.Resize({720, 1280});
    player.Frame();
    player.Press("Bottles/Bottle#2/Nozzle");
    // The finger stays down from the nozzle over all four slices, so this is one stroke.
    for (const char* slice : {"1", "2", "3", "4"}) {
        player.Move("Sauce/Pizza/Pizza/" + std::string(slice) + "/Top");
        player.Wait(0.2);
    }
    player.Lift();
    // The hand's path now ends within 30 pixels of the peel: it no longer asks for sauce but for
    // the pizza to be pushed on.
    EXPECT_LT(distance(WhatTheHandShows(player).back(), player.PixelOf("Sauce/Peel")), 30) << "one stroke was enough";
    Drag("Sauce/Pizza/Pizza", "Sauce/Peel", 2);
    player.Until("Plates/Plate#3/Topping", 10);
    player.Wait(2.5);

    for (int plate = 0; plate < 3; ++plate) {
        // Plates are counted from 0 here but named from 1. Plate#1 must show a piece of the first
        // chosen ingredient, so the plates follow the order of choosing.
        const auto& piece = player.Find("Plates/Plate#" + std::to_string(plate + 1) + "/Topping")->GetBelow<Sprite>()->art;
        EXPECT_TRUE(std::ranges::count(IngredientsManager::ChoseIngredients[std::size_t(plate)].PiecesAsset, piece)) << piece;
    }

    // A plate never becomes empty.
    for (int piece = 0; piece < 6; ++piece) Drag("Plates/Plate#1/Topping", "Toppings/Pizza/Pizza/Apart/3");
    EXPECT_TRUE(player.Find("Plates/Plate#1/Topping"));
    Drag("Plates/Plate#2/Topping", "Toppings/Pizza/Pizza/Apart/1");
    Drag("Plates/Plate#3/Topping", "Toppings/Cook", 1.5);                // not on the pizza
    EXPECT_TRUE(player.Find("Plates/Plate#3/Topping"));
    std::size_t toppings = 0;
    for (const char* slice : {"1", "2", "3", "4"}) toppings += player.Find("Pizza/Pizza/" + std::string(slice) + "/Top")->Children().size();
    // Six pieces from the first plate and one from the second make 7; the one let go beside the
    // pizza adds nothing. Summing over the slices leaves open which slice a piece landed on.
    EXPECT_EQ(toppings, 7u);
    Drag("Toppings/Pizza/Pizza", "Toppings/Tongue", 2);
    EXPECT_TRUE(player.Find("Oven/Floor/Pizza")->IsActive());

    player.Until("Guests/Pizza/Pizza/Plate", 15);
    player.Wait(4);
    EXPECT_TRUE(player.Find("Guests/Guests/Bear")->IsActive()) << "who ordered it";
    player.Tap(PixelOf(*player.Find("Guests/Pizza/Pizza/1"), {0.7f, 0.7f}));
    player.Wait(1);
    EXPECT_TRUE(player.Find("Guests/Pizza/Pizza/1")) << "nobody has carried it";
    for (const char* slice : {"1", "2", "3", "4"}) {
        // The guests are looked up anew for each slice, as those who can still receive one may
        // have changed. The assertion must stop the test, because front() on an empty list is
        // undefined.
        const auto guests = player.Find("Guests/Guests")->GetAllBelow<ContainerToReceiveAction>();
        ASSERT_FALSE(guests.empty());
        player.Drag(PixelOf(*player.Find("Guests/Pizza/Pizza/" + std::string(slice)), {0.7f, 0.7f}), PixelOf(guests.front()->Object()), 0.4);
        player.Wait(1.2);
    }
    player.Until([] { return World::Get().First<AssignCollectedItemsJobBlock>()->Object().Find("Pizza/Pizza") == nullptr; }, 8);
    TakePresent(player, Item("JobPizzeria"));
}

/// Leaves while one finger is busy with something.
struct GoingHome : InThePizzeria, testing::WithParamInterface<int> {};

TEST_P(GoingHome, LeavesNothingBehind) {
    // 0 stays at the choosing, 1 leaves just after the cutting has appeared, 2 waits until a cut
    // can be under way.
    if (GetParam() > 0) {
        for (const int food : {1, 3, 6}) Put(food);
        player.Until("Cut/Food/Place/Ingredient", 10);
        player.Wait(GetParam() == 1 ? 0.2 : 2);                         // on the way there, or in the middle of a cut
    }
    // Both branches are wrapped in Place because a point and a name have no common type for the
    // conditional.
    player.Press(GetParam() > 0 ? Place(Vec2(560, 380)) : Place("Food/2/Ingredient"), 1);
    player.Move(Vec2(540, 200), 1);
    player.Tap("Safe/Home");
    player.Until("Buttons/LifeSkills", 20);
    // Finger 1 is held through the whole way home and let go only in the menu, so its release
    // comes after the block where it was pressed has been left.
    player.Lift(1);
    player.Wait(1);
    EXPECT_TRUE(KivInput::Instance()->IsEnableInput());
    // The chosen ingredients are static and would outlive the scene, so leaving has to empty them
    // for the next round.
    EXPECT_EQ(Chosen(), 0u);
    EXPECT_FALSE(World::Get().First<ItemCollector>());
}
INSTANTIATE_TEST_SUITE_P(InEachBlock, GoingHome, testing::Values(0, 1, 2));
