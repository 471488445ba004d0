// What fingers do to buttons and lists. One unit is one pixel.
#include "engine/canvas/Fingers.h"
#include "engine/data/Describe.h"
#include "engine/device/Host.h"
#include "engine/draw/Stage.h"
#include "framework/services/KivParentsLockManager.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/presentation/widgets/AdjustIfIPhoneX.h"
#include "game/presentation/widgets/DropdownMenu.h"
#include "game/presentation/widgets/DynamicPageSize.h"
#include "game/presentation/widgets/ScrollViewSnap.h"
#include "game/presentation/widgets/UIVerticalScroller.h"
#include "game/presentation/widgets/UiButton.h"
#include "game/presentation/widgets/UiInfiniteScroll.h"
#include <gmock/gmock.h>
#include <numeric>

using namespace KivoWorld::Presentation;
using KivoWorld::Core::Messaging::MessageCenter, KivoWorld::Core::Messaging::MessageID;

class Widgets : public testing::Test, public Tracked {
protected:
    Widgets() {
        world.clock = [now = 0.0]() mutable { return now += World::STEP; };
        // The buttons of these tests name this sound, so it has to be there before one is made.
        world.resources.memory["sounds/click.json"] = R"({ "type": "SoundInfo" })";
        world.Frame();
    }
    /// Puts them on a canvas.
    void Show(const std::string& json) {
        // The JSON may hold several objects with commas between them; they become children of one
        // canvas. An earlier screen is not destroyed here, only no longer held by screen, so tests
        // that show many of them destroy each one themselves.
        const std::string name = "Screen" + std::to_string(++made);
        world.resources.memory["templates/" + name + ".json"] = R"({ "name": "Screen", "Canvas": {}, "PointerEvents": {}, "children": [ )" + json + " ] }";
        screen = world.Template(name).Instantiate();
        // One frame has to pass before the tests ask for places or put a finger down.
        world.Frame();
    }
    void Seconds(double seconds) {
        for (int i = 0; i < std::lround(seconds * 60); ++i) world.Frame();
    }
    Vec2 Middle(const char* path) const { return screen->Find(path)->ToWorld() * screen->Find(path)->Bounds().Middle(); }
    // Down and up get a frame each, so that the press is seen before the release. The middle is
    // asked for again before letting go, so the finger stays on a button that has moved or grown
    // meanwhile.
    void Tap(const char* path) {
        The<Fingers>().Down(0, Middle(path));
        world.Frame();
        The<Fingers>().Up(0, Middle(path));
        world.Frame();
    }
    template <class T> T& On(const char* path) const { return *screen->Find(path)->Get<T>(); }

    World world;
    Ref<SceneObject> screen;
    int made = 0;
};

/// Asks for an adult.
class Lock : public KivParentsLockManager {
    // Left empty so that nothing of the base class's own set-up runs. The lock only has to be
    // present.
    void OnCreate() override {}
    BOOST_DESCRIBE_CLASS(Lock, (KivParentsLockManager), (), (), ())
};
COMPONENT(Lock);

class Buttons : public Widgets {
public:
    void Count() { ++clicks; }

protected:
    // Hides the Show of the base class and puts two buttons of the same type side by side. Here
    // the fields come without a comma in front, since one is added when they aren't empty.
    void Show(const std::string& first, const std::string& second, const char* type = "UiButton") {
        const auto one = [&](const char* name, int x, const std::string& fields) {
            return "{ \"name\": \"" + std::string(name) + "\", \"position\": [" + std::to_string(x) + ", 0], \"size\": [100, 100], \"Picture\": {}, \"" + type +
                   R"(": { "clickSound": "sounds/click")" + (fields.empty() ? "" : ", " + fields) + " } }";
        };
        Widgets::Show(one("A", -100, first) + ", " + one("B", 100, second));
        // Both buttons count into the same number, so a test sees how many taps went through but
        // not whose they were. Asking for UiButton also finds a UiRotateButton.
        for (const char* name : {"A", "B"}) On<UiButton>(name).clicked.Add(this, &Buttons::Count);
    }
    // Reading sets the count back to 0, so each check covers only the taps since the last one.
    int Clicks() { return std::exchange(clicks, 0); }
    int clicks = 0;
};

TEST_F(Buttons, RestAfterATap) {
    const auto input = KivInput::Instance();
    // The flag isTouchable says whether touches are on when the case ends. It is false even where
    // both taps counted, if the second tap has just begun a rest of its own.
    struct Case { const char *name, *fields; std::function<void()> play; int clicks; bool isTouchable = true; };
    // A rest has two parts. Touches as a whole go off for a moment, somewhat over 0.4 seconds even
    // for a disableDuration of 0.1. The button itself rests for the full duration, and buttons
    // with the same disableGroup rest along with it. Hence with 2 seconds the other button works
    // again after one, but in a group not even after 1.8.
    for (const Case& c : std::vector<Case>{
        {"no rest", "", [&] { Tap("A"); Tap("A"); Tap("B"); }, 3},
        {"no rest in a group", R"("disableGroup": 3)", [&] { Tap("A"); Tap("B"); Tap("A"); }, 3},
        {"touches are off for a moment", R"("disableDuration": 0.1)", [&] { Tap("A"); Seconds(0.4); Tap("B"); }, 1, false},
        {"and on again", R"("disableDuration": 0.1)", [&] { Tap("A"); Seconds(0.5); Tap("B"); }, 2, false},
        {"one rests, the other does not", R"("disableDuration": 2)", [&] { Tap("A"); Seconds(1); Tap("A"); Tap("B"); }, 2, false},
        {"both rest", R"("disableDuration": 2, "disableGroup": 3)", [&] { Tap("A"); Seconds(1.8); Tap("B"); }, 1},
        {"both are back", R"("disableDuration": 2, "disableGroup": 3)", [&] { Tap("A"); Seconds(2); Tap("B"); }, 2, false},
        {"the one that rested is gone", R"("disableDuration": 2, "disableGroup": 3)", [&] { Tap("A"); screen->Find("A")->SetActive(false); Tap("B"); }, 2, false},
        {"somebody else keeps touches off", R"("disableDuration": 1)", [&] { Tap("A"); input->DisableInput(this); screen->Find("A")->Destroy(); Tap("B"); }, 1, false},
        {"the game is paused", R"("disableDuration": 0.1)", [&] { world.time.scale = 0; Tap("A"); Seconds(0.6); Tap("A"); world.time.scale = 1; }, 2, false},
        {"parents are asked", "", [&] { screen->Add<Lock>(); Tap("A"); }, 0}}) {
        Show(c.fields, c.fields);
        // The case runs only now, after Show, so the screen it reaches by reference is its own.
        // The paused case sets the time scale to 0 and still gets its second tap after 0.6
        // seconds, so rests don't follow the game's time. It has to set the scale back for the
        // cases after it.
        c.play();
        EXPECT_EQ(Clicks(), c.clicks) << c.name;
        EXPECT_EQ(input->IsEnableInput(), c.isTouchable) << c.name;
        // Only one case has switched touches off in the name of this test, but it is undone after
        // each of them. In that case destroying the button did not switch them on, as each holder
        // has to let go itself.
        input->EnableInput(this);
        // Most cases end while a button still keeps touches off. Its end gives them back, and
        // without that the next case could not tap at all.
        screen->Destroy();
        world.Frame();
    }
}

TEST_F(Buttons, GrowUnderTheFingerAndHideFromOthers) {
    // The dot makes A grow itself. B is the one that hides while another button is held.
    Show(R"("activeBounce": true, "bounceTrans": ".")", R"("activeHideButton": true)");
    The<Fingers>().Down(0, Middle("A"));
    Seconds(0.6);
    EXPECT_FLOAT_EQ(screen->Find("A")->scale.x, 1.2f);
    EXPECT_FLOAT_EQ(screen->Find("B")->scale.x, 0);
    The<Fingers>().Up(0, Middle("A"));
    Seconds(0.6);
    EXPECT_FLOAT_EQ(screen->Find("A")->scale.x, 1);
    EXPECT_FLOAT_EQ(screen->Find("B")->scale.x, 1);
    // The finger is on B this time: it doesn't hide from its own press.
    The<Fingers>().Down(0, Middle("B"));
    Seconds(0.6);
    EXPECT_FLOAT_EQ(screen->Find("B")->scale.x, 1);
}

TEST_F(Buttons, MayAskForASecondTap) {
    Show(R"("oneTap": false)", R"("confirmRotate": false)", "UiRotateButton");
    const auto& button = On<UiRotateButton>("A");
    // Brings the angle into the range from -180 to 180, so that 270 reads as -90 and a full turn
    // as 0.
    const auto angle = [&] { return std::remainder(screen->Find("A")->rotation.z, 360.0f); };
    Tap("A");
    Seconds(1);
    EXPECT_NEAR(angle(), -90, 0.1);
    // A first tap that isn't followed by a second is forgotten, and four seconds after it the
    // button has turned back.
    Seconds(3);
    EXPECT_NEAR(angle(), 0, 0.1);
    // This tap counts as a first one again. Clicks below covers both taps so far, and neither has
    // clicked.
    Tap("A");
    EXPECT_EQ(Clicks(), 0) << "the second one came too late";
    Seconds(2);
    // Two seconds after the first tap the button still waits, so this is the second one: it clicks
    // and confirms.
    Tap("A");
    EXPECT_EQ(Clicks(), 1);
    EXPECT_TRUE(button.IsConfirmed());
    Tap("A");
    EXPECT_EQ(Clicks(), 0) << "it turns";
    Seconds(1.1);
    EXPECT_NEAR(angle(), 0, 0.1);
    // B keeps the default of one tap, so it clicks at once and has nothing to confirm.
    Tap("B");
    EXPECT_EQ(Clicks(), 1);
    EXPECT_FALSE(On<UiRotateButton>("B").IsConfirmed());
}

// ---

class Lists : public Widgets {
public:
    void Moved(Ref<SceneObject> item, Vec3 place) { heard += item->name + std::to_string(std::lround(place.x)) + " "; }
    void Reached(int item) { heard += "at" + std::to_string(item) + " "; }

protected:
    /// Items of these widths side by side, in a view of 200.
    void ShowRow(const std::string& type, const std::vector<int>& widths, const std::string& layout = {}) {
        std::string items;
        // The step adds the width of the item just written and only then moves on to the next.
        // Widths of 100, 300 and 150 thus give the places 0, 100 and 400.
        for (int i = 0, x = 0; i < int(widths.size()); x += widths[std::size_t(i++)])
            items += (i ? ", " : "") + std::string("{ \"name\": \"") + char('A' + i) + R"(", "anchor": [0, 0.5], "pivot": [0, 0.5], "position": [)" + std::to_string(x) + ", 0], \"size\": [" +
                     std::to_string(widths[std::size_t(i)]) + ", 100] }";
        // Row and view both have their pivot at the left, so a row at -310 shows what lies from
        // 310 to 510. The text in layout goes behind the row's size and needs a comma in front.
        Show(R"({ "name": "View", "size": [200, 100], "pivot": [0, 0.5], "ScrollView": { "content": "Row", "horizontal": true, "vertical": false }, ")" + type + R"(": {}, "children": [
            { "name": "Row", "anchor": [0, 0.5], "pivot": [0, 0.5], "size": [)" + std::to_string(std::accumulate(widths.begin(), widths.end(), 0)) + ", 100]" + layout + ", \"children\": [ " + items + " ] } ] }");
    }
    std::string Order() const {
        std::string all;
        for (const auto& item : screen->Find("View/Row")->Children()) all += item->name;
        return all;
    }
    std::string heard;
};

TEST_F(Lists, GoRoundAndRound) {
    struct Case { const char* name; std::vector<int> widths; float push; const char *order, *heard; };
    // Items move only when an end of the row comes into view, and then all that are out of sight
    // on the other side go. At -310 the row ends at 500 but the view at 510, so A, B and C, which
    // end by 300, go to the right. At -360 with different widths B still reaches to 400 and stays,
    // so only A goes.
    for (const Case& c : std::vector<Case>{
        {"a little", {100, 100, 100, 100, 100}, -50, "ABCDE", ""},
        {"to the left, until the end shows", {100, 100, 100, 100, 100}, -310, "DEABC", "A500 B600 C700 "},
        {"to the right", {100, 100, 100, 100, 100}, 10, "CDEAB", "E-100 D-200 C-300 "},
        {"more than a round at once", {100, 100, 100, 100, 100}, -810, "DEABC", "A500 B600 C700 D800 E900 A1000 B1100 C1200 "},
        {"of different widths", {100, 300, 150}, -360, "BCA", "A550 "}}) {
        ShowRow("UiInfiniteScroll", c.widths);
        auto& ring = On<UiInfiniteScroll>("View");
        ring.Initialize(-1);
        // A second call must change nothing: each move is still heard just once below.
        ring.Initialize(-1);
        On<ScrollView>("View").horizontal = false;          // held at rest while the window changes
        ring.Reset(true);
        On<ScrollView>("View").horizontal = true;
        // Listens only after the reset, so that what is heard comes from the push alone.
        ring.OnUpdateItemPosition.Add(this, &Lists::Moved);
        screen->Find("View/Row")->position.x += c.push;
        world.Frame();
        EXPECT_EQ(Order(), c.order) << c.name;
        EXPECT_EQ(std::exchange(heard, ""), c.heard) << c.name;
        // With false the ring is switched off. Even a push by 1000, far past its end, moves no
        // item.
        ring.Reset(false);
        screen->Find("View/Row")->position.x += 1000;
        world.Frame();
        EXPECT_EQ(heard, "") << c.name;
        screen->Destroy();
        world.Frame();
    }
}

TEST_F(Lists, ComeToRestAtAnItem) {
    MessageCenter::Instance().AddEventListener(MessageID::House_MenuOnReachedPage, this, &Lists::Reached);
    ShowRow("ScrollViewSnap", {100, 100, 100, 100, 100, 100, 100});
    auto& snap = On<ScrollViewSnap>("View");
    const auto place = [&] { return std::lround(screen->Find("View/Row")->position.x); };
    snap.Initialize(true, false);
    // Goes to item 2 without a way there: at 100 each that is -200 after a single frame, and no
    // message is sent.
    snap.Reset(true, 2);
    world.Frame();
    EXPECT_EQ(place(), -200);
    EXPECT_EQ(heard, "") << "at once, without a word";
    // The way takes 1.2 seconds. It is not over after one second, but is after 1.3, and the
    // message comes when the item is reached.
    snap.GotoSpecificTile(4, false, 1.2f);
    Seconds(1);
    EXPECT_GT(place(), -400);
    Seconds(0.3);
    EXPECT_EQ(place(), -400);
    EXPECT_EQ(std::exchange(heard, ""), "at4 ");
    snap.NextScreen();
    Seconds(0.4);
    EXPECT_EQ(std::exchange(heard, ""), "at5 ");
    snap.PreviousScreen();
    Seconds(0.4);
    EXPECT_EQ(std::exchange(heard, ""), "at4 ");
    // The pages go round: 6, the last of seven, gives 0 with true, and 0 gives 6 with false.
    EXPECT_EQ(snap.ClampNewPageIndex(6, true), 0);
    EXPECT_EQ(snap.ClampNewPageIndex(0, false), 6);
    EXPECT_EQ(snap.GetTargetPosRight(3).x, -400);

    // Moves the finger in ten steps, one for each frame, and holds it for rest seconds before
    // letting go. After a long rest the row has no speed left and goes to an item; with none it
    // rolls on.
    const auto push = [&](float way, double rest) {
        const Vec2 from = Middle("View");
        The<Fingers>().Down(0, from);
        for (int i = 1; i <= 10; ++i) {
            world.Frame();
            The<Fingers>().Move(0, from + Vec2(way * float(i) / 10, 0));
        }
        Seconds(rest);
        The<Fingers>().Up(0, from + Vec2(way, 0));
        world.Frame();
    };
    // From -400 this leads to -330, and the nearest item is at -300. The touch after 0.1 seconds
    // breaks off that way, but once let go the row still gets there and tells it once.
    push(70, 1);
    Seconds(0.1);
    push(0, 0);                                             // another finger stops it on its way
    Seconds(0.5);
    EXPECT_EQ(place(), -300);
    EXPECT_EQ(std::exchange(heard, ""), "at3 ");
    push(70, 0);
    EXPECT_EQ(heard, "") << "it still rolls";
    Seconds(4);
    // How far it rolls is left open. What counts is that it stops exactly at an item and names
    // that one, once.
    EXPECT_EQ(place() % 100, 0);
    EXPECT_EQ(heard, "at" + std::to_string(-place() / 100) + " ");
}

TEST_F(Lists, AWheelPicksALine) {
    std::string lines;
    // The dash stands for an empty line, which can't be chosen. Each number equals the index of
    // its line, counted from 0, so the order here matters for what is heard.
    for (const char* text : {"-", "1", "2", "3", "-", "5", "-"})
        lines += (lines.empty() ? "" : ", ") + std::string(R"({ "size": [200, 60], "Text": { "source": ")") + text + "\" } }";
    Show(R"({ "name": "Wheel", "size": [200, 180], "ScrollView": { "content": "Column" }, "UIVerticalScroller": { "top": "../Top", "bottom": "../Bottom", "centralPoint": "../Middle" },
        "children": [ { "name": "Column", "anchor": [0, 1, 1, 1], "pivot": [0.5, 1], "Layout": { "columns": 1, "fit": "Height" }, "children": [ )" + lines + R"( ] } ] },
        { "name": "Top", "position": [0, 30] }, { "name": "Middle" }, { "name": "Bottom", "position": [0, -30] })");
    auto& wheel = On<UIVerticalScroller>("Wheel");
    wheel.OnScrollStopElementSelected.Add(this, &Lists::Reached);
    wheel.Initialize();
    // No line has this text, so the call says false.
    EXPECT_FALSE(wheel.InitializeElementToCenter("4"));
    EXPECT_TRUE(wheel.InitializeElementToCenter("2"));
    Seconds(3);
    EXPECT_EQ(std::exchange(heard, ""), "at2 ");
    EXPECT_NEAR(Middle("Wheel/Column").y, 360 - 60, 1) << "the fourth of seven lines is in the middle, one below ours";

    // The finger waits half a second before it lets go, so only the way counts and not the speed.
    // The three seconds after that are for coming to rest.
    const auto push = [&](float way) {
        const Vec2 from = Middle("Wheel");
        The<Fingers>().Down(0, from);
        for (int i = 1; i <= 10; ++i) {
            Seconds(0.05);
            The<Fingers>().Move(0, from + Vec2(0, way * float(i) / 10));
        }
        Seconds(0.5);
        The<Fingers>().Up(0, from + Vec2(0, way));
        Seconds(3);
    };
    push(135);
    EXPECT_EQ(std::exchange(heard, ""), "at5 ") << "not the empty one";
    EXPECT_EQ(wheel.SelectedElementText()->source, "5");
    push(-70);
    EXPECT_EQ(std::exchange(heard, ""), "at5 ") << "the empty line gives way to the next";
    // Exactly two lines back, from 5 to 3, with no empty line at the end of the way.
    push(-120);
    EXPECT_EQ(std::exchange(heard, ""), "at3 ");
}

TEST_F(Widgets, ALanguageMenuUnfoldsAndFolds) {
    world.resources.memory["data/language_database.json"] = R"({ "type": "LanguageDatabase", "FallBackLanguage": "English", "Database": [ { "Value": "English", "Enabled": true } ] })";
    // The menu keeps List as a template and opens a copy called Dropdown List. The rows are made
    // from Row, which is not active and lies outside the menu.
    Show(R"({ "name": "Menu", "size": [200, 60], "Picture": {}, "DropdownMenu": { "template": "List", "viewport": "List/Window", "itemsRoot": "List/Window/Rows", "itemTemplate": "../Row", "captionTextMesh": "Caption",
        "optionDatas": [ { "OptionLanguage": "English", "OptionText": "English" }, { "OptionLanguage": "French", "OptionText": "Français" }, { "OptionLanguage": "German", "OptionText": "Deutsch" } ] }, "children": [
        { "name": "Caption", "Text": {} },
        { "name": "List", "anchor": [0.5, 1], "pivot": [0.5, 1], "size": [200, 60], "children": [ { "name": "Window", "anchor": [0.5, 1], "pivot": [0.5, 1], "size": [200, 60], "Mask": {}, "children": [
            { "name": "Rows", "anchor": [0.5, 1], "pivot": [0.5, 1] } ] } ] } ] },
        { "name": "Row", "active": false, "pivot": [0.5, 1], "size": [200, 60], "Picture": {}, "DropdownItem": { "itemTextMesh": "Name" }, "children": [ { "name": "Name", "Text": {} } ] })");
    auto& menu = On<DropdownMenu>("Menu");
    const auto rows = [&] {
        std::string all;
        for (const auto& row : screen->Find("Menu/Dropdown List/Window/Rows")->Children()) all += row->Find("Name")->Get<Text>()->source + std::to_string(std::lround(row->position.y)) + " ";
        return all;
    };
    menu.SetSelectedLanguage(KivBaseLanguage::French);
    EXPECT_EQ(On<Text>("Menu/Caption").source, "Français");
    Tap("Menu");
    Seconds(0.5);
    // The chosen language comes first and the others follow in the order of the options. Rows are
    // 60 high, and the first has a gap of 5 below it: 0, -65, -125.
    EXPECT_EQ(rows(), "Français0 English-65 Deutsch-125 ");
    // The last row begins at 125 and is 60 high, so the unfolded list has to be 185.
    EXPECT_FLOAT_EQ(screen->Find("Menu/Dropdown List")->size.y, 60 + 125);
    // The list hangs from the menu's upper edge, 30 above its middle. So 130 below the middle is
    // 160 below that edge, within the third row, which covers 125 to 185.
    const Vec2 german = Middle("Menu") + Vec2(0, -130);
    The<Fingers>().Down(0, german);
    world.Frame();
    The<Fingers>().Up(0, german);
    Seconds(0.6);
    EXPECT_EQ(menu.SelectedLanguage(), KivBaseLanguage::German);
    EXPECT_EQ(On<Text>("Menu/Caption").source, "Deutsch");
    EXPECT_FALSE(screen->Find("Menu/Dropdown List")->IsActive());
    Tap("Menu");
    // The second tap comes while the list may still be unfolding. It has to fold again from there,
    // with all rows back at 0 and the newly chosen language in front.
    Seconds(0.2);
    Tap("Menu");
    Seconds(0.6);
    EXPECT_EQ(rows(), "Deutsch0 English0 Français0 ");
}

TEST_F(Widgets, ALanguageMenuHasOneChineseForBoth) {
    world.resources.memory["data/language_database.json"] = R"({ "type": "LanguageDatabase", "FallBackLanguage": "English", "Database": [ { "Value": "ChineseTraditional", "Enabled": true, "Books": true }, { "Value": "ChineseSimplified", "Enabled": true, "Books": true } ] })";
    // Has to come before Show, because the menus choose their language when they are made.
    The<Host>().SetLanguage("zh_TW");
    Show(R"({ "name": "Menu", "DropdownMenu": { "optionDatas": [ { "OptionLanguage": "English" }, { "OptionLanguage": "ChineseSimplified" } ] } }, { "name": "Known", "DropdownMenu": {} })");
    // The device asks for traditional Chinese, but this menu offers only the simplified one, and
    // that is taken rather than the English one it also has. The second menu has no options, so
    // there the database decides.
    EXPECT_EQ(On<DropdownMenu>("Menu").SelectedLanguage(), KivBaseLanguage::ChineseSimplified);
    EXPECT_EQ(On<DropdownMenu>("Known").SelectedLanguage(), KivBaseLanguage::ChineseTraditional) << "if the books are told in it";
}

TEST_F(Widgets, WidePagesAreLarger) {
    Show(R"({ "name": "Page", "DynamicPageSize": {} })");
    // Only the shape counts: 2340 by 1080 is about 2.17 to 1 and gets 1.25, while 1.78 and 1.33
    // stay at 1. The last case also shows that the scale goes back after a wide window.
    for (const auto& [size, scale] : {std::pair{Vec2(1920, 1080), 1.0f}, {Vec2(2340, 1080), 1.25f}, {Vec2(1024, 768), 1.0f}}) {
        The<Stage>().size = size;
        world.Frame();
        EXPECT_EQ(screen->Find("Page")->scale.x, scale) << size.x;
    }
}

TEST_F(Widgets, PhonesWithANotchHaveOtherPlaces) {
    The<Host>().platform = Platform::IPhone;
    // A safe area that fills the screen means no notch, so the first case keeps the values from
    // the template. The second leaves out a twentieth at each side, and the new values take their
    // place. The area has to be set before Show makes the objects.
    for (const auto& [safe, size, rest] : {std::tuple{Box{{0, 0}, {1, 1}}, 10.0f, 0.0f}, {Box{{0.05f, 0}, {0.95f, 1}}, 20.0f, 5.0f}}) {
        The<Stage>().safe = safe;
        Show(R"({ "name": "List", "size": [10, 10], "AdjustIfIPhoneX_RectTransform_SizeDelta": { "newSizeDelta": [20, 10] }, "ScrollView": { "content": "Row" },
            "ScrollViewSnap": {}, "AdjustIfIPhoneX_ScrollViewSnap_SnapOffset": { "newSnapOffset": [5, 0, 0] }, "children": [ { "name": "Row",
                "children": [ { "name": "Item", "AdjustIfIPhoneX_RectTransform_AnchoredPosition": { "newAnchoredPosition": [1, 2] } } ] } ] })");
        EXPECT_EQ(screen->Find("List")->size.x, size);
        EXPECT_EQ(screen->Find("List/Row/Item")->position.y, rest > 0 ? 2 : 0);
        auto& snap = On<ScrollViewSnap>("List");
        snap.Initialize(true, false);
        snap.Reset(true, 0);
        // The difference is the snap offset alone, 5 with a notch and 0 without, wherever the page
        // itself lies.
        EXPECT_EQ(snap.GetTargetPosLeft(0).x - snap.GetSpecificPageInfo(0).TargetPos.x, rest);
    }
}
