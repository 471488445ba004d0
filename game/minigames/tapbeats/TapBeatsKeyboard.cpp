#include "TapBeatsKeyboard.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Playables::CategoryGames::TapBeats {

COMPONENT(TapBeatsKey);
COMPONENT(TapBeatsKeyboard);

void TapBeatsKey::Initialize(const TapBeatsConfiguration& configuration, int keyIndex, TouchAction touchAction) {
    KeyIndex = keyIndex;
    _onTouch = std::move(touchAction);
    if (_touchable) {
        _touchable->OnTouchEvent.Add(this, &TapBeatsKey::HandleOnTouch);
        _touchable->OnReleaseEvent.Add(this, &TapBeatsKey::HandleOnRelease);
    }
    _character.Create(configuration, keyIndex, *_characterNode);
    if (const auto* line = configuration.GetMusicScoreLineConfigByIndex(keyIndex)) _image->art = line->KeyImage;
    SetHighLight(false);
}

void TapBeatsKey::SetHighLight(bool isLit) {
    _highLightNode->SetActive(isLit);
    _character.SetColor(isLit ? _highLightColor : _normalColor);
}

void TapBeatsKey::HandleOnTouch() {
    _moveTweener.Kill();
    _onTouch(KeyIndex);
    _visualNode->position = _pressedPosition;
}

void TapBeatsKey::HandleOnRelease() {
    _moveTweener.Kill();
    _moveTweener = To(*_visualNode, _visualNode->position, Vec3(0), _releaseBackTime);
}

void TapBeatsKeyboard::Initialize(const TapBeatsConfiguration& configuration, CorrectAction onCorrectKeyPress, std::function<void()> onWrongKeyPress) {
    _onCorrectKeyPress = std::move(onCorrectKeyPress);
    _onWrongKeyPress = std::move(onWrongKeyPress);
    for (int i = 0; configuration.PianoKeyPrefab && i < _keyCount; ++i) {
        const auto key = configuration.PianoKeyPrefab->Object().Instantiate(&*_keyParent)->Get<TapBeatsKey>();
        key->Object().position = {_keySpanX * float(i), 0, 0};
        key->Initialize(configuration, i, [this](int pressed) { HandleKeyPress(pressed); });
        _keys.push_back(key);
    }
    if (configuration.PlayHintRolePrefab) _girlFrog = configuration.PlayHintRolePrefab->Object().Instantiate(&*_girlFrogNode)->Get<TapBeatsAnimal>();
}

void TapBeatsKeyboard::Uninitialize() {
    _currentKeyIndexes.clear();
    for (const auto& key : std::exchange(_keys, {})) {
        if (!key) continue;
        key->Uninitialize();
        key->Object().Destroy();
    }
}

void TapBeatsKeyboard::HandleKeyPress(int keyIndex) {
    if (std::ranges::count(_currentKeyIndexes, keyIndex) > 0) _onCorrectKeyPress(keyIndex);
    else if (!_currentKeyIndexes.empty()) _onWrongKeyPress();
}

void TapBeatsKeyboard::CleanHighLight() {
    _currentKeyIndexes.clear();
    Refresh();
}

void TapBeatsKeyboard::SetKeyHighlight(int keyIndex) {
    _currentKeyIndexes.push_back(Around(keyIndex));
    Refresh();
}

void TapBeatsKeyboard::Refresh() {
    for (const auto& key : _keys) key->SetHighLight(std::ranges::count(_currentKeyIndexes, key->KeyIndex) > 0);
}

void TapBeatsKeyboard::HintKey(int keyIndex, float seconds) {
    const int index = Around(keyIndex);
    if (!_girlFrog || index < 0 || index >= int(_keys.size())) return;
    _girlFrog->JumpToLand(_girlFrogNode->FromWorld() * Vec2(_keys[std::size_t(index)]->Object().WorldPosition()), seconds);
}

void TapBeatsKeyboard::PlayTouchHint() {
    if (_girlFrog) _girlFrog->PlaySing();
}

void TapBeatsKeyboard::FinishLevel() {
    if (_girlFrog) _girlFrog->JumpToWater(Vec2(_girlFrog->Object().position) + Vec2(1, 4), 0.5f);
}

}
