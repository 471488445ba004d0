/*
 * Records when each word of a spoken line ends. Setup gives clip and line and starts the playback;
 * each Mark stores one time and moves the coloured part on, and the mark for the last word writes
 * the file.
 */
#include "ModifyVoiceTimingTool.h"
#include "BookLine.h"
#include "BookTextMeshController.h"
#include "engine/data/Describe.h"
#include "engine/data/Json.h"
#include "engine/device/Files.h"

namespace KivoWorld::Books {

COMPONENT(ModifyVoiceTimingTool);

void ModifyVoiceTimingTool::Setup(Ref<AudioClip> clip, const std::string& text) {
    audio->clip = clip;
    _line = text;
    Play();
}

void ModifyVoiceTimingTool::Play() {
    _times.clear();
    finialTtext.clear();
    audio->Stop();
    audio->Play();
    Show();
}

void ModifyVoiceTimingTool::Mark() {
    const std::size_t words = EndsOfWords(_line).size();
    // Once every word has its time, further marks are ignored until Play clears them.
    if (!audio->clip || _times.size() == words) return;
    // After the clip has ended, a mark gets its full length.
    _times.push_back(audio->IsPlaying() ? float(audio->Time()) : audio->clip->Length());
    Show();
    if (_times.size() < words) return;
    finialTtext = ToJson(_times);
    Files::Write(The<Files>().Folder() / (EXPORT_PATH + audio->clip->Path() + ".json"), finialTtext);
}

void ModifyVoiceTimingTool::Show() const {
    const std::size_t read = _times.empty() ? 0 : EndsOfWords(_line)[_times.size() - 1];
    _booksText->Set(BookTextMeshController::ColorRead + _line.substr(0, read) + BookTextMeshController::ColorEnd + _line.substr(read));
}

}
