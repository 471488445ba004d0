#pragma once
#include "engine/text/Fit.h"

enum class Corner { TopLeft, TopRight, BottomLeft, BottomRight };
BOOST_DESCRIBE_ENUM(Corner, TopLeft, TopRight, BottomLeft, BottomRight)

/// Places the active children in columns and rows, each as large as its largest child. A child that stretches both ways is a
/// background and has no cell. Switched off, it leaves all as it is. To measure at once: Stage::Measure.
class Layout : public Component {
public:
    int columns = 0;                        ///< 0: one row, 1: one column
    int rows = 0;                           ///< without columns: fills downwards first
    bool wraps = false;                     ///< instead of columns: as many as find room in the width
    Corner from = Corner::TopLeft;
    Vec2 cell{0, 0};                        ///< the least size of a cell
    Vec2 spacing{0, 0};
    Box padding{{0, 0}, {0, 0}};            ///< left, bottom, right, top
    Vec2 align{0.5f, 0.5f};                 ///< where the whole stands if there is room
    Vec2 alignInCell{0.5f, 0.5f};
    bool ownWidths = false;                 ///< each cell is as wide as its child, so columns need not stand in line
    Fit fit = Fit::None;

private:
    struct Place;
    void OnArrange() override;
    /// Gives each its column and row.
    void Seat(std::vector<Place>& places) const;

    BOOST_DESCRIBE_CLASS(Layout, (Component), (columns, rows, wraps, from, cell, spacing, padding, align, alignInCell, ownWidths, fit), (), ())
};
