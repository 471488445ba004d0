/*
 * Plays rows by counting the seconds since a row began and turning them into one picture. Play,
 * OnAnimate and SetShare all go through Show, which changes neither the time nor the playing
 * state, and Put writes the picture's name into the text field that _field names.
 */
#include "FlipBook.h"
#include "engine/data/Check.h"
#include "engine/data/Describe.h"
#include "engine/draw/Sprite.h"

COMPONENT(FlipBook);

// Taking off 0.5 before rounding gives the pictures equal parts: of 4, share 0.3 makes 0.7 and so
// index 1, while share 1 makes 3.5, rounded to 4 and clamped to 3. Needs a count above 0, which
// Show checks first.
int FlipRow::At(int count, double share) { return std::clamp(int(std::nearbyint(count * share - 0.5)), 0, count - 1); }

void FlipBook::OnStart() {
    std::vector<std::string> pictures;
    for (const auto& [name, row] : rows)
        for (int i = 0; i < row.Count(); ++i) pictures.push_back(row.Picture(i));
    if (const auto sprite = Get<Sprite>()) sprite->Prepare(std::move(pictures));
    // A row that was played before the start is not replaced.
    if (_row.empty() && !_first.empty()) Play(_first);
}

void FlipBook::Play(std::string row) {
    _row = std::move(row);
    _time = 0;
    _isPlaying = Show(_row, 0);
}

void FlipBook::Hide() {
    _isPlaying = false;
    Put("");
}

void FlipBook::OnAnimate() {
    if (!_isPlaying) return;
    _time += World::Get().time.delta * speed;
    if (Show(_row, _time)) return;
    // Cleared before the event, so that a listener can Play another row and it keeps running.
    _isPlaying = false;
    ended();
}

bool FlipBook::Show(const std::string& name, double seconds) {
    const auto found = rows.find(name);
    if (found == rows.end()) {
        Log::Warning("no row '" + name + "'", Object().Path() + "/FlipBook");
        return false;
    }
    const FlipRow& row = found->second;
    if (row.Count() <= 0) return false;
    const double passes = row.Passes(seconds - row.delay + World::MOMENT);
    // Still in the delay: the field keeps what it shows, and the row counts as running.
    if (passes < 0) return true;
    const int most = row.way == FlipRow::Once ? 1 : row.passes;
    const bool isOver = most > 0 && passes >= most;
    const int pass = isOver ? most - 1 : int(passes);
    // With 4 pictures at rate 8, BackAndForth, 0.6 seconds are about 1.2 passes: pass 1 runs back,
    // so share 0.2 becomes 0.8 and gives index 3.
    const bool isBack = (row.rate < 0) != (row.way == FlipRow::BackAndForth && pass % 2);
    const double share = isOver ? 1 : passes - pass;
    Put(row.Picture(FlipRow::At(row.Count(), isBack ? 1 - share : share)));
    return !isOver;
}

double FlipBook::Share() const {
    const auto row = rows.find(_row);
    if (row == rows.end()) return 0;
    const double passes = std::max(0.0, row->second.Passes(_time - row->second.delay));
    return row->second.way == FlipRow::Once ? std::min(passes, 1.0) : passes - std::floor(passes);
}

void FlipBook::SetShare(double share) {
    const auto row = rows.find(_row);
    if (row == rows.end() || row->second.rate == 0) return;
    _time = row->second.delay + share * row->second.Count() / std::abs(row->second.rate);
    Show(_row, _time);
}

void FlipBook::Put(const std::string& picture) {
    const Slot slot = FindField(Object(), _field).slot;
    if (auto* const* text = std::get_if<std::string*>(&slot); text && **text != picture) **text = picture;
}

/// The pictures of a row are named nowhere else.
[[maybe_unused]] static const bool IS_CHECKED = AddAssetRule([](const auto& tell) {
    EachTemplate([&](const std::string& place, const SceneObject& original) {
        for (const auto& book : original.GetAllBelow<FlipBook>(true))
            for (const auto& [name, row] : book->rows)
                for (int i = 0; i < row.Count(); ++i)
                    if (!World::Get().resources.Has("art/" + row.Picture(i) + ".svg")) tell(place + ": " + book->Object().Path() + ": no drawing '" + row.Picture(i) + "'");
    });
});
