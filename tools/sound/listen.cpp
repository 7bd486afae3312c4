// Measures sounds as they would be heard: listen FILE...
//
// A piece of music, an effect, or what tools/sound/record has written: its loudness, its peak, how much of it lies
// high, and its silences.
#include <cstdio>
#include <iostream>
#include <span>

#include "finish.h"

namespace {
constexpr double High = 4000;                         // Hz
constexpr double Silence_dB = -55, LeastSilence = 1;  // seconds
constexpr size_t Stretch = Rate / 10;                 // looked at in one go, in frames

Samples Read(const std::string& path, int& channels) {
    SF_INFO info{};
    SNDFILE* file = sf_open(path.c_str(), SFM_READ, &info);
    if (!file || info.samplerate != Rate) throw std::runtime_error(path + ": not a sound of 48000 Hz");
    Samples samples(size_t(info.frames * info.channels));
    sf_readf_float(file, samples.data(), info.frames);
    sf_close(file);
    channels = info.channels;
    return samples;
}

double Power(std::span<const float> samples) {
    double power = 0;
    for (float sample : samples) power += double(sample) * sample;
    return power;
}

// In percent of all its power.
double ShareAbove(double frequency, const Samples& samples, int channels) {
    // A second-order Butterworth high-pass. The tangent makes up for the bending of frequencies in
    // the bilinear transform, so the edge lands on `frequency`; 4000 Hz gives w = 0.268.
    const double w = std::tan(Pi * frequency / Rate), norm = 1 / (1 + std::numbers::sqrt2 * w + w * w);
    const Biquad highPass{norm, -2 * norm, norm, 2 * (w * w - 1) * norm, (1 - std::numbers::sqrt2 * w + w * w) * norm};
    // Each channel needs its own filter, since a filter remembers its last two inputs and outputs;
    // the remainder of i picks it from the interleaved samples.
    std::vector<Biquad> filters(size_t(channels), highPass);
    double above = 0;
    for (size_t i = 0; i < samples.size(); ++i) above += std::pow(filters[i % filters.size()](samples[i]), 2);
    // The lower bound gives a file of pure zeros 0 % instead of zero divided by zero.
    return 100 * above / std::max(Power(samples), 1e-12);
}

void PrintSilences(const Samples& samples, int channels) {
    const size_t stretch = Stretch * size_t(channels);
    // Power sums without averaging, so the limit grows with the stretch: in stereo, 9600 samples
    // times 10^-5.5 is about 0.030.
    const double silent = std::pow(10, Silence_dB / 10) * double(stretch);
    size_t begin = 0;
    // Includes the end itself, where a stretch of size 0 closes a silence that lasts until there.
    // A shorter last stretch closes it too, at its own start.
    for (size_t at = 0; at <= samples.size(); at += stretch) {
        const size_t size = std::min(stretch, samples.size() - at);
        if (size == stretch && Power({&samples[at], size}) < silent) continue;
        const double from = double(begin) / channels / Rate, to = double(at) / channels / Rate;
        if (to - from >= LeastSilence) std::printf("    silent from %.1f to %.1f s\n", from, to);
        // If stretches 0 to 9 are loud, 10 to 24 quiet and 25 loud, begin stands at 1.0 s and "1.0
        // to 2.5 s" is printed.
        begin = at + stretch;
    }
}
}

int main(int count, char** arguments) {
    try {
        for (int i = 1; i < count; ++i) {
            int channels = 0;
            const Samples samples = Read(arguments[i], channels);
            // As the window for Loudness this spans the whole file, so the figure is a mean with
            // the silences included, not that of the loudest passage.
            const double seconds = double(samples.size()) / channels / Rate;
            float peak = 0;
            for (float sample : samples) peak = std::max(peak, std::abs(sample));
            std::printf("%s: %.1f s, loudness %.1f dB, peak %.2f, above 4 kHz %.2f %%\n", arguments[i], seconds,
                        Loudness(samples, channels, seconds), peak, ShareAbove(High, samples, channels));
            PrintSilences(samples, channels);
        }
    } catch (const std::exception& error) {
        std::cerr << error.what() << '\n';
        return 1;
    }
}
