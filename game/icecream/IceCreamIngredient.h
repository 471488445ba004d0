#pragma once
#include "IceCreamDraggable.h"

namespace KivoWorld::IceCream {

/// Something that gives ice cream its taste. It can be dropped into the bucket; a tap asks for another one.
class IceCreamIngredient : public Component {
public:
    static constexpr float ICECREAM_BALL_DESTROY_Y = -20;           ///< below this it is lost
    static constexpr float INGREDIENT_TAP_TIME_SPAN_LIMIT = 0.5f;   ///< seconds; and units: a shorter drag is a tap
    static constexpr float INGREDIENT_TAP_DISP_SPAN_LIMIT = 3;
    Event<IceCreamIngredient&> OnTapped, OnOutScreenDestroy;

    void SetIngredientConfig(const IceCreamBaseLayerConfig& config, bool isNew);

private:
    void OnCreate() override;
    void OnUpdate() override;
    void StartDrag(House::DraggableBase& item);
    void EndDrag(House::DraggableBase& item);
    void TakenBy(Ref<IceCreamActionArea> area);
    void NotTaken();

    Ref<SceneObject> _visualItemParent, _newSign;
    Vec3 _dragStartPosition{0};
    double _dragStartTime = 0;
    bool _isTap = false;

    BOOST_DESCRIBE_CLASS(IceCreamIngredient, (Component), (), (), (_visualItemParent, _newSign))
};

}
