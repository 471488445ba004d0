/*
 * Builds the keys, lights those that are due and sorts taps into correct and wrong ones. A touched
 * key reports its index to HandleKeyPress, which compares it with _currentKeyIndexes; the same
 * list decides in Refresh which keys are lit. SetKeyHighlight adds to that list and CleanHighLight
 * empties it, so it must be emptied before a new set of keys. A frog jumps to the key that is
 * hinted.
 */
#include "TapBeatsKeyboard.h"
#include "engine/data/Describe.h"
#include "engine/draw/Stage.h"

namespace KivoWorld::Playables::CategoryGames::TapBeats {

COMPONENT(TapBeatsKey);
COMPONENT(TapBeatsKeyboard);

static constexpr float TURNS = 0.1f;                        // seconds

void TapBeatsKey::Initialize(const TapBeatsConfiguration& configuration, int keyIndex, TouchAction touchAction) {
    KeyIndex = keyIndex;
    _onTouch = std::move(touchAction);
    if (_touchable) {
        _touchable->OnTouchEvent.Add(this, &TapBeatsKey::HandleOnTouch);
        _touchable->OnReleaseEvent.Add(this, &TapBeatsKey::HandleOnRelease);
    }
    _character.Create(configuration, keyIndex, *_characterNode);
    _image->art = configuration.GetPianoKeyImage(keyIndex);
    SetHighLight(false);
}

void TapBeatsKey::SetHighLight(bool isLit) {
    _highLightNode->SetActive(isLit);
    _character.SetColor(isLit ? _highLightColor : _normalColor);
}

void TapBeatsKey::HandleOnTouch() {
    // A key still on its way back would otherwise be pulled out of the pressed position.
    _moveTweener.Kill();
    _onTouch(KeyIndex);
    _visualNode->position = _pressedPosition;
}

void TapBeatsKey::HandleOnRelease() {
    _moveTweener.Kill();
    // Starts from where the key is now and goes back to the origin of its parent.
    _moveTweener = To(*_visualNode, _visualNode->position, Vec3(0), _releaseBackTime);
}

void TapBeatsKeyboard::Initialize(const TapBeatsConfiguration& configuration, CorrectAction onCorrectKeyPress, std::function<void()> onWrongKeyPress) {
    _onCorrectKeyPress = std::move(onCorrectKeyPress);
    _onWrongKeyPress = std::move(onWrongKeyPress);
    for (int i = 0; configuration.PianoKeyPrefab && i < _keyCount; ++i) {
        const auto key = configuration.PianoKeyPrefab->Object().Instantiate(&*_keyParent)->Get<TapBeatsKey>();
        key->Initialize(configuration, i, [this](int pressed) { HandleKeyPress(pressed); });
        _keys.push_back(key);
    }
    LayKeys();
    if (const auto role = configuration.GetPlayHintRolePrefab()) _girlFrog = role->Object().Instantiate(&*_girlFrogNode)->Get<TapBeatsAnimal>();
}

void TapBeatsKeyboard::LayKeys() {
    _isHigh = The<Stage>().IsHigh();
    // On a high stage the keys take two rows, the upper one longer if the count is odd. With 7
    // keys a row has 4, so key 5 lies in column 1 of row 1.
    const int inRow = _isHigh ? (_keyCount + 1) / 2 : _keyCount;
    for (int i = 0; i < int(_keys.size()); ++i) _keys[std::size_t(i)]->Object().position = {_keySpanX * float(i % inRow), -_keySpanY * float(i / inRow), 0};
}

void TapBeatsKeyboard::OnUpdate() {
    if (_isHigh == The<Stage>().IsHigh()) return;
    LayKeys();
    // The keys have moved, so the frog has to follow its key to the new place.
    HintKey(_currentFrogKeyIndex, TURNS);
}

void TapBeatsKeyboard::Uninitialize() {
    _currentKeyIndexes.clear();
    // The list is emptied before the keys are destroyed. A key may already be gone, hence the
    // check for null.
    for (const auto& key : std::exchange(_keys, {})) {
        if (!key) continue;
        key->Uninitialize();
        key->Object().Destroy();
    }
}

void TapBeatsKeyboard::HandleKeyPress(int keyIndex) {
    // While no key is due, a tap is neither correct nor wrong and no action is called.
    if (std::ranges::count(_currentKeyIndexes, keyIndex) > 0) _onCorrectKeyPress(keyIndex);
    else if (!_currentKeyIndexes.empty()) _onWrongKeyPress();
}

void TapBeatsKeyboard::CleanHighLight() {
    _currentKeyIndexes.clear();
    Refresh();
}

void TapBeatsKeyboard::SetKeyHighlight(int keyIndex) {
    // A key added twice does no harm, since Refresh only asks whether it is in the list.
    _currentKeyIndexes.push_back(Around(keyIndex));
    Refresh();
}

void TapBeatsKeyboard::Refresh() {
    for (const auto& key : _keys) key->SetHighLight(std::ranges::count(_currentKeyIndexes, key->KeyIndex) > 0);
}

void TapBeatsKeyboard::HintKey(int keyIndex, float seconds) {
    const int index = Around(keyIndex);
    if (!_girlFrog || index < 0 || index >= int(_keys.size())) return;
    // Keeps the index as it was given, not the result of Around, because OnUpdate sends it through
    // here again.
    _currentFrogKeyIndex = keyIndex;
    // Jumps take targets beside the parent's other children, so the key's world position is
    // brought into the space of the frog's node.
    _girlFrog->JumpToLand(_girlFrogNode->FromWorld() * Vec2(_keys[std::size_t(index)]->Object().WorldPosition()), seconds);
}

void TapBeatsKeyboard::PlayTouchHint() {
    if (_girlFrog) _girlFrog->PlaySing();
}

void TapBeatsKeyboard::FinishLevel() {
    _currentFrogKeyIndex = TAPBEATS_INVALID_KEYINDEX;
    // The target is counted from where the frog is now: 1 across and 1.5 up, in half a second, and
    // then it falls into the water.
    if (_girlFrog) _girlFrog->JumpToWater(Vec2(_girlFrog->Object().position) + Vec2(1, 1.5f), 0.5f);
}

}
