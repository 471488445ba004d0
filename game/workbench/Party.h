#pragma once
#include "engine/motion/Speech.h"
#include "game/presentation/widgets/ScrollViewSnap.h"
#include "game/presentation/widgets/UIVerticalScroller.h"
#include "game/presentation/widgets/UiInfiniteScroll.h"

/// Kivo's birthday: a ring of hats to choose from, as many cakes as the wheel says, and a hello in many languages.
class Party : public Component {
public:
    void Bake(int line);
    void Greet(int language);

private:
    void OnStart() override;

    Ref<KivoWorld::Presentation::UiInfiniteScroll> _hats;
    Ref<KivoWorld::Presentation::UIVerticalScroller> _years;
    Ref<SceneObject> _cakes;
    Ref<Speech> _host;

    BOOST_DESCRIBE_CLASS(Party, (Component), (Bake, Greet), (), (_hats, _years, _cakes, _host))
};
