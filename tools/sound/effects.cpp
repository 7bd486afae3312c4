// Makes the sound effects from their recipes: make_effects RECIPES.txt OUT_FOLDER
//
//   kind coin = glass decay=.3 low=5000         a word for a layer and its values, to be used in any recipe below it
//   sound purse vary=3 room=.2 level=-3         a clip, how far its pitch may stray (%), its echo, its loudness (dB);
//                                               "loop=.5" makes it a round of so many seconds without a seam
//   sound purse~2 level=-3                      another take of "purse~1": the game plays one or the other as "purse"
//     coin E6,A6 every=.07 gain=.8              a layer: what sounds, which notes, and values
//     noise length=.1 band=900>2400             "a>b" moves from a to b while it sounds
//
// What sounds is a row of partials (see Bodies), a plucked string, noise, or crackling. Values and what they are when
// they are left out stand in Value.
#include <fstream>
#include <iostream>
#include <map>
#include <random>
#include <sstream>

#include "finish.h"

namespace {
struct Partial {
    double ratio, volume;
};

// How a thing sounds when it is struck or blown: its partials, and how much sooner the high ones die away.
struct Body {
    std::vector<Partial> partials;
    double damping;
};

const std::map<std::string, Body> Bodies = {
    {"sine", {{{1, 1}}, 0}},
    {"flute", {{{1, 1}, {2, .28}, {3, .12}, {4, .04}}, .2}},
    {"horn", {{{1, 1}, {2, .7}, {3, .5}, {4, .33}, {5, .22}, {6, .14}, {7, .09}, {8, .05}}, .4}},
    {"reed", {{{1, 1}, {3, .4}, {5, .2}, {7, .1}, {9, .05}}, .2}},
    {"wood", {{{1, 1}, {3.93, .3}, {9.2, .08}}, 1.1}},
    {"glass", {{{1, 1}, {2.76, .3}, {5.4, .1}}, .9}},
    {"bell", {{{.5, .25}, {1, 1}, {1.19, .25}, {2, .45}, {2.74, .2}, {4.07, .1}}, .7}},
    {"metal", {{{1, .7}, {1.47, .7}, {2.09, .7}, {2.56, .5}, {3.39, .4}, {4.08, .25}, {5.2, .15}}, .5}},
    {"drum", {{{1, 1}, {1.59, .5}, {2.14, .3}, {2.65, .2}, {2.92, .12}}, .8}},
};

struct Range {
    double from = 0, to = 0;

    double At(double part) const { return from == to ? from : from * std::pow(to / from, part); }
};

const std::map<std::string, Range> Value = {
    {"at", {0, 0}},            // seconds from the start of the clip
    {"length", {.25, .25}},    // seconds
    {"every", {.08, .08}},     // seconds between two notes
    {"gain", {1, 1}},          // beside the other layers
    {"attack", {.004, .004}},  // seconds
    {"decay", {0, 0}},         // seconds until it has died away; 0: it lasts until its end
    {"release", {.03, .03}},   // seconds of fading out at the end
    {"drop", {1, 1}},          // it starts at so many times its pitch, and falls at once: blows, drops
    {"vibrato", {0, 0}},       // times a second, a quarter tone wide
    {"tremolo", {0, 0}},       // times a second
    {"detune", {0, 0}},        // a second voice beside it, so many percent higher
    {"drive", {0, 0}},         // roughness
    {"low", {0, 0}},           // only what lies below, Hz
    {"high", {0, 0}},          // only what lies above
    {"band", {0, 0}},          // only what lies around
    {"focus", {.9, .9}},       // how narrow the filter's edge or band is
    {"density", {60, 60}},     // crackles a second
};

struct Layer {
    std::string kind;
    std::vector<Range> notes;  // Hz
    std::map<std::string, Range> values;

    Range operator[](const std::string& name) const {
        const auto own = values.find(name);
        return own == values.end() ? Value.at(name) : own->second;
    }
};

struct Sound {
    std::string name;
    double vary = 0, room = 0, level = 0, loop = 0;
    std::vector<Layer> layers;
};

// A note such as "F#4" in Hz, or a plain number.
double ReadNumber(const std::string& text) {
    if (text.empty()) throw std::runtime_error("a value is missing");
    const auto step = std::string("C D EF G A B").find(text[0]);
    size_t used = 0;
    if (step == std::string::npos) {
        const double number = std::stod(text, &used);
        if (used != text.size()) throw std::runtime_error("not a number: " + text);
        return number;
    }
    const bool sharp = text.size() > 1 && text[1] == '#';
    const int octave = std::stoi(text.substr(sharp ? 2 : 1));
    return 440 * std::pow(2, (double(step) + sharp - 9) / 12 + octave - 4);
}

Range ReadRange(const std::string& text) {
    const auto arrow = text.find('>');
    const double from = ReadNumber(text.substr(0, arrow));
    return {from, arrow == std::string::npos ? from : ReadNumber(text.substr(arrow + 1))};
}

void ReadLayer(std::istringstream& words, Layer& layer) {
    for (std::string word; words >> word;) {
        if (const auto equals = word.find('='); equals != std::string::npos) {
            const std::string name = word.substr(0, equals);
            if (!Value.contains(name)) throw std::runtime_error("no value is called " + name);
            layer.values[name] = ReadRange(word.substr(equals + 1));
        } else {
            layer.notes.clear();
            std::istringstream notes(word);
            for (std::string note; std::getline(notes, note, ',');) layer.notes.push_back(ReadRange(note));
        }
    }
}

// Two poles each: the edge moves while the layer sounds.
struct Filter {
    double band = 0, low = 0;

    double operator()(double in, double frequency, double focus, char kind) {
        const double g = std::tan(Pi * std::min(frequency, Rate * .45) / Rate), k = 2 - 1.8 * std::min(focus, 1.0);
        const double high = (in - (k + g) * band - low) / (1 + g * (g + k));
        const double bandNow = band + g * high, lowNow = low + g * bandNow;
        band = bandNow + g * high;
        low = lowNow + g * bandNow;
        return kind == 'l' ? lowNow : kind == 'h' ? high : bandNow * k;
    }
};

class Synthesiser {
public:
    // Each clip has a source of chance of its own, so that a changed recipe changes no other clip.
    explicit Synthesiser(const std::string& name) : _random(std::hash<std::string>()(name)) {}

    Samples Make(const Sound& sound) {
        Samples mix;
        for (const Layer& layer : sound.layers) {
            double at = layer["at"].from;
            for (const Range& note : layer.notes) {
                const Samples heard = MakeNote(layer, note);
                const auto start = size_t(at * Rate);
                mix.resize(std::max(mix.size(), start + heard.size()));
                for (size_t i = 0; i < heard.size(); ++i) mix[start + i] += heard[i];
                at += layer["every"].from;
            }
        }
        if (sound.room > 0) AddRoom(mix, sound.room);
        Filter soft, offset;
        for (float& sample : mix) sample = float(offset(soft(sample, 9000, .35, 'l'), 45, .35, 'h'));
        if (sound.loop > 0) {
            const auto round = size_t(sound.loop * Rate);
            for (size_t i = round; i < mix.size(); ++i) mix[i % round] += mix[i];
            mix.resize(round);
            return mix;
        }
        const float quiet = 0.001f * *std::max_element(mix.begin(), mix.end());
        while (!mix.empty() && std::abs(mix.back()) < quiet) mix.pop_back();
        const size_t edge = std::min<size_t>(mix.size(), Rate / 100);
        for (size_t i = 0; i < edge; ++i) mix[mix.size() - 1 - i] *= float(i) / float(edge);
        return mix;
    }

private:
    double Chance() { return std::uniform_real_distribution(-1.0, 1.0)(_random); }

    Samples MakeNote(const Layer& layer, Range note) {
        const double length = layer["length"].from, decay = layer["decay"].from, attack = layer["attack"].from;
        const double release = std::min(layer["release"].from, length), drop = layer["drop"].from;
        const double vibrato = layer["vibrato"].from, drive = layer["drive"].from, detune = layer["detune"].from;
        const double focus = layer["focus"].from;
        const Range tremolo = layer["tremolo"], low = layer["low"], high = layer["high"], band = layer["band"];
        const auto body = Bodies.find(layer.kind);
        std::vector<double> string(size_t(Rate / note.from));
        for (double& point : string) point = Chance();
        Filter lowPass, highPass, bandPass;
        double phase = 0, beat = 0, crackle = 0;

        Samples heard(size_t(length * Rate));
        for (size_t i = 0; i < heard.size(); ++i) {
            const double time = double(i) / Rate, part = time / length;
            double value = 0;
            if (body != Bodies.end()) {
                const double pitch = note.At(part) * (1 + (drop - 1) * std::exp(-time / .018)) *
                                     (1 + (vibrato ? .012 * std::sin(2 * Pi * vibrato * time) : 0));
                phase += pitch / Rate;
                for (const auto& [ratio, volume] : body->second.partials) {
                    if (pitch * ratio > 14000) continue;
                    const double fade =
                        decay ? std::exp(-6.9 * time / decay * (std::pow(ratio, body->second.damping) - 1)) : 1;
                    double wave = std::sin(2 * Pi * ratio * phase);
                    if (detune) wave = (wave + std::sin(2 * Pi * ratio * phase * (1 + detune / 100) + 1)) * .6;
                    value += volume * fade * wave;
                }
            } else if (layer.kind == "pluck") {
                double& point = string[i % string.size()];
                value = point;
                point = .4985 * (point + string[(i + 1) % string.size()]);
            } else if (layer.kind == "noise") {
                value = Chance();
            } else {  // crackle
                if ((Chance() + 1) / 2 < layer["density"].At(part) / Rate) crackle = Chance() * 6;
                value = crackle;
                crackle *= .72;
            }
            if (band.from) value = bandPass(value, band.At(part), focus, 'b');
            if (low.from) value = lowPass(value, low.At(part), focus * .6, 'l');
            if (high.from) value = highPass(value, high.At(part), focus * .6, 'h');
            if (drive) value = std::tanh(value * drive) / std::sqrt(drive);
            if (tremolo.from) value *= .6 + .4 * std::sin(2 * Pi * (beat += tremolo.At(part) / Rate));
            if (time < attack) value *= .5 - .5 * std::cos(Pi * time / attack);
            if (length - time < release) value *= .5 - .5 * std::cos(Pi * (length - time) / release);
            if (decay) value *= std::exp(-6.9 * std::max(0.0, time - attack) / decay);
            heard[i] = float(value * layer["gain"].At(part));
        }
        return heard;
    }

    // A small warm hall: combs of unlike lengths that lose their treble, then two all-passes that blur them.
    static void AddRoom(Samples& dry, double amount) {
        const size_t length = dry.size();
        dry.resize(length + size_t(Rate * .7));
        Samples wet(dry.size());
        for (int delay : {1687, 1931, 2053, 2251, 2399, 2683}) {
            std::vector<float> line(size_t(delay), 0.f);
            float dull = 0;
            for (size_t i = 0; i < dry.size(); ++i) {
                float& point = line[i % line.size()];
                wet[i] += point;
                dull += .45f * (point - dull);
                point = dry[i] + dull * .74f;
            }
        }
        for (int delay : {241, 557}) {
            std::vector<float> line(size_t(delay), 0.f);
            for (size_t i = 0; i < wet.size(); ++i) {
                float& point = line[i % line.size()];
                const float out = point - .5f * wet[i];
                point = wet[i] + .5f * out;
                wet[i] = out;
            }
        }
        for (size_t i = 0; i < dry.size(); ++i) {
            const double end = i < length ? 1 : 1 - double(i - length) / double(dry.size() - length);
            dry[i] += float(wet[i] * amount * .35 * end);
        }
    }

    std::mt19937_64 _random;
};

std::vector<Sound> ReadRecipes(const std::string& path) {
    std::ifstream file(path);
    std::map<std::string, Layer> kinds;
    std::vector<Sound> sounds;
    int number = 0;
    for (std::string line; std::getline(file, line);) try {
            ++number;
            std::istringstream words(line.substr(0, line.find(" #")));
            std::string first;
            if (!(words >> first) || first[0] == '#') continue;
            if (first == "sound") {
                Sound& sound = sounds.emplace_back();
                words >> sound.name;
                for (std::string word; words >> word;) {
                    const auto equals = word.find('=');
                    const std::string name = word.substr(0, equals);
                    double* value = name == "vary"    ? &sound.vary
                                    : name == "room"  ? &sound.room
                                    : name == "level" ? &sound.level
                                    : name == "loop"  ? &sound.loop
                                                      : nullptr;
                    if (!value) throw std::runtime_error("a sound has no value " + name);
                    *value = ReadNumber(word.substr(equals + 1));
                }
                continue;
            }
            std::string name;
            if (first == "kind" && !(words >> name >> first && first == "=" && words >> first))
                throw std::runtime_error("expected: kind NAME = LAYER");
            Layer layer{first, {{440, 440}}, {}};
            if (const auto known = kinds.find(first); known != kinds.end())
                layer = known->second;
            else if (!Bodies.contains(first) && first != "pluck" && first != "noise" && first != "crackle")
                throw std::runtime_error("nothing sounds like " + first);
            ReadLayer(words, layer);
            if (!name.empty())
                kinds[name] = layer;
            else if (sounds.empty())
                throw std::runtime_error("a layer before the first sound");
            else
                sounds.back().layers.push_back(layer);
        } catch (const std::exception& error) {
            throw std::runtime_error(path + ":" + std::to_string(number) + ": " + error.what());
        }
    return sounds;
}
}

int main(int count, char** arguments) {
    try {
        if (count != 3) throw std::runtime_error("make_effects RECIPES.txt OUT_FOLDER");
        constexpr double Level_dB = -16, Window = .2;
        for (const Sound& sound : ReadRecipes(arguments[1])) {
            Samples samples = Synthesiser(sound.name).Make(sound);
            Level(samples, 1, Window, Level_dB + sound.level);
            Save(arguments[2] + ("/" + sound.name) + ".wav", samples, 1, SF_FORMAT_WAV | SF_FORMAT_PCM_16,
                 std::to_string(sound.vary / 100));
        }
    } catch (const std::exception& error) {
        std::cerr << error.what() << '\n';
        return 1;
    }
}
