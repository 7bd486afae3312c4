// Audio output of a SoundPlayer through OpenAL. Everything happens on a thread of its own: opening the
// card, reading files, feeding the loops. Without a card the thread says so and ends, and the calls do nothing.
#pragma once
#include <condition_variable>
#include <functional>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

namespace Orvane::inline Engine {

class SoundCard {
public:
    using Source = const void*;              // only tells one source from another
    using Takes = std::vector<std::string>;  // the files of one clip

    SoundCard();
    ~SoundCard();

    void PlayOnce(Source source, Takes files, float volume, float sourceVolume, float pitch);
    void Loop(Source source, std::string file, double rounds, float volume, float pitch);
    void StopLoop(Source source);
    void Stop(Source source, double seconds);
    void Adjust(Source source, float volume, float pitch);
    void SetPaused(bool paused);

private:
    class Mixer;
    using Order = std::function<void(Mixer&)>;
    void Post(Order order);
    void Run();

    std::mutex _lock;
    std::condition_variable _called;
    std::vector<Order> _orders;
    bool _ending = false, _deaf = false;
    std::thread _thread;
};
}
