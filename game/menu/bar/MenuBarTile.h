/*
 * Keeps two states of a button apart: whether its page is shown, which sets its resting size and
 * picture, and whether taps count. A finger shrinks it for a moment, but on release or pause it
 * goes back to the size that OwnBounce gives for its state by then.
 */
#pragma once
#include "common/sound/SoundInfo.h"
#include "engine/canvas/Picture.h"
#include "engine/motion/Tween.h"
#include "game/core/base/IInitializable.h"
#include "game/core/messaging/MessageID.h"
#include "game/shell/catalogue/AccessibleContent.h"

namespace KivoWorld::Menu {

/// Leads to a page of the menu as soon as a finger lands on it. That of the shown page is larger, in its other picture.
class MenuBarTile : public Component, public Core::Base::Initializable {
public:
    // The scales are factors of the one stored by Initialize: from a scale of 2 the shown page's
    // button grows to 2.2, and a pressed one shrinks to 1.6.
    static constexpr float BOUNCE_BIGGER_SCALE = 1.1f, BOUNCE_SMALLER_SCALE = 0.8f, BOUNCE_DURATION = 0.2f;

    void Initialize() override;
    void SetTileData();
    // Otherwise a running tween could go on writing to the scale.
    void Dispose() { _bounceTween.Kill(); }

    GameMenuCategoryType CategoryType() const { return _openCategoryType; }
    void Show();
    void Hide();
    bool IsAppear() const { return _isAppear; }
    void SetBarClickState(bool enable) { _canClick = enable; }
    /// At once.
    void RestScale();

private:
    void OnPointerDown(Touch&) override;
    void OnPointerUp(Touch&) override { Bounce(OwnBounce()); }
    void OnPause(bool) override { RestScale(); }
    bool CheckClick() const;
    void OnClick();
    void DoClickSound();
    void Bounce(float scale);
    float OwnBounce() const { return _isAppear ? BOUNCE_BIGGER_SCALE : 1; }
    void ShowArt(const VectorImage& art);

    Ref<KivCommon::SoundInfo> _clickSound;
    Ref<SceneObject> _bounceTrans;
    Core::Messaging::MessageID _clickId{};
    GameMenuCategoryType _openCategoryType{};
    Event<> _onClick;
    Ref<Picture> _visual;
    VectorImage _selectAsset, _unselectAsset;

    Vec3 _cachedScale{1};
    Tween _bounceTween;
    // Goes out with the click; only its MenuCategory is filled in.
    Data::MinigameEntry _minigameEntry;
    bool _canClick = false, _isAppear = false;

    BOOST_DESCRIBE_CLASS(MenuBarTile, (Component), (), (),
        (_clickSound, _bounceTrans, _clickId, _openCategoryType, _onClick, _visual, _selectAsset, _unselectAsset))
};

}
