// The last steps of every sound that the build makes: no offset, no click at the ends, and a loudness that the ear
// finds equal, whatever the sound is made of.
#pragma once
#include <sndfile.h>

#include <algorithm>
#include <cmath>
#include <numbers>
#include <stdexcept>
#include <string>
#include <utility>
#include <vector>

constexpr int Rate = 48000;
constexpr double Pi = std::numbers::pi;
using Samples = std::vector<float>;

inline float ToFactor(double decibels) { return float(std::pow(10, decibels / 20)); }

struct Biquad {
    double b0, b1, b2, a1, a2, x1 = 0, x2 = 0, y1 = 0, y2 = 0;
    double operator()(double x) {
        const double y = b0 * x + b1 * x1 + b2 * x2 - a1 * y1 - a2 * y2;
        x2 = std::exchange(x1, x);
        y2 = std::exchange(y1, y);
        return y;
    }
};

// In decibels, weighed as in ITU-R BS.1770, of the loudest stretch of so many seconds; the channels lie interleaved.
inline double Loudness(const Samples& samples, int channels, double seconds) {
    std::vector<double> power(samples.size() / size_t(channels) + 1);
    for (int channel = 0; channel < channels; ++channel) {
        Biquad shelf{1.53512485958697, -2.69169618940638, 1.19839281085285, -1.69065929318241, 0.73248077421585};
        Biquad high{1, -2, 1, -1.99004745483398, 0.99007225036621};
        for (size_t i = 0; i + 1 < power.size(); ++i)
            power[i + 1] += std::pow(high(shelf(samples[i * size_t(channels) + size_t(channel)])), 2);
    }
    for (size_t i = 1; i < power.size(); ++i) power[i] += power[i - 1];
    const auto window = size_t(seconds * Rate);
    double loudest = 1e-12;
    for (size_t end = std::min(window, power.size() - 1); end < power.size(); ++end)
        loudest = std::max(loudest, power[end] - (end > window ? power[end - window] : 0));
    return 10 * std::log10(loudest / double(window)) - 0.691;
}

// Brings the loudest stretch to `decibels`, as far as the peaks allow.
inline void Level(Samples& samples, int channels, double seconds, double decibels) {
    constexpr float HighestPeak = 0.7f;
    float factor = ToFactor(decibels - Loudness(samples, channels, seconds)), peak = 0;
    for (float sample : samples) peak = std::max(peak, std::abs(sample));
    factor = std::min(factor, HighestPeak / std::max(peak, 1e-6f));
    for (float& sample : samples) sample *= factor;
}

inline void Save(const std::string& path, const Samples& samples, int channels, int format,
                 const std::string& comment) {
    SF_INFO info{.samplerate = Rate, .channels = channels, .format = format};
    SNDFILE* file = sf_open(path.c_str(), SFM_WRITE, &info);
    if (!file) throw std::runtime_error(path + ": " + sf_strerror(nullptr));
    double quality = 0.5;
    sf_command(file, SFC_SET_VBR_ENCODING_QUALITY, &quality, sizeof quality);
    if (!comment.empty()) sf_set_string(file, SF_STR_COMMENT, comment.c_str());
    // In steps: the Vorbis encoder keeps what it gets at once on the stack.
    const size_t all = samples.size() / size_t(channels);
    size_t written = 0;
    while (written < all) {
        const auto now = sf_count_t(std::min<size_t>(4096, all - written));
        if (sf_writef_float(file, &samples[written * size_t(channels)], now) != now) break;
        written += size_t(now);
    }
    if (sf_close(file) != 0 || written < all) throw std::runtime_error(path + ": could not be written");
}
