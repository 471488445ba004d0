#pragma once
#include "Wave.h"
#include <string>

/// A soft little orchestra for music that plays in the background.
struct Instrument {
    int program;                                            ///< as General MIDI counts them, from 0; drums have none
    double attack, ring;                                    ///< seconds; what is blown or bowed rings 0 and sounds as long as the note
    double release;                                         ///< seconds from the note's end to silence
    std::vector<std::pair<double, double>> partials;        ///< pitch as a multiple of the note's, and loudness
    double vibrato = 0, breath = 0, chorus = 0;
};

struct Note {
    double start, length, pitch, force;                     ///< seconds, seconds, Hz, 0 to 1
};

inline constexpr const char* DRUMS = "drums";
/// Throws if there is none of this name.
const Instrument& InstrumentOf(const std::string& name);
/// Adds the note; what sounds beyond the end of the wave goes on at its beginning.
void Play(Wave& out, const Instrument& instrument, const Note& note);

/// The General MIDI key of a drum, and its sound.
int DrumOf(const std::string& name);
void PlayDrum(Wave& out, int key, const Note& note);
