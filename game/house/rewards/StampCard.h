#pragma once
#include "engine/draw/Sprite.h"
#include "engine/motion/Director.h"

namespace KivoWorld::House {

/// The card that finished games put their stamps on. The newest one has the role "Stamp" in the film.
class StampCard : public Component {
public:
    Event<> stamped;

    /// Shows the newest one to all, and puts it on the card.
    void Stamp();

private:
    void OnCreate() override;

    Ref<Director> _director;
    Ref<SceneObject> _middle;                       // where it is shown
    std::vector<Ref<SceneObject>> _stamps;          // by their places; the picture of the game is their child "Picture"

    Ref<SceneObject> _newest;

    BOOST_DESCRIBE_CLASS(StampCard, (Component), (stamped, Stamp), (), (_director, _middle, _stamps))
};

}
