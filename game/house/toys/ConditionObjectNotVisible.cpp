/*
 * A dialogue condition that is true while its drawable reports that it isn't seen. It stores no
 * result, so each call asks again; _renderer must be set.
 */
#include "engine/data/Describe.h"
#include "engine/draw/Drawable.h"
#include "game/house/characters/dialogue/Condition.h"

namespace KivoWorld::House {

/// Whether the child can't see something.
class ConditionObjectNotVisible : public Dialogue::Condition {
public:
    bool Value() const override { return !_renderer->IsSeen(); }

private:
    Ref<Drawable> _renderer;

    BOOST_DESCRIBE_CLASS(ConditionObjectNotVisible, (Condition), (), (), (_renderer))
};
COMPONENT(ConditionObjectNotVisible);

}
