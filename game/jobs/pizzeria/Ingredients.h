#pragma once
#include "common/input/KivInput.h"
#include "common/tools/Pickers.h"
#include "game/jobs/kitchen/Spraying.h"
#include "game/jobs/kitchen/Helpers.h"
#include "game/jobs/runner/JobBlock.h"
#include "game/jobs/runner/ReturningItem.h"
#include "game/jobs/runner/SceneHelpers.h"
#include "game/presentation/effects/EffectController.h"

namespace KivoWorld::Jobs {

#define INGREDIENT_TYPES(MEMBER) \
    MEMBER(None, 0) MEMBER(Cauliflower, 1) MEMBER(Mushroom, 2) MEMBER(Spinach, 3) MEMBER(Tomato, 4) MEMBER(Broccoli, 5) MEMBER(Onion, 6) MEMBER(Garlic, 7) \
    MEMBER(Pineapple, 8) MEMBER(Durian, 9) MEMBER(Mozzarella, 10) MEMBER(Carrot, 11) MEMBER(BellPepper, 12) MEMBER(Eggplant, 13) MEMBER(Olive, 14) \
    MEMBER(Basil, 15) MEMBER(Corn, 16) MEMBER(Ham, 17) MEMBER(Salami, 18) MEMBER(Prawn, 19) MEMBER(Egg, 20)
ENUM_TABLE(IngredientType, INGREDIENT_TYPES)

enum class IngredientState { Choose = 0, Cut = 1 };
BOOST_DESCRIBE_ENUM(IngredientState, Choose, Cut)

struct IngredientData {
    PaintCategory Category{};                               ///< of its pieces for the pizza
    Jobs::IngredientType IngredientType{};
    VectorImage FullAsset, CutAsset;                        ///< whole, and sliced
    std::vector<VectorImage> PiecesAsset;                   ///< what flies off
    int CutCount = 3;
    Color CutSauceColor;                                    ///< of its juice
    JobTimeLineName ChooseTimelineName{};                   ///< what the cook says when it is chosen
    Ref<Presentation::EffectData> CutEffect;                ///< else none
    bool operator==(const IngredientData& other) const { return IngredientType == other.IngredientType; }
    BOOST_DESCRIBE_CLASS(IngredientData, (), (Category, IngredientType, FullAsset, CutAsset, PiecesAsset, CutCount, CutSauceColor, ChooseTimelineName, CutEffect), (), ())
};

class IngredientsLibrary : public Asset {
public:
    std::vector<IngredientData> IngredientDatas;
    Ref<SceneObject> Item, SauceItem, PieceItem;            ///< templates: an IngredientItem, and two ChangeItemSVG

    /// Each once before any comes again, and none of those that lie there already.
    IngredientData GetRandomData(const std::vector<IngredientData>& lying);
    /// Null if it is not there.
    const IngredientData* GetDataByName(IngredientType type) const;

private:
    std::optional<KivCommon::RandomList<IngredientData>> _randomDatas;

    BOOST_DESCRIBE_CLASS(IngredientsLibrary, (), (IngredientDatas, Item, SauceItem, PieceItem), (), ())
};

/// Food that a child puts onto the pizza, and later cuts by swipes.
class IngredientItem : public ReturningItem {
public:
    void Initialized(const IngredientData& data, IngredientState state, const IngredientsLibrary& library, JobBlockInteger& block);

private:
    void OnTriggerAreaSuccessful(House::Interaction::ActionArea& area) override;
    void OnActionInterrupted(House::Interaction::ActionArea& area) override;
    void HintOthers();
    void SwipeBegins(KivTouch& touch);
    void Swiping(KivTouch& touch);
    void SwipeEnds(KivTouch& touch);
    void Cut(Vec2 direction);
    void Leave();
    Vec3 PlaceOf(const KivTouch& touch) const;

    Ref<ActorBarkSender> _actorBark;
    Ref<Presentation::EffectController> _effect;
    Ref<Sprite> _whole, _slices;                            // the mask hides the one and shows the other
    Ref<SceneObject> _cutMask;
    Ref<Sprite> _cutLine, _knifeLine;                       // one unit long, to the right
    Event<> _onStartCut;
    Ref<SceneObject> _pieceRoot;
    IngredientData _cacheIngredientData;
    Ref<SceneObject> _sauceItem, _pieceItem;
    Ref<JobBlockInteger> _blockInteger;
    int _cutCount = 0;
    std::optional<int> _fingerId;
    Vec3 _startTouchPosition{0}, _lastTouchPosition{0};
    std::optional<Vec3> _hitPosition;                       // where the swipe met it

    BOOST_DESCRIBE_CLASS(IngredientItem, (ReturningItem), (), (), (_actorBark, _effect, _whole, _slices, _cutMask, _cutLine, _knifeLine, _onStartCut, _pieceRoot))
};

/// Where things are taken by hand.
class HandTakeItemBlock : public JobBlockInteger {
    BOOST_DESCRIBE_CLASS(HandTakeItemBlock, (JobBlockInteger), (), (), ())
};

/// The task to choose ingredients, or to cut them one after the other.
class IngredientsManager : public JobTask {
public:
    static constexpr std::size_t MaxIngredientCount = 3;
    static inline std::vector<IngredientData> ChoseIngredients;        ///< from the choice until the job is over
    static bool CheckIngredientsFull() { return ChoseIngredients.size() >= MaxIngredientCount; }
    /// Where nobody has chosen, chance does.
    static void Complete(IngredientsLibrary& library);

    void StartTask(const TaskEnd& onTaskEnd) override;

private:
    void OnUpdate() override;
    void OnDestroy() override;
    void CutComplete();
    void Make(SceneObject& root, const IngredientData& data, float delay, bool isLast);

    IngredientState _ingredientState{};
    Ref<IngredientsLibrary> _ingredientsLibary;
    std::vector<Ref<SceneObject>> _creatRoot;               // a place for each, and one for all that are cut
    Ref<JobBlockInteger> _blockInteger;
    Ref<SceneObject> _hintPoint;                            // where the child's finger should go
    Ref<SceneObject> _knife;                                // goes along with it
    float _ingredientScale = 1;                             // while they are cut
    Event<> _onCompleteAppear;                              // all that were to come are there
    std::size_t _currentCutIndex = 0;

    BOOST_DESCRIBE_CLASS(IngredientsManager, (JobTask), (), (), (_ingredientState, _ingredientsLibary, _creatRoot, _blockInteger, _hintPoint, _knife,
        _ingredientScale, _onCompleteAppear))
};

}
