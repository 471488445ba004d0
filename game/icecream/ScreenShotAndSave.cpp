/*
 * Takes a picture with its own camera, shows it in a frame that is fitted to the page, and on
 * request writes it to a file for the gallery. Initialize has to come first, and SavePhotoAndClose
 * needs a picture from ScreenShot. The saving itself belongs to an album outside the page, so the
 * page closes without waiting for the gallery's answer.
 */
#include "ScreenShotAndSave.h"
#include "engine/core/DateTime.h"
#include "engine/data/Describe.h"
#include "engine/device/Files.h"
#include "engine/motion/Tween.h"
#include "framework/core/log/KivLogger.h"
#include "framework/services/permissions/KivAccountPhotoSaver.h"

namespace KivoWorld::IceCream {

COMPONENT(ScreenShotAndSave);

static constexpr double BUTTONS_DELAY = 0.5;
static constexpr float POP_TIME = 0.35f, SMALL = 0.7f;
static constexpr float MARGIN = 40;                         // beside the photo

/// Puts photos into the gallery, which may take longer than the page is open.
struct PhotoAlbum {
    // Lives from the request to the answer: it owns the saver, whose three possible answers all
    // end in the file's deletion.
    struct Photo : Tracked {
        explicit Photo(Files::Path file) : _file(std::move(file)) {
            _saver.OnDenied.Add(this, &Photo::Denied);
            _saver.OnSavedPhotoSucceed.Add(this, &Photo::Succeeded);
            _saver.OnSavedPhotoFailed.Add(this, &Photo::Failed);
        }
        void Save() { _saver.TrySavePhoto(_file); }

    private:
        void Denied() { End("Glacimo save Screen Shot Denied"); }
        void Succeeded() { End("Glacimo save Screen Shot Successed"); }
        void Failed() { End("Glacimo save Screen Shot Failed"); }
        /// The gallery has its own, or nobody would ever see it.
        void End(const char* answer) {
            KivLogger::Log(answer);
            Files::Delete(_file);
        }

        const Files::Path _file;
        KivAccountPhotoSaver _saver;
    };
    // The savers' handlers point at their photo, and a deque doesn't move its elements when one is
    // added at the end.
    std::deque<Photo> photos;
};

void ScreenShotAndSave::Initialize(const Handler<>& onClose) {
    _onClose.Add(onClose);
    // The camera's object is off as well, since pictures are asked for one by one. Of all these,
    // ShowButtons turns on just the two buttons.
    for (const auto& node : {_okButton, _backButton, _visualNode, _photoSignNode, Ref(_camera->Object())}) node->SetActive(false);
    After(BUTTONS_DELAY, this, &ScreenShotAndSave::ShowButtons, Clock::Real);
}

void ScreenShotAndSave::ShowButtons() {
    _okButton->SetActive(true);
    _backButton->SetActive(true);
}

// Order matters: the page's visuals are hidden and the sign is shown only while the camera takes
// its picture, then both are switched back.
void ScreenShotAndSave::ScreenShot() {
    _visualNode->SetActive(false);
    _photoSignNode->SetActive(true);
    _currentTexture = _camera->Picture();
    // The frame holds a plain pointer, so it must be given the new texture whenever the old one is
    // replaced.
    _photoRenderer->texture = _currentTexture.get();
    _photoSignNode->SetActive(false);
    _visualNode->SetActive(true);
    ResetPhotoNodeSize();
    To<Vec3>(*_rectScaleNode, _rectScaleNode->scale, Vec3(1), POP_TIME).Ease(Ease::OutBack).Unscaled();
    _rectScaleNode->scale = Vec3(SMALL);
    _onTakePhoto();
}

/// As large as the page has room for it, also when that is turned.
void ScreenShotAndSave::ResetPhotoNodeSize() {
    const Vec2 page = _rectScaleNode->Parent()->Extent(), room{page.x - 2 * MARGIN, page.y * _rectScaleNode->anchor.Size().y};
    const Vec2 photo(_currentTexture->Width(), _currentTexture->Height()), fits = room / photo;
    // The size counts from the anchors, which already give room.y of height, so that is taken off.
    // On a page of 1000 x 2000 with anchors over half its height, the room is 920 x 1000. A photo
    // of 1840 x 1000 is scaled by 0.5 to 920 x 500, and the size becomes (920, -500).
    _rectScaleNode->size = photo * std::min(fits.x, fits.y) - Vec2(0, room.y);
}

void ScreenShotAndSave::SavePhotoAndClose() {
    // Off at once, so that a second tap can't save the photo again.
    _okButton->SetActive(false);
    _backButton->SetActive(false);
    const Files::Path photo = Files::Free(The<Files>().Folder() / ("Glacimo_" + DateTime::Now().ToText("yyyy-M-dd_H_m_s") + ".png"));
    if (Files::Write(photo, _currentTexture->Pixels().ToPng())) The<PhotoAlbum>().photos.emplace_back(photo).Save();
    else Log::Error("the photo could not be written", photo);
    WantClose();
}

}
