/*
 * Checks places that follow from plain arithmetic: two background pieces that take turns in front
 * of the camera, and collection items that fill rows and push the bottom of their board down. Both
 * objects come from templates in memory and are asked for their positions right after a call,
 * without running a frame.
 */
#include "game/icecream/Glc_CollectionPage.h"
#include "game/icecream/IceCreamBG.h"
#include <gmock/gmock.h>

using namespace KivoWorld::IceCream;

TEST(Background, PiecesJumpAheadWhenTheCameraHasPassedThem) {
    World world;
    world.resources.memory["templates/beach.json"] = R"({ "IceCreamBG": { "followNode1": "A", "followNode2": "B", "scrollLimit": [-5, 5] }, "children": [ { "name": "A" }, { "name": "B" } ] })";
    const auto beach = world.Template("beach").Instantiate();
    // The limits lie 10 apart, so two pieces repeat after 20. At -10 A still stands where the
    // scroll puts it; at -11 it has gone past and stands at -11 + 20 = 9.
    static constexpr struct { float position, a, b; } CASES[] = {{0, 0, 10}, {-4, -4, 6}, {-10, -10, 0}, {-11, 9, -1}, {-20, 0, -10}, {-21, -1, 9}};
    for (const auto& one : CASES) {
        beach->Get<IceCreamBG>()->SetScrollPosition(one.position);
        EXPECT_NEAR(beach->Find("A")->position.x, one.a, 1e-4f) << one.position;
        EXPECT_NEAR(beach->Find("B")->position.x, one.b, 1e-4f) << one.position;
    }
}

TEST(Collection, StandsInRows) {
    World world;
    world.resources.memory["art/board.svg"] = R"(<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 100 100"><path d="M0 0H100V100H0Z"/></svg>)";
    world.resources.memory["templates/row.json"] = R"({ "scale": 2, "VariableHeightMosaicSVG": { "top": "Top", "middle": "Middle", "bottom": "Bottom", "bottomSpan": 0.5 },
        "Glc_CollectionPhase": { "variableHeight": ".", "itemParent": "Things", "itemSpan": [2, 1.5], "columnNum": 3, "itemPrefab": { "Sprite": {}, "Glc_CollectionItem": { "icon": "." } } },
        "children": [ { "name": "Top", "Sprite": {} }, { "name": "Middle", "Sprite": { "art": "board" } }, { "name": "Bottom", "Sprite": {} }, { "name": "Things" } ] })";
    const auto row = world.Template("row").Instantiate();
    const auto phase = row->Get<Glc_CollectionPhase>();
    EXPECT_EQ(phase->ResortItems(), 0.5f);
    for (int i = 0; i < 7; ++i) phase->AddItem("board");
    // Seven items in three columns take 3 rows: 3 * 1.5 + 0.5 for the bottom = 5. Index 5 is
    // column 2 of row 1, thus (2 * 2, -1.5).
    EXPECT_EQ(phase->ResortItems(), 5);
    EXPECT_EQ(row->Find("Bottom")->position.y, -5);
    EXPECT_EQ(row->Find("Things")->Children()[5]->position, Vec3(4, -1.5f, 0));
    EXPECT_EQ(row->Find("Things")->Children()[6]->position, Vec3(0, -3, 0));
}
