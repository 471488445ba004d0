/*
 * Keeps a text on the disk along with the one before it. Read falls back from the file to
 * NAME.last, while Write keeps the text in memory so that Put can repeat a failed Store until it
 * works or a newer text replaces it.
 */
#include "KeptFile.h"
#include "engine/core/World.h"
#include "engine/data/Blank.h"

static constexpr double SECONDS_TO_NEXT_TRY = 1;

KeptFile::~KeptFile() {
    // The timer holds this object, so it must go first.
    _again.Cancel();
    if (_hasFailed) Store();
}

void KeptFile::Read(const Reader& read) {
    const auto isWhole = [&](const Files::Path& file) {
        const auto text = Files::Read(file);
        auto faults = text ? read(*text) : std::vector<std::string>{"it can't be read"};
        if (text && IsBlank(*text)) faults = {"it is empty"};
        if (faults.empty()) return true;
        Log::Error(faults[0] + (faults.size() > 1 ? ", and more" : ""), file);
        return false;
    };
    if (Files::Exists(_file)) {
        if (isWhole(_file)) return;
        _isDamaged = true;
    }
    // Also reached when the file is missing, as after a stop between the two renames in
    // Files::Write.
    if (!Files::Exists(Last()) || isWhole(Last())) return;
    if (const auto text = Files::Read(_file)) read(*text);          // neither is whole: what the newer one has left
}

bool KeptFile::Write(std::string text) {
    _text = std::move(text);
    Put();
    return !_hasFailed;
}

bool KeptFile::Store() {
    // A damaged file must not push the good NAME.last out, so it goes aside instead.
    const bool isStored = Files::Write(_file, _text, _isDamaged ? Files::Aside(_file) : Last());
    _isDamaged &= !isStored;                                    // until then a damaged file is better than none
    return isStored;
}

void KeptFile::Put() {
    const bool hadFailed = std::exchange(_hasFailed, !Store());
    _again.Cancel();
    if (!_hasFailed) return;
    if (!hadFailed) Log::Error("the file could not be written", _file);
    _again = After(SECONDS_TO_NEXT_TRY, [this] { Put(); });
}
