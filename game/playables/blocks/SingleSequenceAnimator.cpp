/*
 * Plays a list of frames by moving a progress value between 0 and 1 and showing the frame it falls
 * in. Play sets out from the end that suits the direction. Each late update then moves the
 * progress, wraps or clamps it, lets EndPass decide whether another pass follows, and shows the
 * frame.
 */
#include "SingleSequenceAnimator.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Playables {

COMPONENT(SingleSequenceAnimator);

void SingleSequenceAnimator::OnCreate() {
    if (!_svgRenderer) _svgRenderer = Get<Sprite>();
    if (!_svgImage) _svgImage = Get<Picture>();
    // Comes after the sprite is looked up, since that is given the frames to prepare.
    SetFrameAssets(_frames);
    if (_playOnInitialize) Play();
}

void SingleSequenceAnimator::SetFrameAssets(std::vector<VectorImage> frames) {
    _frames = std::move(frames);
    if (_svgRenderer) _svgRenderer->Prepare({_frames.begin(), _frames.end()});
}

void SingleSequenceAnimator::Play() {
    if (_isPlaying) return;
    OnPlay();
    _progress = Beginning();
    _isPlaying = true;
}

void SingleSequenceAnimator::PlayTowards(bool direction) {
    _direction = direction;
    Play();
}

void SingleSequenceAnimator::Pause() {
    _progress = Beginning();
    if (_isPlaying) OnPause();
    _isPlaying = false;
}

void SingleSequenceAnimator::Stop() {
    _currentLoop = 0;
    _progress = Beginning();
    if (_isPlaying) OnStop();
    _isPlaying = false;
}

void SingleSequenceAnimator::OnLateUpdate() {
    if (!_isPlaying) return;
    // The small margin counts a pass as ended when rounding leaves it just short.
    const double passed = World::Get().time.delta * _timeScale, nearly = _direction ? World::MOMENT : -World::MOMENT;
    _progress += _direction ? passed : -passed;
    const double reached = _progress + nearly;
    // Keeps the overshoot: 1.05 goes on at 0.05, and backwards -0.05 goes on at 0.95.
    if (_wrapMode == WrapMode::LOOP) _progress -= std::floor(reached / NormalizedLength) * NormalizedLength;
    else _progress = std::clamp(_progress, 0.0, double(NormalizedLength));
    if (_direction ? reached >= NormalizedLength : reached <= 0) EndPass();         // who hears of it may play something else
    // With 4 frames a progress of 0.6 gives 1.9, so frame 2; at 1 the index would be 4, which
    // ShowFrame clamps to 3.
    ShowFrame(int(std::nearbyint(NormalizedProgress() * float(_frames.size()) - 0.5f)));
}

void SingleSequenceAnimator::EndPass() {
    // _loops counts the repeats: 2 makes three passes, for PING_PONG there, back and there.
    if (_wrapMode != WrapMode::ONCE && (_loops < 0 || _currentLoop < _loops)) {
        if (_wrapMode == WrapMode::PING_PONG) _direction = !_direction;
        ++_currentLoop;
        return;
    }
    if (_wrapMode != WrapMode::ONCE) _currentLoop = 0;
    // Cleared before the events, as Play does nothing while this is set and a listener may call
    // it.
    _isPlaying = false;
    OnStop();
    OnComplete();
}

void SingleSequenceAnimator::ShowFrame(int index) {
    if (_frames.empty()) return;
    const VectorImage& frame = _frames[std::size_t(std::clamp(index, 0, int(_frames.size()) - 1))];
    if (_svgRenderer) _svgRenderer->art = frame;
    if (_svgImage) _svgImage->art = frame;
}

}
