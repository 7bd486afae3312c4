// Makes a rendered piece of music ready to be repeated for hours: make_music NOTES.abc RENDERED.wav OUT.ogg
//
// The notes say how many bars a round has ("%bars 24"). What still sounds after the last bar, room and ringing strings,
// is laid over the first one, where it would be heard in the second round. The instruments are a little dull, so their
// treble is raised; a piece that is all bells says "%treble 0" (dB).
#include <cstdio>
#include <fstream>
#include <iostream>

#include "finish.h"

namespace {
constexpr double Level_dB = -24;  // 8 below the effects: one hears it for hours

struct Piece {
    double seconds = 0;  // of a round
    double treble = 4;   // dB
};

Piece ReadPiece(const std::string& path) {
    Piece piece;
    std::ifstream notes(path);
    double bars = 0, beats = 0, unit = 0, length = 0, tempo = 0;
    for (std::string line; std::getline(notes, line);) {
        std::sscanf(line.c_str(), "%%bars %lf", &bars);
        std::sscanf(line.c_str(), "%%treble %lf", &piece.treble);
        if (!beats) std::sscanf(line.c_str(), "M:%lf/%lf", &beats, &unit);
        if (double part; !tempo && std::sscanf(line.c_str(), "Q:%lf/%lf=%lf", &part, &length, &tempo) == 3)
            length /= part;
    }
    if (!bars || !beats || !tempo) throw std::runtime_error(path + ": needs \"%bars N\", \"M:N/N\" and \"Q:1/N=N\"");
    piece.seconds = bars * beats / unit * length * 60 / tempo;
    return piece;
}

// A high shelf; the channels lie interleaved.
void RaiseTreble(Samples& samples, double decibels) {
    constexpr double Edge = 2500;  // Hz
    const double a = std::pow(10, decibels / 40), turn = 2 * Pi * Edge / Rate, cosine = std::cos(turn);
    const double slope = std::sqrt(2 * a) * std::sin(turn), a0 = (a + 1) - (a - 1) * cosine + slope;
    const Biquad shelf{.b0 = a * ((a + 1) + (a - 1) * cosine + slope) / a0,
                       .b1 = -2 * a * ((a - 1) + (a + 1) * cosine) / a0,
                       .b2 = a * ((a + 1) + (a - 1) * cosine - slope) / a0,
                       .a1 = 2 * ((a - 1) - (a + 1) * cosine) / a0,
                       .a2 = ((a + 1) - (a - 1) * cosine - slope) / a0};
    Biquad channels[]{shelf, shelf};
    for (size_t i = 0; i < samples.size(); ++i) samples[i] = float(channels[i % 2](samples[i]));
}
}

int main(int count, char** arguments) {
    try {
        if (count != 4) throw std::runtime_error("make_music NOTES.abc RENDERED.wav OUT.ogg");
        SF_INFO info{};
        SNDFILE* file = sf_open(arguments[2], SFM_READ, &info);
        if (!file || info.samplerate != Rate || info.channels != 2)
            throw std::runtime_error(std::string(arguments[2]) + ": not a rendered piece");
        Samples rendered(size_t(info.frames) * 2);
        sf_readf_float(file, rendered.data(), info.frames);
        sf_close(file);

        const Piece notes = ReadPiece(arguments[1]);
        const auto round = size_t(notes.seconds * Rate) * 2;
        if (rendered.size() < round) throw std::runtime_error(std::string(arguments[1]) + ": fewer bars than it says");
        RaiseTreble(rendered, notes.treble);  // before the end is laid over the beginning, or the seam would be heard
        Samples piece(rendered.begin(), rendered.begin() + long(round));
        for (size_t i = round; i < rendered.size(); ++i) piece[(i - round) % round] += rendered[i];

        Level(piece, 2, double(round) / 2 / Rate, Level_dB);
        Save(arguments[3], piece, 2, SF_FORMAT_OGG | SF_FORMAT_VORBIS, "");
    } catch (const std::exception& error) {
        std::cerr << error.what() << '\n';
        return 1;
    }
}
