/*
 * Declares the feeding step and the state it keeps between events: the balls still to be eaten,
 * the garnish reaction on show and how far the ending has come. Work arrives through handlers
 * called by the balls, the customer, the director and the photo page.
 */
#pragma once
#include "GarnishReactionItem.h"
#include "GlcPage.h"
#include "IceCreamConeStep.h"

namespace KivoWorld::IceCream {

/// The customer eats ball after ball, and pays. There may be a photo of it.
class EatingIceCreamStep : public IceCreamConeStep {
public:
    IceCreamStepType IceCreamStep() const override { return IceCreamStepType::Feeding_Step; }
    struct GarnishTasteReactionConfig {
        IceCreamTasteType TasteType{};
        Ref<SceneObject> Prefab;                            ///< a template
        BOOST_DESCRIBE_CLASS(GarnishTasteReactionConfig, (), (TasteType, Prefab), (), ())
    };

    void TakePhoto();

private:
    void OnStepReady() override;
    void OnBeforeStepFinish() override;
    void HandleBallDragStart(House::DraggableBase& item);
    void HandleBallDragging(House::DraggableBase& item);
    void HandleBallDragEnd(House::DraggableBase& item);
    void BallInMouth(IceCreamBall& ball);
    void BallDestroyed(IceCreamBall& ball);
    void CanFeedChanged(bool canFeed);
    void HandleLayerReaction(IceCreamLayerType layer, IceCreamTasteType taste);
    void CheckEnd();
    // Hears from the director when a timeline stops, and is called directly with null if there is
    // none.
    void End(Ref<Timeline>);
    bool DrawReward();
    void ShowPhotoPage();
    void PhotoRefused();
    void ClosePhotoPage();

    Ref<SceneObject> _screenShootButton, _screenShootNode;
    std::vector<GarnishTasteReactionConfig> _garnishTasteReactions;
    Ref<Timeline> _finishTimeline, _finishWithOutReward;    // after the last ball; a present follows, or all is won
    // A copy of the cone's list, taken when the step gets ready. BallDestroyed removes from it,
    // and once it is empty the ending can begin.
    std::vector<Ref<IceCreamBall>> _balls;
    Ref<SceneObject> _garnishReactionPrefab;                // what is shown now
    Ref<GarnishReactionItem> _garnishReactionItem;
    GlcPage _screenShootAndShare;
    // The first keeps the ending from starting twice. The second is settled before the timeline
    // plays and also picks how the step ends.
    bool _isInFinishProcess = false, _hasReward = false;

    BOOST_DESCRIBE_CLASS(EatingIceCreamStep, (IceCreamConeStep), (TakePhoto), (), (_screenShootButton, _screenShootNode, _garnishTasteReactions,
        _finishTimeline, _finishWithOutReward))
};

}
