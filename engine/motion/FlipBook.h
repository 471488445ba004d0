#pragma once
#include "engine/core/SceneObject.h"

/// A row of pictures: "burst" with 6 of them shows burst1 to burst6.
struct FlipRow {
    enum Way { Once, Loop, BackAndForth };
    BOOST_DESCRIBE_NESTED_ENUM(Way, Once, Loop, BackAndForth)
    std::string art;
    int count = 0;
    std::vector<std::string> pictures;              ///< in place of art and count
    float rate = 12;                                ///< pictures a second; below 0 from the last to the first
    Way way = Loop;
    int passes = 0;                                 ///< of Loop and BackAndForth; 0: endless
    float delay = 0;                                ///< seconds before it begins

    int Count() const { return pictures.empty() ? count : int(pictures.size()); }
    std::string Picture(int index) const { return pictures.empty() ? art + std::to_string(index + 1) : pictures[std::size_t(index)]; }
    /// How many passes take so many seconds.
    double Passes(double seconds) const { return seconds * std::abs(rate) / std::max(Count(), 1); }
    /// The picture at a share of the row, 0 to 1. Each is shown equally long.
    static int At(int count, double share);
};
BOOST_DESCRIBE_STRUCT(FlipRow, (), (art, count, pictures, rate, way, passes, delay))

/// Shows rows of pictures, one picture after the other, in a field of its object: the work horse of small animated things.
class FlipBook : public Component {
public:
    float speed = 1;
    std::map<std::string, FlipRow> rows;
    Event<> ended;

    /// The row of that name from its beginning.
    void Play(std::string row);
    void Pause() { _isPlaying = false; }
    void Resume() { _isPlaying = !_row.empty(); }
    /// Back to the first picture.
    void Rewind() { SetShare(0); }
    /// Takes the picture away, too.
    void Hide();
    bool IsPlaying() const { return _isPlaying; }
    const std::string& Row() const { return _row; }
    /// How much of the present pass is over, 0 to 1. Setting it shows the picture at once.
    double Share() const;
    void SetShare(double share);
    /// The row as it looks so many seconds after its beginning; false once it is over.
    bool Show(const std::string& row, double seconds);

private:
    void OnStart() override;
    void OnAnimate() override;
    void Put(const std::string& picture);

    std::string _first;                             // plays by itself
    std::string _field = "Sprite.art";

    std::string _row;
    double _time = 0;
    bool _isPlaying = false;

    BOOST_DESCRIBE_CLASS(FlipBook, (Component), (speed, rows, ended, Play, Pause, Resume, Rewind, Hide, SetShare), (), (_first, _field))
};
