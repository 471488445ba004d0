/*
 * Ties buttons, fingers and a timeline to the game's sounds, camera pictures, masks and depth
 * view. The components don't call one another; they hold what their own next step needs, such as a
 * place in a list, the photo on show, or whether the view is near. ViewPan gets touches and swipes
 * only through the input that its OnStart builds.
 */
#include "KitShow.h"
#include "common/tools/GUIDGenerator.h"
#include "engine/canvas/Picture.h"
#include "engine/data/Describe.h"
#include "game/core/helpers/AudioExtensions.h"
#include "game/core/helpers/GraphicExtensions.h"
#include "game/presentation/rendering/ScreenCapturer.h"
#include "game/presentation/rendering/VectorArtHelpers.h"
#include "game/presentation/sound/SoundManagerFeedBack.h"
#include "game/presentation/sound/SoundManagerGame.h"

using namespace KivoWorld::Presentation;
using namespace KivoWorld::Core::Helpers::Extensions;

COMPONENT(SoundDesk);
COMPONENT(PhotoBoard);
COMPONENT(SoundRing);
COMPONENT(ViewPan);
COMPONENT(Peephole);
COMPONENT(TimedBalloon);

static constexpr float FLIGHT = 2;                          // units
static constexpr float DEVELOPS = 0.8f;                     // seconds

/// The scene also runs without the game's start, which knows what the child wants to hear.
void SoundDesk::OnCreate() { KivCommon::SoundPlayer::SfxGameSettingsState() = KivCommon::SoundPlayer::MusicGameSettingsStates() = true; }

void SoundDesk::NextMusic() {
    // Steps on before it plays: with three pieces the calls give 1, 2, 0. The list must not be
    // empty.
    _playing = (_playing + 1) % _music.size();
    SoundManagerGame::PlayMusic(_music[_playing]);
}

void SoundDesk::SetQuiet(bool isQuiet) { KivCommon::SoundPlayer::ToggleMusicMute(isQuiet); }
void SoundDesk::Say(std::string line) { SoundManagerGame::PlayVoSingleMode(line, 0.2f); }
void SoundDesk::Great() { SoundManagerFeedBack::PlayFeedBackGreat(); }
void SoundDesk::Right() { SoundManagerFeedBack::PlayFeedbackPositive(); }
void SoundDesk::Wrong() { SoundManagerFeedBack::PlayFeedbackNegative(); }
void SoundDesk::Hint() { SoundManagerFeedBack::PlayFeedbackHint(); }

void PhotoBoard::Photograph(std::string camera) {
    auto photo = ScreenCapturer::Capture(camera);
    // A failed capture leaves the old photo and its number hanging.
    if (!photo) return;
    // The sprite gets a mere pointer, while _photo owns the texture. It turns to the new one
    // first, because the move below frees the old.
    Get<Sprite>()->texture = photo.get();
    // Fits the photo into 16 to 9. One of 1600 by 900 takes the whole _width; one of 1200 by 1200
    // is measured as 2133 wide, so it gets 0.56 of _width, just as high as the first.
    Object().scale = Vec3(_width * Sprite::UNITS / std::max(float(photo->Width()), float(photo->Height()) * 16 / 9));     // a high one fits the paper, too
    _photo = std::move(photo);
    _number->Set(KivCommon::GUIDGenerator::GetUniqueID());
    GraphicExtensions::CrossFadeAlphaFixed(*_number, 1, DEVELOPS, false);
}

void SoundRing::Run(std::string sound) {
    // A run that is still going would write to the same field as the new one.
    _filling.Kill();
    float& filled = Get<Picture>()->filled;
    filled = 0;
    // The handler refers to the picture's own field, so the picture must live as long as the
    // tween. It empties the ring once the sound's time is over.
    _filling = To(*this, filled, 1, AudioExtensions::GetAverageLength(World::Get().TryLoad<KivCommon::SoundInfo>(sound))).OnDone([&filled] { filled = 0; });
}

void ViewPan::OnStart() {
    using namespace KivoWorld::Core::Input;
    // This component listens twice: to the detector for swipes, and to the input itself for
    // touches.
    _input = std::make_unique<UserInput>(std::make_shared<SwipeDetector>(0.5f, 0.05f, Ref<ISwipeDetectorListner>(this, *this)),
                                         std::make_shared<StandartTouchValidator>(0.0f));
    _input->Listener = {this, *this};
    const auto view = Get<Fake3DControl>();
    // Counts up to the last layer that has a node: with layers 0 to 3 it stops at 3. Layer 0 is
    // taken for granted.
    int nearest = 0;
    while (view->GetLayerNode(nearest + 1)) ++nearest;
    for (const auto& thing : _things) view->AddExternalFollowNode(*thing, nearest, true);
}

void ViewPan::DoTouching(Vec2 delta) {
    const auto camera = Camera::Main();
    // Taking the world point of the screen's zero away leaves only the shift, without the camera's
    // own place. A view that is near stays where it is.
    if (!_isNear) Get<Fake3DControl>()->SetTargetNodeDelta(camera->ToWorld(delta, 0) - camera->ToWorld({0, 0}, 0));
}

void ViewPan::DoSwipe(KivoWorld::Core::Input::Direction direction) {
    // Must keep the order of Direction: its value 2 picks {0, 1}, which FLIGHT makes {0, 2}.
    static constexpr Vec2 WAYS[] = {{-1, 0}, {1, 0}, {0, 1}, {0, -1}};
    if (!_isNear) Get<Fake3DControl>()->SetTargetNodeDeltaVector2(FLIGHT * WAYS[std::size_t(direction)]);
}

void ViewPan::Look(Ref<SceneObject> thing) {
    // Every second call goes back, whatever thing it is given.
    _isNear = !_isNear;
    Get<Fake3DControl>()->SetScaleFocus(_isNear ? thing : nullptr);
}

void Peephole::OnUpdate() { Get<ScrollRepeatTransform>()->AppendOffset(_speed * float(World::Get().time.delta)); }
void Peephole::NextShape() {
    // Starts over after the last shape; the list must not be empty.
    _shown = (_shown + 1) % _shapes.size();
    Get<SVGMaskByStencil>()->ChangeMaskTexture(_shapes[_shown]);
}

void TimedBalloon::OnStart(const std::string&, const std::string& sound) { SoundManagerGame::PlaySfx(sound, Object()); }
void TimedBalloon::OnEvaluate(const std::string&, const std::string&, float size) { Object().scale = Vec3(size); }
void TimedBalloon::OnEnd(const std::string&, const std::string&) {
    // A balloon without size ends silently. As the size is zeroed afterwards, a second end without
    // a new size doesn't burst again.
    if (Object().scale.x > 0) burst();
    Object().scale = Vec3(0);
}
