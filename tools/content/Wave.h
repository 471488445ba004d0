#pragma once
#include <filesystem>
#include <span>
#include <vector>

/// Sound while it is being made: 44100 values a second, one channel.
using Wave = std::vector<float>;
inline constexpr int RATE = 44100;

/// The power of each piece of so many frames, weighted as ears judge it (ITU-R BS.1770); of two sides, their mean.
std::vector<double> PowerOf(std::span<const Wave> sides, std::size_t frames);
/// How loud a sound is, by its loud parts, in decibels.
double LoudnessOf(std::span<const Wave> sides);
/// Brings a sound, or both sides of one, to a loudness in decibels as ears judge it, by its loud parts. Peaks are rounded off,
/// never clipped.
void Level(std::span<Wave> sides, double loudness);
inline void Level(Wave& wave, double loudness) { Level({&wave, 1}, loudness); }
/// Takes away what lies below and softens what lies above these pitches.
void Soften(Wave& wave, double low, double high, bool isLoop = false);
/// Adds the echo of a room, from 0 for none to 1 for a hall. What rings on after the end of a loop is heard at its beginning.
/// For the right side of two, a spread of some 20 makes it wide.
void AddRoom(Wave& wave, double size, bool isLoop, std::size_t spread = 0);
/// From one rate to another.
Wave Resample(const Wave& wave, int from, int to);
/// As an OGG file with a quality from 0 to 1, or as a WAV file.
void Write(const std::filesystem::path& file, const std::vector<Wave>& channels, double quality, int rate = RATE);
