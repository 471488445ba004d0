#pragma once
#include "TileEntry.h"
#include "common/sound/SoundInfo.h"
#include "engine/motion/Tween.h"
#include "game/core/base/IInitializable.h"
#include "game/core/messaging/MessageID.h"
#include "game/core/text/TextSizeEqualizer.h"

namespace KivoWorld::Menu {

/// A picture to tap. An open one sends its message with its entry; while that brings another scene, all tiles are deaf. So is one that has
/// only just appeared: who taps an island twice has not chosen what comes to lie under the finger.
class MenuBaseTile : public Component, public Core::Base::Initializable {
public:
    static constexpr float BOUNCE_SCALE = 1.1f, BOUNCE_DURATION = 0.2f, APPEAR_DURATION = 0.2f, APPEAR_ORIGINAL_SIZE = 1.5f;
    static constexpr double STANDS = 0.5;           // seconds in its place before it takes taps

    void Initialize() override;
    virtual void Dispose() { _bounceTween.Kill(); }

    virtual void SetMenuTileData(Vec2 anchorPos, const TileEntry& entry);
    /// Texts of one group are of one size; a tile with a record belongs to the group of its category.
    void SetTileTitle(const std::string& title, int textGroupIndex);
    virtual void SetUnlockState() { _unlock = true; }

    /// Pops in. True if it was there already.
    virtual bool Show();
    virtual bool Hide();
    bool IsAppear() const { return _isAppear; }

    /// Why no tile takes taps now; null if they do. The canvas itself goes on while touches are off.
    static const char* Refusal();
    /// Names of items or islands in the child's language, one after the other, whichever page is open then. Whoever else speaks falls silent.
    static void Say(std::vector<std::string> names);

    SceneObject& RectTransform() const { return Object(); }
    const TileEntry& Entry() const { return _tileEntry; }
    const Data::MinigameEntry& MinigameEntry() const { return _minigameEntry; }

protected:
    void OnPointerClick(Touch&) override { if (HasStood() && CheckClick()) OnClick(); }
    void OnPointerDown(Touch&) override;
    void OnPointerUp(Touch&) override { Release(); }
    /// The finger has gone, or the tile under it.
    virtual void Release();
    void OnPause(bool) override;
    /// An accepted tap. False if nothing came of it.
    virtual bool OnClick();
    virtual bool CheckClick() const;
    /// Not now: a tile that can't be opened shakes itself.
    void Wobble();

    bool _changeLocalPosition = true;               // to where SetMenuTileData says
    Ref<SceneObject> _bounceTrans;                  // the part that bounces
    Ref<Core::Helpers::Text::TextSizeEqualizer_Text> _textEqualizer;
    bool _unlock = false;                           // can be opened
    TileEntry _tileEntry;
    Data::MinigameEntry _minigameEntry;
    Tween _bounceTween, _appearTweener;

private:
    void Bounce(float scale);
    bool HasStood() const { return World::Get().time.real >= _shown + APPEAR_DURATION + STANDS; }

    Ref<KivCommon::SoundInfo> _clickSound;
    bool _activeBounce = false;
    Core::Messaging::MessageID _unlockClickId{};
    Event<> _onClick;

    Scale _cachedScale;
    bool _isAppear = false;
    double _shown = 0;                              // when

    BOOST_DESCRIBE_CLASS(MenuBaseTile, (Component), (), (_changeLocalPosition, _bounceTrans, _textEqualizer),
        (_clickSound, _activeBounce, _unlockClickId, _onClick))
};

/// Leads nowhere: it only raises its event.
class BookMenuTile : public MenuBaseTile {
    BOOST_DESCRIBE_CLASS(BookMenuTile, (MenuBaseTile), (), (), ())
};

}
