// The hard rules of the canvas as a table: a scene, what is done, and what must follow. One unit is one pixel. '|' begins a frame.
#include "Ears.h"
#include "engine/canvas/BackKey.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Dropdown.h"
#include "engine/canvas/Fingers.h"
#include "engine/canvas/Group.h"
#include "engine/canvas/InputField.h"
#include "engine/canvas/Layout.h"
#include "engine/canvas/PointerEvents.h"
#include "engine/canvas/ScrollView.h"
#include "engine/canvas/Slider.h"
#include "engine/canvas/Toggle.h"
#include "engine/data/Enum.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Stage.h"
#include "engine/text/Text.h"
#include <gtest/gtest.h>

// Global because the run functions of the cases are plain function pointers, whose lambdas cannot
// capture. Play() sets the three anew for each case.
static World* WORLD;
static double FRAME, NOW;
// Actions to run when an ear notes an event, keyed by the noted text, such as "High.down". With
// them a case can change the scene from inside a callback.
static auto& ON = Ear::ON;
static void Note(const std::string& text) { Ear::Note(text); }
static void Forget() { Ear::LOG.clear(); }
// Rounded to whole numbers, so that small float errors do not change the log.
static std::string Whole(float x) { return std::to_string(std::lround(x)); }
static std::string Whole(Vec2 at) { return Whole(at.x) + "," + Whole(at.y); }

// Paths start below the scene's root object, so an empty path is the root itself, which bears the
// canvas.
static Ref<SceneObject> Find(const char* path) { return WORLD->Scene().Find(path); }
// The object and its component must exist, as both are dereferenced unchecked.
template <class T> static T& On(const char* path) { return *Find(path)->Get<T>(); }
/// Left, bottom, width and height on the screen.
static std::string Where(const char* path) {
    const Box box = Find(path)->ToWorld() * Find(path)->Bounds();
    return Whole(box.from) + "," + Whole(box.Size());
}

// The bar is noted before the frame runs, so what stands behind a bar happened in that frame.
// Quiet() leaves no bar, for cases where the frame does not matter.
static void Frames(int count) { while (count--) { Note("|"); WORLD->Frame(); } }
static void Quiet(int count = 1) { while (count--) WORLD->Frame(); }
// Seconds become frames at the current FRAME: 4 seconds are 60 frames at 1/15 and 480 at 1/120.
static void Pass(double time) { Quiet(int(std::lround(time / FRAME))); }
static Fingers& Hand() { return The<Fingers>(); }
// The centre of a screen of 1280 by 720, where an element without an anchor of its own is centred.
static constexpr Vec2 MIDDLE{640, 360};

static void Tap(Vec2 at = MIDDLE, int finger = 0) {
    Hand().Down(finger, at);
    // A frame between down and up gives each its own, as for a real tap.
    Quiet();
    Hand().Up(finger, at);
    Quiet();
}
// Aims at the middle of the bounds, not at the object's origin, which lies elsewhere when the
// pivot is not central.
static void Tap(const char* path) { Tap(Vec2(Find(path)->ToWorld() * Find(path)->Bounds().Middle())); }

/// Leaves the finger on the screen.
static void Pull(Vec2 from, Vec2 way, double time = 0.2) {
    // Goes in equal steps, one a frame, and the last lands exactly on from + way. The usual 0.2
    // seconds make 12 steps at 1/60.
    Hand().Down(0, from);
    Quiet();
    const int steps = int(std::lround(time / FRAME));
    for (int i = 1; i <= steps; ++i) {
        Hand().Move(0, from + way * (float(i) / float(steps)));
        Quiet();
    }
}
static void Lift(Vec2 at, int frames = 1) {
    // The finger may be lifted away from its last place; the frames after it let a list roll on or
    // settle.
    Hand().Up(0, at);
    Quiet(frames);
}

// High lies in the middle of Low, over 590 to 690 by 310 to 410, and has no DragEar. Low reaches
// from 440 to 840 by 160 to 560, so x 500 meets Low alone.
static const char* const BOXES = R"(
    { "name": "Low", "size": [400, 400], "Picture": {}, "PressEar": {}, "ClickEar": {}, "DragEar": {}, "children": [
        { "name": "High", "size": [100, 100], "Picture": {}, "PressEar": {}, "ClickEar": {} } ] })";
static const char* const BUTTON = R"({ "name": "A", "size": [200, 200], "Picture": {}, "Ear": {}, "Button": { "clicked": [ { "target": ".", "call": "Tapped" } ] } })";
// Three rows of 200 in a view 300 high: the list can travel from 0, its top, to 300. Each movement
// notes "List.tapped", which is why cases on this scene call Forget() before they note their
// result.
static const char* const LIST = R"(
    { "name": "View", "size": [400, 300], "ScrollView": { "content": "List", "moved": [ { "target": "List", "call": "Ear.Tapped" } ] }, "children": [
        { "name": "List", "anchor": [0, 1, 1, 1], "pivot": [0.5, 1], "Ear": {}, "Layout": { "columns": 1, "fit": "Height" }, "children": [
            { "name": "A", "size": [400, 200], "Picture": {}, "ClickEar": {} },
            { "name": "B", "size": [400, 200], "Picture": {} },
            { "name": "C", "size": [400, 200], "Picture": {} } ] } ] })";
// Else is something other to touch, 200 above the field.
static const char* const FIELD = R"(
    { "name": "Field", "size": [200, 50], "Picture": {}, "Ear": {},
      "InputField": { "text": "Line", "limit": 6, "changed": [ { "target": ".", "call": "Changed" } ], "ended": [ { "target": ".", "call": "Ended" } ] },
      "children": [ { "name": "Line", "Text": {} } ] },
    { "name": "Else", "position": [0, 200, 0], "size": [100, 100], "Picture": {} })";

// A reference, so that cases can also push the content themselves.
static float& ListY() { return Find("View/List")->position.y; }
static InputField& Field() { return On<InputField>("Field"); }

// The scene holds only the children of the root, without brackets; expected is the entire log, so
// an additional event fails the case too.
struct Case { const char *name, *scene; void (*run)(); const char* expected; };

static const Case PLACES[] = {
    {"anchors, pivots, stretching", R"({ "name": "A", "anchor": [1, 1], "pivot": [1, 1], "position": [-10, -20, 0], "size": [300, 200], "children": [
        { "name": "B", "anchor": [0, 0, 1, 0], "pivot": [0.5, 0], "size": [-20, 50] } ] })", [] {
        // The upper right corner of A sits at 1270,700, so its lower left is 970,500. B spans A's
        // width less 20, which makes 280, centred from 980.
        Note(Where("A") + " " + Where("A/B")); }, "970,500,300,200 980,500,280,50"},
    {"the scaler shows the whole reference on any screen, or lets one side match", R"({ "name": "A", "anchor": [1, 1], "pivot": [1, 1], "size": [128, 72] })", [] {
        // The smaller ratio wins: on 960 by 720 these are 0.75 and 1, so 128 by 72 shrinks to 96
        // by 54. On 1560 by 720 the height's 1 wins and the size stays.
        for (Vec2 size : {Vec2(2560, 1440), Vec2(960, 720), Vec2(1560, 720)}) {
            The<Stage>().size = size;
            Quiet();
            Note(Where("A"));
        }
        // With match at 1 the height alone decides: 960 by 720 now has scale 1, and the width is
        // no longer shown whole.
        On<Canvas>("").match = 1;
        The<Stage>().size = {960, 720};
        Quiet();
        Note(Where("A"));
        // A screen taller than wide is measured by this reference instead: 480 of 960 gives one
        // half, so A is 64 by 36.
        On<Canvas>("").portrait = Vec2(960, 1440);
        The<Stage>().size = {480, 720};
        Quiet();
        Note(Where("A")); }, "2304,1296,256,144 864,666,96,54 1432,648,128,72 832,648,128,72 416,684,64,36"},
    {"a safe area keeps off the notch", R"({ "name": "S", "SafeArea": {}, "children": [ { "name": "A", "anchor": [0, 1], "pivot": [0, 1], "size": [10, 10] } ] })", [] {
        // Given in shares of the screen: 0.05 of 1280 leaves out 64 on the left, and 0.9 of 720
        // leaves 648 in height.
        The<Stage>().safe = {{0.05f, 0}, {1, 0.9f}};
        Quiet();
        Note(Where("S") + " " + Where("S/A")); }, "64,0,1216,648 64,638,10,10"},
    {"grid from the lower right, two rows filled downwards; sleepers and backgrounds have no cell",
        R"({ "name": "G", "Layout": { "rows": 2, "from": "BottomRight", "spacing": [10, 5], "padding": [1, 2, 3, 4], "fit": "Both" }, "children": [
        { "name": "Back", "anchor": [0, 0, 1, 1] }, { "name": "A", "size": [50, 20] }, { "name": "Off", "active": false, "size": [999, 999] },
        { "name": "B", "size": [30, 40] }, { "name": "C", "size": [70, 10] } ] })", [] {
        // The right column is as wide as A, 50, and the left as wide as C, 70; with the gap of 10
        // and the padding of 1 and 3 that makes 134. The heights are 20 + 40 + 5 + 2 + 4 = 71.
        // Back stretches over the whole of it, and the 999 of the inactive child appear nowhere.
        Note(Where("G") + " " + Where("G/Back") + " " + Where("G/A") + " " + Where("G/B") + " " + Where("G/C")); },
        "573,325,134,71 573,325,134,71 654,327,50,20 664,352,30,40 574,332,70,10"},
    {"rows with widths of their own", R"({ "name": "G", "Layout": { "columns": 2, "ownWidths": true, "spacing": [10, 0], "align": [0, 0] }, "children": [
        { "name": "A", "size": [50, 20] }, { "name": "B", "size": [30, 20] }, { "name": "C", "size": [20, 20] }, { "name": "D", "size": [30, 20] } ] })", [] {
        // D starts behind C's own width, 640 + 20 + 10 = 670, not below B at 700.
        Note(Where("G/B") + " " + Where("G/D"));
        Layout& layout = On<Layout>("G");
        // Without a column count the width of 130 breaks the rows: A, B and C need 120 with their
        // gaps, while D would need 160 and goes to a second row.
        layout.columns = 0;
        layout.wraps = true;
        Find("G")->size = {130, 0};
        Quiet();
        Note(Where("G/C") + " " + Where("G/D"));
        // The first row has 10 to spare, so A moves by 5, then 10; D alone has 100 to spare and
        // moves by 50, then 100.
        for (const float align : {0.5f, 1.0f}) {                // also of a short last row
            layout.align.x = align;
            Quiet();
            Note(Where("G/A") + " " + Where("G/D"));
        } }, "700,380,30,20 670,360,30,20 675,380,20,20 575,360,30,20 580,380,50,20 625,360,30,20 585,380,50,20 675,360,30,20"},
    {"measured at once, asleep, with rows just added and destroyed", R"({ "name": "Popup", "active": false, "Layout": { "columns": 1, "fit": "Both", "padding": [5, 5] },
        "children": [ { "name": "Row", "Layout": { "fit": "Both" }, "children": [ { "name": "Cell", "size": [30, 10] } ] } ] })", [] {
        const auto row = Find("Popup/Row");
        // The row is copied before it gets its second cell. The wider row therefore decides the
        // width, 60 + 10 = 70, and both rows the height, 20 + 10 = 30.
        row->Instantiate(Find("Popup").Get());
        row->Find("Cell")->Instantiate(row.Get());
        Note(Whole(Stage::Measure(*Find("Popup"))));
        // The destroyed row stops counting at once, though no frame has passed, leaving one cell
        // of 30 by 10 and the padding.
        row->Destroy();
        Note(Whole(Stage::Measure(*Find("Popup")))); }, "70,30 40,20"},
    {"a switched-off layout leaves its children alone", R"({ "name": "G", "Layout": { "enabled": false }, "children": [ { "name": "A", "position": [7, 0, 0] } ] })", [] {
        Note(Where("G/A")); }, "647,360,0,0"},
    {"before a camera, then left in the world, then flat on the screen: fingers find it there", R"({ "name": "A", "size": [100, 50], "Picture": {} })", [] {
        Canvas& canvas = On<Canvas>("");
        // Takes the upper right corner of A through both directions: from the object to the pixel,
        // and from the pixel back to A's own units. A point just inside must hit and one just
        // outside must miss.
        const auto tell = [](Vec2 corner) {
            Quiet();
            const auto pixel = The<Stage>().ToPixels(*Find("A"), Vec3(50, 25, 0));
            Note(Whole(*pixel) + (The<Stage>().At(corner - 1.0f) ? "" : " missed") + (The<Stage>().At(corner + 1.0f) ? " astray" : ""));
            Note(Whole(Canvas::PointIn(*Find("A"), corner)));
        };
        const auto eye = WORLD->MakeObject(WORLD->Root(), "Eye").Add<Camera>();
        // Off the origin, so that a result which ignores the camera's place would show.
        eye->Object().position = {3, 4, -20};
        canvas.surface = Surface::Camera;
        tell({690, 385});
        eye->isPerspective = true;
        eye->Object().rotation = Vec3(10, 20, 30);
        tell({690, 385});
        canvas.surface = Surface::World;
        eye->isPerspective = false;
        eye->Object().rotation = Vec3(0);
        // Ten is half the height in view, so 20 units fill 720 pixels and one unit is 36. The
        // scale of 1/36 below makes a canvas unit one pixel again.
        eye->size = 10;
        Find("")->rotation = Vec3(0);
        Find("")->position = eye->Object().position + Vec3(0, 0, 5);
        Find("")->scale = Vec3(1 / 36.0f);
        tell({690, 385});
        // The root still has the place and scale it had in the world; on the screen they must not
        // count.
        canvas.surface = Surface::Screen;
        tell({690, 385}); }, "690,385 50,25 690,385 50,25 690,385 50,25 690,385 50,25"},
};

static const Case TOUCHES[] = {
    {"down, up and click go to the front-most; a wobble is no drag", BOXES, [] {
        // The move of about 11 pixels stays below what starts a drag. Although all three calls
        // come before the first frame, the lift is told in the second.
        Hand().Down(0, MIDDLE);
        Hand().Move(0, {650, 365});
        Hand().Up(0, {645, 360});
        Frames(2); }, "| High.down | High.up High.click"},
    {"lifted elsewhere: no click", BOXES, [] {
        Hand().Down(0, {500, 360});
        Hand().Up(0, {500, 100});
        // Without its DragEar, Low cannot take the long way down as a drag, so only the place of
        // the lift, below Low's edge at 160, prevents the click.
        Find("Low")->Get<DragEar>()->Destroy();
        Frames(2); }, "| Low.down | Low.up"},
    {"a drag that the element does not want goes up, and there is no click", BOXES, [] {
        Hand().Down(0, MIDDLE);
        Frames(1);
        // Twenty pixels are a drag. High has no ear for it, so Low takes it and High gets its up
        // at once; coming back near the start does not bring the click back.
        Hand().Move(0, {660, 360});
        Frames(1);
        Hand().Up(0, {641, 360});
        Frames(1); }, "| High.down | Low.begin High.up Low.drag | Low.drag Low.end"},
    {"who wants both gets drag and click", BOXES, [] {
        Hand().Down(0, {500, 360});
        Hand().Move(0, {540, 360});
        Hand().Up(0, {540, 360});
        Frames(2); }, "| Low.down | Low.begin Low.drag Low.up Low.click Low.end"},
    {"touches end without a click when the focus is lost", BOXES, [] {
        Hand().Down(0, MIDDLE);
        Frames(1);
        // This second touch begins and is cancelled between two frames, so nobody hears of it.
        Hand().Down(1, MIDDLE);
        Hand().Cancel();
        Frames(2); }, "| High.down | High.up |"},
    {"gone or asleep inside its own callback: it hears no more", BOXES, [] {
        // High sleeps from its first event on, so the lift already waiting brings it neither up
        // nor click. It stays asleep, which lets the next touch reach Low.
        ON["High.down"] = [] { Find("Low/High")->SetActive(false); };
        Hand().Down(0, MIDDLE);
        Hand().Up(0, MIDDLE);
        Frames(2);
        ON["Low.down"] = [] { Find("Low")->Destroy(); };
        Hand().Down(0, MIDDLE);
        Hand().Up(0, MIDDLE);
        Frames(2); }, "| High.down | | Low.down |"},
    {"a group lets touches through; a lock is felt by the second finger of the same frame", R"({ "name": "Under", "size": [100, 100], "Picture": {}, "ClickEar": {} },
        { "name": "G", "Group": {}, "children": [ { "name": "A", "size": [100, 100], "Picture": {}, "Ear": {}, "Button": { "clicked": [ { "target": ".", "call": "Tapped" } ] } } ] })", [] {
        // Both fingers lift in one frame. The click of the first locks the group, and the second
        // must already find it locked, hence a single tap in the log.
        ON["A.tapped"] = [] { On<Group>("G").interactable = false; };
        for (int finger : {0, 1}) Hand().Down(finger, MIDDLE);
        for (int finger : {0, 1}) Hand().Up(finger, MIDDLE);
        Frames(2);
        // A group that is not touchable is passed through, so the tap lands on Under, although A
        // lies in front.
        On<Group>("G").touchable = false;
        Quiet();
        Tap(); }, "| | A.tapped Under.click"},
    {"pressed at its rim a button clicks, though it shrinks for the eye", BUTTON, [] {
        // A reaches up to 460, so this point is 2 inside. During the 20 frames the button may
        // shrink in the picture, but the lift must be judged by its full size.
        Hand().Down(0, {640, 458});
        Quiet(20);
        Lift({640, 458}); }, "A.tapped"},
    {"listeners run in their order, those of the file first; a locked button hears nothing", BUTTON, [] {
        Button& button = On<Button>("A");
        // One tap makes three notes: one for the press and two for the click, from the scene's
        // listener and the one added here. After the lock the second tap adds none.
        button.clicked.Add(&On<Ear>("A"), &Ear::Tapped);
        button.pressed.Add(&On<Ear>("A"), &Ear::Tapped);
        Tap();
        button.interactable = false;
        Tap(); }, "A.tapped A.tapped A.tapped"},
    {"a finger is over the canvas until its tap has closed what it tapped", BOXES, [] {
        const auto over = [] { Note(Hand().IsOverCanvas(0) ? "canvas" : "world"); };
        // The click itself closes what lies under the finger. For the rest of that frame the
        // finger must still count as on the canvas, or the game behind would take the same tap;
        // the next touch meets only the world.
        ON["High.click"] = [] { Find("Low")->SetActive(false); };
        Hand().Down(0, MIDDLE);
        Frames(1);
        over();
        Hand().Up(0, MIDDLE);
        Frames(1);
        over();
        Hand().Down(0, MIDDLE);
        Frames(1);
        over(); }, "| High.down canvas | High.up High.click canvas | world"},
    {"one phase a frame; of the taps that waited through a long frame only the last counts", BOXES, [] {
        // Three taps wait before the first frame. Played one after another they would take six
        // frames, but only one Began and one Ended may appear, and the last two frames stay empty.
        for (int i = 0; i < 3; ++i) {
            Hand().Down(0, MIDDLE);
            Hand().Up(0, MIDDLE);
        }
        for (int i = 0; i < 4; ++i) {
            Frames(1);
            for (const Touch& touch : Hand().Touches()) Note(std::string(NameOf(touch.phase)));
        } }, "| High.down Began | High.up High.click Ended | |"},
    {"fingers see what the eye sees: masks, orders, turns, mirrors", R"({ "name": "M", "size": [100, 100], "Mask": {}, "children": [ { "name": "Wide", "size": [300, 50], "Picture": {} } ] },
        { "name": "Near", "anchor": [0, 0], "Canvas": { "order": 1 }, "children": [ { "name": "N", "size": [50, 50], "Picture": {} } ] },
        { "name": "Far", "anchor": [0, 0], "size": [90, 90], "Picture": {} },
        { "name": "Turned", "position": [300, 0, 0], "rotation": 45, "scale": [-1, 1], "size": [100, 100], "Picture": {} })", [] {
        // At x 700 Wide is cut off by its mask, which ends at 690. At 10,10 the canvas with order
        // 1 wins over Far, though Far comes later in the scene. The turned square reaches about 71
        // to each side along the axes, so 65 to the right hits it, while 45 across and 40 up
        // misses, though an unturned one would cover that point.
        for (Vec2 at : {MIDDLE, Vec2(700, 360), Vec2(10, 10), Vec2(40, 40), Vec2(1005, 360), Vec2(985, 400)}) {
            const auto found = The<Stage>().At(at);
            Note(found ? found->name : "-");
        } }, "Wide - N Far Turned -"},
    {"of several pointer events one is current; without any, canvases hear nothing and no finger is over them", BOXES, [] {
        Find("Low")->Add<PointerEvents>();
        Hand().Down(0, MIDDLE);
        Frames(1);
        // The first round switches off the one on Top, the second the one on Low, which had taken
        // over.
        for (int i = 0; i < 2; ++i) {
            Note(PointerEvents::Current()->Object().name + (Hand().IsOverCanvas(0) ? " canvas" : " world"));
            PointerEvents::Current()->SetEnabled(false);
        }
        Note(Hand().IsOverCanvas(0) ? "canvas" : "world");
        // With none left the press ends here with an up and no click. The later lift therefore has
        // nothing left to end and stays unheard.
        Frames(1);
        On<PointerEvents>("Low").SetEnabled(true);
        Hand().Up(0, MIDDLE);
        Frames(1); }, "| High.down Top canvas Low canvas world | High.up |"},
    {"keys go to the element touched last; the back key only if nothing open takes it", R"({ "name": "A", "size": [9, 9], "Picture": {}, "KeyEar": {} }, { "name": "B", "Ear": {},
        "BackKey": { "pressed": [ { "target": ".", "call": "Tapped" }, { "target": ".", "call": "SetActive", "with": false } ] } })", [] {
        // The tap makes A the element for keys. The first back key goes to B, whose own listener
        // puts it to sleep, so the second one reaches A as a cancel.
        Tap();
        for (Key key : {Key::Enter, Key::Back, Key::Back}) {
            The<Device>().Press(key);
            The<Device>().Release(key);
            Quiet(2);
        } }, "A.submit B.tapped A.cancel"},
    {"a toggle switches first, and tells once", R"({ "name": "T", "size": [9, 9], "Picture": {}, "Ear": {}, "Toggle": { "on": true, "mark": "M", "clicked": [ { "target": ".", "call": "Tapped" } ],
        "changed": [ { "target": ".", "call": "Switched" } ] }, "children": [ { "name": "M" } ] })", [] {
        // It is already on, so nothing is told. The tap then notes "off" before "tapped", because
        // listeners of the click should find the new state.
        On<Toggle>("T").SetOn(true);
        Tap();
        Note(Find("T/M")->IsActive() ? "marked" : "plain");
        On<Toggle>("T").SetOn(true); }, "T.off T.tapped plain T.on"},
    {"a slider goes in steps, follows the finger, and leaves drags across to others", R"({ "name": "S", "size": [200, 20], "Picture": {}, "Ear": {},
        "Slider": { "most": 2, "step": 0.5, "knob": "K", "changed": [ { "target": ".", "call": "Slid" } ] }, "children": [ { "name": "K" } ] })", [] {
        // The slider spans 540 to 740: x 690 is three quarters of 2, so 1.5, noted as 150. The
        // pull ends at 700, which is 1.6 and goes to the nearest step, 1.5.
        Tap({690, 360});
        Pull(MIDDLE, {60, 0});
        Lift({700, 360});
        // The finger goes down at 640, where the value would be 1. The knob staying at 690 shows
        // that neither the press nor the drag upwards sets a value.
        Pull(MIDDLE, {0, 60});
        Lift({640, 420});
        Note(Where("S/K")); }, "S.150 S.100 S.150 690,360,0,0"},
    {"a dropdown opens, tells what is chosen, and closes on the back key or when something else is touched", R"({ "name": "D", "size": [100, 20], "Picture": {}, "Ear": {},
        "Dropdown": { "choices": [ { "text": "a" }, { "text": "b" }, { "text": "c" } ], "list": "L", "row": "L/R", "changed": [ { "target": ".", "call": "Chosen" } ] },
        "children": [ { "name": "L", "position": [0, -50, 0], "Layout": { "columns": 1, "fit": "Both" }, "children": [ { "name": "R", "size": [100, 20], "Picture": {}, "DropdownRow": {} } ] } ] })", [] {
        const auto tell = [] { Note(On<Dropdown>("D").IsOpen() ? "open" : "closed"); };
        Tap("D");
        tell();
        // The opened list has three rows of 20 around y 310, so this is the middle one, index 1.
        Tap({640, 310});
        tell();
        Tap("D");
        Tap(Vec2(5, 5));
        tell();
        Tap("D");
        // Four are the pattern row and one copy for each of the three choices. It is the third
        // opening, so copies of earlier ones must be gone, or there would be more.
        Note(std::to_string(Find("D/L")->Children().size()));
        Note(The<BackKeys>().Press() ? "taken" : "nobody");
        tell(); }, "open D.chose 1 closed closed 4 taken closed"},
};

static const Case LISTS[] = {
    {"a list follows the finger, gives way at its end, and comes back to the unit", LIST, [] {
        // Of the twelve steps of about 8.3 pixels the first is still too short for a drag and is
        // lost, so a pull of 100 moves the list by 92.
        Pull(MIDDLE, {0, 100});
        const float up = ListY();
        // The finger goes down by 400, which would put the list at -308; beyond its end it resists
        // and stands at -101.
        Hand().Move(0, {640, 60});
        Quiet();
        const float down = ListY();
        // Within 90 frames, 1.5 seconds, it must be back at exactly 0.
        Lift({640, 60}, 90);
        Forget();
        Quiet(5);
        Note(Whole(up) + " " + Whole(down) + " " + Whole(ListY())); }, "92 -101 0"},
    {"code re-orders and shifts the content in the callback: nothing jumps, dragged or gliding", LIST, [] {
        // Static so that the callback below can use it without a capture, and set to 0 because a
        // static outlives a run.
        static float sum;
        sum = 0;
        ON["List.tapped"] = [] {
            // Past 200 the first row goes to the end and the content is moved back by that row's
            // height. The sum keeps what was taken off, so sum + ListY() is the whole way
            // travelled.
            if (ListY() <= 200) return;
            Find("View/List")->Children()[0]->SetIndex(-1);
            ListY() -= 200;
            sum += 200;
        };
        // Here a step is 16.7 pixels, already enough for a drag, so nothing is lost and the full
        // 300 arrive.
        Pull({640, 300}, {0, 300}, 0.3);
        const float dragged = sum + ListY();
        Lift({640, 600}, 200);
        const float flung = sum + ListY();
        // The glide must cover exactly 500 more, although the content is shifted under it on the
        // way.
        On<ScrollView>("View").GlideBy({0, 500});
        Quiet(120);
        Forget();
        Note(Whole(dragged) + (flung > 600 ? " flung " : " stuck ") + Whole(sum + ListY() - flung)); }, "300 flung 500"},
    {"a fling goes equally far at any frame rate, also while the game is paused", LIST, [] {
        WORLD->time.scale = 0;
        // Long enough that the fling ends by itself and not at the end of the list.
        Find("View/List/C")->size.y = 9000;
        std::string far;
        for (double frame : {1 / 15.0, 1 / 120.0}) {
            FRAME = frame;
            On<ScrollView>("View").SetShare({0, 1});
            Quiet();
            Pull({640, 300}, {0, 240}, 0.4);
            Hand().Up(0, {640, 540});
            Pass(4);
            // Counted in units of 50, so the two rates may differ a little: 10 stands for anything
            // around 500.
            far += Whole(ListY() / 50) + " ";
        }
        Forget();
        Note(far); }, "10 10 "},
    {"a resting finger stops it, a glide goes on when it lifts; the second finger moves nothing", LIST, [] {
        On<ScrollView>("View").GlideBy({0, 290});
        Quiet(5);
        Hand().Down(0, {640, 300});
        Quiet();
        const float y = ListY();
        Quiet(5);
        // The limits prove that the list was caught on its way, neither still at the start nor
        // already at its goal.
        const bool isStopped = ListY() == y && y > 10 && y < 280;
        // Lifted without a move, the finger only held the glide up, so it still arrives at 290.
        Lift({640, 300}, 90);
        const float end = ListY();
        for (int finger : {0, 1}) Hand().Down(finger, {640, 300});
        Quiet();
        // The fingers pull in opposite directions; only the 30 of the first may show.
        Hand().Move(0, {640, 270});
        Hand().Move(1, {640, 380});
        Quiet();
        Forget();
        Note((isStopped ? "stopped " : "rolls ") + Whole(end) + " " + Whole(ListY() - end)); }, "stopped 290 -30"},
    {"a touch knows nothing of the push with which the last one ended", LIST, [] {
        Find("View/List/C")->size.y = 9000;
        Pull({640, 300}, {0, 100});
        // The lift lies 60 beyond the pull, which gives a strong push; 600 frames let it run out.
        Lift({640, 460}, 600);
        // One step of 30 in one frame is 1800 a second, of which the velocity takes up 510 at
        // first. Any rest of the earlier push would give another number.
        Pull(MIDDLE, {0, 30}, World::STEP);
        Forget();
        Note(Whole(On<ScrollView>("View").Velocity().y)); }, "510"},
    {"a tap that stops a rolling list does nothing else", LIST, [] {
        // Each movement of the list wipes the log, so only what is noted after it has come to rest
        // remains. A click from the first tap would stand before "still".
        ON["List.tapped"] = Forget;
        Find("View/List/C")->size.y = 9000;
        Pull({640, 300}, {0, 100}, 0.1);
        Lift({640, 400}, 3);
        Tap({640, 500});
        Quiet(9);
        Note("still");
        Tap({640, 500}); }, "still A.click"},
    {"a drag across goes to the view above; alone, the list waits for its own direction; no click either way",
        R"({ "name": "Outer", "size": [800, 400], "ScrollView": { "content": "Row", "horizontal": true, "vertical": false }, "children": [
        { "name": "Row", "size": [1600, 400], "anchor": [0, 0.5], "pivot": [0, 0.5], "children": [
            { "name": "Inner", "size": [800, 400], "anchor": [0, 0.5], "pivot": [0, 0.5], "ScrollView": { "content": "List" }, "children": [
                { "name": "List", "size": [800, 900], "anchor": [0.5, 1], "pivot": [0.5, 1], "Picture": {}, "ClickEar": {} } ] } ] } ] })", [] {
        const auto tell = [] { Note(Whole(Vec2(Find("Outer/Row")->position.x, Find("Outer/Row/Inner/List")->position.y))); };
        const auto back = [] {
            On<ScrollView>("Outer").SetShare({0, 0});
            On<ScrollView>("Outer/Row/Inner").SetShare({0, 1});
            Quiet();
        };
        // Mostly sideways, so the inner list leaves the drag to Outer, and the row moves by 92
        // while the list stays at 0.
        Pull(MIDDLE, {-100, 30});
        tell();
        Lift({540, 390});
        back();
        Pull(MIDDLE, {30, 100});
        tell();
        Lift({670, 460});
        back();
        // With the outer view off nobody takes the way across, and the list must not move either.
        // Once the same finger turns upwards, the list follows it by the full 30.
        On<ScrollView>("Outer").SetEnabled(false);
        Pull(MIDDLE, {20, 0}, 0.1);
        tell();
        Hand().Move(0, {660, 390});
        Quiet();
        tell(); }, "-92,0 0,92 0,0 0,30"},
    {"a short list rests at its top; the share tells what is seen, whoever moves it", LIST, [] {
        ScrollView& view = On<ScrollView>("View");
        view.SetShare({0, 0.5f});
        Quiet();
        Note(Whole(ListY()) + " " + Whole(view.Share() * 100.0f));
        ListY() = 300;
        Quiet();
        Note(Whole(view.Share() * 100.0f));
        Quiet();
        // What remains is A, 200 high in a view of 300, so there is nothing to scroll: pushed to
        // -50, the list has to return to 0.
        Find("View/List/B")->SetActive(false);
        Find("View/List/C")->Destroy();
        Quiet();
        ListY() = -50;
        Quiet(90);
        Forget();
        Note(Whole(ListY()) + " " + Whole(view.Share())); }, "0 0,0"},
};

static const Case FIELDS[] = {
    {"text written back in the event: no second event, later listeners read it, the caret stays behind it", FIELD, [] {
        // Runs inside the first listener. SetValue() must not raise the event again, so the
        // listener added next simply reads "+1-" in the same round.
        ON["Field.'1'"] = [] { Field().SetValue("+1-"); };
        Field().changed.Add(&On<Ear>("Field"), &Ear::Changed);
        Field().Write("1");
        ON.clear();
        // Lands behind the minus, as the caret went to the end of the text that was set.
        Field().Write("2"); }, "Field.'1' Field.'+1-' Field.'+1-2' Field.'+1-2'"},
    {"digits only, up to the limit, in place of the selection", FIELD, [] {
        Field().kind = Input::Digits;
        // Letters and the minus are dropped, and the whole piece makes one event, '123'.
        Field().Write("1a2-3x");
        Field().Select(0, 2);
        // Replaces 12, so five digits and the 3 just reach the limit of 6. The caret stands behind
        // the 5, which is what Erase takes next.
        Field().Write("98765");
        Field().Press(Key::Erase);
        Field().Press(Key::Home);
        // At the start there is nothing before the caret, so no event is raised; Delete then takes
        // the 9 behind it.
        Field().Press(Key::Erase);
        Field().Press(Key::Delete); }, "Field.'123' Field.'987653' Field.'98763' Field.'8763'"},
    {"masked in any alphabet, and readable again", FIELD, [] {
        Field().kind = Input::Masked;
        Field().Write("äжก");
        // These letters take two or three bytes each in UTF-8, so caret and Erase must go by
        // characters: one step left passes the last letter, and the middle one goes.
        Field().Press(Key::Left);
        Field().Press(Key::Erase);
        Note(On<Text>("Field/Line").source);
        Field().kind = Input::Plain;
        // The line shows the new kind only after a frame.
        Quiet();
        Note(On<Text>("Field/Line").source); }, "Field.'äжก' Field.'äก' •• äก"},
    {"the keyboard types into it until something else is touched, or the back key closes it, which then belongs to the next below", FIELD, [] {
        const auto type = [](const char* text) { The<Device>().Type(text); Quiet(); };
        Find("Else")->Add<Ear>();
        Find("Else")->Add<BackKey>()->pressed.Add(&On<Ear>("Else"), &Ear::Tapped);
        // Nothing has the focus yet, so this letter must not turn up later.
        type("x");
        Tap("Field");
        type("a");
        Tap("Else");
        Note(InputField::Focused() ? "focused" : "free");
        Tap("Field");
        type("b");
        // The first press closes the field, and only the second reaches Else. With Else asleep a
        // third finds nobody.
        The<BackKeys>().Press();
        The<BackKeys>().Press();
        Find("Else")->SetActive(false);
        Note(The<BackKeys>().Press() ? "taken" : "nobody"); },
        "Field.'a' Field.ended 'a' free Field.'ab' Field.ended 'ab' Else.tapped nobody"},
    {"whoever opens a form can say at once where to type, before the field has woken", FIELD, [] {
        // The callback runs on the copy before it has woken, so the focus must be kept until the
        // field can take the text.
        Find("Field")->Instantiate(nullptr, [](SceneObject& copy) {
            copy.name = "New";
            copy.Get<InputField>()->Focus();
        });
        The<Device>().Type("x");
        Quiet();
        The<BackKeys>().Press(); }, "New.'x' New.ended 'x'"},
    {"one press, one taker, also when it opens another", R"({ "name": "A", "Ear": {}, "BackKey": { "pressed": [ { "target": ".", "call": "Tapped" }, { "target": "../B", "call": "SetActive", "with": true } ] } },
        { "name": "B", "active": false, "Ear": {}, "BackKey": { "pressed": [ { "target": ".", "call": "Tapped" }, { "target": ".", "call": "SetActive", "with": false } ] } })", [] {
        // A opens B during the first press, yet B hears only the second, in which it also closes
        // itself. That leaves the third to A again.
        for (int i = 0; i < 3; ++i) The<BackKeys>().Press(); }, "A.tapped B.tapped A.tapped"},
};

static void Play(std::span<const Case> cases) {
    for (const Case& one : cases) {
        // A world for each case, so that nothing changed by one scene reaches the next.
        World world;
        WORLD = &world;
        FRAME = World::STEP;
        NOW = 0;
        // Time moves by one FRAME each time the clock is read, so a case can change the frame rate
        // by setting FRAME.
        world.clock = [] { return NOW += FRAME; };
        world.resources.folders = {"build/content", "assets"};
        world.LoadProject();
        world.resources.memory["scenes/Test.json"] = R"({ "name": "Top", "Canvas": {}, "PointerEvents": {}, "children": [ )" + std::string(one.scene) + " ] }";
        // Lines of the engine's log go into the same text, so an unexpected warning fails the
        // comparison.
        Log::SetSink([](const Log::Line& line) { Note("(" + Log::ToText(line) + ")"); });
        The<Fingers>();
        world.Open("Test");
        Quiet(2);
        // A scene that does not open ends the whole table, since the case would dereference
        // objects that are not there. A wrong log further down fails only its own case.
        ASSERT_FALSE(world.Scenes().empty()) << one.name << Ear::LOG;
        // Drops what was noted while the scene opened and settled, so expected starts with the
        // case's own doings.
        Forget();
        one.run();
        // The actions are global and would otherwise answer events of the next case.
        ON.clear();
        EXPECT_EQ(Ear::LOG, one.expected) << one.name;
        Log::SetSink({});
    }
}

TEST(Canvas, PlacesAndLayout) { Play(PLACES); }
TEST(Canvas, Touches) { Play(TOUCHES); }
TEST(Canvas, ScrollViews) { Play(LISTS); }
TEST(Canvas, FieldsAndTheBackKey) { Play(FIELDS); }
