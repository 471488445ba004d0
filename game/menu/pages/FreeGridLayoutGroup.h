#pragma once
#include "engine/canvas/Layout.h"

namespace KivoWorld::Menu {

/// A grid whose cells are as wide as what lies in them.
class FreeGridLayoutGroup : public Layout {
public:
    FreeGridLayoutGroup() { ownWidths = true; }

private:
    BOOST_DESCRIBE_CLASS(FreeGridLayoutGroup, (Layout), (), (), ())
};

}
