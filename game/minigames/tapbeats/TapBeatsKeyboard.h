#pragma once
#include "TapBeatsCharacter.h"
#include "game/playables/blocks/BcTouchable.h"

namespace KivoWorld::Playables::CategoryGames::TapBeats {

/// A key. It dips while it is touched.
class TapBeatsKey : public Component {
public:
    using TouchAction = std::function<void(int keyIndex)>;

    int KeyIndex = 0;
    void Initialize(const TapBeatsConfiguration& configuration, int keyIndex, TouchAction touchAction);
    /// Before it ends: its sign goes back.
    void Uninitialize() { _character.Release(); }
    void SetHighLight(bool isLit);

private:
    void OnDestroy() override { _moveTweener.Kill(); }
    void HandleOnTouch();
    void HandleOnRelease();

    Ref<BcTouchable> _touchable;
    Ref<SceneObject> _visualNode, _highLightNode, _characterNode;
    Ref<Sprite> _image;
    Vec3 _pressedPosition{0, -0.3f, 0};
    float _releaseBackTime = 0.2f;                  // seconds
    Color _highLightColor{1, 1, 1, 1}, _normalColor{0.5f, 0.5f, 0.5f, 1};

    TouchAction _onTouch;
    TapBeatsCharacter _character;
    Tween _moveTweener;

    BOOST_DESCRIBE_CLASS(TapBeatsKey, (Component), (), (), (_touchable, _visualNode, _highLightNode, _characterNode, _image, _pressedPosition, _releaseBackTime,
        _highLightColor, _normalColor))
};

/// A key for each line of the score, in one row, or in two where the window is higher than wide. Those of the present step are lit, and
/// somebody sits on the first.
class TapBeatsKeyboard : public Component {
public:
    using CorrectAction = std::function<void(int keyIndex)>;

    void Initialize(const TapBeatsConfiguration& configuration, CorrectAction onCorrectKeyPress, std::function<void()> onWrongKeyPress);
    void Uninitialize();
    void CleanHighLight();
    // Keys are counted round: with eight of them 9 is the second.
    void SetKeyHighlight(int keyIndex);
    /// The one who shows the way jumps there.
    void HintKey(int keyIndex, float seconds);
    void PlayTouchHint();
    void FinishLevel();
    const std::vector<Ref<TapBeatsKey>>& Keys() const { return _keys; }

private:
    static constexpr int TAPBEATS_INVALID_KEYINDEX = -1;

    void OnUpdate() override;
    void LayKeys();
    void HandleKeyPress(int keyIndex);
    int Around(int keyIndex) const { return _keys.empty() ? keyIndex : keyIndex % int(_keys.size()); }
    void Refresh();

    Ref<SceneObject> _keyParent, _girlFrogNode;
    int _keyCount = 8;
    float _keySpanX = 1.4f, _keySpanY = 1.3f;

    std::vector<Ref<TapBeatsKey>> _keys;
    Ref<TapBeatsAnimal> _girlFrog;
    CorrectAction _onCorrectKeyPress;
    std::function<void()> _onWrongKeyPress;
    std::vector<int> _currentKeyIndexes;            // the lit ones
    int _currentFrogKeyIndex = TAPBEATS_INVALID_KEYINDEX;
    bool _isHigh = false;

    BOOST_DESCRIBE_CLASS(TapBeatsKeyboard, (Component), (), (), (_keyParent, _girlFrogNode, _keyCount, _keySpanX, _keySpanY))
};

}
