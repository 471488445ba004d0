#pragma once
#include "game/minigames/synth/components/Generator.h"
#include <array>

namespace MIDISynthesis::Util {

/// Made when first asked for, and the same ever after.
struct Tables {
    using Curve = std::array<float, 128>;
    static const std::array<Curve, 4>& EnvelopeTables();    ///< constant, linear, concave, convex
    static const std::array<double, 255>& SemitoneTable();  ///< the ratios of -127 to 127 semitones
    static const std::array<double, 201>& CentTable();      ///< the ratios of -100 to 100 cents

    /// Sets what is as good as zero to zero.
    static std::span<float> RemoveDenormals(std::span<float> data);
    /// One cycle of a wave; empty for samples, which have none.
    static std::vector<float> CreateTable(int size, Bank::Components::WaveformEnum type);
    static double VonHannWindow(double i, int size);
    static double HammingWindow(double i, int size);
    static double BlackmanWindow(double i, int size);
};

}
