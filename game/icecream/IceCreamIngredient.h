#pragma once
#include "IceCreamDraggable.h"

namespace KivoWorld::IceCream {

/// Something that gives ice cream its taste. It can be dropped into the bucket; a tap asks for another one.
class IceCreamIngredient : public Component {
public:
    static constexpr float ICECREAM_BALL_DESTROY_Y = -20;           ///< below this it is lost
    static constexpr float INGREDIENT_TAP_TIME_SPAN_LIMIT = 0.5f;   ///< seconds; and units: a shorter drag is a tap
    static constexpr float INGREDIENT_TAP_DISP_SPAN_LIMIT = 3;
    Event<IceCreamIngredient&> OnAttach, OnTapped, OnOutScreenDestroy;

    void SetIngredientConfig(const IceCreamBaseLayerConfig& config, bool isNew);
    const IceCreamBaseLayerConfig& GetIngredientConfig() const { return *_layerIngredientConfig; }
    /// It has been used, once.
    void FireOnAttach();
    void MoveToPosition(const Vec3& place, float duration, const Handler<IceCreamIngredient&>& onArrive);

private:
    void OnCreate() override;
    void OnUpdate() override;
    void StartDrag(House::DraggableBase& item);
    void EndDrag(House::DraggableBase& item);
    void TakenBy(Ref<IceCreamActionArea> area);
    void NotTaken();

    Ref<SceneObject> _visualItemParent, _newSign;
    const IceCreamBaseLayerConfig* _layerIngredientConfig = nullptr;
    Vec3 _dragStartPosition{0};
    double _dragStartTime = 0;
    bool _isTap = false, _hasBeedAttached = false;

    BOOST_DESCRIBE_CLASS(IceCreamIngredient, (Component), (), (), (_visualItemParent, _newSign))
};

}
