#pragma once
#include "TangramConfiguration.h"
#include "TangramShape.h"
#include "game/shell/databases/VectorImage.h"

namespace KivoWorld::Playables::CategoryGames::Tangram {

/// A place in the picture. When the level is set up it draws itself and its piece, which falls out after a moment. Without an active piece
/// of its own it is filled for good.
class TangramSlotLoader : public Component, public Core::Base::Initializable {
public:
    static constexpr float FALLDOWN_MOVE_TWEEN_DELAY = 1, FALLDOWN_MOVE_TWEEN_DURATION = 1;         // seconds

    TangramTypes MatchOptions = TangramTypes::Unassigned;

    void Initialize() override;
    Ref<TangramShape> Shape() const { return _shapeParent && _shapeParent->Object().IsActiveItself() ? _shapeParent : nullptr; }
    bool HasReceiveShape() const { return _hasReceiveShape; }
    /// Whether it is free for such a piece.
    bool Fits(const TangramShape& shape) const;

    // For who makes pictures.
    bool IsNoConfiguration() const { return !_configuration; }
    bool IsNoColorSelected() const { return Lacks(TangramMatchGroupType::Color); }
    bool IsNoShapeSelected() const { return Lacks(TangramMatchGroupType::Shape); }
    bool IsNoSizeSelected() const { return Lacks(TangramMatchGroupType::Size); }
    bool IsNoAngleSelected() const { return Lacks(TangramMatchGroupType::Angle); }
    bool IsTriangle() const { return (MatchOptions & TangramTypes::STriangle) != TangramTypes::Unassigned; }
    /// Its piece becomes like it.
    void ApplyMatchOptions();
    void OnShowInnerLineChanged(bool isShown);
    void GetColliderPointsInWorld(std::vector<Vec2>& points) const;
    /// The corners that it has by its flags; none without a configuration.
    std::vector<Vec2> CalcColliderPoints() const;
    /// Gives them to the place and its piece.
    void ApplyShapeConfigToTarget();
    /// What is wrong with its settings.
    void Check(const std::function<void(std::string fault)>& tell) const;

private:
    void OnDestroy() override;
    bool Lacks(TangramMatchGroupType group) const { return !TangramTypesHandler::Has(MatchOptions, group); }
    SceneObject& CreateShape(SceneObject& parent, bool isSlot);
    void ApplyImageOption(SceneObject& shape, bool isSlot) const;
    void CreateDraggableShape(TangramShape& shape);
    void FallDown(SceneObject& body);
    /// The piece comes in for certain when this is true.
    bool FitIn(BcDraggable& item);
    void HandleArrived(BcDraggable& item);
    void HandleTakenOut(BcDraggable& item);
    void CreateInnerLine();
    void DestroyInnerLine();

    Ref<TangramConfiguration> _configuration;
    float _shapeScale = 1;
    Ref<TangramShape> _shapeParent;
    bool _isUseSpecialSVG = false;
    VectorImage _specialSVGAsset;
    bool _isImageVisible = true;                    // it shows its colour, and only that fits
    bool _isShowInnerLine = false;
    bool _hasReceiveShape = false;
    Tween _localMoveXTweener, _localMoveYTweener;

    BOOST_DESCRIBE_CLASS(TangramSlotLoader, (Component), (MatchOptions), (),
                         (_configuration, _shapeScale, _shapeParent, _isUseSpecialSVG, _specialSVGAsset, _isImageVisible, _isShowInnerLine))
};

}
