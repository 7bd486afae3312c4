// Makes a rendered piece of music ready to be repeated for hours: make_music NOTES.abc RENDERED.wav OUT.ogg
//
// The notes say how many bars a round has ("%bars 24"). What still sounds after the last bar, room and ringing strings,
// is laid over the first one, where it would be heard in the second round.
#include <cstdio>
#include <fstream>
#include <iostream>

#include "finish.h"

namespace {
constexpr double Level_dB = -24;  // 8 below the effects: one hears it for hours

double SecondsOfRound(const std::string& path) {
    std::ifstream notes(path);
    double bars = 0, beats = 0, unit = 0, length = 0, tempo = 0;
    for (std::string line; std::getline(notes, line);) {
        std::sscanf(line.c_str(), "%%bars %lf", &bars);
        if (!beats) std::sscanf(line.c_str(), "M:%lf/%lf", &beats, &unit);
        if (double part; !tempo && std::sscanf(line.c_str(), "Q:%lf/%lf=%lf", &part, &length, &tempo) == 3)
            length /= part;
    }
    if (!bars || !beats || !tempo) throw std::runtime_error(path + ": needs \"%bars N\", \"M:N/N\" and \"Q:1/N=N\"");
    return bars * beats / unit * length * 60 / tempo;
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

        const auto round = size_t(SecondsOfRound(arguments[1]) * Rate) * 2;
        if (rendered.size() < round) throw std::runtime_error(std::string(arguments[1]) + ": fewer bars than it says");
        Samples piece(rendered.begin(), rendered.begin() + long(round));
        for (size_t i = round; i < rendered.size(); ++i) piece[(i - round) % round] += rendered[i];

        Level(piece, 2, double(round) / 2 / Rate, Level_dB);
        Save(arguments[3], piece, 2, SF_FORMAT_OGG | SF_FORMAT_VORBIS, "");
    } catch (const std::exception& error) {
        std::cerr << error.what() << '\n';
        return 1;
    }
}
