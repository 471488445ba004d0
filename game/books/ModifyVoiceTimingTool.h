#pragma once
#include "engine/sound/AudioSource.h"
#include "engine/text/Text.h"

namespace KivoWorld::Books {

/// Times a spoken line by ear: it plays, and each mark says that one more word is over. When all are, a file holds their times.
class ModifyVoiceTimingTool : public Component {
public:
    static constexpr char EXPORT_PATH[] = "Content/Art/MiniBookLanguage/Temp/";         ///< below the folder of what outlasts the game

    void Setup(Ref<AudioClip> clip, const std::string& text);
    /// From the beginning.
    void Play();
    void Mark();

private:
    void Show() const;

    Ref<AudioSource> audio;
    Ref<::Text> _booksText;
    std::string finialTtext;                        // what the file holds
    std::string _line;
    std::vector<float> _times;

    BOOST_DESCRIBE_CLASS(ModifyVoiceTimingTool, (Component), (Play, Mark), (), (audio, _booksText, finialTtext))
};

}
